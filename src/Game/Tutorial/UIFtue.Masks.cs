namespace Pebblewick;

/// <summary>The darkness: over all, or with a gap in which the board dims itself, so that its items can be lifted one by one.</summary>
partial class UIFtue
{
    /// <summary>The cells of the board, in its world.</summary>
    const float AreaHeight = 1220, AreaWidth = 950;

    /// <summary>Seconds until everything stands where it belongs.</summary>
    const float FitDelay = .05f;

    [Child("Mask1")] readonly SceneObject m_maskArea = null!;
    [Child("Mask_Y")] readonly RectTransform m_areaGap = null!;
    [Child("Mask2")] readonly SceneObject m_maskAll = null!;
    bool m_maskAreaShown, m_maskAllShown;

    public void ShowFtueMask()
    {
        PlayMask(m_maskAll, ref m_maskAllShown, isShown: true);
        HideAreaMask();
    }

    /// <param name="size">Of the gap. It is as wide as the screen, unless something stands beside the board.</param>
    /// <param name="offset">From the middle of the screen.</param>
    public void ShowFtueMask(Vector2 size, Vector2 offset)
    {
        MergeLogic.Instance!.SetFtueMaskActive(true);
        PlayMask(m_maskArea, ref m_maskAreaShown, isShown: true);
        PlayMask(m_maskAll, ref m_maskAllShown, isShown: false);
        m_areaGap.Size = size;
        m_areaGap.LocalPosition = new(0, offset.Y, 0);
    }

    public void HideFtueMask()
    {
        PutBack(gameHighLightItems);
        ResetUIItems();
        PutBack(gameHighLightIDItems);
        HideAreaMask();
        PlayMask(m_maskAll, ref m_maskAllShown, isShown: false);
    }

    void HideAreaMask()
    {
        if (m_maskAreaShown)
            MergeLogic.Instance?.SetFtueMaskActive(false);
        PlayMask(m_maskArea, ref m_maskAreaShown, isShown: false);
    }

    /// <summary>Darkens all but the board, whose items are dimmed by the board itself. Both kinds of darkness meet between two rows of pixels, or a line would show.</summary>
    public void RefreshAreaMask()
    {
        if (MergeLogic.Instance is not { IsPlaying: true } board || GlobalVars.cameraGame is not { } camera)
            return;
        float middle = board.GameAreaOffset.Y;
        float low = RowOf(middle - AreaHeight / 2), high = RowOf(middle + AreaHeight / 2);
        RectTransform root = m_maskArea.Rect;
        float width = root.Width;
        if (ScreenAdaption.Instance.IsWide)
        {
            (float left, float right) = (ColumnOf(-AreaWidth / 2), ColumnOf(AreaWidth / 2));
            width = root.FromScreen(new(right, 0)).X - root.FromScreen(new(left, 0)).X;
        }
        board.FitFtueMask(WorldOf(low), WorldOf(high));
        (float from, float to) = (root.FromScreen(new(0, low)).Y, root.FromScreen(new(0, high)).Y);
        ShowFtueMask(new(width, to - from), new(0, (from + to) / 2));

        float ColumnOf(float x) => MathF.Round(camera.WorldToScreen(new(board.GameAreaOffset.X + x, 0, 0)).X);
        float RowOf(float y) => MathF.Round(camera.WorldToScreen(new(0, y, 0)).Y);
        float WorldOf(float row) => camera.ScreenToWorld(new(0, row, 0)).Y;
    }

    static void PlayMask(SceneObject mask, ref bool state, bool isShown)
    {
        if (state == isShown)
            return;
        state = isShown;
        AgileManager.BaseMode fade = AgileManager.Mode2(isShown ? "Dialog_MaskShow" : "Dialog_MaskHide", mask).EnableRepeat();
        if (!isShown)
            fade.OnAllComplete(() => mask.SetActive(false));
        fade.Play();
    }
}
