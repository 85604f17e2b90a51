using System.Globalization;

namespace Pebblewick.Engine.Tests.UI;

/// <summary>Short ways to build rectangles and to read where they ended up.</summary>
static class Nodes
{
    public static RectTransform Rect(Transform? parent, float width, float height, string name = "Rect") =>
        new SceneObject(name, parent, rect: true).Rect.Sized(width, height);

    /// <summary>An interface as large as the screen, so that a pixel is a unit.</summary>
    public static RectTransform Screen()
    {
        new SceneObject("Camera").Add<Camera>();
        var canvas = new SceneObject("UI", rect: true);
        canvas.Add<Canvas>();
        canvas.Add<CanvasScaler>();
        return canvas.Rect;
    }

    /// <summary>The same with a graphic, which fingers meet.</summary>
    public static RectTransform Box(Transform? parent, float width, float height, string name = "Box")
    {
        RectTransform rect = Rect(parent, width, height, name);
        rect.Object.Add<Image>();
        return rect;
    }

    public static RectTransform Sized(this RectTransform rect, float width, float height)
    {
        rect.SizeDelta = new(width, height);
        return rect;
    }

    /// <summary>"x y width×height" of each active child, from the top left of the parent.</summary>
    public static string Places(this RectTransform parent)
    {
        var places = new List<string>();
        for (int i = 0; i < parent.Count; i++)
        {
            var child = (RectTransform)parent[i];
            if (!child.Object.ActiveSelf)
                continue;
            Rect own = child.Rect;
            float left = child.LocalPosition.X + own.X - parent.Rect.X, top = parent.Rect.Top - child.LocalPosition.Y - own.Top;
            places.Add(string.Create(CultureInfo.InvariantCulture, $"{Short(left)} {Short(top)} {own.Width:0.#}×{own.Height:0.#}"));
        }
        return string.Join(" | ", places);
    }

    /// <summary>To one digit, and never "-0".</summary>
    public static float Short(float number) => MathF.Round(number, 1) + 0f;
}
