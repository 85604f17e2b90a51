namespace Pebblewick.Engine;

/// <summary>Lets tests and scripts touch things by their names, where a player would.</summary>
public static class Aim
{
    /// <summary>
    /// The active objects at a path of names, each anywhere below the one before: "UILogin/ButtonStart". A copy of a template answers to
    /// the template's name, too.
    /// </summary>
    public static List<SceneObject> At(string path)
    {
        List<SceneObject> found = [];
        string[] names = path.Split('/');
        foreach (SceneObject root in Host.Current.Scene.Roots)
            Look(root, names, found);
        return found;
    }

    static void Look(SceneObject at, ReadOnlySpan<string> names, List<SceneObject> found)
    {
        if (!at.ActiveInHierarchy)
            return;
        if (at.Name.StartsWith(names[0], StringComparison.Ordinal) && at.Name.AsSpan(names[0].Length) is "" or "(Clone)")
        {
            if (names.Length == 1)
                found.Add(at);
            else
                names = names[1..];
        }
        for (int i = 0; i < at.Transform.Count; i++)
            Look(at.Transform[i].Object, names, found);
    }

    /// <summary>The middle of an object on the screen.</summary>
    public static Vector2 PointOf(SceneObject item)
    {
        Camera camera = item.FindUp<Canvas>()?.SeenBy ?? Camera.ThatDraws(item.Layer) ?? throw new InvalidOperationException($"No camera draws \"{item.Name}\".");
        Vector2 middle = item.Transform is RectTransform rect ? rect.Rect.Center : item.Get<Drawable>()?.Bounds.Center ?? item.Get<Collider>()?.Offset ?? default;
        Vector3 point = camera.WorldToScreen(item.Transform.ToWorld(new(middle, 0)));
        return new(point.X, point.Y);
    }
}
