namespace Pebblewick;

/// <summary>A pig with the diamonds that are in it. Each level has its own, and a larger one.</summary>
public sealed class PiggyPicture : UIPart
{
    /// <summary>How soon the heap grows at its sides: 0 fills the pig like water.</summary>
    const float Steepness = .35f;

    static readonly float[] s_sizes = [.74f, .9f, 1.04f];

    [Child("Cushion")] readonly Image m_cushion = null!;
    [Child("Body")] readonly Transform m_body = null!;
    [Child("Back")] readonly Image m_back = null!;
    [Child("Front")] readonly Image m_front = null!;
    [Child("Heap")] readonly Transform m_heap = null!;

    /// <summary>From the first that lies there to the last.</summary>
    SceneObject[] m_gems = null!;

    protected override void OnCreate() => m_gems =
    [
        .. Enumerable.Range(0, m_heap.Count).Select(i => m_heap[i].Object)
            .OrderBy(static gem => gem.Rect.AnchoredPosition.Y + Math.Abs(gem.Rect.AnchoredPosition.X) * Steepness),
    ];

    /// <param name="part">How full it is, from 0 to 1.</param>
    /// <param name="isLeaving">Its time is over, and it looks so.</param>
    public void Show(int level, float part, bool isLeaving = false)
    {
        m_cushion.SetSprite($"piggy-cushion_{level}");
        m_back.SetSprite($"piggy_{level}_back");
        m_front.SetSprite(isLeaving ? $"piggy_leaving_{level}" : $"piggy_{level}_front");
        m_body.LocalScale = new(s_sizes[Math.Min(level, s_sizes.Length - 1)]);
        for (int i = 0; i < m_gems.Length; i++)
            m_gems[i].SetActive(i < part * m_gems.Length);
    }
}
