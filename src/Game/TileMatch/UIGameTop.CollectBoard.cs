namespace Pebblewick;

partial class UIGameTop
{
    /// <summary>The tray. Tiles of a colour stand together; three of them vanish as soon as they are there.</summary>
    public sealed partial class CollectBoard : UIPart<UIGameTop>
    {
        [Child("BlockSpace_{0..7}")] readonly RectTransform[] m_positionTrans = null!;

        /// <summary>Moves with the tray, and lies over it.</summary>
        [Child("FlyBlockBoard")] readonly Transform m_flyBlockBoard = null!;

        /// <summary>The tiles in the order of their places.</summary>
        readonly List<MovingObject> m_movingObjects = [];

        /// <summary>Whether a tile lies in the tray or is on its way.</summary>
        public bool PlayingEffect => m_movingObjects.Count > 0;

        /// <summary>Flies a tile in from a place of the window's world.</summary>
        public void CreateMovingObject(Vector3 from, int color)
        {
            var tile = new MovingObject(this, color);
            int place = m_movingObjects.FindLastIndex(other => other.Color == color) + 1;
            m_movingObjects.Insert(place == 0 ? m_movingObjects.Count : place, tile);
            tile.Transform.Position = from;
            CheckMove();
        }

        /// <summary>Puts the tiles of a stage that was left where they lay.</summary>
        public void Restore(IEnumerable<int> colors)
        {
            foreach (int color in colors.GroupBy(static color => color).SelectMany(static group => group))
            {
                var tile = new MovingObject(this, color);
                m_movingObjects.Add(tile);
                tile.StandAt(m_movingObjects.Count - 1);
            }
        }

        /// <summary>Flies the first tiles to the places for what is set aside.</summary>
        /// <returns>Their colours.</returns>
        public List<int> RemoveThreeColor(int count)
        {
            List<MovingObject> taken = [.. m_movingObjects.Where(static tile => !tile.IsGoing).Take(count)];
            for (int i = 0; i < taken.Count; i++)
            {
                (MovingObject tile, int stack) = (taken[i], i);
                m_movingObjects.Remove(tile);
                tile.FlyAway(Window.passBlockBoard.GetPosition(stack), () =>
                {
                    tile.Release();
                    if (TavroLogic.Instance is { } logic)
                        Window.passBlockBoard.Show(stack, logic.RunningData);
                });
            }
            CheckMove();
            return [.. taken.Select(static tile => tile.Color)];
        }

        /// <summary>Flies the tile that came last back to where it was.</summary>
        public void UndoMovingObject(Vector3 to, Action onComplete)
        {
            if (m_movingObjects.Where(static tile => !tile.IsGoing).MaxBy(static tile => tile.Number) is not { } last)
            {
                onComplete();
                return;
            }
            last.FlyAway(to, () =>
            {
                m_movingObjects.Remove(last);
                last.Release();
                onComplete();
                CheckMove();
            });
        }

        /// <summary>Empties it.</summary>
        public void Refresh()
        {
            foreach (MovingObject tile in m_movingObjects)
                tile.Release();
            m_movingObjects.Clear();
        }

        /// <summary>Closes gaps and makes room.</summary>
        void CheckMove()
        {
            for (int i = 0; i < m_movingObjects.Count; i++)
                m_movingObjects[i].MoveTo(i);
        }

        /// <summary>Lets the first three of a colour go as soon as three rest, also when one of the first is still on its way.</summary>
        void CheckVanish(MovingObject landed)
        {
            List<MovingObject> alike = [.. m_movingObjects.Where(tile => tile.Color == landed.Color && !tile.IsGoing)];
            if (alike.Count(static tile => tile.IsResting) < TileTray.Alike)
                return;
            GameAudioManager.PlaySound("sound_tilematch");
            foreach (MovingObject tile in alike.Take(TileTray.Alike))
            {
                tile.Vanish(() =>
                {
                    if (m_movingObjects.Remove(tile))
                        tile.Release();
                    CheckMove();
                });
            }
        }
    }
}
