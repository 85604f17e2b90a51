using static Pebblewick.GameUitil;

namespace Pebblewick;

/// <summary>A part of a stage as it is played: which tiles lie where, and which of them may be taken.</summary>
public sealed class RunningStage
{
    /// <summary>The tiles by layer from the ground up, then by column and row.</summary>
    readonly List<int[,]> m_layers = [];

    readonly int m_colorCount;
    readonly TileRandom m_gameRandom;

    /// <summary>So many kinds of tiles it has.</summary>
    public int ColorCount => m_colorCount;

    public RunningStage(StagePart part, int colorCount)
    {
        (HoldingStage, Seed, m_colorCount) = (part.HoldingStage, part.Seed, colorCount);
        m_gameRandom = Seed == 0 ? new() : new(Seed);
        foreach (TavroBlockLayer layer in part.BlockSettings)
            m_layers.Add((int[,])layer.array.Clone());
        foreach (BlindBlockGroup group in part.BlindBlockGroup)
            blindBlockGroups.Add(group.Copy());
        FindBounds();
    }

    RunningStage(RunningStage other)
    {
        (HoldingStage, Seed, m_colorCount, m_gameRandom) = (other.HoldingStage, other.Seed, other.m_colorCount, other.m_gameRandom);
        m_layers.AddRange(other.m_layers.Select(static layer => (int[,])layer.Clone()));
        blindBlockGroups.AddRange(other.blindBlockGroups.Select(static group => group.Copy()));
        FindBounds();
    }

    /// <summary>The stacks that still have tiles, in the order of the stage.</summary>
    public List<BlindBlockGroup> blindBlockGroups { get; } = [];

    public bool HoldingStage { get; private set; }
    public int Seed { get; }

    // Where tiles lay when the part began. All who look at the board look only there.

    public int BlockXStart { get; private set; }
    public int BlockXEnd { get; private set; }
    public int BlockYStart { get; private set; }
    public int BlockYEnd { get; private set; }
    public int LayerZCount => m_layers.Count;

    public RunningStage Copy() => new(this);

    /// <summary>The board as it is saved.</summary>
    public StagePart ToPart()
    {
        var part = new StagePart { Seed = Seed, ColorCount = m_colorCount, HoldingStage = true, BlindBlockGroup = [.. blindBlockGroups.Select(static group => group.Copy())] };
        foreach (int[,] layer in m_layers)
            part.BlockSettings.Add(new() { array = (int[,])layer.Clone() });
        return part;
    }

    /// <summary>Whether a tile lies there that is in no stack.</summary>
    public bool HasBlock(int x, int y, int z) => new TilePosition(x, y, z).IsAvailable() && z >= 0 && z < m_layers.Count && m_layers[z][x, y] > 0;

    public bool HasBlock(TilePosition place) => HasBlock(place.x, place.y, place.z);
    public bool HasBlindBlock(TilePosition place) => GetBlindBlockGroup(place) != null;
    public BlindBlockGroup? GetBlindBlockGroup(TilePosition place) => blindBlockGroups.Find(group => group.viewPos == place);

    /// <summary>The colour of the tile that one sees there; -1 where there can be none.</summary>
    public int GetBlockColor(TilePosition place) =>
        GetBlindBlockGroup(place)?.GetCurrentColor() ?? (place.IsAvailable() && place.z >= 0 && place.z < m_layers.Count ? m_layers[place.z][place.x, place.y] : -1);

    public int GetBlockCount() => Places().Count() + blindBlockGroups.Sum(static group => group.count);

    /// <summary>The places of tiles in no stack, from the ground up, by column and then by row.</summary>
    public IEnumerable<TilePosition> Places()
    {
        for (int z = 0; z < m_layers.Count; z++)
        {
            for (int x = BlockXStart; x <= BlockXEnd; x++)
            {
                for (int y = BlockYStart; y <= BlockYEnd; y++)
                {
                    if (m_layers[z][x, y] > 0)
                        yield return new(x, y, z);
                }
            }
        }
    }

