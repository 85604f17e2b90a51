namespace Pebblewick;

/// <summary>The darkness: over all, or with a gap in which the board dims itself, so that its items can be lifted one by one.</summary>
partial class UIFtue
{
    /// <summary>Of the cells of the board, in its world.</summary>
    static readonly Vector2 s_area = new(950, 1220);

    /// <summary>Until everything stands where it belongs, however long a frame takes.</summary>
    const int FramesToFit = 3;

    [Child("Mask1")] readonly SceneObject m_maskArea = null!;
    [Child("Mask_Y")] readonly RectTransform m_areaGap = null!;
    [Child("Mask2")] readonly SceneObject m_maskAll = null!;
    bool m_maskAreaShown, m_maskAllShown;

    public void ShowFtueMask()
    {
        PlayMask(m_maskAll, ref m_maskAllShown, isShown: true);
        HideAreaMask();
    }

    /// <param name="gap">On the canvas, from its middle.</param>
    public void ShowFtueMask(Rect gap)
    {
        MergeLogic.Instance!.SetFtueMaskActive(true);
        PlayMask(m_maskArea, ref m_maskAreaShown, isShown: true);
        PlayMask(m_maskAll, ref m_maskAllShown, isShown: false);
        (m_areaGap.Size, m_areaGap.LocalPosition) = (gap.Size, new(gap.Center, 0));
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

    /// <summary>
    /// Darkens all but the board, whose items are dimmed by the board itself. Both kinds of darkness meet between two pixels, or a line would show.
    /// Beside a high board nothing stands, so there it dims the land, too.
    /// </summary>
    public void RefreshAreaMask()
    {
        if (MergeLogic.Instance is not { IsPlaying: true } board || GlobalVars.cameraGame is not { } camera)
            return;
        Vector2 middle = new(board.GameAreaOffset.X, board.GameAreaOffset.Y), low = PixelAt(middle - s_area / 2), high = PixelAt(middle + s_area / 2);
        if (!ScreenAdaption.Instance.IsWide)
            (low.X, high.X) = (0, Host.Current.Platform.Device.ScreenWidth);
        board.FitFtueMask(Rect.FromMinMax(WorldAt(low), WorldAt(high)));
        ShowFtueMask(Rect.FromMinMax(m_maskArea.Rect.FromScreen(low), m_maskArea.Rect.FromScreen(high)));

        Vector2 PixelAt(Vector2 place)
        {
            Vector3 pixel = camera.WorldToScreen(new(place, 0));
            return new(MathF.Round(pixel.X), MathF.Round(pixel.Y));
        }

        Vector2 WorldAt(Vector2 pixel)
        {
            Vector3 place = camera.ScreenToWorld(new(pixel, 0));
            return new(place.X, place.Y);
        }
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
