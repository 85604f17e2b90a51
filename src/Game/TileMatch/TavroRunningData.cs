namespace Pebblewick;

/// <summary>The tiles of the stage that is played: its parts, and what was set aside.</summary>
public sealed class TavroRunningData
{
    public const int PassStacks = 3;

    readonly List<RunningStage> m_parts = [];

    /// <summary>For each part its place in the stage.</summary>
    readonly List<int> m_numbers = [];

    /// <summary>The stacks that were set aside, each from the bottom up; 0 where a tile was taken from below others.</summary>
    readonly List<int>[] m_passBlockList;

    readonly StageData m_stage;

    /// <param name="aside">What was set aside when the stage was left.</param>
    public TavroRunningData(StageData stage, StageArchive.PassBlocks[] aside)
    {
        m_stage = stage;
        m_passBlockList = [.. Enumerable.Range(0, PassStacks).Select(i => i < aside.Length ? (List<int>)[.. aside[i].blocks] : [])];
        for (int i = 0; i < stage.stageParts.Count; i++)
        {
            StagePart part = stage.stageParts[i];
            if (part.BlockSettings.Count == 0 && part.BlindBlockGroup.Count == 0)
                continue;
            bool isLast = i == stage.stageParts.Count - 1;
            m_parts.Add(new(part, isLast ? StageDifficultyManager.Instance!.GetCurStageColorCount(stage.StageNum, part.ColorCount) : part.ColorCount));
            m_numbers.Add(i);
        }
        currentPart = Math.Max(0, m_parts.FindLastIndex(static part => part.HoldingStage));   // where the stage was left; the colours of later ones are still open
        CurrentData.GenerateRandomColor();
    }

    public int currentPart { get; private set; }
    public bool IsLastPart => currentPart == m_parts.Count - 1;
    public IReadOnlyList<RunningStage> Parts => m_parts;
    public RunningStage CurrentData => m_parts[currentPart];

    public void OnChangePart()
    {
        currentPart++;
        CurrentData.GenerateRandomColor();
    }

    /// <summary>Whether no tile is left, set aside ones included.</summary>
    public bool IsPartFinish() => CurrentData.GetBlockCount() == 0 && !HasPassBlock();

    public bool IsStageFinish() => IsLastPart && IsPartFinish();

    /// <summary>The stage as it stands now. Parts that have not begun stay as their file has them, since their colours are still open.</summary>
    public StageData ToStage()
    {
        var stage = new StageData { StageNum = m_stage.StageNum, RealStageNum = m_stage.RealStageNum, Difficuty = m_stage.Difficuty, Version = m_stage.Version };
        for (int i = 0; i < m_parts.Count; i++)
            stage.stageParts.Add(i <= currentPart ? m_parts[i].ToPart() : m_stage.stageParts[m_numbers[i]]);
        return stage;
    }

    // What was set aside.

    public IReadOnlyList<int> PassBlocks(int stack) => m_passBlockList[stack];
    public bool HasPassBlock() => m_passBlockList.Any(static stack => stack.Exists(static color => color != 0));

    public int GetPassBlockCount() => m_passBlockList.Sum(static stack => stack.Count(static color => color != 0));

    /// <summary>The colour of the tile on top; -1 for an empty stack.</summary>
    public int GetPassBlockColor(int stack) => m_passBlockList[stack] is [.., var top] ? top : -1;

    public void AddPassBlock(int stack, int color) => m_passBlockList[stack].Add(color);

    /// <summary>Takes the one on top.</summary>
    public void EatPassBlock(int stack)
    {
        if (m_passBlockList[stack].Count > 0)
            Take(stack, m_passBlockList[stack].Count - 1);
    }

    /// <summary>Takes the first one of a colour, wherever it lies.</summary>
    /// <returns>Where it lay; -1 when there is none.</returns>
    public (int Stack, int Place) EatPassBlockOf(int color)
    {
        for (int stack = 0; stack < PassStacks; stack++)
        {
            int place = m_passBlockList[stack].IndexOf(color);
            if (place < 0)
                continue;
            Take(stack, place);
            return (stack, place);
        }
        return (-1, -1);
    }

    void Take(int stack, int place)
    {
        List<int> tiles = m_passBlockList[stack];
        tiles[place] = 0;
        while (tiles is [.., 0])
            tiles.RemoveAt(tiles.Count - 1);
    }
}
