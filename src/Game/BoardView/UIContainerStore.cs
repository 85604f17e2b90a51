namespace Pebblewick;

/// <summary>The places for the best producers of chains that have retired, as the bag shows them, too.</summary>
public sealed class UIContainerStore : UIWindow
{
    [Child("ItemListView")] UIList<ContainerStoreCell> m_itemListView = null!;

    protected override void OnPreShow() => m_itemListView.View.Fill(ContainerStoreManager.Instance!.GetAllStoreGroups().Count);

    [Click("ButtonClose"), Click("UnderBtn")]
    protected override void OnBackKey() => Windows.ClosePop();
}
