namespace Pebblewick.Engine;

/// <summary>The one door to the machine. The window implements it for players, the test host for tests.</summary>
public interface IPlatform
{
    IClock Clock { get; }

    /// <summary>What ships with the game. Read only.</summary>
    IFiles Package { get; }

    /// <summary>What must outlive the run: the save, the preferences.</summary>
    IFiles Data { get; }

    /// <summary>What can be fetched again: downloaded bundles.</summary>
    IFiles Cache { get; }

    IHttp Http { get; }
    IDevice Device { get; }
    IInput Input { get; }
    IGpu Gpu { get; }
    IAudioOut Audio { get; }
    ISecrets Secrets { get; }

    void Log(LogLevel level, string line);

    /// <summary>Opens a web address in the player's browser. Only http and https addresses arrive here.</summary>
    void OpenUrl(string address);

    void CopyText(string text);

    /// <summary>Asks the main loop to end after this frame.</summary>
    void Quit();
}
