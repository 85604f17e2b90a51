/*
 * Keeps a static set of the conditions in force and calls the listeners after each change, so that
 * they can ask again with HasCondition.
 */
namespace Pebblewick;

/// <summary>Moments in which some objects are hidden, wherever they are.</summary>
public static class AutoHideManager
{
    public enum Condition { LowDevice, PopWindow }

    static readonly HashSet<Condition> s_conditions = [];
    static Action? s_onConditionChange;

    public static bool HasCondition(Condition condition) => s_conditions.Contains(condition);

    public static void BeginCondition(Condition condition)
    {
        // Conditions aren't counted: a second begin changes nothing and calls nobody, and one end
        // is enough after two begins.
        if (s_conditions.Add(condition))
            s_onConditionChange?.Invoke();
    }

    public static void EndCondition(Condition condition)
    {
        if (s_conditions.Remove(condition))
            s_onConditionChange?.Invoke();
    }

    public static void AddConditionListener(Action listener) => s_onConditionChange += listener;
    public static void RemoveConditionListener(Action listener) => s_onConditionChange -= listener;
}
