/*
 * Adds a timer and an end to the numbered pictures of its base class: Play starts the count,
 * Update advances it, and Show puts each sprite on the object's Image.
 */
namespace Pebblewick;

/// <summary>Pictures in the interface, played on demand.</summary>
public sealed class FramedImage : FramedPictures
{
    /// <summary>Seconds for each.</summary>
    public float frameDuration = .1f;

    public bool loop = true, isPlaying;

    Action? m_onComplete;

    public void Init(string prefix, int frameCount, float frameDuration, bool loop)
    {
        (this.prefix, this.frameCount, this.frameDuration, this.loop, curFrame) = (prefix, frameCount, frameDuration, loop, 0);
        ShowFrame();
    }

    /// <param name="onComplete">Never comes from one that loops.</param>
    public void Play(Action? onComplete = null) => (curFrame, isPlaying, m_onComplete) = (0, true, onComplete);

    protected override void Update()
    {
        if (!isPlaying)
            return;
        // Of three pictures without a loop, the third is at curFrame 2, and the next Update ends
        // the run.
        if (!IsAtEnd(loop))
        {
            Advance(frameDuration);
            return;
        }
        // Cleared before the callback, so that one which calls Play again isn't stopped.
        isPlaying = false;
        m_onComplete?.Invoke();
    }

    protected override void Show(string sprite) => Object.Get<Image>()?.SetSprite(sprite);
}
