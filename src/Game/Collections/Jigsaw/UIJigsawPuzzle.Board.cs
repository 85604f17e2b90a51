using static Pebblewick.JigsawPiece;
using static Pebblewick.JigsawPuzzleManager;

namespace Pebblewick;

/// <summary>The table, the tray, and the piece in the player's hand.</summary>
partial class UIJigsawPuzzle
{
    const float LiftSeconds = .12f, HandHeight = 34;

    /// <summary>A piece is held this far above a finger, which would cover it. A mouse holds it itself.</summary>
    const float FingerOffset = 200;

    [Child("m_panelPuzzle/Picture")] JigsawPicture m_picture = null!;
    [Child("BlockGrid_{0..13}")] UIBlockGrid[] m_slots = null!;
    [Child("Hand")] JigsawPiece m_hand = null!;

    /// <summary>
    /// Where the piece in the hand was taken from, how it was seen there, and when. The rules know it there until it is laid, so that nothing is lost
    /// when the game ends meanwhile.
    /// </summary>
    (Origin Origin, Pose Seen, float Time, Finger Finger)? m_lifted;

    /// <summary>Whether pieces can be moved. A complete picture stays as it is.</summary>
    bool CanPlay => m_config != null && Manager.GetPuzzle(m_config.id) != null;

    internal void Lift(JigsawPiece piece, Origin origin, Finger finger)
    {
        if (m_lifted != null || !CanPlay || !Activite || finger.Index != 0)
            return;
        m_lifted = (origin, piece.Seen, Time.Now, finger);
        m_hand.Show(m_config!, piece.Block, m_picture.Cell, null);
        Hide(origin, true);
        Vibration.Play(Haptic.Selection);
        GameAudioManager.PlaySound("sound_tapitem");
        FollowFinger();
    }

    Pose PoseOf(Origin origin) => origin.Slot >= 0 ? m_slots[origin.Slot].Seen : m_picture.PoseOf(origin.Grid)!.Value;

    void Hide(Origin origin, bool isHidden)
    {
        if (origin.Slot >= 0)
            m_slots[origin.Slot].Hide(isHidden);
        else
            m_picture.Hide(origin.Grid, isHidden);
    }

    void FollowFinger()
    {
        if (m_lifted is not { } lifted)
            return;
        if (!lifted.Finger.Down)   // its end got lost
        {
            LetGo();
            return;
        }
        Pose held = new(HandPlace(lifted.Finger), m_picture.Cell.X * m_picture.Object.Transform.Scale.X, 0, HandHeight);
        m_hand.Seen = Pose.Lerp(lifted.Seen, held, Math.Min(1, (Time.Now - lifted.Time) / LiftSeconds));
        m_picture.ShowTip(m_picture.GridAt(held.Position));
    }

    Vector3 HandPlace(Finger finger) =>
        transform.ToWorld(new(transform.Object.Rect.FromScreen(finger.ScreenPosition) + new Vector2(0, finger.Touch ? FingerOffset : 0), 0));

    internal void Drop(Finger finger)
    {
        if (m_lifted is not { } lifted || lifted.Finger != finger)
            return;
        Vector3 place = HandPlace(finger);
        Pose seen = m_hand.Seen;
        LetGo();
        int grid = m_picture.GridAt(place), slot = Array.FindIndex(m_slots, one => one.IsFreeAt(place));
        if (grid >= 0)
        {
            if (!Lay(lifted.Origin, grid))
                ComeBack(lifted.Origin, seen);
        }
        else if ((slot >= 0 || lifted.Origin.Grid >= 0) && Manager.MoveToSlot(lifted.Origin, slot) is >= 0 and var free)
        {
            RefreshTable();
            m_slots[free].ComeFrom(seen);
        }
        else
            ComeBack(lifted.Origin, seen);
        Vibration.Play(Haptic.Selection);
    }

    void ComeBack(Origin origin, Pose seen)
    {
        if (origin.Slot >= 0)
            m_slots[origin.Slot].ComeFrom(seen);
        else
            m_picture.Come(Manager.BlockAt(origin), origin.Grid, null, static () => { });
    }

