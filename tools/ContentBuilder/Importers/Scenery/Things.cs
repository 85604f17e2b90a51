/*
 * Turns a line of a recipe into a Thing, a delegate that puts it into a scene at a place and
 * scale. Read looks the first word up in s_all, and the reader found there takes the rest of its
 * words from the line at once. The delegate it returns holds only the results, so it can be called
 * again for other places without the words. Sized and Coloured are the common readers for things
 * with a size, or a size and a colour. Last of all, a line may ask for the dull look, which wraps
 * the finished Thing.
 */
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Puts something into a scene where it touches the ground at a point.</summary>
/// <param name="scale">Of its size.</param>
delegate void Thing(Scene scene, float x, float y, float scale);

/// <summary>What stands about, by the word that begins its line. Its size follows, else it has its usual one.</summary>
static class Things
{
    /// <summary>
    /// The order here is the order in which FeastTable gets the dishes. Pie and cheese-wedge are in
    /// it twice on purpose of the count, which is fifteen.
    /// </summary>
    static readonly string[] s_feast =
    [
        "pie", "grapes", "bread", "pot-of-food", "sunflower", "cheese-wedge", "red-apple", "birthday-cake", "honey-pot", "baguette-bread", "bouquet", "pear",
        "pie", "cheese-wedge", "shortcake",
    ];

