namespace Pebblewick;

/// <summary>Shows sprites one after another, whose names are a prefix and 1, 2, 3 and so on.</summary>
public abstract class FramedPictures : Component
{
    public string prefix = "";
    public int frameCount = 1;

    /// <summary>Counts on while it loops.</summary>
    protected int curFrame;

    float m_lastFrameTime;

    /// <summary>Whether the last one is shown, and none comes after it.</summary>
    protected bool IsAtEnd(bool loops) => !loops && curFrame + 1 >= frameCount;

    /// <summary>Goes on to the next one when the shown one has had its time.</summary>
    protected void Advance(float secondsOfEach)
    {
        m_lastFrameTime += Time.Delta;
        if (m_lastFrameTime < secondsOfEach)
            return;
        m_lastFrameTime = 0;
        curFrame++;
        ShowFrame();
    }

    protected void ShowFrame() => Show($"{prefix}{(First + curFrame) % Math.Max(1, frameCount) + 1}");

    /// <summary>The number of the first picture.</summary>
    protected virtual int First => 0;

    protected abstract void Show(string sprite);
}
