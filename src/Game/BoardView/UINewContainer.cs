namespace Pebblewick;

/// <summary>Shows a better producer: first with the chances of the one before it, and after a tap with its own.</summary>
public sealed class UINewContainer : NewContainerWindow
{
    List<GenerateItem> m_items = [];
    [Child("UpBtn/Text")] Label m_buttonText = null!;

    /// <summary>The new chances have been asked for.</summary>
    bool Clicked;

    public static void Open(int groupId, int mergeLevel) => Open<UINewContainer>(groupId, mergeLevel);

    protected override void OnPreShow()
    {
        Clicked = false;
        m_buttonText.Text = LocalizationManager.GetLocalizationStr("UINewContainer_Show");
        base.OnPreShow();
    }

    protected override void ShowProducts(List<GenerateItem> items, List<MergeData.ProductItem> products, List<MergeData.ProductItem> before)
    {
        m_items = items;
        int[] now = GetChances(products, products), earlier = GetChances(products, before);
        for (int i = 0; i < items.Count; i++)
        {
            items[i].Show(products[i].mergeId, isNew: earlier[i] == 0);
            items[i].ShowChance(earlier[i], now[i]);
        }
    }

    /// <summary>
    /// The chances that products have in a pool, in whole percents: 0 for those that aren't in it. What rounding and the rest of the pool
    /// leave to 100 goes to the first of the likeliest.
    /// </summary>
    public static int[] GetChances(List<MergeData.ProductItem> products, List<MergeData.ProductItem> pool)
    {
        float total = pool.Sum(static product => product.value);
        int[] chances = [.. products.Select(product => pool.Find(other => other.mergeId == product.mergeId) is { } found ? (int)MathF.Ceiling(found.value / total * 100) : 0)];
        int highest = chances.Max();
        if (highest > 0)
            chances[Array.IndexOf(chances, highest)] += 100 - chances.Sum();
        return chances;
    }

    protected override void OnClickUp()
    {
        if (Clicked || !Roll())
            Windows.ClosePop();
        Clicked = true;
    }

    /// <summary>Rolls to the new chances, and lets the window wait for the end. False when all chances have stayed.</summary>
    bool Roll()
    {
        bool isRolling = false;
        foreach (GenerateItem item in m_items)
            isRolling |= item.Roll(UnLockEvent);
        if (!isRolling)
            return false;
        LockEvent();
        m_buttonText.Text = LocalizationManager.GetLocalizationStr("UI_Btn_OK");
        return true;
    }
}
