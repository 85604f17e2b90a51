/*
 * Paints .sprites recipes into an atlas and looks at single pixels, places and sizes of the
 * result. Paint builds the recipes and returns the atlas with its decoded pages, in the order by
 * which sprites refer to them. At then translates a place in a sprite into a pixel of its page, so
 * the tests can speak in the recipe's own terms, with y growing upwards.
 */
using System.Text;
using Pebblewick.Engine;
using SkiaSharp;

namespace Pebblewick.Tests;

public sealed class SpriteRecipeTests : IDisposable
{
    readonly Checkout m_checkout = new();

    public void Dispose() => m_checkout.Dispose();

    (AtlasFile Atlas, SKBitmap[] Pages) Paint(string recipes)
    {
        m_checkout.Write("content/ui/common/Things.sprites", recipes);
        m_checkout.Build();
        BundleArchive bundle = m_checkout.Bundle("ui/common");
        var atlas = AtlasFile.Read(Encoding.UTF8.GetString(bundle.Read("things.atlas")!.Value.Span));
        return (atlas, [.. atlas.Pages.Select(page => SKBitmap.Decode(bundle.Read(page.Path)!.Value.Span))]);
    }

    /// <summary>The colour of a sprite at a place from its bottom left, as the game will show it.</summary>
    static SKColor At((AtlasFile Atlas, SKBitmap[] Pages) painted, string name, int x, int y)
    {
        AtlasFile.Entry sprite = painted.Atlas.Sprites.Single(sprite => sprite.Name == name);
        // Rows of a page run down while y runs up. For a drawing from 0 to 40, y = 0 is row
        // sprite.Y + 39 and y = 39 is row sprite.Y. The page holds only the drawn part, so a place
        // outside it counts as transparent and is not read from a neighbour.
        return sprite.Drawn.Contains(new(x, y))
            ? painted.Pages[sprite.Page].GetPixel(sprite.X + x - (int)sprite.Drawn.X, sprite.Y + (int)sprite.Drawn.Top - 1 - y)
            : SKColors.Transparent;
    }

    [Fact]
    public void Layers_lie_where_the_recipe_says()
    {
        // Offsets start from the middle of the 100 by 100 sprite, so 30 -30 is the place (80, 20).
        // Turned clockwise by 90 degrees it lands at (20, 20). The lists in braces are used side
        // by side: both-1 takes the first colour, both-2 the second.
        var painted = Paint("""
            all size 100
            piece: box FF0000 size 20 at 30 -30
            both-{1,2}
                box {00FF00,0000FF} size 20 at -30 30   # two recipes in one
                @piece turn 90
            """);
        Assert.Equal(["piece", "both-1", "both-2"], painted.Atlas.Sprites.Select(sprite => sprite.Name));
        Assert.Equal(new SKColor(0xFFFF0000), At(painted, "piece", 80, 20));
        Assert.Equal(0, At(painted, "piece", 50, 50).Alpha);
        Assert.Equal(new SKColor(0xFF00FF00), At(painted, "both-1", 20, 80));
        Assert.Equal(new SKColor(0xFF0000FF), At(painted, "both-2", 20, 80));
        Assert.Equal(new SKColor(0xFFFF0000), At(painted, "both-2", 20, 20));
    }

    [Fact]
    public void A_shadow_reaches_over_the_size_and_leaves_the_body_where_it_is()
    {
        var painted = Paint("button size 60 40 slice 12 10: box go radius 9 shadow 8");
        AtlasFile.Entry button = painted.Atlas.Sprites[0];
        // The shadow enlarges only what is drawn. Size and border stay those of the recipe, and
        // the drawing starts below zero.
        Assert.Equal(new(60, 40), button.Size);
        Assert.Equal(new(12, 10, 12, 10), button.Border);
        Assert.True(button.Drawn.X < 0 && button.Drawn.Y < -8 && button.Drawn.Right > 60);
        Assert.Equal(255, At(painted, "button", 30, 0).Alpha);
        // Four pixels below the button there is shadow alone, visible but far from solid. x = 30
        // is the middle, away from the rounded corners.
        Assert.InRange(At(painted, "button", 30, -4).Alpha, 20, 120);
    }

    [Fact]
    public void Sprites_keep_apart_on_their_pages()
    {
        // Gives 60 different sizes in a fixed, mixed order, so a failure can be repeated: s8, for
        // instance, is 13 by 327.
        var painted = Paint(string.Concat(Enumerable.Range(1, 60).Select(i => $"s{i} size {7 + i * 37 % 290} {9 + i * 91 % 410}: box go\n")));
        Assert.Equal(60, painted.Atlas.Sprites.Count);
        foreach (AtlasFile.Entry one in painted.Atlas.Sprites)
        {
            AtlasFile.Page page = painted.Atlas.Pages[one.Page];
            // The sprite with a border of 4 pixels on all sides. It must lie within the page and
            // touch no other drawing, so neighbours are at least 4 pixels apart and scaling does
            // not mix them.
            Rect taken = new(one.X - 4, one.Y - 4, one.Drawn.Width + 8, one.Drawn.Height + 8);
            Assert.True(taken.X >= 0 && taken.Y >= 0 && taken.Right <= page.Width && taken.Top <= page.Height);
            Assert.DoesNotContain(painted.Atlas.Sprites, other => other != one && other.Page == one.Page && taken.Overlaps(new(other.X, other.Y, other.Drawn.Width, other.Drawn.Height)));
        }
    }

