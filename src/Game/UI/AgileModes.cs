/*
 * Types the chains that Mode1, Mode2 and Mode3 of AgileManager return. The setters are declared to
 * return BaseMode, so they can follow one another in one expression, while Play returns nothing
 * and has to come last. The three sealed classes add no members, so a chain offers the same steps
 * whichever method began it.
 */
namespace Pebblewick;

partial class AgileManager
{
    /// <summary>A preset on its way; the setters chain, <see cref="Play"/> ends the chain.</summary>
    public abstract class BaseMode
    {
        public virtual BaseMode MoveFromTo(Vector3 from, Vector3 to) => throw new NotImplementedException();
        public virtual BaseMode Delay(float dely) => throw new NotImplementedException();
        public virtual BaseMode Sound(string sound) => throw new NotImplementedException();
        public BaseMode SetTimeScale(float timeScale) => throw new NotImplementedException();
        public BaseMode OnStart(Action<SceneObject> callback) => throw new NotImplementedException();
        public BaseMode OnAllComplete(Action callback) => throw new NotImplementedException();
        public BaseMode OnSubItemComplete(Action<int> callback) => throw new NotImplementedException();
        public virtual void Play() => throw new NotImplementedException();
    }

    public sealed class Mode1Agile : BaseMode;

    public sealed class Mode2Agile : BaseMode;

    public sealed class Mode3Agile : BaseMode;
}
