namespace Pebblewick;

/// <summary>Starts the services of others one after another, and ticks them.</summary>
public static class GameSDKManager
{
    const string Tag = "SDKManager";

    /// <summary>Seconds until the next one no longer waits.</summary>
    const float Patience = 15;

    static readonly List<GameSDK> m_sdks = [];
    static bool m_isLoaded;

    /// <summary>The game's side of one service.</summary>
    public abstract class GameSDK
    {
        protected GameSDK() => GameDebug.Log(Tag, $"{GetType().Name} prepare");

        /// <summary>It may end before the service is ready.</summary>
        public abstract Task Init();

        public abstract bool IsInitialized { get; }

        /// <summary>Every frame, also while the service starts.</summary>
        public virtual void Update() { }
    }

    /// <summary>Puts a service on the list, once.</summary>
    public static T Prepare<T>() where T : GameSDK, new()
    {
        if (m_sdks.Find(static sdk => sdk.GetType() == typeof(T)) is T known)
            return known;
        var sdk = new T();
        m_sdks.Add(sdk);
        return sdk;
    }

    /// <summary>Starts all that are prepared. A game may well have none.</summary>
    public static async Task Load()
    {
        if (m_sdks.Count == 0)
        {
            GameDebug.Log(Tag, "No SDK Prepare!");
            return;
        }
        await DataSetting.RuntimeThreadLoad<GamePluginSetting.AndroidSetting>(awaitComplete: true);
        await DataSetting.RuntimeThreadLoad<AdsPlaySetting>(awaitComplete: true);
        m_isLoaded = true;
        await InitSDK();
    }

    static async Task InitSDK()
    {
        foreach (GameSDK sdk in m_sdks)
        {
            if (sdk.IsInitialized)
                continue;
            string name = sdk.GetType().Name;
            GameDebug.Log(Tag, $"TryInit:{name}");
            float start = Time.Now;
            Start(sdk, name);
            await Wait.Until(() => sdk.IsInitialized || Time.Now - start >= Patience);
            if (sdk.IsInitialized)
                GameDebug.Log(Tag, $"InitSuccess:{name}");
            else
                GameDebug.LogError(Tag, $"InitTimeOut:{name} go to init next sdk!");
        }
    }

    static async void Start(GameSDK sdk, string name)
    {
        try
        {
            await sdk.Init();
        }
        catch (Exception error)
        {
            GameDebug.LogError(Tag, $"InitError:{name} {error.Message}{error.StackTrace}");
        }
    }

    public static void Update()
    {
        if (!m_isLoaded)
            return;
        foreach (GameSDK sdk in m_sdks)
            sdk.Update();
    }
}
