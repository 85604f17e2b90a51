using static Pebblewick.Feature;

namespace Pebblewick;

/// <summary>Runs the features at the moments that they share. One that throws is told once, and all others go on.</summary>
public static class Features
{
    static readonly (string Name, bool IsVital, Action Run)[]
        s_update = All(static feature => feature.Update),
        s_save = All(static feature => feature.Save),
        s_newDay = All(static feature => feature.NewDay),
        s_levelUp = All(static feature => feature.LevelUp),
        s_drop = All(static feature => feature.Drop);

    static readonly (string Name, bool IsVital, Action<MergeItem> Run)[] s_merged = All(static feature => feature.Merged);
    static readonly (string Name, bool IsVital, Action<MergeTask.TaskItem> Run)[] s_orderServed = All(static feature => feature.OrderServed);

    static readonly (string Name, bool IsVital, Func<MergeTask.TaskItem, OrderMark?> Ask)[] s_orderMark = All(static feature => feature.OrderMark);
    static readonly (string Name, bool IsVital, Func<MergeTask.TaskItem, OrderBonus?> Ask)[] s_orderBonus = All(static feature => feature.OrderBonus);

    static readonly (string Name, bool IsVital, Action<Funds> Run)[]
        s_earned = All(static feature => feature.Earned),
        s_spent = All(static feature => feature.Spent);

    /// <exception cref="Exception">A feature can't be made without which nothing can be played.</exception>
    public static void Make(Span span)
    {
        foreach (Feature feature in FeatureTable.All)
        {
            if (feature.Lives != span || feature.Make == null)
                continue;
            if (feature.IsVital)
                feature.Make();
            else
                Neighbours.Run(feature.Name, feature.Make);
        }
    }

    public static void Update() => Run(s_update);

    /// <summary>False when one has failed without which the others are worth nothing. Any other one keeps what it saved last.</summary>
    public static bool Save() => Run(s_save);

    public static void TellNewDay() => Run(s_newDay);
    public static void TellLevelUp() => Run(s_levelUp);
    public static void TellMerged(MergeItem item) => Run(s_merged, item);
    public static void TellOrderServed(MergeTask.TaskItem order) => Run(s_orderServed, order);
    public static void TellEarned(Funds funds) => Run(s_earned, funds);
    public static void TellSpent(Funds funds) => Run(s_spent, funds);

    /// <summary>What singles out an order now.</summary>
    public static List<OrderMark> MarksOf(MergeTask.TaskItem order) => Ask(s_orderMark, order);

    /// <summary>What an order pays now besides its own rewards.</summary>
    public static List<OrderBonus> BonusesOf(MergeTask.TaskItem order) => Ask(s_orderBonus, order);

    /// <summary>Gives to the player what an order pays besides its own rewards.</summary>
    public static void PayBonuses(MergeTask.TaskItem order)
    {
        foreach ((string name, _, Func<MergeTask.TaskItem, OrderBonus?> ask) in s_orderBonus)
        {
            if (Neighbours.Ask(name, ask, order) is { } bonus)
                Neighbours.Run(name, bonus.Pay);
        }
    }

    /// <summary>The map goes, and with it all that was made for it.</summary>
    public static void Drop() => Run(s_drop);

    /// <summary>What the features of this place bring, as in the table.</summary>
    public static IEnumerable<Entry> Entries(Entry.Place place) => FeatureTable.All.SelectMany(static feature => feature.Entries).Where(entry => entry.Stands == place);

    /// <summary>The bundles of all features, each with the question whether the player needs it yet. A feature that can't tell does without.</summary>
    public static IEnumerable<(string Name, Func<bool>? IsNeeded)> Bundles()
    {
        foreach (Feature feature in FeatureTable.All)
        {
            Func<bool>? isNeeded = feature.NeedsBundles is { } needs ? () => Neighbours.Ask(feature.Name, needs, otherwise: false) : null;
            foreach (string bundle in feature.Bundles)
                yield return (bundle, isNeeded);
        }
    }

    /// <returns>Whether all went well that is vital.</returns>
    static bool Run((string Name, bool IsVital, Action Run)[] steps)
    {
        bool isWhole = true;
        foreach ((string name, bool isVital, Action run) in steps)
            isWhole &= Neighbours.Run(name, run) || !isVital;
        return isWhole;
    }

    static void Run<T>((string Name, bool IsVital, Action<T> Run)[] steps, T news)
    {
        foreach ((string name, _, Action<T> run) in steps)
            Neighbours.Run(name, run, news);
    }

    /// <returns>The answers of those that have one.</returns>
    static List<T> Ask<T>((string Name, bool IsVital, Func<MergeTask.TaskItem, T?> Ask)[] questions, MergeTask.TaskItem order) where T : class
    {
        List<T> answers = [];
        foreach ((string name, _, Func<MergeTask.TaskItem, T?> ask) in questions)
        {
            if (Neighbours.Ask(name, ask, order) is { } answer)
                answers.Add(answer);
        }
        return answers;
    }

    static (string, bool, TStep)[] All<TStep>(Func<Feature, TStep?> step) where TStep : Delegate =>
        [.. from feature in FeatureTable.All let run = step(feature) where run != null select (feature.Name, feature.IsVital, run)];
}
