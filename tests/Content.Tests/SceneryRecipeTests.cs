/*
 * Paints buildings and lands from .scenery recipes and checks the sprites, marks and places that
 * the build puts into the bundle map/1. The constructor supplies the pictures that recipes may
 * name, Paint writes a recipe, builds and returns the sprites by name, and the tests read the text
 * files beside the atlas themselves. Recipes measure a land from a corner with y growing
 * downwards, the places are told from its centre with y growing upwards.
 */
using System.Text;
using Pebblewick.Engine;

namespace Pebblewick.Tests;

public sealed class SceneryRecipeTests : IDisposable
{
    /// <summary>
    /// The folder gives the bundle map/1, and the file name in lower case begins the names
    /// square.atlas and square_marks.txt.
    /// </summary>
    const string File = "content/map/1/Square.scenery";

    readonly Checkout m_checkout = new();

    /// <summary>The pictures that lie around every ruin and every building site.</summary>
    public SceneryRecipeTests()
    {
        // Recipes write red-apple where this list has red_apple. The codes below are the code
        // points of the other four emoji, and the picture files go by such codes.
        m_checkout.Write("artifacts/packages/node_modules/unicode-emoji-json/data-by-emoji.json",
            """{ "🍎": { "slug": "red_apple" }, "🪨": { "slug": "rock" }, "🪵": { "slug": "wood" }, "🌿": { "slug": "herb" }, "🚧": { "slug": "construction" } }""");
        foreach (string code in (string[])["1faa8", "1fab5", "1f33f", "1f6a7"])
            m_checkout.CopyApple(code);
    }

    public void Dispose() => m_checkout.Dispose();

    Dictionary<string, AtlasFile.Entry> Paint(string recipes)
    {
        m_checkout.Write(File, recipes);
        m_checkout.Build();
        return AtlasFile.Read(Encoding.UTF8.GetString(m_checkout.Bundle("map/1").Read("square.atlas")!.Value.Span)).Sprites.ToDictionary(sprite => sprite.Name);
    }

    [Fact]
    public void A_building_has_its_states_and_their_ground_about_the_point_on_which_it_stands()
    {
        Dictionary<string, AtlasFile.Entry> sprites = Paint("""
            hut building turn 20 garden pickets FF0000 FFFFFF
                house 120 100 70 60 plaster FFE6C0 roof EE6A4C door A65A34
                crate 40 of red-apple at 60 60
            """);
        Assert.Equal(["hut_0", "hut_0_ground", "hut_1", "hut_1_ground", "hut_2", "hut_2_ground", "hut_3", "hut_3_ground"], sprites.Keys.Order());
        foreach ((string name, AtlasFile.Entry sprite) in sprites)
        {
            // Measures how far the drawing reaches above and below the middle of its sprite. With
            // a height of 400 and a drawing from 100 to 350, above is 150 and below is 100. A
            // ground must spread to both sides of that point, while the height of the building
            // above it must stay between 120 and 190 in all four states.
            float above = sprite.Drawn.Top - sprite.Size.Y / 2, below = sprite.Size.Y / 2 - sprite.Drawn.Y;
            if (name.EndsWith("ground", StringComparison.Ordinal))
                Assert.InRange(below / above, .7f, 2.5f);
            else
                Assert.InRange(above, 120, 190);
        }
        string[] mark = Encoding.UTF8.GetString(m_checkout.Bundle("map/1").Read("square_marks.txt")!.Value.Span).Trim().Split(' ');
        Assert.Equal(["hut", "door"], mark[..2]);
        Assert.True(int.Parse(mark[2]) < 0 && int.Parse(mark[3]) < 0, "The door is in front, at the left.");
        // The fence appears with the last state, so hut_3 must be wider than hut_2.
        Assert.True(sprites["hut_3"].Drawn.Width > sprites["hut_2"].Drawn.Width, "The garden is enclosed.");
    }

    [Fact]
    public void A_land_is_cut_into_pieces_and_tells_what_stands_where()
    {
        m_checkout.Write("content/map/common/things.scenery", "barrel: barrel 40\napple moves: picture red-apple");
        Dictionary<string, AtlasFile.Entry> sprites = Paint("""
            hut home
                house 120 100 70 60 plaster FFE6C0 roof EE6A4C
            land_7 land 1200 400
                plateau 60 DDBB9C AAD874 88C859 -100 300 600 320 1300 300 1300 -100 -100 -100
                road 40 0 100 1200 120
                enclosure pickets 100 200 200 240
                home hut 900 200
                stand barrel 300 200 500 100
                stand apple 600 350
            """);
        // The land is wider than one piece. Both pieces together must make up its 1200, without
        // gap or overlap.
        Assert.Equal(1200, sprites["land_7_0_0"].Size.X + sprites["land_7_1_0"].Size.X);
        string places = Encoding.UTF8.GetString(m_checkout.Bundle("map/1").Read("land_7_places.txt")!.Value.Span);
        // The centre of the land is (600, 200). The hut at 900 200 becomes 300 0, and the barrel
        // at 500 100 becomes -100 100. The enclosure is placed by the middle of its width and its
        // front edge: (100 + 200) / 2 - 600 is -450, and 200 - 240 is -40. Pieces come first, then
        // the ground, then things from back to front, so the order of lines is part of what is
        // tested.
        Assert.Equal(
        [
            $"land_7_0_0 {sprites["land_7_0_0"].Size.X / 2 - 600} 0 1",
            $"land_7_1_0 {600 - sprites["land_7_1_0"].Size.X / 2} 0 1",
            "hut_ground 300 0 1",
            "barrel -100 100 1",
            "hut 300 0 1",
            "barrel -300 0 1",
            "land_7_enclosure_1 -450 -40 1",
            "apple 0 -150 1",
        ], places.Split('\n', StringSplitOptions.RemoveEmptyEntries));
    }

    /// <summary>
    /// In the road case the first number stands apart: after 9 only three numbers are left, fewer
    /// than the 4 that the message asks for.
    /// </summary>
    [Theory]
    [InlineData("a building\n  house 9 9 9", 2, "the height of its roof is missing")]
    [InlineData("a building\n  house 90 90 90 9 marble FFFFFF", 2, "A house needs its walls")]
    [InlineData("a building\n  chimney", 2, "\"chimney\" is no part of a building, or it lacks the house above it.")]
    [InlineData("a building garden moat go go", 1, "An enclosure is one of")]
    [InlineData("a light noon: barrel", 1, "A light is one of")]
    [InlineData("a\n  barrel\n  barel", 3, "There is nothing that is called \"barel\".")]
    [InlineData("a: barrel 40 att 3", 1, "\"att\" is not known here.")]
    [InlineData("a land 90 90\n  shore\n  stand barrel 3 4", 3, "There is no thing \"barrel\"")]
    [InlineData("a land 90 90\n  road 9 1 1 1", 2, "It needs 4 numbers or more.")]
    public void A_mistake_is_told_with_its_line(string recipes, int line, string what)
    {
        // With this file empty no thing called barrel is defined, which the "stand barrel" case
        // needs. The word alone still works as a shape inside a recipe.
        m_checkout.Write("content/map/common/things.scenery", "");
        m_checkout.Write(File, recipes);
        string mistake = Assert.Single(m_checkout.Mistakes());
        Assert.StartsWith($"{File}({line}): ", mistake);
        Assert.Contains(what, mistake);
    }
}
