/*
 * Lists a producer's products through the hook of its base window, marking as new those whose
 * mergeId is missing from the earlier pool; an empty earlier pool marks them all.
 */
namespace Pebblewick;

/// <summary>Introduces the first producer of a group.</summary>
public sealed class UINewContainerFirst : NewContainerWindow
{
    public static void Open(int groupId, int mergeLevel) => Open<UINewContainerFirst>(groupId, mergeLevel);

    protected override void ShowProducts(List<GenerateItem> items, List<MergeData.ProductItem> products, List<MergeData.ProductItem> before)
    {
        for (int i = 0; i < items.Count; i++)
            items[i].Show(products[i].mergeId, isNew: !before.Exists(product => product.mergeId == products[i].mergeId));
    }

    protected override void OnClickUp() => Windows.ClosePop();
}
