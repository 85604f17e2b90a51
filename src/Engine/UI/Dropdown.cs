namespace Pebblewick.Engine;

/// <summary>Shows one of several options. A click opens the list of all; a touch elsewhere closes it.</summary>
public sealed class Dropdown : PressControl
{
    int m_value;

    /// <summary>Shows the chosen option.</summary>
    public Label? Label;

    /// <summary>Holds the options while it is open. Its first child is the pattern of a row: a button with a label below it.</summary>
    public RectTransform? List;

    public List<string> Options = [];

    /// <summary>The place of the chosen option.</summary>
    public int Value
    {
        get => m_value;
        set
        {
            if (value == m_value)
                return;
            SetValue(value);
            Changed?.Invoke(value);
        }
    }

    [NotCopied] public Action<int>? Changed;

    /// <summary>Chooses an option without telling any listeners; also shows changed <see cref="Options"/>.</summary>
    public void SetValue(int value)
    {
        m_value = value;
        if (Label.Alive())
            Label.Text = value >= 0 && value < Options.Count ? Options[value] : "";
    }

    public override void Click()
    {
        if (List is { Object.ActiveSelf: true })
            Close();
        else
            Open();
    }

    protected internal override void OnEnable()
    {
        SetValue(m_value);
        List?.Object.SetActive(false);
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Close();
    }

    void Open()
    {
        if (!List.Alive() || List.Count == 0)
            return;
        while (List.Count < Options.Count)
            List[0].Object.Copy();
        for (int i = 0; i < List.Count; i++)
        {
            SceneObject row = List[i].Object;
            row.SetActive(i < Options.Count);
            if (i >= Options.Count)
                continue;
            int option = i;
            if (row.Find<Label>() is { } label)
                label.Text = Options[i];
            if (row.Find<Button>() is { } button)
                button.Clicked = () => Choose(option);
        }
        List.Object.SetActive(true);
        Host.Current.Fingers.Down += CloseOutside;
    }

    void Choose(int option)
    {
        Close();
        Value = option;
    }

    void Close()
    {
        Host.Current.Fingers.Down -= CloseOutside;
        if (List.Alive())
            List.Object.SetActive(false);
    }

    void CloseOutside(Finger finger)
    {
        if (!Holds(List!, finger) && !Holds(Object.Rect, finger))
            Close();
    }

    static bool Holds(RectTransform rect, Finger finger) => rect.Rect.Contains(rect.FromScreen(finger.ScreenPosition));
}
