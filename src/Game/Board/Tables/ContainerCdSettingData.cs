namespace Pebblewick;

/// <summary>Which producers have to cool down after much use.</summary>
public sealed class ContainerCdSettingData : DataSetting<ContainerCdSettingData>
{
    public List<CdConfig> configs = [];

    public sealed class CdConfig
    {
        /// <summary>So many products within so many seconds are too much.</summary>
        public int enterCdTimes, enterCdInterval;

        /// <summary>Seconds of cooling.</summary>
        public int cdDuration;

        [Names("group")] public List<int> groups = [];

        public bool Contains(int groupId) => groups.Contains(groupId);
    }

    public CdConfig? GetCdConfig(int groupId) => configs.Find(config => config.Contains(groupId));

    public override void Validate() => Require(configs.TrueForAll(static config => config is { enterCdTimes: > 0, enterCdInterval: > 0, cdDuration: > 0 }),
        "Cooling down needs a number of products and two times.");
}
