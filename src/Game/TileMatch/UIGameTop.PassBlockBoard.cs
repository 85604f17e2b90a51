namespace Pebblewick;

partial class UIGameTop
{
    /// <summary>Three stacks of tiles that left the tray. The player takes them again from the top.</summary>
    public sealed class PassBlockBoard : UIPart<UIGameTop>
    {
        [Child("Block{0..2}")] readonly UIBlockItem[] m_blockItems = null!;

        /// <summary>Where a stack is, in the world of the windows.</summary>
        public Vector3 GetPosition(int stack) => m_blockItems[stack].Object.Transform.Position;

        /// <summary>Draws a stack as it now is, also when a tile was taken from it that was still on its way there.</summary>
        public void Show(int stack, TavroRunningData tiles) => m_blockItems[stack].Show(tiles.PassBlocks(stack));

        /// <summary>Draws all stacks, for a stage that begins or was left.</summary>
        public void Show(TavroRunningData tiles)
        {
            for (int stack = 0; stack < m_blockItems.Length; stack++)
                Show(stack, tiles);
        }

        /// <summary>Flies a tile that was taken from a stack into the tray.</summary>
        /// <param name="place">From the bottom; -1 for the one on top.</param>
        public void RemovePassBlock(int stack, int color, TavroRunningData tiles, int place = -1)
        {
            Vector3 from = m_blockItems[stack].PlaceOf(place);
            Show(stack, tiles);
            Window.collectBoard.CreateMovingObject(from, color);
        }

        public void ReleasePassBlocks()
        {
            foreach (UIBlockItem stack in m_blockItems)
                stack.Clear();
        }

        sealed class UIBlockItem : UIPart<UIGameTop>
        {
            /// <summary>What the tiles are copied from.</summary>
            [Child("Bg")] readonly SceneObject m_block = null!;

            /// <summary>The tiles from the bottom up; null where one was taken from below others.</summary>
            readonly List<SceneObject?> m_dupBlocks = [];

            protected override void OnCreate()
            {
                m_block.SetActive(false);
                Window.AddClickEvent(Object.Get<Button>(), OnClick, isRepeated: true);
            }

            public void Show(IReadOnlyList<int> colors)
            {
                Clear();
                foreach (int color in colors)
                    m_dupBlocks.Add(color > 0 ? Create(color) : null);
                Refresh();
            }

            public Vector3 PlaceOf(int place) =>
                m_dupBlocks.ElementAtOrDefault(place < 0 ? m_dupBlocks.Count - 1 : place)?.Transform.Position ?? Object.Transform.Position;   // it may still be on its way

            SceneObject Create(int color)
            {
                SceneObject tile = m_block.Copy();
                tile.SetActive(true);
                tile.Transform.LocalPosition += new Vector3(0, GameUitil.BlindBlockDistance * m_dupBlocks.Count, 0);
                tile.Find("Icon")!.Get<Image>()!.SetSprite(GameUitil.GetBlockIconStr(color));
                return tile;
            }

            public void Clear()
            {
                foreach (SceneObject? tile in m_dupBlocks)
                    tile?.Destroy();
                m_dupBlocks.Clear();
            }

            void OnClick() => TavroLogic.Instance?.TakeAside(Array.IndexOf(Window.passBlockBoard.m_blockItems, this));

            /// <summary>Makes all tiles grey but the one on top, which is open.</summary>
            void Refresh()
            {
                List<Image> pictures = [];
                for (int i = 0; i < m_dupBlocks.Count; i++)
                {
                    pictures.Clear();
                    m_dupBlocks[i]?.All(pictures);
                    foreach (Image picture in pictures)
                        picture.Color = i == m_dupBlocks.Count - 1 ? Color.White : GameUitil.CustomGray;
                }
            }
        }
    }
}
