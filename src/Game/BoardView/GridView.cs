/*
 * Wraps one pooled "MergeGrid" object as the floor of a cell, placed once on construction and
 * given back by Destroy.
 */
namespace Pebblewick;

/// <summary>The ground of a cell.</summary>
public sealed class GridView
{
    readonly SpriteRenderer m_floor;

    public GridView(Transform parent, Vector3 place, Vector3 scale)
    {
        // A missing template throws here, so the rest of the class can count on an object being
        // present.
        Object = SceneObjectPool.Current.CreateTemplate("MergeGrid", parent, SceneObjectPool.CacheLevel.NoRelease, logError: true)
            ?? throw new InvalidOperationException("There is no template \"MergeGrid\".");
        (GetTrans().LocalPosition, GetTrans().LocalScale) = (place, scale);
        m_floor = Object.Find("GridFloor")!.Get<SpriteRenderer>()!;
    }

    SceneObject Object { get; }

    public Transform GetTrans() => Object.Transform;

    /// <summary>Where the cell is in the world.</summary>
    public Vector3 GetPos() => GetTrans().Position;

    public void SetSprite(string name) => m_floor.SetSprite(name);

    /// <summary>Hides only the picture.</summary>
    public void SetActive(bool on) => m_floor.Object.SetActive(on);

    /// <summary>
    /// The object goes back to the pool hidden and can serve another cell, so this view must not be
    /// used afterwards.
    /// </summary>
    public void Destroy() => SceneObjectPool.Current.BackToPool(Object, SceneObjectPool.BackPoolMode.Hide);
}
