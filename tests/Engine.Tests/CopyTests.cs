/*
 * Checks SceneObject.Copy on a small live tree in which a shelf holds an item and the item holds a
 * part. References to things inside the copied tree must lead to their counterparts in the copy,
 * while references to things outside stay as they are. Delegates and fields marked NotCopied start
 * afresh. The second test puts the copy inside the tree it is made from.
 */
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests;

public class CopyTests
{
    /// <summary>
    /// Has a member for each sort of value that Copy treats in its own way: plain values,
    /// references inward and outward, lists, arrays, a delegate and a marked field.
    /// </summary>
    sealed class Card : Component
    {
        public string Text = "";
        public SceneObject? Inside, Outside;
        public Card? Child;
        public List<Card?> Cards = [];
        public int[] Numbers = [];
        public Action? Clicked;
        [NotCopied] public int Runtime;
        public float Size { get; set; } = 1;
    }

    [Fact]
    public void A_live_tree_is_copied_with_its_inner_references_and_without_its_listeners() => Fresh.Game(static game =>
    {
        var shelf = new SceneObject("Shelf", rect: true);
        var item = new SceneObject("Item", shelf.Transform, rect: true) { Layer = Layers.Map, Tag = "card" };
        var part = new SceneObject("Part", item.Transform, active: false);
        item.Rect.AnchorMin = Vector2.Zero;
        item.Rect.AnchoredPosition = new(3, 4);
        item.Transform.LocalScale = new(2);
        part.Transform.LocalPosition = new(5, 6, 7);
        Card child = part.Add<Card>();
        Card card = item.Add<Card>();
        (card.Text, card.Size, card.Runtime, card.Numbers, card.Clicked) = ("hi", 9, 5, [1, 2], static () => { });
        (card.Inside, card.Outside, card.Child, card.Cards) = (part, shelf, child, [child, null]);
        child.Enabled = false;

        SceneObject copy = item.Copy();

        Card copied = copy.Get<Card>()!;
        Assert.Equal(("Item(Clone)", "card", Layers.Map, true), (copy.Name, copy.Tag, copy.Layer, copy.ActiveInHierarchy));
        // With no parent given, the copy lands beside its source.
        Assert.Same(shelf.Transform, copy.Transform.Parent);
        Assert.Equal((item.Transform.World, item.Rect.Rect), (copy.Transform.World, copy.Rect.Rect));
        Assert.Equal(("hi", 9, 0), (copied.Text, copied.Size, copied.Runtime));
        Assert.Null(copied.Clicked);
        Assert.Same(shelf, copied.Outside);
        SceneObject inner = copy.At("Part")!;
        Assert.Same(inner, copied.Inside);
        Assert.Same(inner.Get<Card>(), copied.Child);
        Assert.Equal([inner.Get<Card>(), null], copied.Cards);
        Assert.Equal((false, false, new Vector3(5, 6, 7)), (inner.ActiveSelf, copied.Child!.Enabled, inner.Transform.LocalPosition));
        // Writing into the copy's array and finding the source still at [1, 2] shows that the
        // array was duplicated, not shared.
        copied.Numbers[0] = 8;
        Assert.Equal([1, 2], card.Numbers);
    });

    [Fact]
    public void A_copy_can_stand_below_its_source() => Fresh.Game(static game =>
    {
        var item = new SceneObject("Item");
        var part = new SceneObject("Part", item.Transform);
        SceneObject copy = item.Copy(part.Transform);
        // The copy holds one Part and that Part holds nothing. If Copy walked the live children
        // while adding to them, it would meet the copy itself below part and the inner count would
        // not be 0.
        Assert.Equal((1, 0), (copy.Transform.Count, copy.Transform[0].Count));
    });
}
