namespace Pebblewick;

/// <summary>Where events end up.</summary>
public interface IEventSink
{
    /// <summary>Takes an event. It comes from another thread, so it may take its time, and fail.</summary>
    void Write(string line);
}
