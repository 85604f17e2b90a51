/*
 * Execute turns the delay into a fixed point in time, and Update ends the step once the clock has
 * passed it.
 */
namespace Pebblewick;

/// <summary>Waits some seconds.</summary>
public sealed class Sys_DelayTime : WaitingStep
{
    public float delay;

    [NonSerialized] public float m_targetTime;

    public override void Execute(Action goOn)
    {
        base.Execute(goOn);
        m_targetTime = Time.Now + delay;
    }

    public override void Update()
    {
        if (Time.Now > m_targetTime)
            End();
    }
}
