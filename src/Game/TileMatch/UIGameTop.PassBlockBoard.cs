namespace Pebblewick;

partial class UIGameTop
{
    /// <summary>Three stacks of tiles that left the tray. The player takes them again from the top.</summary>
    public sealed class PassBlockBoard : UIPart<UIGameTop>
    {
        [Child("Block{0..2}")] readonly UIBlockItem[] m_blockItems = null!;

        /// <summary>Of a stack, in the world of the windows.</summary>
        public Vector3 GetPosition(int stack) => m_blockItems[stack].Object.Transform.Position;

        /// <summary>For a stage that begins or was left.</summary>
        public void Show(TavroRunningData tiles)
        {
            ReleasePassBlocks();
            for (int stack = 0; stack < m_blockItems.Length; stack++)
            {
                foreach (int color in tiles.PassBlocks(stack))
                    m_blockItems[stack].Add(color);
            }
        }

        public void AddPassBlock(int stack, int color) => m_blockItems[stack].Add(color);

        /// <summary>Flies a tile back into the tray.</summary>
        /// <param name="place">From the bottom; -1 for the one on top.</param>
        public void RemovePassBlock(int stack, int color, int place = -1) =>
            Window.collectBoard.CreateMovingObject(m_blockItems[stack].Remove(place), color);

        public void ReleasePassBlocks()
        {
            foreach (UIBlockItem stack in m_blockItems)
                stack.Clear();
        }

        sealed class UIBlockItem : UIPart<UIGameTop>
        {
            /// <summary>What the tiles are copied from.</summary>
            [Child("Bg")] readonly SceneObject m_block = null!;

            /// <summary>From the bottom up; null where one was taken from below others.</summary>
            readonly List<SceneObject?> m_dupBlocks = [];

            protected override void OnCreate() => m_block.SetActive(false);

            public void Add(int color)
            {
                SceneObject tile = m_block.Copy();
                tile.SetActive(color > 0);
                tile.Transform.LocalPosition += new Vector3(0, GameUitil.BlindBlockDistance * m_dupBlocks.Count, 0);
                if (color > 0)
                    tile.Find("Icon")!.Get<Image>()!.SetSprite(GameUitil.GetBlockIconStr(color));
                m_dupBlocks.Add(tile);
                Refresh();
            }

            /// <returns>Where it lay.</returns>
            public Vector3 Remove(int place)
            {
                int index = place < 0 ? m_dupBlocks.Count - 1 : place;
                if (index < 0 || index >= m_dupBlocks.Count || m_dupBlocks[index] is not { } tile)
                    return Object.Transform.Position;   // still on its way there
                Vector3 from = tile.Transform.Position;
                tile.Destroy();
                m_dupBlocks[index] = null;
                while (m_dupBlocks is [.., null])
                    m_dupBlocks.RemoveAt(m_dupBlocks.Count - 1);
                Refresh();
                return from;
            }

            public void Clear()
            {
                foreach (SceneObject? tile in m_dupBlocks)
                    tile?.Destroy();
                m_dupBlocks.Clear();
            }

            [Click(".")]
            void OnClick() => TavroLogic.Instance?.TakeAside(Array.IndexOf(Window.passBlockBoard.m_blockItems, this));

            /// <summary>Only the one on top is open.</summary>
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
