namespace Pebblewick;

/// <summary>Short ways to what features do all the time with scene objects, pictures and values.</summary>
public static partial class AppExtensions
{
    public static Transform? FindTransform(this Transform parent, string name) => throw new NotImplementedException();
    public static T? FindComponent<T>(this Transform parent, string name) where T : class => throw new NotImplementedException();
    public static void SetSprite(this Image image, string spriteName) => throw new NotImplementedException();
    public static void SetSprite(this SpriteRenderer renderer, string spriteName) => throw new NotImplementedException();
    public static void SetAlpha(this Drawable drawable, float alpha) => throw new NotImplementedException();
    public static void SetActive(this Component? component, bool active) => throw new NotImplementedException();
}
