/*
 * Turns the recipes of one file into drawings, each recorded when somebody first asks for it. The
 * constructor registers the shared parts and then the file's own recipes, and numbers them in that
 * order. Draw reads the head of a recipe, records its layers one over another through DrawLayer,
 * and applies the finish to the result. A layer that names another recipe takes the drawing of
 * that one, from this book or from a further book opened for another file.
 */
using System.Collections.Concurrent;
using System.Text;
using Pebblewick.ContentBuilder.Recipes;
using Pebblewick.ContentBuilder.Scenery;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>
/// Draws recipes. A layer is a shape, a picture of the emoji package, something that stands on the maps or, as "@name", a recipe further
/// up in the same file, in "art/parts.sprites" or in another one. Any thread may ask.
/// </summary>
sealed class DrawingBook
{
    const string SharedParts = "art/parts.sprites";

    static readonly SKSamplingOptions s_large = new(SKCubicResampler.CatmullRom);
    static readonly SKSamplingOptions s_small = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>From this size on a picture has at least one pixel for two of its own.</summary>
    const float Large = 64;

    readonly Palette m_palette;
    readonly Pictures m_pictures;
    readonly SceneryPictures m_scenery;
    /// <summary>
    /// Filled only while the constructor runs and just read afterwards, which is why threads need
    /// no lock here. Order is the number of parts registered before.
    /// </summary>
    readonly Dictionary<string, (int Order, Lazy<Drawing> Drawing)> m_parts = [];
    readonly ConcurrentDictionary<string, Lazy<DrawingBook>> m_others = [];
    readonly Import m_import;

    public DrawingBook(Import import) : this(import, import.File, import.Text) { }

    DrawingBook(Import import, string file, string text)
    {
        m_import = import;
        m_palette = new(import);
        m_pictures = new(import);
        m_scenery = new(import);
        // The shared parts must come first: their lower numbers let every recipe of the file use
        // them.
        Add(RecipeReader.Read($"content/{SharedParts}", Encoding.UTF8.GetString(import.Content(SharedParts))));
        Drawings = Add(RecipeReader.Read(file, text));
    }

    /// <summary>Those of the file itself.</summary>
    public IReadOnlyList<Lazy<Drawing>> Drawings { get; }

    List<Lazy<Drawing>> Add(List<Recipe> recipes)
    {
        List<Lazy<Drawing>> drawings = [];
        foreach (Recipe recipe in recipes)
        {
            // After 10 shared parts the first recipe of the file gets 10 and can use 0 to 9. A
            // recipe for all is not registered, so the next one gets the same number.
            int order = m_parts.Count;
            if (recipe.ForAll)
            {
                // Only for its mistakes.
                Draw(recipe, order);
                continue;
            }
            // Runs once, however many layers use the recipe. A mistake in it is thrown when the
            // value is asked for, and the Lazy throws it again for each later asker.
            drawings.Add(new(() => Draw(recipe, order)));
            if (!m_parts.TryAdd(recipe.Name, (order, drawings[^1])))
                throw recipe.Head.Error($"There is another \"{recipe.Name}\".");
        }
        return drawings;
    }

    Drawing Draw(Recipe recipe, int order)
    {
        Words head = recipe.Head;
        Frame frame = Frame.Read(head, sized: !recipe.ForAll);
        var finish = new Finish(head, m_palette);
        var border = SliceBorder.Read(head);
        bool cropped = head.Take("crop");
        var pieces = JigsawCut.Read(head);
        head.End();
        if (Math.Max(frame.Size.Width, frame.Size.Height) > SpritePixels.Largest)
            throw head.Error($"The sprite is larger than a page: at most {SpritePixels.Largest} pixels.");
        using SKPicture layers = frame.Record(canvas =>
        {
            foreach (Words line in recipe.Lines)
                DrawLayer(canvas, line, frame, order);
        });
        // The finish sees the layers as one picture, so an outline or shadow follows their common
        // shape and not each layer.
        return new(recipe.Name, frame.Size, border, cropped, frame.Record(canvas => finish.Draw(canvas, layers)), pieces);
    }

