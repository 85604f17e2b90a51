using System.Diagnostics.CodeAnalysis;

namespace Pebblewick;

/// <summary>What the loader of settings tables asks of a table.</summary>
public interface IDataSetting
{
    DataSetting.DataMode GetMode();
    Task<TextAsset?> GetTextAssetAsync(string assetName);
    void SetInstance(object? instance);
}

/// <summary>
/// Base of every settings table: one class a table, its text named like the class. A remote text of that name takes its place, unless
/// the table has rows of several kinds.
/// </summary>
public abstract partial class DataSetting : IDataSetting
{
    /// <summary>The form of the text. The last two are one form, for rows of several kinds; see <see cref="HasKindsAttribute"/>.</summary>
    public enum DataMode { Engine, Arbor, GraphJson, GraphBinary }

    /// <summary>What a table is to the game when it loads them all.</summary>
    public enum Importance
    {
        /// <summary>When it is missing or damaged, its feature does without it.</summary>
        Useful,

        /// <summary>Without it nothing can be played.</summary>
        Vital,

        /// <summary>Somebody needs it sooner, and loads it himself.</summary>
        LoadedApart,
    }

    public virtual DataMode GetMode() => DataMode.Engine;
    public virtual Importance GetImportance() => Importance.Useful;
    public virtual Task<TextAsset?> GetTextAssetAsync(string assetName) => GameBundleManager.GetAssetAsync<TextAsset>(assetName);

    /// <summary>
    /// Throws an <see cref="InvalidDataException"/> when the values break a rule that the game relies on. A remote text that does so is
    /// refused. For any thread.
    /// </summary>
    public virtual void Validate() { }

    /// <summary>Refuses a table that breaks a rule; for <see cref="Validate"/>.</summary>
    /// <param name="rule">What is wrong without it.</param>
    protected static void Require([DoesNotReturnIf(false)] bool holds, string rule)
    {
        if (!holds)
            throw new InvalidDataException(rule);
    }

    /// <summary>Refuses bounds that don't rise, for lists in which the first row that reaches a value counts.</summary>
    protected static void RequireRising(IEnumerable<int> bounds, string name)
    {
        int last = int.MinValue;
        foreach (int bound in bounds)
        {
            Require(bound > last, $"{name} must rise, but {bound} comes after {last}.");
            last = bound;
        }
    }

    /// <summary>The table is read, and not published yet.</summary>
    public virtual void OnRuntimeLoadComplete() { }

    /// <summary>Publishes a table, for all who read it.</summary>
    public abstract void SetInstance(object? instance);
}
