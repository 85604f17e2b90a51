namespace Pebblewick;

/// <summary>The race between players who merge. There is none any more, so it has no numbers.</summary>
public sealed class MergeRaceSettingData : DataSetting<MergeRaceSettingData>;
