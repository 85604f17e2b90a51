namespace Pebblewick;

/// <summary>Gives an image the picture that the running ranking has for it.</summary>
public sealed class ChangeSkinMono : Component
{
    static readonly List<ChangeSkinMono> s_found = [];

    /// <summary>The name of the picture without the ranking.</summary>
    public string imageName = "";

    /// <summary>Dresses all images below an object.</summary>
    public static void ChangeSkinImage(SceneObject root, LocalRankingManager ranking)
    {
        s_found.Clear();
        root.All(s_found);
        foreach (ChangeSkinMono image in s_found)
            image.Object.Get<Image>()?.SetSprite(ranking.GetSkinImage(image.imageName));
    }
}
