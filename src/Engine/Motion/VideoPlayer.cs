namespace Pebblewick.Engine;

/// <summary>Plays pictures one after another, as a film does, on the image of its object.</summary>
public sealed class VideoPlayer : Component
{
    readonly List<Sprite> m_pictures = [];
    float m_position;

    /// <summary>The name that all its sprites begin with; 1, 2, 3 and so on end them.</summary>
    public string Pictures = "";

    /// <summary>How many are shown in a second.</summary>
    public float Rate = 12;

    /// <summary>Called in the frame after <see cref="Prepare"/>, when there is something to play.</summary>
    [NotCopied] public Action? Prepared;

    /// <summary>Also called when the object is hidden on the way.</summary>
    [NotCopied] public Action? Ended;

    /// <summary>Told what is wrong when there is nothing to play. Where nobody listens for that, the film has ended.</summary>
    [NotCopied] public Action<string>? Failed;

    /// <summary>The length of the film in seconds; known once it is prepared.</summary>
    public float Length => Rate > 0 ? m_pictures.Count / Rate : 0;

    [NotCopied] public float Position { get => m_position; set => Show(value); }

    public bool IsPlaying { get; private set; }

    /// <summary>Looks for the pictures.</summary>
    public void Prepare()
    {
        if (Collect())
            Host.Current.Clips.Tell(() => Prepared?.Invoke());
    }

    /// <summary>Plays from the current position on.</summary>
    public void Play()
    {
        if (m_pictures.Count == 0 && !Collect())
            return;
        IsPlaying = true;
        Show(m_position);
        if (!ActiveAndEnabled)
            OnDisable();
    }

    /// <summary>Holds the picture that is shown now.</summary>
    public void Pause() => IsPlaying = false;

    protected internal override void Update()
    {
        if (!IsPlaying)
            return;
        Show(m_position + Time.Delta);
        if (m_position < Length)
            return;
        (IsPlaying, m_position) = (false, 0);
        Ended?.Invoke();
    }

    protected internal override void OnDisable()
    {
        if (!IsPlaying)
            return;
        (IsPlaying, m_position) = (false, 0);
        Host.Current.Clips.Tell(() => Ended?.Invoke());
    }

    bool Collect()
    {
        m_pictures.Clear();
        while (Sprite.Find(Pictures + (m_pictures.Count + 1)) is { } picture)
            m_pictures.Add(picture);
        if (Length > 0)
            return true;
        Host.Current.Clips.Tell(() =>
        {
            if (Failed != null)
                Failed($"There are no pictures \"{Pictures}1\" and so on.");
            else
                Ended?.Invoke();
        });
        return false;
    }

    void Show(float position)
    {
        m_position = Math.Clamp(position, 0, Length);
        if (m_pictures.Count > 0)
            Object.GetOrAdd<Image>().Sprite = m_pictures[Math.Min((int)(m_position * Rate), m_pictures.Count - 1)];
    }
}
