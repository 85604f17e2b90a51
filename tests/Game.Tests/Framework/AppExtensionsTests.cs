/*
 * Checks searching, clearing and re-parenting of transforms, and the text of a countdown. The
 * scene tests build a small tree through Child inside Fresh.Game, change it with one extension
 * method and then read the tree back; the countdown test needs no scene.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class AppExtensionsTests
{
    [Fact]
    public void A_descendant_is_found_by_its_name_or_by_a_path_at_any_depth() => Fresh.Game(static game =>
    {
        Transform root = new SceneObject("Root").Transform;
        Transform deep = Child(Child(Child(root, "A"), "B"), "C"), near = Child(root, "C");
        deep.Object.SetActive(false);
        // The direct child wins although the branch of A, which holds the other C, was added
        // first.
        Assert.Same(near, root.FindTransform("C"));
        Assert.Same(deep, root.FindTransform("B/C"));
        // Each step of a path must be a direct child: B lies between A and C, so "A/C" finds
        // nothing.
        Assert.Null(root.FindTransform("A/C"));
        deep.Object.Add<Canvas>();
        near.Object.Add<Canvas>();
        List<Canvas> found = [];
        root.FindComponents("C", found);
        // Components come in tree order, so the deeper C leads, and its being inactive doesn't
        // leave it out.
        Assert.Equal([deep, near], found.Select(static canvas => canvas.Transform));
    });

    [Fact]
    public void Children_go_unless_they_are_kept() => Fresh.Game(static game =>
    {
        Transform root = new SceneObject("Root").Transform;
        foreach (string name in new[] { "A", "Keep", "B", "C" })
            Child(root, name);
        root.DestroyChildren("Keep");
        Assert.Equal("Keep", root[0].Object.Name);
        root.DestroyChildren();
        Assert.Equal(0, root.Count);
    });

    [Fact]
    public void What_was_moved_for_a_time_returns_to_its_first_place() => Fresh.Game(static game =>
    {
        Transform home = new SceneObject("Home").Transform, away = new SceneObject("Away").Transform;
        Transform item = Child(home, "Item");
        Child(home, "Neighbour");
        item.LocalPosition = new(1, 2, 3);
        away.LocalScale = new(2);
        item.SetMemoryParent(away);
        // The second move must not overwrite the remembered place, or the reset would lead back to
        // Away.
        item.SetMemoryParent(null);
        Assert.Equal(new Vector3(1, 2, 3), item.Position);

        item.LocalPosition = default;
        item.ResetMemoryParent();
        Assert.Equal((home, 0, new Vector3(1, 2, 3), Vector3.One), (item.Parent, item.Index, item.LocalPosition, item.LocalScale));
        Assert.Empty(game.ErrorLines);
        // The first reset uses up the memory, so a second has nothing to return to and logs an
        // error.
        item.ResetMemoryParent();
        Assert.Single(game.ErrorLines);
    });

    [Theory]
    [InlineData("1.05:00:00", "1d 5h")]
    [InlineData("03:07:00", "3h 7m")]
    [InlineData("00:59:05", "59:05")]
    [InlineData("-00:00:01", "00:00:00")]
    public void Time_left_shows_its_two_largest_units(string left, string shown) => Assert.Equal(shown, TimeSpan.Parse(left).GetCountdownStr());

    static Transform Child(Transform parent, string name) => new SceneObject(name, parent).Transform;
}
