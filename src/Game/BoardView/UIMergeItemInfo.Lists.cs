namespace Pebblewick;

/// <summary>What the item gives, and what it comes from.</summary>
partial class UIMergeItemInfo
{
    /// <summary>More cells than this take two rows.</summary>
    const int OneRow = 5;

    readonly UIContainItem[] containItems = new UIContainItem[8];
    readonly UIFromItem[] fromItems = new UIFromItem[8];
    readonly UIChainItem[] chainItems = new UIChainItem[4];

    SceneObject containsListView = null!, fromListView = null!, chainListView = null!;
    GridLayout m_products = null!, m_sources = null!;
    Label m_textInfo1 = null!, m_textInfo2 = null!;

    void CreateLists()
    {
        (containsListView, fromListView, chainListView) = (Child("ContainsListView"), Child("FromListView"), Child("ChainListView"));
        (m_products, m_sources) = (GetChildComponent<GridLayout>("Products")!, GetChildComponent<GridLayout>("Sources")!);
        (m_textInfo1, m_textInfo2) = (GetChildComponent<Label>("TextInfo1")!, GetChildComponent<Label>("TextInfo2")!);
        for (int i = 0; i < containItems.Length; i++)
            containItems[i] = new(this, Child($"Contain{i + 1}"));
        for (int i = 0; i < fromItems.Length; i++)
            fromItems[i] = new(this, Child($"From{i + 1}"));
        for (int i = 0; i < chainItems.Length; i++)
            chainItems[i] = new(Child($"ChainItem{i + 1}"));
    }

    void RefreshLists()
    {
        MergeData.GiftItem? gift = Catalogue.GetGiftConfig(currentGroup, currentLevel);
        if (gift != null)
            ShowProducts(gift.products);
        else if (Catalogue.GetContainerConfig(currentGroup, currentLevel) is { } producer)
            ShowProducts(producer);
        else
            ShowProducts(Catalogue.GetTranslatorConfig(currentGroup, currentLevel)?.products ?? []);

        List<int> sources = gift == null ? Catalogue.GetFromList(currentGroup, currentLevel, skipGift: false) : [];
        sources.Sort();
        ShowSources(sources);
        ShowWay(sources is [var only] ? GetWay(only) : []);
    }

    void ShowProducts(MergeData.ContainerItem producer)
    {
        ShowProducts(producer.isAuto ? producer.autoProducts : producer.products);
        SetInfo(m_textInfo1, LocalizationManager.GetLocalizationStr(producer.isAuto ? "UI_container_detail_tip2" : "UI_container_detail_tip1"));
        int seconds = producer.isAuto ? producer.autoCd : producer.cd;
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
        float total = products.Sum(static product => product.value);
        for (int i = 0; i < containItems.Length; i++)
        {
            if (i < products.Count)
                containItems[i].Refresh(products[i].mergeId, products[i].value / total);
            else
                containItems[i].Hide();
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
                fromItems[i].Hide();
        }
        m_sources.Columns = GetColumns(sources.Count);
    }

    static int GetColumns(int count) => count <= OneRow ? OneRow : (Math.Min(count, 8) + 1) / 2;

    /// <param name="way">From the item back to where it begins.</param>
    void ShowWay(List<int> way)
    {
        chainListView.SetActive(way.Count > 2);
        for (int i = 0; i < chainItems.Length; i++)
        {
            if (i < way.Count)
                chainItems[i].Refresh(way[i], hasArrow: i > 0);
            else
                chainItems[i].Hide();
        }
    }

    /// <summary>The item, its source, the source of that one and so on.</summary>
    List<int> GetWay(int source)
    {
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
