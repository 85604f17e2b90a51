namespace Pebblewick;

/// <summary>Draws a window larger where the screen is wider than the game, so that it isn't lost there. The resource bar above it stays free.</summary>
public sealed class AdaptationWindow : AdaptationBase
{
    const float Most = 1.4f, RoomAbove = 236, RoomBelow = 60, Light = .7f;

    static readonly Vector2 s_middle = new(.5f);

    /// <summary>Takes all that stands in the middle of a window, and what is touched beside it.</summary>
    /// <returns>Null for a window that holds on to an edge or fills the screen: it keeps its size.</returns>
    public static AdaptationWindow? Take(SceneObject window)
    {
        List<RectTransform> parts = [];
        for (int i = 0; i < window.Transform.Count; i++)
        {
            if (window.Transform[i] is not RectTransform part || !(IsFill(part) ? part.Count == 0 : part.AnchorMin == s_middle && part.AnchorMax == s_middle))
                return null;
            parts.Add(part);
        }
        if (parts.TrueForAll(IsFill))
            return null;   // what it shows comes later
        SceneObject room = new("Room", window.Transform, rect: true);
        (room.Rect.AnchorMin, room.Rect.AnchorMax, room.Rect.SizeDelta) = (default, Vector2.One, default);
        parts.ForEach(part => part.SetParent(room.Transform, keepWorld: false));
        return room.Add<AdaptationWindow>();
    }

    static bool IsFill(RectTransform part) => part.AnchorMin == default && part.AnchorMax == Vector2.One;

    /// <summary>Fits the window anew for each show, since windows are as high as what they hold.</summary>
    protected override void OnEnable() => OnScreenChange();

    protected override void WhenScreenChange()
    {
        if (!Object.ActiveInHierarchy)
            return;
        Vector2 all = (Transform.Parent as RectTransform)?.Size ?? default;
        float scale = Math.Min(Most, all.X / Screen.GameWidth);
        if (scale > 1)
        {
            Transform.ForceRebuildLayout();
            (float above, float below) = Reach(Transform, 0, isPart: true);
            scale = Math.Max(1, Math.Min(scale, Math.Min((all.Y / 2 - RoomAbove) / above, (all.Y / 2 - RoomBelow) / below)));
        }
        Transform.LocalScale = new(Math.Max(1, scale));
        Object.Rect.SizeDelta = all / Transform.LocalScale.X - all;
    }

    /// <summary>How far the parts, and what stands on them, reach from the middle of the screen. Light may shine over the edge.</summary>
    static (float Above, float Below) Reach(Transform of, float at, bool isPart)
    {
        (float above, float below) = (1, 1);
        for (int i = 0; i < of.Count; i++)
        {
            if (of[i] is not RectTransform { Object.ActiveSelf: true } part || IsFill(part) || part.Object.Get<Image>() is { Color.A: < Light })
                continue;
            float y = at + part.LocalPosition.Y;
            Rect rect = part.Rect;
            (above, below) = (Math.Max(above, y + rect.Top), Math.Max(below, -y - rect.Y));
            if (!isPart)
                continue;
            (float partAbove, float partBelow) = Reach(part, y, isPart: false);
            (above, below) = (Math.Max(above, partAbove), Math.Max(below, partBelow));
        }
        return (above, below);
    }
}
