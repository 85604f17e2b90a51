namespace Pebblewick;

/// <summary>Windows that open by themselves, one after another. None does yet.</summary>
public static class MapPopManager
{
    public enum PopPriority : byte { Normal, High }

    public enum PopPlace : byte { OnlyMap, OnlyMerge, AnyWhere }

    /// <summary>One such window. The setters chain.</summary>
    public sealed class PopItem
    {
        public PopItem SetPriority(PopPriority priority) => this;

        /// <summary>Larger ones come first.</summary>
        public PopItem SetOrder(int order) => this;

        public PopItem SetPlace(PopPlace place) => this;
        public PopItem SetCondition(Func<bool> condition) => this;
        public PopItem SetPop(Action pop) => this;
    }

    public static PopItem Add(string name) => new();

    /// <summary>Looks which of them are due.</summary>
    public static void CheckPopWindow() { }
}
