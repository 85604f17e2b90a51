namespace Pebblewick;

/// <summary>The sites by which the game looks for the network. Blank addresses are not asked.</summary>
public sealed class NetProbeSetting
{
    public List<Site> Sites = [];

    public sealed class Site
    {
        public string tag = "";
        public string url = "";
    }

    public static NetProbeSetting Load() => EngineJson.Read<NetProbeSetting>(Engine.Assets.Find<TextAsset>(nameof(NetProbeSetting))?.Text) ?? new();
}
