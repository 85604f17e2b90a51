/*
 * Plays one preset several times, each on a mode of its own. What is asked of the group is only
 * stored; Play gets a mode for each index from the subclass, hands it the delay, callbacks and
 * settings, and starts it. So all of these must be given before Play.
 */
namespace Pebblewick;

partial class AgileManager
{
    /// <summary>One preset for many, one after another.</summary>
    public abstract class ModeGroup(int count)
    {
        /// <param name="obj">What plays.</param>
        /// <param name="IsOmega">It is the last one of the group; others may still play.</param>
        public readonly record struct GroupEventArgs(SceneObject? obj, int index, bool IsOmega);

        Action<BaseMode>? m_settings;
        Action<GroupEventArgs>? m_onStart, m_onComplete;
        float m_dely;

        public ModeGroup MoveTo(Vector2 pos) => Ask(mode => mode.MoveTo(pos));
        public ModeGroup ScaleTo(Vector3 scale) => Ask(mode => mode.ScaleTo(scale));
        public ModeGroup RotateTo(Vector3 rotate) => Ask(mode => mode.RotateTo(rotate));
        public ModeGroup SetTimeScale(float timeScale) => Ask(mode => mode.SetTimeScale(timeScale));

        /// <summary>Seconds between two of them.</summary>
        public ModeGroup DelySapce(float space)
        {
            m_dely = space;
            return this;
        }

        /// <summary>Told for each of them.</summary>
        public ModeGroup OnStart(Action<GroupEventArgs> onStart)
        {
            m_onStart = onStart;
            return this;
        }

        /// <inheritdoc cref="OnStart"/>
        public ModeGroup OnComplete(Action<GroupEventArgs> onComplete)
        {
            m_onComplete = onComplete;
            return this;
        }

        public void Play()
        {
            for (int i = 0; i < count; i++)
            {
                // Declared inside the loop, so that the two callbacks of one mode share a value of
                // their own. Its obj is null until the start fills it in, and still null at the
                // end if nothing was found to play.
                GroupEventArgs told = new(null, i, i == count - 1);
                // With 3 modes and 0.2 seconds between them, the delays are 0, 0.2 and 0.4.
                BaseMode mode = GetMode(i).Delay(m_dely * i).OnStart(target =>
                {
                    told = told with { obj = target };
                    m_onStart?.Invoke(told);
                }).OnAllComplete(() => m_onComplete?.Invoke(told));
                // Comes before Play, because a mode without delay begins inside that call and
                // takes its settings there.
                m_settings?.Invoke(mode);
                mode.Play();
            }
        }

        /// <summary>
        /// Must give a separate mode for each index, since Play sets the delay and callbacks on it.
        /// </summary>
        private protected abstract BaseMode GetMode(int index);

        ModeGroup Ask(Action<BaseMode> setting)
        {
            m_settings += setting;
            return this;
        }
    }

    /// <summary>Flying objects. The callback of the start can give each its picture.</summary>
    public sealed class Mode1Group(string agileName, int count) : ModeGroup(count)
    {
        private protected override BaseMode GetMode(int index) => Mode1(agileName);
    }

    /// <summary>
    /// The count is fixed when the group is made, but the objects are read from the array only in
    /// Play.
    /// </summary>
    public sealed class Mode2Group(string agileName, SceneObject[] objs) : ModeGroup(objs.Length)
    {
        private protected override BaseMode GetMode(int index) => Mode2(agileName, objs[index]);
    }
}
