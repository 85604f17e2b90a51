using System.Globalization;

namespace Pebblewick.Engine.Tests.UI;

/// <summary>Short ways to build rectangles and to read where they ended up.</summary>
static class Nodes
{
    public static RectTransform Rect(Transform? parent, float width, float height, string name = "Rect") =>
        new SceneObject(name, parent, rect: true).Rect.Sized(width, height);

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
            places.Add(string.Create(CultureInfo.InvariantCulture, $"{left:0.#} {top:0.#} {own.Width:0.#}×{own.Height:0.#}"));
        }
        return string.Join(" | ", places);
    }
}
