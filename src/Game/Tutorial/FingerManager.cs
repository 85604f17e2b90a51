namespace Pebblewick;

/// <summary>
/// Fingers that show once what the player could do: drag something, tap it, or tap it twice. Whoever asks for one is told when it has
/// gone, unless another finger of the same kind takes its place.
/// </summary>
public sealed class FingerManager
{
    readonly Hint m_fingerDrag = new("FingerDrag", "FtueFingerMove");
    readonly Hint m_fingerClick = new("FingerClick", "FtueFingerClick");
    readonly Hint m_fingerDoubleClick = new("FingerDoubleClick", "FtueFingerOnceClick");

    public FingerManager() => Instance ??= this;

    public static FingerManager? Instance { get; private set; }

    // Places are those of the world.

    public void PlayFingerDrag(Vector3 from, Vector3 to, Action? onComplete) => m_fingerDrag.Play(flight => flight.MoveFromTo(from, to), onComplete);
    public void PlayClickFinger(Vector3 startPos, Action? onComplete) => m_fingerClick.Play(flight => flight.SetStartPos(startPos), onComplete);
    public void PlayDoubleClickFinger(Vector3 startPos, Action? onComplete) => m_fingerDoubleClick.Play(flight => flight.SetStartPos(startPos), onComplete);

    public void HideAllFinger()
    {
        m_fingerDrag.Hide();
        m_fingerClick.Hide();
        m_fingerDoubleClick.Hide();
    }

    sealed class Hint(string template, string preset)
    {
        SceneObject? m_finger;
        Action? m_callBack;

        public void Play(Action<AgileManager.Mode1Agile> place, Action? onComplete)
        {
            m_finger?.SetActive(false);   // its flight returns it to the pool in the end
            m_finger = SceneObjectPool.Current.CreateTemplate(template, null, SceneObjectPool.CacheLevel.NoRelease, logError: true);
            m_callBack = onComplete;
            if (m_finger is not { } finger)
            {
                SafeCall.Call(ref m_callBack);
                return;
            }
            AgileManager.Mode1Agile flight = AgileManager.Mode1(preset).Object(finger);
            place(flight);
            flight.OnAllComplete(() =>
            {
                if (m_finger == finger)
                    Hide();
            }).Play();
        }

        public void Hide()
        {
            m_finger?.SetActive(false);
            m_finger = null;
            SafeCall.Call(ref m_callBack);
        }
    }
}
