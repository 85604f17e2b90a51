namespace Pebblewick;

/// <summary>Lets a thing on the map come, be done and go, each with a clip of the child "Ani" that its template names.</summary>
public sealed class ItemCustomView : Component
{
    [Names("clip")] public string onCreate = "", onFinish = "", onDestroy = "";

    public void PlayOnCreate(Action? onComplete) => Play(onCreate, onComplete);
    public void PlayOnFinish(Action? onComplete) => Play(onFinish, onComplete);
    public void PlayOnDestroy(Action? onComplete) => Play(onDestroy, onComplete);

    /// <param name="onComplete">Called once, also when there is nothing to play.</param>
    public void Play(string clip, Action? onComplete)
    {
        if (clip.Length > 0 && Object.Find("Ani")?.Get<ClipPlayer>() is { } player)
            player.CustomPlay(clip).OnComplete(() => onComplete?.Invoke()).Start();
        else
            onComplete?.Invoke();
    }

    public void SetColor(Color color)
    {
        List<SpriteRenderer> pictures = [];
        Object.All(pictures);
        foreach (SpriteRenderer picture in pictures)
            picture.Color = color;
    }
}
