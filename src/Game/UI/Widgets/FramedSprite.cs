namespace Pebblewick;

/// <summary>Pictures in the world, which play by themselves. Equal ones on many objects don't begin together.</summary>
public sealed class FramedSprite : FramedPictures
{
    /// <summary>How many a second.</summary>
    public float frameRate = 10;

    public bool bLoop = true;

    /// <summary>The picture that comes first after <see cref="ResetToBeginningPos"/>.</summary>
    public int randFrameStart;

    /// <summary>Stands at the end of one that doesn't loop.</summary>
    public string defaultSprite = "";

    public bool isPlaying { get; private set; } = true;

    protected override int First => randFrameStart;

    protected override void Start() => curFrame = Dice.Range(0, 8);

    public void ResetToBeginningPos() => (isPlaying, curFrame) = (true, 0);

    protected override void Update()
    {
        if (!isPlaying)
            return;
        if (!IsAtEnd(bLoop))
        {
            Advance(1 / frameRate);
            return;
        }
        isPlaying = false;
        Object.Get<SpriteRenderer>()?.SetSprite(defaultSprite);
    }

    protected override void Show(string sprite) => Object.Get<SpriteRenderer>()?.SetSprite(sprite);
}
