/*
 * Listens from Awake to OnDestroy rather than only while active, since a hidden object must hear
 * the change that shows it again.
 */
namespace Pebblewick;

/// <summary>Hides its object while one of some conditions holds.</summary>
public sealed class AutoHideObject : Component
{
    public List<AutoHideManager.Condition> HideConditions = [];

    protected override void Awake()
    {
        AutoHideManager.AddConditionListener(Refresh);
        Refresh();
    }

    protected override void OnDestroy() => AutoHideManager.RemoveConditionListener(Refresh);

    /// <summary>
    /// An empty list leaves the object active.
    /// </summary>
    void Refresh() => Object.SetActive(!HideConditions.Exists(AutoHideManager.HasCondition));
}