    /// <summary>The piece in the hand is back where it came from.</summary>
    void LetGo()
    {
        if (m_lifted is not { } lifted)
            return;
        m_lifted = null;
        m_picture.ShowTip(-1);
        m_hand.SetActive(false);
        Hide(lifted.Origin, false);
    }

    /// <summary>Lays a piece on a place. One that lies there by mistake goes to where this one came from.</summary>
    bool Lay(Origin origin, int grid)
    {
        int block = Manager.BlockAt(origin);
        Pose? other = m_picture.PoseOf(grid);
        if (!Manager.MoveToGrid(origin, grid, out Displaced? displaced))
            return false;
        OnLaid(block, grid, null, displaced, other);
        return true;
    }

    /// <param name="from">From where it moves; null for one out of the hand.</param>
    /// <param name="other">How the piece was seen that has to make room.</param>
    void OnLaid(int block, int grid, Pose? from, Displaced? displaced, Pose? other)
    {
        if (displaced is { To.Grid: >= 0 and var to })
            m_picture.Come(displaced.Value.Block, to, other, () => OnLand(displaced.Value.Block == to));
        m_picture.Come(block, grid, from, () => OnLand(block == grid));
        RefreshTable();
        if (displaced is { To.Slot: >= 0 and var slot })
            m_slots[slot].ComeFrom(other!.Value);
        if (!CanPlay)
            ShowGift(m_config!);
    }

    void OnLand(bool isRight)
    {
        GameAudioManager.PlaySound(isRight ? "sound_clicktile" : "sound_itemmove");
        RefreshTable();
    }

    /// <summary>The picture, the tray and what stands around them.</summary>
    void RefreshTable()
    {
        m_picture.Refresh(m_config!, m_config!.source);
        foreach (UIBlockGrid slot in m_slots)
            slot.Refresh();
        Refresh();
    }

    /// <summary>A slot of the tray with the piece in it.</summary>
    sealed class UIBlockGrid : UIPart<UIJigsawPuzzle>
    {
        /// <summary>The part of the slot for the longer side of a piece without its tabs.</summary>
        const float Room = .62f;

        const float MoveSeconds = .16f;

        [Child("BlockCell")] readonly JigsawPiece m_piece = null!;

        public Pose Seen => m_piece.Seen;

        int Index => Array.IndexOf(Window.m_slots, this);

        public void Refresh()
        {
            if (Window.m_lifted?.Origin.Slot == Index)
                return;
            int block = Window.CanPlay ? Manager.GetPuzzle(Window.m_config!.id)!.blockIds[Index] : -1;
            if (block < 0)
                m_piece.SetActive(false);
            else if (!m_piece.Object.ActiveSelf || block != m_piece.Block)
            {
                Vector2 cell = Window.m_picture.Cell;
                m_piece.Show(Window.m_config!, block, cell * (Object.Rect.Width * Room / Math.Max(cell.X, cell.Y)), new(Index, -1));
            }
        }

        public void Hide(bool isHidden) => m_piece.SetActive(!isHidden);

        public void ComeFrom(Pose seen)
        {
            Object.Transform.SetAsLast();
            m_piece.ComeFrom(seen, MoveSeconds, () =>
            {
                GameAudioManager.PlaySound("sound_itemmove");
                AgileManager.Mode2(JigsawPicture.LandPreset, m_piece.Object).Play();
            });
        }

        /// <summary>A piece that was just drawn shows itself.</summary>
        public void Appear()
        {
            Refresh();
            if (m_piece.Object.ActiveSelf)
                AgileManager.Mode2("ExchangePuzzle", m_piece.Object).Sound("sound_card_fly").Play();
        }

        public bool IsFreeAt(Vector3 world)
        {
            Vector3 place = Object.Rect.ToLocal(world);
            return !m_piece.Object.ActiveSelf && Object.Rect.Rect.Contains(new(place.X, place.Y));
        }
    }
}
