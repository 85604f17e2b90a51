namespace Pebblewick;

/// <summary>The one dimming that lies below the open pop and keeps fingers from what is behind it.</summary>
public static class UIMask
{
    static SceneObject? s_mask;
    static UIWindow? s_window;
    static bool s_isShowing, s_isLeaving;

    /// <summary>Puts it below a window.</summary>
    public static void Show(UIWindow window)
    {
        SceneObject mask = Mask();
        s_window = window;
        bool stands = mask.ActiveSelf && !s_isLeaving;
        PutBelow(mask.Transform, window.transform);
        if (s_isShowing)
            return;
        (s_isShowing, s_isLeaving) = (true, false);
        LeaveWithWindow(mask).Forget(nameof(UIMask));
        if (!stands)
            AgileManager.Mode2("Dialog_MaskShow", mask).EnableRepeat().Play();
    }

    public static void Hide()
    {
        if (!s_isShowing)
            return;
        s_isShowing = false;
        LeaveUnlessNeeded(Mask()).Forget(nameof(UIMask));
    }

    /// <summary>Takes the mask away when its window is gone. One that is destroyed tells nobody, and the mask would lock the game.</summary>
    static async Task LeaveWithWindow(SceneObject mask)
    {
        await Wait.Until(static () => !s_isShowing || !s_window!.Activite, mask);
        Hide();
    }

    /// <summary>
    /// Takes the mask away, unless another window needs it. Often the next one comes in the same frame, and the mask must not blink between the
    /// two.
    /// </summary>
    static async Task LeaveUnlessNeeded(SceneObject mask)
    {
        await Wait.Frame(mask);
        if (s_isShowing || s_isLeaving)
            return;
        s_isLeaving = true;
        AgileManager.Mode2("Dialog_MaskHide", mask).EnableRepeat().OnAllComplete(() =>
        {
            if (s_isLeaving)
                mask.SetActive(s_isLeaving = false);
        }).Play();
    }

    static SceneObject Mask()
    {
        if (s_mask.Alive())
            return s_mask;
        Transform node = SceneObject.FindActive("UI/PopUp")!.Transform;
        s_mask = SceneObjectPool.Instance.CreateTemplate(nameof(UIMask), node, SceneObjectPool.CacheLevel.NoRelease, logError: true)
            ?? new SceneObject(nameof(UIMask), node, rect: true);
        s_mask.SetActive(false);
        (s_isShowing, s_isLeaving) = (false, false);
        return s_mask;
    }

    static void PutBelow(Transform mask, Transform window)
    {
        if (window.Parent == mask.Parent)
            mask.Index = mask.Index < window.Index ? window.Index - 1 : window.Index;
    }
}
