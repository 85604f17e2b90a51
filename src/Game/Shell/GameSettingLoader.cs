namespace Pebblewick;

/// <summary>Fills all tables of the game, once a run.</summary>
public static class GameSettingLoader
{
    /// <summary>Ends when each table is published or has failed.</summary>
    /// <exception cref="InvalidDataException">One failed without which nothing can be played.</exception>
    public static async Task LoadSettingData()
    {
        Begin<LittleGameSettingData>();
        Begin<CardSettingData>();
        Begin<ExemptAdsConfig>();
        Begin<JigsawPuzzleSettingData>();
        Begin<LocalRankingSettingData>();
        Begin<MaterialItemConfig>();
        Begin<BattlePassSettingData>();
        Begin<EnergyGiftSettingData>();
        Begin<PiggyBankSettingData>();
        Begin<StartGiftSettingData>();
        Begin<SubTaskSettingData>();
        Begin<WeekChallengeSettingData>();
        Begin<WeeklyGiftSettingData>();
        Begin<TaskDailyRewardSettingData>();
        Begin<ItemBagConfig>();
        Begin<EnergyABTestConfig>();
        Begin<GameMapSettingData>();
        Begin<MapBundleSettingData>();
        Begin<AutoTaskSettingData>();
        Begin<BubbleSettingData>();
        Begin<EnergyBoosterSettingData>();
        Begin<FlashSalesSettingData>();
        Begin<HeartConfig>();
        Begin<HotAirBloonSettingData>();
        Begin<InfiniteRewardSettingData>();
        Begin<MergeCoinSettingData>();
        Begin<MergeItemSortSettingData>();
        Begin<MergeRaceSettingData>();
        Begin<ModuleSwitch>();
        Begin<RewardCalenderSettingData>();
        Begin<ShopSettingData>();
        Begin<ThinkingAnalyticsSettingData>();
        Begin<MergeAppSettingData>();
        Begin<VersionUpgradeSettingData>();
        Begin<ABTestSettingData>();
        Begin<ChainSettingData>();
        Begin<ContainerCdSettingData>();
        Begin<DynamicDifficulty>();
        Begin<FontStyleConfig>();
        Begin<PetConfig>();
        Begin<TileMatchConfig>();
        Begin<ReturnGiftConfig>();
        Begin<SkinConfig>();
        Begin<FtueSettingData>();
        await DataSetting.WaitThreadLoadComplete();
        Need(MergeAppSettingData.Instance);
        Need(ModuleSwitch.Instance);
        Need(GameMapSettingData.Instance);
        Need(HeartConfig.Instance);
        Need(ChainSettingData.Instance);
    }

    static void Begin<T>() where T : DataSetting, new() => DataSetting.RuntimeThreadLoad<T>(awaitComplete: false).Forget(typeof(T).Name);

    static void Need<T>(T? table) where T : DataSetting
    {
        if (table == null)
            throw new InvalidDataException($"The game can't be played without its table {typeof(T).Name}.");
    }
}
