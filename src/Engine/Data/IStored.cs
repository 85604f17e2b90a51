namespace Pebblewick.Engine;

/// <summary>A record that keeps something in another shape than it is written in.</summary>
public interface IStored
{
    void BeforeWrite();
    void AfterRead();
}