    /// <summary>
    /// Within a reader the values are taken from left to right, so their order in the code is the
    /// order of the words on the line. Entries are set through the indexer: a second one with the
    /// same key would replace the first without an error.
    /// </summary>
    static readonly Dictionary<string, Func<Words, Art, Thing>> s_all = new()
    {
        // What people put there.
        ["barrel"] = static (words, art) => Coloured(words, art, 42, 0xB97A42, Barrel.Stand),
        ["bench"] = static (words, _) =>
        {
            // An angle is not a length, so the turn goes on without the scale.
            float turn = words.Number("turn", 14);
            return (scene, x, y, scale) => Furniture.Bench(scene, x, y, scale, turn);
        },
        ["bollard"] = static (_, _) => Furniture.Bollard,
        ["bridge"] = static (words, _) =>
        {
            (float width, float height, float road) = (words.Number() ?? 184, words.Number() ?? 46, words.Number() ?? 64);
            // The three numbers go by position, so the road can be set only after width and
            // height. A plain bridge at scale .5 is 92 wide and 23 high with a road of 32.
            return (scene, x, y, scale) => Bridge.Stand(scene, x, y, width * scale, height * scale, road * scale);
        },
        ["bunting"] = static (words, _) =>
        {
            (float width, float up) = (words.Number() ?? 260, words.Number("lift", 100));
            // The lift is a length too and shrinks with the width: at scale .5 the usual 260 and
            // 100 become 130 and 50.
            return (scene, x, y, scale) => Air.Bunting(scene, x, y, width * scale, up * scale);
        },
        ["crate"] = static (words, art) =>
        {
            (float size, SKColor colour) = (words.Number() ?? 50, art.Colour(words, "colour", 0xD9A05B));
            // A picture's name is read only after the word "of"; without it the crate gets null
            // for its wares.
            SKImage? wares = words.Take("of") ? art.Picture(words) : null;
            return (scene, x, y, scale) => Crate.Stand(scene, x, y, size * scale, colour, wares);
        },
        ["flag"] = static (words, art) =>
        {
            (float size, SKColor top, SKColor bottom) = (words.Number() ?? 40, art.Palette.Colour(words), art.Palette.Colour(words));
            return (scene, x, y, scale) => Air.Flag(scene, x, y, size * scale, top, bottom);
        },
        ["lamp"] = static (words, _) => Sized(words, 96, Furniture.Lamp),
        ["laundry"] = static (words, art) =>
        {
            float height = words.Number() ?? 80;
            // These names are fixed and not read from the line. The pictures are found once, while
            // the line is read, and shared by each call of the delegate.
            SKImage[] clothes = [art.Picture("t-shirt", words), art.Picture("dress", words), art.Picture("jeans", words)];
            return (scene, x, y, scale) => Furniture.Laundry(scene, x, y, height * scale, clothes);
        },
        ["monument"] = static (words, art) =>
        {
            SKImage picture = art.Picture(words);
            // A monument has no size of its own on the line, so it gets the bare scale.
            return (scene, x, y, scale) => Monument.Stand(scene, x, y, scale, picture);
        },
        ["net"] = static (words, _) => Sized(words, 44, Afloat.Net),
        ["parasol"] = static (words, art) =>
        {
            (float size, SKColor colour, SKColor towel) = (words.Number() ?? 130, art.Palette.Colour(words), art.Palette.Colour(words));
            return (scene, x, y, scale) => Furniture.Parasol(scene, x, y, size * scale, colour, towel);
        },
        ["sack"] = static (words, _) => Sized(words, 30, Sack.Stand),
        ["sails"] = static (_, _) => static (scene, x, y, scale) => scene.Stand(y, brush => brush.On(SKMatrix.CreateScaleTranslation(scale, scale, x, y), () => Sails.Paint(brush))),
        ["tower"] = static (words, art) =>
        {
            // The constructor reads the words; one tower then serves each call, so Stand is given
            // place and scale anew.
            var tower = new RoundTower(words, art);
            return (scene, x, y, scale) => tower.Stand(scene, x, y, scale);
        },
        ["table"] = static (words, art) =>
        {
            (float size, SKColor colour, SKImage food) = (words.Number() ?? 78, art.Palette.Colour(words), art.Picture(words));
            return (scene, x, y, scale) => Furniture.Table(scene, x, y, size * scale, colour, food);
        },

        // What farms have.
        ["bale"] = static (words, _) => Sized(words, 64, Harvest.Bale),
        ["churn"] = static (words, _) => Sized(words, 46, Harvest.Churn),
        ["feast"] = static (words, art) =>
        {
            float turn = words.Number("turn", -5);
            // The spread fills an array now. A bare Select would look the pictures up each time
            // the table is put somewhere.
            SKImage[] dishes = [.. s_feast.Select(dish => art.Picture(dish, words))];
            return (scene, x, y, scale) => FeastTable.Stand(scene, x, y, scale, turn, dishes);
        },
        ["hive"] = static (words, art) => Coloured(words, art, 1.2f, 0xF2B33A, Harvest.Hive),
        ["pumpkin"] = static (words, _) => Sized(words, 44, Harvest.Pumpkin),

        // What grows and lies there.
        ["bush"] = static (words, art) => Coloured(words, art, 50, 0x57A845, Bush.Stand),
        ["cypress"] = static (words, _) => Sized(words, 165, Cypress.Stand),
        ["oak"] = static (words, art) =>
        {
            float size = words.Number() ?? 350;
            // The words are kept while the palette knows them, which is why the second Find can do
            // without a null check. Only the top colour of each is used, and without such words
            // the array is empty.
            SKColor[] leaves = [.. words.Several(word => art.Palette.Find(word) != null).Select(word => art.Palette.Find(word)!.Value.Top)];
            return (scene, x, y, scale) => Oak.Stand(scene, x, y, size * scale, leaves);
        },
        ["vines"] = static (words, _) =>
        {
            float length = words.Number() ?? 200;
            // The place is the middle of the row: with length 200, scale 1 and x 100 it runs from
            // 0 to 200, and its middle point lies 6 lower than its ends.
            return (scene, x, y, scale) => Vines.Stand(scene, 46 * scale, x - length / 2 * scale, y, x, y + 6 * scale, x + length / 2 * scale, y);
        },
        ["rock"] = static (words, _) => Sized(words, 40, Afloat.Rock),
        ["tree"] = static (words, art) => new Tree(words, art).Stand,

        // Who is there.
        ["person"] = static (words, art) => new Person(words, art).Stand,
        ["picture"] = static (words, art) =>
        {
            SKImage picture = art.Picture(words);
            // Size and lift are lengths and get the scale below; above is handed on as it is.
            float size = words.Number() ?? 50, lift = words.Number("lift", 0), above = words.Number("above", 1);
            bool flip = words.Take("flip");
            return (scene, x, y, scale) => Standing.Stand(scene, picture, x, y, size * scale, flip, lift * scale, above);
        },
        ["worker"] = static (words, art) =>
        {
            // The picture's name comes before the size here, unlike the table, whose food comes
            // after size and colour.
            SKImage picture = art.Picture(words);
            (float size, SKColor trousers) = (words.Number() ?? 104, art.Colour(words, "trousers", 0x4A5FA8));
            return (scene, x, y, scale) => Worker.Stand(scene, x, y, size * scale, picture, trousers);
        },

        // On the water and in the air.
        ["boat"] = static (words, art) =>
        {
            // As with the worker, the name comes first. The share above the water, usually .8,
            // stays the same at each scale.
            SKImage picture = art.Picture(words);
            (float size, float above, bool flip) = (words.Number() ?? 140, words.Number("above", .8f), words.Take("flip"));
            return (scene, x, y, scale) => Afloat.Boat(scene, x, y, size * scale, picture, above, flip);
        },
        ["trawler"] = static (words, art) =>
        {
            (float size, SKColor hull, SKColor cabin, SKImage buoy) = (words.Number() ?? 120, art.Palette.Colour(words), art.Palette.Colour(words), art.Picture("ring-buoy", words));
            // The first colour on the line is the hull, the second the cabin; the buoy's picture
            // is fixed.
            return (scene, x, y, scale) => Afloat.Trawler(scene, x, y, size * scale, hull, cabin, buoy);
        },
        ["beam"] = static (words, _) => Sized(words, 900, Air.Beam),
        ["clouds"] = static (words, _) =>
        {
            (float width, float height, int seed) = (words.Number() ?? 600, words.Number() ?? 300, (int)(words.Number() ?? 1));
            // The seed is the third number, so it needs width and height before it. Its fraction
            // is cut off, and it is not scaled, so a smaller bank keeps its seed.
            return (scene, x, y, scale) => Air.Clouds(scene, x, y, width * scale, height * scale, seed);
        },
        ["gull"] = static (words, _) => Sized(words, 22, Air.Gull),
        ["ripple"] = static (words, _) => Sized(words, 26, Air.Ripple),
        ["smoke"] = static (words, _) => Sized(words, 60, Air.Smoke),
    };

