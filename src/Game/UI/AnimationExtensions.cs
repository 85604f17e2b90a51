namespace Pebblewick;

/// <summary>Plays clips with a delay and a word at the end.</summary>
public static class AnimationExtensions
{
    public static AnimationItem CustomPlay(this ClipPlayer animation, string clipName) => throw new NotImplementedException();
    public static void ClearPlayCallback(this ClipPlayer animation) => throw new NotImplementedException();
    public static void ResetAnimation(this ClipPlayer target, string name) => throw new NotImplementedException();
    public static void Update() => throw new NotImplementedException();

    public sealed class AnimationItem
    {
        public AnimationItem SetDelay(float delay) => throw new NotImplementedException();
        public AnimationItem OnStart(Action onStart) => throw new NotImplementedException();
        public AnimationItem OnComplete(Action onComplete) => throw new NotImplementedException();
        public void Start() => throw new NotImplementedException();
    }
}
