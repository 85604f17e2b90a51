using Pebblewick.GenData;

namespace Pebblewick;

/// <summary>
/// Goes on when all stages were played: places of an endless loop, each with a pool of stages. Every pass through a pool has each of its
/// stages once, in another order, and a number always leads to the same stage.
/// </summary>
public sealed class LoopStageManager
{
    /// <summary>The stages by pool.</summary>
    readonly Dictionary<int, List<int>> m_stageMap = [];

    /// <summary>The pools in the order of the loop.</summary>
    readonly int[] m_loopList;

    public LoopStageManager()
    {
        if (Instance != null)
            throw new InvalidOperationException("重复的单例：LoopStageManager");
        Instance = this;
        foreach (StagePool row in Read<StagePool>())
        {
            if (!m_stageMap.TryGetValue(row.group, out List<int>? stages))
                m_stageMap.Add(row.group, stages = []);
            stages.Add(row.id);
        }
        m_loopList = [.. Read<LoopPool>().Select(static row => row.group)];
    }

    public static LoopStageManager? Instance { get; private set; }

    public int LoopInterval => m_loopList.Length;

    /// <summary>The number of the file; 0 when there is none.</summary>
    public int GetLoopStage(int number)
    {
        int first = TileMatchConfig.Instance.startLoopLevel;
        if (number < first)
            return number;
        if (m_loopList.Length == 0)
            return 0;
        (int round, int place) = Math.DivRem(number - first, m_loopList.Length);
        int pool = m_loopList[place];
        if (!m_stageMap.TryGetValue(pool, out List<int>? stages))
            return 0;
        int use = m_loopList.Count(other => other == pool) * round + m_loopList.AsSpan(0, place).Count(pool);
        List<int> order = [.. stages];
        new TileRandom(use / order.Count + 1).Shuffle(order);
        return order[use % order.Count];
    }

    static List<T> Read<T>() => ConfigLoader.Load<JsonTemplate<T>>(typeof(T).Name)?.values ?? [];
}
