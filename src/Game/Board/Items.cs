namespace Pebblewick;

/// <summary>
/// The items that the code itself knows. All others stand only in the catalogue, from which these have their numbers. Saves hold them, so
/// none ever changes.
/// </summary>
public static class Items
{
    /// <summary>Opens all coffee machines that are still locked.</summary>
    public const int CoffeeMachine = 2103;

    /// <summary>What bubbles hold, if it isn't a copy of the merged item.</summary>
    public const int BubbleEnergy = 2402, BubbleMedal = 4904;

    /// <summary>Fills up a producer from the bar below the board.</summary>
    public const int Refill = 3202;

    /// <summary>For some minutes energy costs nothing.</summary>
    public const int Infinity = 5003;

    /// <summary>What is left of a bubble.</summary>
    public const int Coin = 5200;

    public const int MagicHat = 5300;

    /// <summary>A basket, which holds the producers of a chain.</summary>
    public const int Handcart = 5400;

    /// <summary>What buildings are made of; the lower levels are only merged.</summary>
    public const int Wood = 7204, Brick = 7304, Stone = 7404, Glass = 7504;

    /// <summary>Building materials come in it.</summary>
    public const int SmallCrate = 7700;

    /// <summary>The groups of the producers with which everybody begins.</summary>
    public static int[] FirstProducers { get; } = [3, 6, 9, 15];

    /// <summary>Items that merge into each other, by the names that they have in the catalogue.</summary>
    public static class Groups
    {
        public const int Fruit = 4, Dairy = 5, Tool = 7, Flower = 10, Sewing = 13, Seeds = 18, Cafe = 21, Gift = 22, Chest = 23, Energy = 24, Exp = 28,
            Scissors = 31, Refill = 32, Medal = 49, Infinity = 50, Camera = 51, Hat = 53, Handcart = 54;
    }

    /// <summary>Numbers that the catalogue no longer has for these things. Old saves may.</summary>
    public static class Former
    {
        public const int FirstGoods = 1, Exp = 14, Fruit = 16;

        /// <summary>A chain of a little game has this number now, and never comes to the main board.</summary>
        public const int Medal = 209;

        public const int MagicHat = 5900;
    }
}