    [Fact]
    public void Pieces_of_a_jigsaw_fill_the_picture_without_lying_on_each_other()
    {
        const int columns = 3, rows = 2, cell = 60, margin = 10;
        // The margin belongs to the size, here 3 * 60 + 20 = 200 by 2 * 60 + 20 = 140, but the
        // pieces cover only the inner 180 by 120.
        var painted = Paint($"home size {columns * cell + margin * 2} {rows * cell + margin * 2} crop pieces {columns} {rows} margin {margin}: box go");
        int[] covered = new int[columns * rows + 1];
        bool[] reachesOver = new bool[columns * rows];
        for (int y = 0; y < rows * cell; y++)
        {
            for (int x = 0; x < columns * cell; x++)
            {
                int pieces = 0;
                for (int piece = 0; piece < columns * rows; piece++)
                {
                    // The piece's cell is the middle of its sprite.
                    int left = piece / rows * cell, bottom = piece % rows * cell;
                    // Pieces are numbered up a column first: piece 3 is column 1, row 1, so left
                    // and bottom are both 60. Half a cell is added because the sprite reaches that
                    // far beyond its cell to hold the tabs.
                    if (At(painted, $"home_{piece}", x - left + cell / 2, y - bottom + cell / 2).Alpha < 128)
                        continue;
                    pieces++;
                    reachesOver[piece] |= x < left || x >= left + cell || y < bottom || y >= bottom + cell;
                }
                covered[pieces]++;
            }
        }
        // covered[n] counts the places that n pieces cover. At least 96 percent of the 21600 must
        // belong to exactly one, which leaves room for soft edges along the cuts. Three pieces
        // must not meet anywhere.
        Assert.InRange(covered[1], columns * rows * cell * cell * .96, columns * rows * cell * cell);
        // Without this, plain squares would pass too; some piece must reach into the cell of
        // another.
        Assert.Contains(true, reachesOver);
        Assert.Equal(0, covered[3..].Sum());
    }

    [Fact]
    public void A_layer_can_be_strewn_and_come_from_another_file()
    {
        m_checkout.Write("content/art/garden.sprites", "leaf size 4: box 0000FF");
        var painted = Paint("bed size 100: @leaf from art/garden.sprites strewn 12 80 80");
        int leaves = Enumerable.Range(0, 100 * 100).Count(i => At(painted, "bed", i % 100, i / 100).Alpha > 128);
        // Twelve leaves of 4 by 4 would cover 192 pixels. Between 96 and 288 is accepted, as
        // leaves may overlap and their edges may be soft.
        Assert.InRange(leaves, 12 * 8, 12 * 24);
    }

    [Theory]
    [InlineData("a size 9: @b from art/none.sprites", 1, "There is no file")]
    [InlineData("a size 9 pieces 3: box go", 1, "\"pieces\" needs columns and rows")]
    [InlineData("a size 9: box stop", 1, "There is no colour \"stop\"")]
    [InlineData("a size 9\n  box go radios 3", 2, "\"radios\" is not known here.")]
    [InlineData("a: box go", 1, "It needs a size")]
    [InlineData("a size 9: box go line", 1, "\"line\" needs a number.")]
    [InlineData("a-{1,2} size 9\n  box {go,go,go}", 2, "{go,go,go} has 3 values where the recipe has 2 elsewhere.")]
    [InlineData("a size 9: @b\nb size 9: box go", 1, "There is no recipe \"b\" further up")]
    [InlineData("all size 9\na: box go\nall shado\nb size 9: box go", 3, "\"shado\" is not known here.")]
    [InlineData("  box go", 1, "An indented line needs a name above it.")]
    [InlineData("a size 9: box go\na size 9: box go", 2, "There is another \"a\".")]
    [InlineData("a size 4000 9: box go", 1, "is larger than a page")]
    public void A_mistake_is_told_with_its_line(string recipes, int line, string what)
    {
        m_checkout.Write("content/ui/common/Things.sprites", recipes);
        // Single also asks that one error brings no others in its wake.
        string mistake = Assert.Single(m_checkout.Mistakes());
        Assert.StartsWith($"content/ui/common/Things.sprites({line}): ", mistake);
        Assert.Contains(what, mistake);
    }
}
