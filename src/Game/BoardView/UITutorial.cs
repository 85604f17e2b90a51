using static Pebblewick.UIWindowManager;

namespace Pebblewick;

/// <summary>Shows how to use a special item, or one that holds something.</summary>
public sealed class UITutorial : UIWindow
{
    /// <summary>The last two show nothing.</summary>
    public enum TutorialType { Item, OpenTreasure, Bag, Merge }

    const int SecondsOfMinute = 60;

    readonly List<SceneObject> m_boards = [];

    SceneObject m_panel = null!, addBoard = null!, scissorBoard = null!, resBoard = null!, treasureBoard = null!, infiniteBoard = null!, copyCamBoard = null!;
    Image addItemImg = null!, addCountImg = null!;
    Label addText = null!, infiniteText = null!, infiniteTimeText = null!, copyCameraText = null!;
    TutorialType m_type;
    MergeItem? m_item;

    static MergeAppSettingData Settings => MergeAppSettingData.Instance;

    public override string GetUIName() => nameof(UITutorial);

    /// <param name="item">What <see cref="TutorialType.Item"/> is about.</param>
    public static void Open(TutorialType type, MergeItem? item = null)
    {
        State.StateUI windows = GameApp.Instance!.CurentState!.UI;
        UITutorial window = windows.Get<UITutorial>();
        (window.m_type, window.m_item) = (type, item);
        windows.Pop(window);
    }

    protected override void OnCreate()
    {
        AddClickEvent("UnderBtn", OnBackKey);
        AddClickEvent("CloseBtn", OnBackKey);
        m_panel = Find("Panel", transform)!.Object;
        (addBoard, scissorBoard, resBoard) = (Board("AddBoard"), Board("ScissorBoard"), Board("ResBoard"));
        (treasureBoard, infiniteBoard, copyCamBoard) = (Board("TreasureBoard"), Board("InfiniteEnergy"), Board("CopyCamera"));
        (addItemImg, addCountImg) = (GetChildComponent<Image>("AddItemImg")!, GetChildComponent<Image>("AddCountImg")!);
        addText = GetChildComponent<Label>("Text", addBoard.Transform)!;
        (infiniteText, infiniteTimeText) = (GetChildComponent<Label>("InfiniteText")!, GetChildComponent<Label>("InfiniteTimeText")!);
        copyCameraText = GetChildComponent<Label>("CopyCameraText")!;
    }

    SceneObject Board(string name)
    {
        m_boards.Add(Child(name));
        return m_boards[^1];
    }

    protected override void OnPreShow()
    {
        SceneObject? shown = m_type switch
        {
            TutorialType.OpenTreasure => treasureBoard,
            TutorialType.Item when m_item != null => Explain(m_item),
            _ => null,
        };
        m_panel.SetActive(shown != null);
        foreach (SceneObject board in m_boards)
            board.SetActive(board == shown);
    }

    SceneObject? Explain(MergeItem item)
    {
        MergeDataManager catalogue = MergeDataManager.Instance!;
        int level = item.mergeLevel;
        if (catalogue.GetSpecialConfig(item.groupId, level) is not { } special)
            return catalogue.GetCollectConfig(item.groupId, level) != null ? resBoard : null;
        switch (special.item)
        {
            case MergeData.SpecialGameItem.Refill:
                addItemImg.SetSprite($"t_add_{level}");
                addCountImg.SetSprite($"t_add_num_{level}");
                addText.Text = Text("Additional", MergeLogic.PowerOf(level, Settings.refillItemConfig));
                return addBoard;
            case MergeData.SpecialGameItem.Scissor:
                return scissorBoard;
            case MergeData.SpecialGameItem.CopyCam:
                copyCameraText.Text = Text("CopyCamMax", MergeLogic.PowerOf(level, Settings.copyCamConfig) + 1);
                return copyCamBoard;
            case MergeData.SpecialGameItem.InfiniteHeart:
                (int minutes, int seconds) = Math.DivRem(Settings.infiniteEnergyDuration, SecondsOfMinute);
                infiniteText.Text = Text("InfiniteHeart", seconds > 0 ? minutes + 1 : minutes);
                infiniteTimeText.Text = (minutes > 0 ? $"{minutes}m" : "") + (seconds > 0 ? $"{seconds}s" : "");
                return infiniteBoard;
            default:
                return null;
        }
    }

    static string Text(string key, int number) => string.Format(LocalizationManager.GetLocalizationStr("UIMergeItemBar_" + key), number);

    protected override void OnBackKey() => GameApp.Instance!.CurentState!.UI.ClosePop();
}
