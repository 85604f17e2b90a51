namespace Pebblewick;

/// <summary>Honours the best producer of a chain that retires, before <see cref="UINewChain"/> tells what comes in its place.</summary>
public sealed class UIMaxContainer : UIWindow
{
    [Child("ItemIcon")] Image mainIcon = null!;
    [Child("NameText")] Label nameText = null!;
    [Child("UIEffect_container_Idle")] SceneObject effectMidIdle = null!;
    int groupId, mergeLevel;

    static MergeDataManager Catalogue => MergeDataManager.Instance!;

    /// <summary>Opens it when the player has nothing else before him.</summary>
    public static void Announce(int groupId)
    {
        MapPopManager.Add(nameof(UIMaxContainer))
            .SetPlace(MapPopManager.PopPlace.AnyWhere)
            .SetPriority(MapPopManager.PopPriority.High)
            .SetCondition(static () => MergeLogic.Instance != null)
            .SetPop<UIMaxContainer>(window => window.SetData(groupId, Catalogue.GetGroupMaxLevel(groupId)));
        MapPopManager.CheckPopWindow();
    }

    public void SetData(int groupId, int mergeLevel) => (this.groupId, this.mergeLevel) = (groupId, mergeLevel);

    protected override void OnPreShow()
    {
        effectMidIdle.SetActive(false);
        string icon = Catalogue.GetItemIcon(groupId, mergeLevel);
        mainIcon.Sprite = GameBundleManager.GetSprite(icon + "_big") ?? GameBundleManager.GetSprite(icon);
        nameText.Text = LocalizationManager.GetLocalizationStr(Catalogue.GetItemName(groupId, mergeLevel));
    }

    protected override void OnShowOver() => effectMidIdle.SetActive(true);
    protected override void OnPreHide() => effectMidIdle.SetActive(false);

    /// <summary>Leads on to the newest chain in use, which takes over.</summary>
    [Click("UpBtn")]
    protected override void OnBackKey()
    {
        if (ChainManager.Instance?.GetCurrentChains() is [.., int next] && MergeLogic.Instance is { } board)
            UINewChain.Open(groupId, mergeLevel, next, Math.Max(0, board.GetMaxInfoLevel(next)));
        else
            Windows.ClosePop();
    }
}
