namespace Pebblewick;

/// <summary>
/// For a button in a scrolled row whose neighbours come and go. It takes no taps until it has rested there for a moment, since an earlier
/// one was meant for what stood there before.
/// </summary>
public sealed class SteadyTaps : Component
{
    const float RestSeconds = .35f;

    /// <summary>After a smaller move it is still under the finger.</summary>
    const float LeastMove = 40;

    CanvasGroup m_group = null!;
    Vector3 m_place;
    float m_restsFrom;

    protected override void Awake() => m_group = Object.GetOrAdd<CanvasGroup>();

    protected override void OnEnable() => m_restsFrom = Time.Now;

    protected override void LateUpdate()
    {
        // The player's own scrolling doesn't count, and a tutorial may have lifted it out of the row.
        if (Object.FindUp<ScrollView>()?.Content?.ToLocal(Transform.Position) is { } place && Vector3.DistanceSquared(place, m_place) > LeastMove * LeastMove)
            (m_place, m_restsFrom) = (place, Time.Now);
        m_group.Interactable = Time.Now - m_restsFrom >= RestSeconds;
    }
}
