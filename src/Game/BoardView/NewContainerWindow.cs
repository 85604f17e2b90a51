namespace Pebblewick;

/// <summary>Shows a producer that the player has made for the first time, with what it gives.</summary>
public abstract partial class NewContainerWindow : UIWindow
{
    const int RowLength = 4;

    [Child("ItemIcon")] Image mainIcon = null!;
    [Child("NameText")] Label nameText = null!;
    [Child("LevelText")] Label levelText = null!;
    [Child("Hor_0/Item_{0..3}")] GenerateItem[] itemGroup1 = null!;
    [Child("Hor_1")] SceneObject secondRow = null!;
    [Child("Hor_1/Item_{0..3}")] GenerateItem[] itemGroup2 = null!;
    [Child("UIEffect_container_Idle")] SceneObject effectMidIdle = null!;
    int groupId, mergeLevel;

    protected static void Open<T>(int groupId, int mergeLevel) where T : NewContainerWindow, new() =>
        Windows.Pop<T>(window => window.SetData(groupId, mergeLevel));

    /// <summary>Takes effect when it is shown.</summary>
    public void SetData(int groupId, int mergeLevel) => (this.groupId, this.mergeLevel) = (groupId, mergeLevel);

    public override string ShowSound => "sound_newcontainertip";

    protected override void OnPreShow()
    {
        List<MergeData.ProductItem> products = GetProducts(mergeLevel);
        if (products.Count == 0)
            return;
        MergeDataManager catalogue = MergeDataManager.Instance!;
        string icon = catalogue.GetItemIcon(groupId, mergeLevel);
        mainIcon.Sprite = GameBundleManager.GetSprite(icon + "_big") ?? GameBundleManager.GetSprite(icon);
        nameText.Text = LocalizationManager.GetLocalizationStr(catalogue.GetItemName(groupId, mergeLevel));
        levelText.Text = string.Format(LocalizationManager.GetLocalizationStr("UINewContainer_Level"), mergeLevel + 1);
        ShowProducts(Place(products.Count), products, before: GetProducts(mergeLevel - 1));
    }

    protected override void OnShowOver() => effectMidIdle.SetActive(true);

    protected override void OnPreHide()
    {
        effectMidIdle.SetActive(false);
        foreach (GenerateItem item in (ReadOnlySpan<GenerateItem>)[.. itemGroup1, .. itemGroup2])
            item.HideEffect();
    }

    [Click("m_buttonMask"), Click("UpBtn")]
    protected abstract void OnClickUp();

    /// <param name="items">A place for each product; the last ones may have none.</param>
    /// <param name="before">What the level below gives, if it is a producer, too.</param>
    protected abstract void ShowProducts(List<GenerateItem> items, List<MergeData.ProductItem> products, List<MergeData.ProductItem> before);

    List<MergeData.ProductItem> GetProducts(int level) => MergeDataManager.Instance?.GetContainerConfig(groupId, level) switch
    {
        null => [],
        { isAuto: true } producer => producer.autoProducts,
        { } producer => producer.products,
    };

    /// <summary>Up to four take one row, more take two of which the first is the longer one.</summary>
    List<GenerateItem> Place(int count)
    {
        int second = count <= RowLength ? 0 : Math.Min(count / 2, RowLength), first = Math.Min(count - second, RowLength);
        secondRow.SetActive(second > 0);
        for (int i = 0; i < RowLength; i++)
        {
            itemGroup1[i].SetActive(i < first);
            itemGroup2[i].SetActive(i < second);
        }
        return [.. itemGroup1[..first], .. itemGroup2[..second]];
    }
}
