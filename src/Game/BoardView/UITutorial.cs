/*
 * Picks one of six boards to explain an item and hides the others. Open stores the type and item,
 * then OnPreShow chooses the board, asking Explain when the type is Item. Explain fills the texts
 * and sprites of the board it returns, and null from it means there is nothing to tell, which also
 * hides the panel.
 */
namespace Pebblewick;

/// <summary>Shows how to use a special item, or one that holds something.</summary>
public sealed class UITutorial : UIWindow
{
    /// <summary>The last two show nothing.</summary>
    public enum TutorialType { Item, OpenTreasure, Bag, Merge }

    const int SecondsOfMinute = 60;

    [Child("Panel")] SceneObject m_panel = null!;
    [Child("AddBoard")] SceneObject addBoard = null!;
    [Child("AddItemImg")] Image addItemImg = null!;
    [Child("AddCountImg")] Image addCountImg = null!;
    [Child("AddBoard/Text")] Label addText = null!;
    [Child("ScissorBoard")] SceneObject scissorBoard = null!;
    [Child("ResBoard")] SceneObject resBoard = null!;
    [Child("ResBoard/Text")] Label resText = null!;
    [Child("TreasureBoard")] SceneObject treasureBoard = null!;
    [Child("InfiniteEnergy")] SceneObject infiniteBoard = null!;
    [Child("InfiniteText")] Label infiniteText = null!;
    [Child("InfiniteTimeText")] Label infiniteTimeText = null!;
    [Child("CopyCamera")] SceneObject copyCamBoard = null!;
    [Child("CopyCameraText")] Label copyCameraText = null!;
    TutorialType m_type;
    MergeItem? m_item;

    static MergeAppSettingData Settings => MergeAppSettingData.Instance;

    /// <param name="item">What <see cref="TutorialType.Item"/> is about.</param>
    public static void Open(TutorialType type, MergeItem? item = null) => Windows.Pop<UITutorial>(window => (window.m_type, window.m_item) = (type, item));

    protected override void OnPreShow()
    {
        // Item without an item falls through to null, just as Bag and Merge do.
        SceneObject? shown = m_type switch
        {
            TutorialType.OpenTreasure => treasureBoard,
            TutorialType.Item when m_item != null => Explain(m_item),
            _ => null,
        };
        m_panel.SetActive(shown != null);
        // Boards are compared by reference, so a new board must be added to this list or it will
        // neither be shown nor hidden; a null choice turns all of them off.
        foreach (SceneObject board in (ReadOnlySpan<SceneObject>)[addBoard, scissorBoard, resBoard, treasureBoard, infiniteBoard, copyCamBoard])
            board.SetActive(board == shown);
    }

    SceneObject? Explain(MergeItem item)
    {
        MergeDataManager catalogue = MergeDataManager.Instance!;
        int level = item.mergeLevel;
        // Special items are looked up first; the collect texts serve only items without a special
        // config, and those with neither get no board.
        if (catalogue.GetSpecialConfig(item.groupId, level) is not { } special)
        {
            if (catalogue.GetCollectConfig(item.groupId, level) == null)
                return null;
            // Below the top level of its group an item gets the general text, at the top level the
            // one for the maximum.
            resText.Text = LocalizationManager.GetLocalizationStr(level < catalogue.GetGroupMaxLevel(item.groupId) ? "UITutorial_Collect" : "UITutorial_CollectMax");
            return resBoard;
        }
        switch (special.item)
        {
            case MergeData.SpecialGameItem.Refill:
                // Sprite names are built from the level, so each refill level needs its own pair
                // of pictures.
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
                // The sentence rounds up to whole minutes while the time below stays exact: 150
                // seconds give 3 here, and 2 minutes with 30 seconds there.
                infiniteText.Text = Text("InfiniteHeart", seconds > 0 ? minutes + 1 : minutes);
                // A part that is zero is left out, so 120 seconds show minutes only.
                infiniteTimeText.Text = (minutes > 0 ? TimeUnits.Minutes(minutes) : "") + (seconds > 0 ? TimeUnits.Seconds(seconds) : "");
                return infiniteBoard;
            default:
                return null;
        }
    }

    static string Text(string key, int number) => string.Format(LocalizationManager.GetLocalizationStr("UIMergeItemBar_" + key), number);

    [Click("UnderBtn"), Click("CloseBtn")]
    protected override void OnBackKey() => Windows.ClosePop();
}
