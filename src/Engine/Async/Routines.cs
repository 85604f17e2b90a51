using System.Collections;

namespace Pebblewick.Engine;

/// <summary>A running routine of a component.</summary>
public sealed class Routine
{
    internal Component Owner = null!;
    internal IEnumerator Steps = null!;

    public bool Done { get; internal set; }
}

/// <summary>Yielded by a routine: goes on after this much game time.</summary>
public sealed record WaitSeconds(float Seconds);

sealed class RoutineRunner
{
    internal Routine Start(Component owner, IEnumerator steps) => throw new NotImplementedException();
    internal void Stop(Routine routine) => throw new NotImplementedException();
    internal void StopAll(Component owner) { }
    internal void Update() { }
}