    /// <summary>Null when the word is none.</summary>
    public static Thing? Read(string kind, Words words, Art art)
    {
        // An unknown word gives null before anything more is read, so the caller still has the
        // rest of the line. Case counts.
        if (!s_all.TryGetValue(kind, out Func<Words, Art, Thing>? read))
            return null;
        // The kind must take its own words first, since "dull" is looked for in what follows them.
        Thing thing = read(words, art);
        return words.Take("dull") ? Dull(thing) : thing;
    }

    /// <summary>The same as the storm has left it.</summary>
    static Thing Dull(Thing thing) => (scene, x, y, scale) =>
    {
        // The thing is drawn into a scene of its own with the same light, and that scene is then
        // put into the real one as a whole. So the dull look touches this thing and not its
        // neighbours.
        var old = new Scene(scene.Light);
        thing(old, x, y, scale);
        scene.Stand(y, old, Surroundings.Dull);
    };

    /// <summary>
    /// For things that need only a size. The number is read once and the scale applied at each
    /// call: a gull is 22 by default and 11 at scale .5, while "gull 40" gives 20 there.
    /// </summary>
    static Thing Sized(Words words, float usual, Action<Scene, float, float, float> stand)
    {
        float size = words.Number() ?? usual;
        return (scene, x, y, scale) => stand(scene, x, y, size * scale);
    }

    /// <summary>
    /// Like Sized, with a colour that falls back to usualColour. The usual size is in the measure
    /// that stand expects: 42 for a barrel, but 1.2 for a hive.
    /// </summary>
    static Thing Coloured(Words words, Art art, float usual, uint usualColour, Action<Scene, float, float, float, SKColor> stand)
    {
        (float size, SKColor colour) = (words.Number() ?? usual, art.Colour(words, "colour", usualColour));
        return (scene, x, y, scale) => stand(scene, x, y, size * scale, colour);
    }
}
