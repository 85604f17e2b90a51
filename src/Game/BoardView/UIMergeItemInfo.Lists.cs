/*
 * Fills the item window's lists of products, direct sources and the chain of sources. RefreshLists
 * takes the products from the first kind of data that exists, gift before container before
 * translator, then looks up the sources and hands both on. The Show methods fill fixed arrays of
 * cells from the front and hide the rest, so entries beyond an array have no cell. The lookups use
 * currentGroup and currentLevel, which SetItem sets first.
 */
namespace Pebblewick;

/// <summary>What the item gives, and what it comes from.</summary>
partial class UIMergeItemInfo
{
    /// <summary>More cells than this take two rows.</summary>
    const int OneRow = 5;

    [Child("ContainsListView")] SceneObject containsListView = null!;
    [Child("Products")] GridLayout m_products = null!;
    [Child("Contain{1..8}")] UIContainItem[] containItems = null!;
    [Child("TextInfo1")] Label m_textInfo1 = null!;
    [Child("TextInfo2")] Label m_textInfo2 = null!;

    [Child("FromListView")] SceneObject fromListView = null!;
    [Child("Sources")] GridLayout m_sources = null!;
    [Child("From{1..8}")] UIFromItem[] fromItems = null!;

    [Child("ChainListView")] SceneObject chainListView = null!;
    [Child("ChainItem{1..4}")] UIChainItem[] chainItems = null!;

    void RefreshLists()
    {
        MergeData.GiftItem? gift = Catalogue.GetGiftConfig(currentGroup, currentLevel);
        if (gift != null)
            ShowProducts(gift.products);
        else if (Catalogue.GetContainerConfig(currentGroup, currentLevel) is { } producer)
            ShowProducts(producer);
        else
            ShowProducts(Catalogue.GetTranslatorConfig(currentGroup, currentLevel)?.products ?? []);

        // A gift gets an empty list here, which hides both its sources and its way.
        List<int> sources = gift == null ? Catalogue.GetFromList(currentGroup, currentLevel, skipGift: false) : [];
        // The order matters: UIFromItem shows the picture in the first cell even if the player
        // hasn't met that item, so this is the one with the lowest id.
        sources.Sort();
        ShowSources(sources);
        // Only a single source gives a way; with two or more there is no one path to draw, and the
        // empty list hides the chain.
        ShowWay(sources is [var only] ? GetWay(only) : []);
    }

    void ShowProducts(MergeData.ContainerItem producer)
    {
        // This overload empties both info texts, so it has to run before they are set below.
        ShowProducts(producer.isAuto ? producer.autoProducts : producer.products);
        SetInfo(m_textInfo1, LocalizationManager.GetLocalizationStr(producer.isAuto ? "UI_container_detail_tip2" : "UI_container_detail_tip1"));
        int seconds = producer.isAuto ? producer.autoCd : producer.cd;
        // Minutes are whole and rounded down: 59 is told in seconds, 60 gives 1 and 150 gives 2.
        SetInfo(m_textInfo2, seconds switch
        {
            <= 0 => "",   // it is used up
            >= 60 => string.Format(LocalizationManager.GetLocalizationStr("UI_container_detail_tip3"), seconds / 60),
            _ => string.Format(LocalizationManager.GetLocalizationStr("UI_container_detail_tip4"), seconds),
        });
    }

    void ShowProducts(List<MergeData.ProductItem> products)
    {
        containsListView.SetActive(products.Count > 0);
        SetInfo(m_textInfo1, "");
        SetInfo(m_textInfo2, "");
        // The values are weights, so 1, 1 and 2 become shares of 25%, 25% and 50%. Products for
        // which there is no cell count in the sum too. An empty list gives 0, but then nothing is
        // divided by it.
        float total = products.Sum(static product => product.value);
        for (int i = 0; i < containItems.Length; i++)
        {
            if (i < products.Count)
                containItems[i].Refresh(products[i].mergeId, products[i].value / total);
            else
                containItems[i].SetActive(false);
        }
        m_products.Columns = GetColumns(products.Count);
    }

    static void SetInfo(Label label, string text)
    {
        label.Text = text;
        label.Object.SetActive(text.Length > 0);
    }

    void ShowSources(List<int> sources)
    {
        fromListView.SetActive(sources.Count > 0);
        for (int i = 0; i < fromItems.Length; i++)
        {
            if (i < sources.Count)
                fromItems[i].Refresh(sources[i], i);
            else
                fromItems[i].SetActive(false);
        }
        m_sources.Columns = GetColumns(sources.Count);
    }

    /// <summary>
    /// Up to 5 entries keep five columns. More are split over two rows, rounded up: 6 gives 3, 7
    /// and 8 give 4. The limit of 8 is the number of cells, so 12 entries give 4 as well.
    /// </summary>
    static int GetColumns(int count) => count <= OneRow ? OneRow : (Math.Min(count, 8) + 1) / 2;

    /// <param name="way">From the item back to where it begins.</param>
    void ShowWay(List<int> way)
    {
        // The item and its source alone make two entries, which says no more than the source list,
        // so the chain appears from three on.
        chainListView.SetActive(way.Count > 2);
        for (int i = 0; i < chainItems.Length; i++)
        {
            if (i < way.Count)
                chainItems[i].Refresh(way[i], hasArrow: i > 0);
            else
                chainItems[i].SetActive(false);
        }
    }

    /// <summary>The item, its source, the source of that one and so on.</summary>
    List<int> GetWay(int source)
    {
        // Each round looks up the sources of the last entry. It ends at an item without sources or
        // when the cells of the chain are full, which also stops sources that lead in a circle.
        List<int> way = [MergeDataManager.GetMergeId(currentGroup, currentLevel), source];
        while (way.Count < chainItems.Length)
        {
            MergeDataManager.ParseMergeId(way[^1], out int groupId, out int mergeLevel);
            List<int> sources = Catalogue.GetFromList(groupId, mergeLevel, skipGift: false);
            if (sources.Count == 0)
                break;
            way.Add(GetKnownSource(sources));
        }
        return way;
    }

    /// <summary>The highest one that the player has met, else the first.</summary>
    static int GetKnownSource(List<int> sources)
    {
        // The list must not be empty, which GetWay checks before. Of several met items with the
        // same level the earlier one stays.
        int best = sources[0], highest = 0;
        foreach (int source in sources)
        {
            int level = MergeDataManager.GetMergeLevel(source);
            if (level > highest && Board.GetUserMergedInfo(source) > 0)
                (best, highest) = (source, level);
        }
        return best;
    }
}