    void DrawLayer(SKCanvas canvas, Words words, Frame frame, int order)
    {
        string kind = words.Text();
        Drawing? part = !kind.StartsWith('@') ? null : words.Take("from") ? FromOther(words.Text(), kind[1..], words) : Part(kind[1..], words, order);
        Action<SKCanvas> draw = part == null ? Strokes(kind, words, frame) : canvas => Draw(canvas, part.Strokes);
        var placement = Placement.Read(words);
        var finish = new Finish(words, m_palette);
        words.End();
        // Recording cuts off what lies outside its bounds. A frame of 130 records 260 pixels
        // across, too few for a part of 600 that the placement shrinks; widened to 600, it records
        // 1200.
        Frame room = frame.Around(placement.Before(frame.Size)).Around(part?.Size ?? default);   // something large may be here in small
        using SKPicture strokes = room.Record(draw, tight: true);
        placement.Draw(canvas, () => finish.Draw(canvas, strokes));
    }

    /// <summary>Draws a recipe apart, because its layers may lie within each other. A layer with a single picture would be left out.</summary>
    static void Draw(SKCanvas canvas, SKPicture strokes)
    {
        using var nothing = new SKPaint { BlendMode = SKBlendMode.Clear };
        // Layers that cut or lie within others blend with what is already on the canvas. In a
        // layer of its own the part affects only itself, not the sprite below; clearing the empty
        // layer changes no pixel.
        canvas.SaveLayer(strokes.CullRect, null);
        canvas.DrawRect(strokes.CullRect, nothing);
        canvas.DrawPicture(strokes);
        canvas.Restore();
    }

    Action<SKCanvas> Strokes(string kind, Words words, Frame frame)
    {
        // Shapes are looked up first, then "scenery"; any other word is taken for a picture's
        // name. Words are read here, before recording starts, and the returned action only draws.
        if (Shapes.Find(kind) is { } read)
        {
            Surface surface = m_palette.Surface(words);
            Shape shape = read(words, frame);
            var paint = new ShapePaint(surface, words);
            return canvas => paint.Draw(canvas, shape);
        }
        if (kind == "scenery")
            return m_scenery.Read(words);
        bool isDrawn = words.Take("sharp");
        float size = words.Number("size", frame.Picture);
        // Above the 256 pixels of the stored picture, enlarging would blur it, so the vector
        // drawing is used.
        if (isDrawn || size > Emoji.Pixels)
        {
            SKPicture drawing = m_pictures.Drawing(kind, words);
            float scale = size / drawing.CullRect.Width;
            return canvas => canvas.DrawPicture(drawing, SKMatrix.CreateScaleTranslation(scale, scale, -size / 2, -size / 2));
        }
        SKImage picture = m_pictures.Get(kind, words);
        // The cubic filter reads four pixels of the picture each way, just enough at size 64,
        // where 256 shrink to a quarter. Below that it would skip some, so mipmaps take over.
        return canvas => canvas.DrawImage(picture, SKRect.Create(-size / 2, -size / 2, size, size), size < Large ? s_small : s_large);
    }

    /// <summary>
    /// The test of the order also keeps a recipe from using itself, which would ask a Lazy for its
    /// value while it is still being made.
    /// </summary>
    Drawing Part(string name, Words words, int order) => m_parts.TryGetValue(name, out (int Order, Lazy<Drawing> Drawing) part) && part.Order < order
        ? part.Drawing.Value : throw words.Error($"There is no recipe \"{name}\" further up, nor in content/{SharedParts}.");

    Drawing FromOther(string file, string name, Words words)
    {
        // Threads that race may each create a Lazy, but only the one that is kept gets asked, so
        // this book reads the other file once.
        DrawingBook book = m_others.GetOrAdd(file, file => new(() => new(m_import, $"content/{file}", Encoding.UTF8.GetString(m_import.Content(file, words.Line))))).Value;
        return book.m_parts.TryGetValue(name, out (int, Lazy<Drawing> Drawing) part) ? part.Drawing.Value : throw words.Error($"There is no recipe \"{name}\" in content/{file}.");
    }
}
