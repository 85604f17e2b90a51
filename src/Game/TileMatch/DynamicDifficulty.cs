namespace Pebblewick;

/// <summary>How stages of the tile game fit themselves to the player, by how often the last ones had to be begun.</summary>
public sealed class DynamicDifficulty : DataSetting<DynamicDifficulty>
{
    /// <summary>Colours more or fewer for a good, a usual and a weak player.</summary>
    public int A_DificultyColor, B_DificultyColor, C_DificultyColor;

    public List<SingleDificultySection> DificultySections = [];

    /// <summary>All stages above its first bound.</summary>
    public SingleDificultySection LastDificultySection = new();

    /// <summary>After so many tries a stage becomes easier.</summary>
    public int failCount;

    /// <summary>A stage lost within so many seconds doesn't count as a try.</summary>
    public int failLimit;

    /// <summary>How much easier, by its colours.</summary>
    public List<FailColorConfig> FailColorConfigs = [];

    /// <summary>The stages above the first bound, up to the second.</summary>
    public sealed class SingleDificultySection
    {
        public int StageUpperLimit, StageLowerLimit;

        /// <summary>Tries for a stage: fewer make a good player, more a weak one.</summary>
        public float ADifficulty, CDifficulty;
    }

    /// <summary>So many colours fewer.</summary>
    public sealed class FailColorConfig
    {
        public int sourceColor, changeColor;
    }

    public override void Validate() => Require(DificultySections.Append(LastDificultySection).All(static section => section.ADifficulty <= section.CDifficulty),
        "A good player needs fewer tries than a weak one.");
}
