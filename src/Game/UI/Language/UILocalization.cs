namespace Pebblewick;

/// <summary>Writes a text of the player's language into the label beside it, and again when the language changes.</summary>
public sealed class UILocalization : Component
{
    const string Tag = "UILocalization";

    /// <summary>What has no word in it, such as "x5", is written as it stands.</summary>
    [Names("key")] public string key = "";

    string m_written = "";

    protected override void Awake()
    {
        RefreshText();
        MessageCenter.AddListener(GameMessage.ON_LANGUAGE_CHANGE, RefreshText);
    }

    protected override void OnDestroy() => MessageCenter.RemoveListener(GameMessage.ON_LANGUAGE_CHANGE, RefreshText);

    /// <summary>What the game wrote into the label meanwhile, such as a price, is not taken away.</summary>
    public void RefreshText()
    {
        if (Object.Get<Label>() is not { } label)
        {
            GameDebug.LogError(Tag, "请在物体上添加Lumatext或Text脚本!");
            return;
        }
        string text = LocalizationManager.IsKey(key) ? LocalizationManager.GetLocalizationStr(key) : key;
        if (label.Text == m_written || label.Text == text)   // a copy has the text already
            label.Text = m_written = text;
    }
}
