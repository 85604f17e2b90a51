namespace Pebblewick;

/// <summary>When merges bring bubbles, and which.</summary>
public sealed partial class BubbleSettingData : DataSetting<BubbleSettingData>
{
    /// <summary>The bubbles of the main board, and those of little games.</summary>
    public ConfigGroup config = new(), config_b = new();

    public override void Validate()
    {
        config.Check();
        config_b.Check();
    }

    public sealed partial class ConfigGroup
    {
        public enum BubbleType { MergeObject, Energy, BattlePass }

        /// <summary>So many bubbles are opened for nothing.</summary>
        public int freeTimes = 2;

        /// <summary>The value of the merged item, and the level of the player, from which bubbles come.</summary>
        public int generateValueLine, openLevel;

        /// <summary>Seconds.</summary>
        public int bubbleExistTime;

        /// <summary>Up to this price an ad opens a bubble, too, if the level of its item isn't higher than this.</summary>
        public int canWatchBubbleCost, canWatchBubbleLevel = 7;

        /// <summary>
        /// Prices in diamonds on the main board: with energy, with something for the battle pass, and with other things that are used or
        /// collected.
        /// </summary>
        public int energyPrice = 10, passPrice = 3, specialPrice = 10;

        /// <summary>A lower price rises by so much.</summary>
        public int extraCostLimit = 10, extraCost = 1;

        public BubbleConfigGroup normalUser = new();
        public CanGenBubbleGroup canGenBubbleGroup = new();

        internal void Check()
        {
            Require(bubbleExistTime > 0, "A bubble must last a while.");
            Require(energyPrice > 0 && passPrice > 0 && specialPrice > 0, "A bubble must have a price.");
            RequireRising(normalUser.configs.Select(static config => config.levelRange), "The levels of players");
            foreach (BubbleConfig config in normalUser.configs)
            {
                RequireRising(config.genProbability.Select(static entry => entry.maxValue), "The values of merged items");
                RequireRising(config.typeProbability.Select(static entry => entry.maxValue), "The values of merged items");
                foreach (TypeProbability entry in config.typeProbability)
                    RequireRising(entry.probability.energyProbability.Select(static step => step.times), "The times of energy");
            }
        }

        /// <summary>The chances by rising level.</summary>
        public sealed class BubbleConfigGroup
        {
            public List<BubbleConfig> configs = [];
        }

        /// <summary>Chances for players up to this level; both lists by rising value.</summary>
        public sealed class BubbleConfig
        {
            public int levelRange;
            public List<GenProbability> genProbability = [];
            public List<TypeProbability> typeProbability = [];
        }

        /// <summary>Chances for items up to this value; in percent.</summary>
        public sealed class GenProbability
        {
            public int maxValue, probability;
        }

        public sealed class TypeProbability
        {
            public int maxValue;
            public ProbabilityItem probability = new();

            /// <summary>The weights of the kinds.</summary>
            public sealed class ProbabilityItem
            {
                public int itemProbability, heartProbability, battlePassProbability;

                /// <summary>The chances by rising times.</summary>
                public List<EnergyProbability> energyProbability = [];
            }

            /// <summary>The weight of energy after more than so many of it today.</summary>
            public sealed class EnergyProbability
            {
                public int times, probability;
            }
        }

        public sealed class CanGenBubbleGroup
        {
            [Names("group")] public List<int> groups = [];

            public bool CanGen(int groupId) => groups.Contains(groupId);
        }
    }
}
