/*
 * Binds the generic project table to a record that adds no members, and holds the table's
 * replaceable instance.
 */
namespace Pebblewick;

/// <summary>The project table of this game.</summary>
public sealed class MergeProjectSetting : GameProjectSetting<MergeProjectSetting.Project>
{
    public sealed record Project : GameProject;

    public static MergeProjectSetting? Instance { get; private set; } = new();

    public override Importance GetImportance() => Importance.LoadedApart;
    /// <summary>
    /// An object of another type clears the instance, as null does.
    /// </summary>
    public override void SetInstance(object? instance) => Instance = instance as MergeProjectSetting;
}