    /// <summary>Whether nothing lies on it. The first of a stack can always be taken.</summary>
    public bool IsClickAbleBlock(TilePosition place)
    {
        if (HasBlindBlock(place))
            return true;
        if (!HasBlock(place))
            return false;
        for (int z = place.z + 1; z < m_layers.Count; z++)
        {
            for (int x = place.x - 1; x <= place.x + 1; x++)
            {
                for (int y = place.y - 1; y <= place.y + 1; y++)
                {
                    if (HasBlock(x, y, z))
                        return false;
                }
            }
        }
        return true;
    }

    // Taking tiles, and putting back the last one.

    public void OnClickBlock(TilePosition place) => m_layers[place.z][place.x, place.y] = 0;

    /// <param name="index">Others than the first are taken only by help.</param>
    public void OnClickBlindBlock(TilePosition place, int index = 0)
    {
        BlindBlockGroup group = GetBlindBlockGroup(place)!;
        group.blocks.RemoveAt(index);
        if (--group.count == 0)
            blindBlockGroups.Remove(group);
    }

    public void UndoLayerBlock(TilePosition place, int color) => m_layers[place.z][place.x, place.y] = color;

    public void UndoBlindBlock(TilePosition place, int color)
    {
        BlindBlockGroup? group = GetBlindBlockGroup(place);
        if (group == null)
            blindBlockGroups.Add(group = new() { viewPos = place });
        group.blocks.Insert(0, color);
        group.count++;
    }

    /// <summary>Draws the colours that the stage leaves open, so that each comes in threes.</summary>
    public void GenerateRandomColor()
    {
        if (HoldingStage)
            return;
        HoldingStage = true;
        List<int> colors = GenerateColorList();
        int next = 0;
        foreach (TilePosition place in Places().ToList())
        {
            if (m_layers[place.z][place.x, place.y] == StagePart.AnyColor)
                m_layers[place.z][place.x, place.y] = colors[next++];
        }
        foreach (BlindBlockGroup group in blindBlockGroups)
        {
            while (group.blocks.Count < group.count)
                group.blocks.Add(colors[next++]);
        }
    }

    /// <summary>All threes one after another, three times over.</summary>
    List<int> GenerateColorList()
    {
        int tiles = GetBlockCount(), threes = tiles / 3;
        int[] threesOf = new int[m_colorCount];
        Array.Fill(threesOf, threes / m_colorCount);
        for (int left = threes % m_colorCount; left > 0; left--)
        {
            int fewest = threesOf.Min();
            int[] candidates = [.. Enumerable.Range(0, m_colorCount).Where(color => threesOf[color] == fewest)];
            threesOf[candidates[m_gameRandom.Range(0, candidates.Length)]]++;
        }
        List<int> order = [.. threesOf.SelectMany(static (count, color) => Enumerable.Repeat(color + 1, count))];
        m_gameRandom.Shuffle(order);
        return [.. Enumerable.Range(0, tiles).Select(i => order[i % threes])];
    }

    /// <summary>Gives the tiles each other's colours, also those that one doesn't see.</summary>
    public void ResortGameArea()
    {
        List<TilePosition> places = [.. Places()];
        List<int> colors = [.. places.Select(place => m_layers[place.z][place.x, place.y]), .. blindBlockGroups.SelectMany(static group => group.blocks)];
        m_gameRandom.Shuffle(colors);
        int next = 0;
        foreach (TilePosition place in places)
            m_layers[place.z][place.x, place.y] = colors[next++];
        foreach (BlindBlockGroup group in blindBlockGroups)
        {
            for (int i = 0; i < group.blocks.Count; i++)
                group.blocks[i] = colors[next++];
        }
    }

    /// <summary>Finds the part of the board that the tiles take. Stacks count where they stand on the ground.</summary>
    void FindBounds()
    {
        (BlockXStart, BlockYStart, BlockXEnd, BlockYEnd) = (0, 0, BlockCountX - 1, BlockCountY - 1);
        List<TilePosition> places = [.. Places(), .. blindBlockGroups.Select(static group => group.viewPos).Where(static place => place.z == 0)];
        if (places.Count == 0)
            return;
        (BlockXStart, BlockXEnd) = (places.Min(static place => place.x), places.Max(static place => place.x));
        (BlockYStart, BlockYEnd) = (places.Min(static place => place.y), places.Max(static place => place.y));
    }
}
