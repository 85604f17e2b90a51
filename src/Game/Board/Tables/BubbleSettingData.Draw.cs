/*
 * Decides whether a merge brings a bubble and which type it becomes. NeedGenBubble rolls the
 * chance and GetBubbleType draws the type by weight; both take their table entry through Find,
 * from the config that fits the player's level. Under a developer's switch, each first repeats
 * itself many times to log the rates, then makes the real draw.
 */
namespace Pebblewick;

partial class BubbleSettingData
{
    partial class ConfigGroup
    {
        const string TestTag = "GenBubbleTest";
        const int TestDraws = 10000, Whole = 100;

        /// <summary>The lowest merged item that brings a bubble while no table decides.</summary>
        const int LowestLevel = 4;

        /// <summary>Whether a merge brings a bubble.</summary>
        /// <param name="test">One of many draws of a developer, which draw no further ones.</param>
        public bool NeedGenBubble(int itemValue, int level, bool test)
        {
            // The logging calls this method again with test set, which is what stops an endless
            // recursion.
            if (!test && DebugSwitch.Instance.TestRepeatBubble)
                LogChance(itemValue, level);
            if (GameApp.DevelopMode && DebugSwitch.Instance.OpenBubbleTest)
                return true;
            if (!ModuleSwitch.Instance.NewBubbleGenerate.IsActive())
            {
                MergeAppSettingData settings = MergeAppSettingData.Instance;
                return level >= LowestLevel
                    && Dice.Range(0, Whole) <= settings.bubbleInitialProbability + (level - LowestLevel) * settings.bubbleProbabilityStep;
            }
            // Merges turned away here log no event; the one below counts only those that reached
            // the roll and missed.
            if (LocalUser.Current.MergeLevel < openLevel || itemValue < generateValueLine)
                return false;
            // With bounds 10 and 50, a value of 30 takes the second entry, and so does 80, as the
            // last one. Without entries there is no bubble.
            if (Find(CurrentConfig?.genProbability, itemValue, static entry => entry.maxValue) is { } chance && Dice.Range(0, Whole) < chance.probability)
                return true;
            AnalyticsManager.LogEvent<AnalyticsGA>("Bubble:Gen:RandomFail");
            return false;
        }

        public BubbleType GetBubbleType(int itemValue, bool test)
        {
            if (!test && DebugSwitch.Instance.TestRepeatBubble)
                LogTypes(itemValue);
            return Find(CurrentConfig?.typeProbability, itemValue, static entry => entry.maxValue) is { } entry ? Draw(entry.probability) : BubbleType.MergeObject;
        }

        BubbleConfig? CurrentConfig => Find(normalUser.configs, LocalUser.Current.MergeLevel, static config => config.levelRange);

        /// <summary>The first entry whose bound reaches the value, else the last one.</summary>
        static T? Find<T>(List<T>? entries, int value, Func<T, int> boundOf) where T : class =>
            entries?.Find(entry => boundOf(entry) >= value) ?? entries?.LastOrDefault();

        static BubbleType Draw(TypeProbability.ProbabilityItem weights)
        {
            int item = weights.itemProbability, pass = BattlePassManager.IsActive() ? weights.battlePassProbability : 0;
            int total = item + pass + EnergyWeight(weights);
            // Reached also when the only weight is that of a pass that isn't active.
            if (total <= 0)
                return BubbleType.MergeObject;
            int drawn = Dice.Range(0, total);
            // Weights of 60, 20 and 20 give 0–59 to the object, 60–79 to the pass and the rest to
            // energy. Without an active pass the total is 80, so the object's share rises to 75%.
            return drawn < item ? BubbleType.MergeObject : drawn < item + pass ? BubbleType.BattlePass : BubbleType.Energy;
        }

        /// <summary>
        /// Steps must ascend by times. With steps at 0 and 5, a count of 5 still takes the first; a
        /// count of 0 falls back to heartProbability.
        /// </summary>
        static int EnergyWeight(TypeProbability.ProbabilityItem weights) =>
            weights.energyProbability.FindLast(static step => step.times < LocalUser.Current.EnergyBubbleGenTimes)?.probability ?? weights.heartProbability;

        void LogChance(int itemValue, int level)
        {
            int count = 0;
            for (int i = 0; i < TestDraws; i++)
                count += NeedGenBubble(itemValue, level, test: true) ? 1 : 0;
            GameDebug.Log(TestTag, $"当前物件价值:{itemValue},生成{count}次,未生成{TestDraws - count}次,生成概率{Percent(count)}%");
        }

        void LogTypes(int itemValue)
        {
            // Indexed by the number of the BubbleType, so a value above 2 would throw.
            int[] counts = new int[3];
            for (int i = 0; i < TestDraws; i++)
                counts[(int)GetBubbleType(itemValue, test: true)]++;
            GameDebug.Log(TestTag, $"当前物件价值:{itemValue}");
            GameDebug.Log(TestTag, $"物件 {counts[0]}次。概率{Percent(counts[0])}%");
            GameDebug.Log(TestTag, $"体力 {counts[1]}次。概率{Percent(counts[1])}%");
            GameDebug.Log(TestTag, $"BattlePass {counts[2]}次。概率{Percent(counts[2])}%");
        }

        /// <summary>
        /// Cuts off the fraction: 1234 draws give 12.
        /// </summary>
        static int Percent(int count) => count * Whole / TestDraws;
    }
}
