namespace Pebblewick.Engine;

/// <summary>Is switched on and off by clicks.</summary>
public sealed class Toggle : PressControl
{
    bool m_on;

    /// <summary>The graphic whose object is shown while the toggle is on.</summary>
    public Graphic? Mark;

    /// <summary>Of the toggles with the same group below one parent, one is on; a click on it changes nothing.</summary>
    public string Group = "";

    public bool On { get => m_on; set => Switch(value, tell: true); }

    [NotCopied] public Action<bool>? Changed;

    /// <summary>Switches it without telling any listeners.</summary>
    public void SetOn(bool on) => Switch(on, tell: false);

    public override void Click() => On = !On || Group.Length > 0;

    protected internal override void OnEnable() => ShowMark();

    void Switch(bool on, bool tell)
    {
        if (m_on == on)
            return;
        m_on = on;
        ShowMark();
        if (on && Group.Length > 0 && Object.ActiveInHierarchy)
            SwitchOthersOff(tell);
        if (tell)
            Changed?.Invoke(on);
    }

    void SwitchOthersOff(bool tell)
    {
        for (int i = 0; i < Transform.Parent?.Count; i++)
        {
            if (Transform.Parent[i].Object.Get<Toggle>() is { } other && other != this && other.Group == Group)
                other.Switch(false, tell);
        }
    }

    void ShowMark()
    {
        if (Mark.Alive())
            Mark.Object.SetActive(m_on);
    }
}
