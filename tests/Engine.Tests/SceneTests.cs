/*
 * Checks the tree of scene objects: finding them by name or path, moving them between parents,
 * their order among siblings, and loading a scene from a bundle. Add builds small trees by hand
 * for the first tests, while the last one reads its tree from XML and uses Seeker components to
 * see what can already be found when they wake.
 */
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests;

public class SceneTests
{
    static SceneObject Add(string name, SceneObject? parent = null, bool active = true) => new(name, parent?.Transform, active: active);

    [Fact]
    public void Lookup_over_the_scene_finds_active_objects_only() => Fresh.Game(static game =>
    {
        SceneObject deep = Add("UI", Add("Holder"));
        SceneObject ui = Add("UI");
        Add("PopUp", ui, active: false);
        SceneObject popup = Add("PopUp", ui);
        SceneObject text = Add("Text", popup);
        Add("Hidden", Add("Off", ui, active: false));

        // The one at the root wins, although the one below Holder was made earlier.
        Assert.Same(ui, SceneObject.FindActive("UI"));
        Assert.Same(popup, SceneObject.FindActive("UI/PopUp"));
        // A path may begin at any depth, but its parts must be direct parent and child, which is
        // why "UI/Text" below finds nothing.
        Assert.Same(text, SceneObject.FindActive("PopUp/Text"));
        Assert.Same(text, SceneObject.FindActive("Text"));
        // Active itself, but its parent is not, and that hides it from the search.
        Assert.Null(SceneObject.FindActive("Hidden"));
        Assert.Null(SceneObject.FindActive("UI/Text"));
        ui.SetActive(false);
        // With the root one off, the search goes on to the next match deeper down.
        Assert.Same(deep, SceneObject.FindActive("UI"));
        Assert.Null(SceneObject.FindActive("Text"));
    });

    [Fact]
    public void Lookup_below_an_object_takes_children_first_and_inactive_ones_too() => Fresh.Game(static game =>
    {
        SceneObject root = Add("Root");
        SceneObject first = Add("First", root);
        SceneObject deep = Add("Text", Add("Inner", first));
        SceneObject shallow = Add("Text", Add("Second", root), active: false);
        // Children of the root come first, and then each branch is searched to its bottom. First
        // therefore gives its Text, three levels down, before Second gives one at two levels.
        Assert.Same(deep, root.Find("Text"));
        Assert.Same(shallow, root.At("Second/Text"));
        SceneObject direct = Add("Text", root, active: false);
        // Wins as a direct child, though it was added last and is inactive.
        Assert.Same(direct, root.Find("Text"));
        Assert.Null(root.Find("Root"));
    });

    [Fact]
    public void A_move_to_another_parent_keeps_the_place_on_the_screen() => Fresh.Game(static game =>
    {
        SceneObject from = Add("From"), to = Add("To"), item = Add("Item", from);
        (from.Transform.LocalPosition, from.Transform.LocalScale) = (new(10, 0, 0), new(2));
        (to.Transform.LocalPosition, to.Transform.LocalAngles, to.Transform.LocalScale) = (new(0, 5, 0), new(0, 0, 90), new(.5f));
        item.Transform.LocalPosition = new(1, 2, 0);
        // In the world this is (14, 6, 2), for instance X = 10 + 2 * (1 + 1). A corner is taken
        // and not the origin, so that a wrong turn or scale would show as well.
        Vector3 corner = item.Transform.ToWorld(Vector3.One);

        item.Transform.SetParent(to.Transform);
        Assert.True((corner - item.Transform.ToWorld(Vector3.One)).Length() < 1e-4f);
        // The item now hangs below this object, so the move would close a circle.
        Assert.Throws<InvalidOperationException>(() => to.Transform.SetParent(item.Transform));
        // Here the local values are kept, so the item moves on the screen; with a local place of
        // zero it lands on its parent.
        item.Transform.SetParent(from.Transform, keepWorld: false);
        item.Transform.LocalPosition = default;
        Assert.Equal(new(10, 0, 0), item.Transform.Position);
    });

    [Fact]
    public void Siblings_change_places() => Fresh.Game(static game =>
    {
        SceneObject parent = Add("Parent"), a = Add("a", parent), b = Add("b", parent), c = Add("c", parent);
        a.Transform.SetAsLast();
        // The order goes from abc to bca, and this makes it cba.
        c.Transform.Index = 0;
        Assert.Equal("cba", string.Concat(Enumerable.Range(0, 3).Select(i => parent.Transform[i].Object.Name)));
        parent.Transform.SetAsLast();
        b.Transform.SetParent(null);
        // Objects without a parent have an order too, so b comes before the parent it left.
        b.Transform.Index = 0;
        Assert.Equal([b, parent], game.Host.Scene.Roots);
    });

    public sealed class Seeker : Component
    {
        /// <summary>
        /// Static, so it gathers over all scenes that are loaded; it has to be compared before
        /// Shore is loaded a second time.
        /// </summary>
        public static readonly List<string> Found = [];
        public SceneObject? Other;

        /// <summary>
        /// Notes what can be seen on waking: its own name, a search by path, the object given in
        /// the XML, and whether it is a root.
        /// </summary>
        protected override void Awake() => Found.Add($"{Object.Name} {SceneObject.FindActive("UI/Normal")?.Name} {Other?.Name} {Transform.Parent == null}");
    }

    [Fact]
    public void A_scene_replaces_all_that_is_not_kept_and_wakes_together() => Fresh.Game(static game =>
    {
        AssetBundle.Open("scenes", new("scenes", BundleArchive.Write(
        [
            ("shore.xml", """
                <Node name="Shore">
                  <Node name="App"><Seeker other="#UI" /></Node>
                  <Node name="Off" active="false"><Seeker /></Node>
                  <Node name="UI"><Node name="Normal"><Seeker /></Node></Node>
                </Node>
                """u8.ToArray()),
            ("broken.xml", "<Node><Nothing /></Node>"u8.ToArray()),
        ])));
        SceneObject old = Add("Old"), kept = Add("Kept");
        game.Host.Scene.Keep(kept);
        // Both failing loads, one without a file and one with an unknown component, must leave the
        // present scene as it was.
        Assert.Throws<InvalidOperationException>(() => game.Host.Scene.Load("Missing"));
        Assert.Throws<InvalidDataException>(() => game.Host.Scene.Load("Broken"));
        Assert.True(old.Alive());

        game.Host.Scene.Load("Shore");
        Assert.False(old.Alive());
        // Shore itself does not appear: its children become roots, after the object that was kept.
        Assert.Equal(["Kept", "App", "Off", "UI"], game.Host.Scene.Roots.Select(root => root.Name));
        // App finds Normal, which comes later in the XML, so the whole tree stands before anything
        // wakes. The Seeker below Off stays asleep, and the double space is the missing Other.
        Assert.Equal(["App Normal UI True", "Normal Normal  False"], Seeker.Found);
        Assert.Equal("Shore", game.Host.Scene.Name);
        game.Host.Scene.Load("Shore");
        // Three new roots and the kept one: the second load replaced the first and did not add to
        // it.
        Assert.Equal(4, game.Host.Scene.Roots.Count);
    });
}
