namespace Pebblewick.TestHost;

/// <summary>What a day brought a <see cref="StoryPlayer"/>.</summary>
public sealed class PlayedDay
{
    public const string Header = "day  level  minutes  energy  stars  story  made up  in reach  new items  cells open  full  sold  dry  steps  buildings  waits  gifts: energy  diamonds  pass  coins";

    public int Number { get; init; }

    /// <summary>At the end of the day.</summary>
    public int Level { get; set; }

    public float Seconds { get; set; }

    /// <summary>Used up by producers.</summary>
    public int Energy { get; set; }

    public int Stars { get; set; }

    /// <summary>Orders that were served: of the story, and of those that the game makes up.</summary>
    public int Story { get; set; }

    public int MadeUp { get; set; }

    /// <summary>Items that the player never had before, and cells that were locked.</summary>
    public int NewItems { get; set; }

    public int OpenedCells { get; set; }

    /// <summary>How often there was no room for a product, and how many items had to go for that.</summary>
    public int FullBoards { get; set; }

    public int Sold { get; set; }

    /// <summary>Sessions that ended with energy but nothing left in any producer.</summary>
    public int DrySessions { get; set; }

    /// <summary>What was built with the stars, and how often a level had to be given since nothing was open.</summary>
    public int Steps { get; set; }

    public int Buildings { get; set; }
    public int Maps { get; set; }
    public int Waits { get; set; }

    /// <summary>What live events brought, and how far the player is on the pass and in the week.</summary>
    public int GiftEnergy { get; set; }

    public int GiftDiamonds { get; set; }
    public int Medals { get; set; }
    public int Coins { get; set; }

    /// <summary>Windows that opened by themselves one after another: how many before a session could begin, and the longest row.</summary>
    public int WindowsAtStart { get; set; }

    public string[] WindowsInARow { get; set; } = [];

    /// <summary>Of jigsaws.</summary>
    public int Pieces { get; set; }

    /// <summary>On the boards of little games.</summary>
    public int LittleMoves { get; set; }

    /// <summary>Of the tile game.</summary>
    public int Stages { get; set; }

    public int WonStages { get; set; }

    /// <summary>Orders at a time whose items the player's producers give, over the day.</summary>
    public float InReach => m_looks == 0 ? 0 : m_inReach / (float)m_looks;

    int m_inReach, m_looks;

    public void CountInReach(int orders)
    {
        m_inReach += orders;
        m_looks++;
    }

    public override string ToString() =>
        $"{Number,3}{Level,7}{Seconds / 60,9:0}{Energy,8}{Stars,7}{Story,7}{MadeUp,9}{InReach,10:0.0}{NewItems,11}{OpenedCells,12}{FullBoards,6}{Sold,6}{DrySessions,5}{Steps,7}{Buildings,11}{Waits,7}{GiftEnergy,15}{GiftDiamonds,10}{Medals,6}{Coins,7}{(Maps > 0 ? "  a new map" : "")}";
}
