namespace Pebblewick;

/// <summary>Lets the sprites below its object lie over each other in the order of the tree, all at one place among the other things.</summary>
public sealed class AutoSortZOrder : Component
{
    const float Step = .01f;

    public int sortingOrder = 10;

    /// <summary>Keeps the order that the template gives.</summary>
    public bool fixedOrder;

    public void SetOrder(int order)
    {
        if (fixedOrder)
            return;
        sortingOrder = order;
        Sort();
    }

    /// <summary>Sorts the sprites anew, for when something was put below the object.</summary>
    public void Sort()
    {
        List<Transform> below = [];
        Object.All(below);
        float z = Transform.Position.Z;
        for (int i = 1; i < below.Count; i++)
        {
            SpriteRenderer? sprite = below[i].Object.Get<SpriteRenderer>();
            if (sprite != null)
                sprite.Order = sortingOrder;
            below[i].Position = below[i].Position with { Z = sprite == null ? z : z + (below.Count - i) * Step };
        }
    }
}
