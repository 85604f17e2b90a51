using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>
/// Cuts a painting into the pieces of a jigsaw, each a sprite of its own: "harbour_0" is the one at the lower left, "harbour_1" lies above it. A
/// piece is painted in the middle of two by two cells, so that its tabs have room.
/// </summary>
/// <param name="Margin">Pixels of the painting on each side that belong to no piece.</param>
readonly record struct JigsawCut(int Columns, int Rows, int Margin)
{
    /// <summary>"pieces 5 6 margin 50"; none of them when the line says nothing.</summary>
    public static JigsawCut Read(Words words)
    {
        if (!words.Take("pieces"))
            return default;
        int columns = (int)(words.Number() ?? 0), rows = (int)(words.Number() ?? 0);
        return columns > 0 && rows > 0 ? new(columns, rows, (int)words.Number("margin", 0)) : throw words.Error("\"pieces\" needs columns and rows: \"pieces 5 6\".");
    }

    /// <summary>Nothing when it is not to be cut.</summary>
    public IEnumerable<SpritePixels> Cut(SpritePixels painting)
    {
        if (Columns == 0)
            yield break;
        Drawing whole = painting.Drawing;
        SKSize cell = new((whole.Size.Width - Margin * 2) / Columns, (whole.Size.Height - Margin * 2) / Rows);
        using SKImage picture = SKImage.FromBitmap(painting.Pixels);
        for (int column = 0; column < Columns; column++)
        {
            for (int row = 0; row < Rows; row++)
            {
                using SKPath outline = Outline(whole.Name, column, row, cell);
                SKPoint corner = new(Margin + column * cell.Width - painting.Drawn.Left, Margin + (Rows - 1 - row) * cell.Height - painting.Drawn.Top);
                using var recorder = new SKPictureRecorder();
                SKCanvas canvas = recorder.BeginRecording(SKRect.Create(-cell.Width, -cell.Height, cell.Width * 2, cell.Height * 2));
                Draw(canvas, outline, picture, new(-corner.X - cell.Width / 2, -corner.Y - cell.Height / 2));
                yield return SpritePixels.Paint(new($"{whole.Name}_{row + column * Rows}", new((int)(cell.Width * 2), (int)(cell.Height * 2)), default, true, recorder.EndRecording()));
            }
        }
    }

    /// <summary>A piece of cardboard: light catches its upper edge, and the lower one lies in the shade.</summary>
    static void Draw(SKCanvas canvas, SKPath outline, SKImage picture, SKPoint at)
    {
        canvas.Save();
        canvas.ClipPath(outline, antialias: true);
        canvas.DrawImage(picture, at.X, at.Y, SKSamplingOptions.Default);
        Edge(canvas, outline, 2.2f, 2.6f, SKColors.White.WithAlpha(150), 3.2f);
        Edge(canvas, outline, -2.2f, -2.8f, new(58, 20, 48, 95), 3.6f);
        canvas.Restore();
        Edge(canvas, outline, 0, 0, new(42, 22, 56, 90), 1.4f);
    }

    static void Edge(SKCanvas canvas, SKPath outline, float x, float y, SKColor colour, float width)
    {
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, Color = colour };
        canvas.Save();
        canvas.Translate(x, y);
        canvas.DrawPath(outline, paint);
        canvas.Restore();
    }

    /// <summary>About the middle of the piece.</summary>
    SKPath Outline(string name, int column, int row, SKSize cell)
    {
        using var path = new SKPathBuilder();
        float left = -cell.Width / 2, top = -cell.Height / 2, right = cell.Width / 2, bottom = cell.Height / 2;
        path.MoveTo(left, top);
        Side(path, new(left, top), new(right, top), row == Rows - 1 ? 0 : -Tab(name, column, row, isUp: true));
        Side(path, new(right, top), new(right, bottom), column == Columns - 1 ? 0 : -Tab(name, column, row, isUp: false));
        Side(path, new(right, bottom), new(left, bottom), row == 0 ? 0 : Tab(name, column, row - 1, isUp: true));
        Side(path, new(left, bottom), new(left, top), column == 0 ? 0 : Tab(name, column - 1, row, isUp: false));
        path.Close();
        return path.Detach();
    }

    /// <summary>Whether a piece reaches into the next one, 1, or the other way round, -1. It is always the same for a painting.</summary>
    static int Tab(string name, int column, int row, bool isUp)
    {
        uint hash = 2166136261;
        foreach (char letter in $"{name} {column} {row} {isUp}")
            hash = (hash ^ letter) * 16777619;
        return (hash >> 13 & 1) == 0 ? 1 : -1;
    }

    /// <param name="tab">-1 outwards, 1 inwards, 0 for the edge of the picture.</param>
    static void Side(SKPathBuilder path, SKPoint from, SKPoint to, int tab)
    {
        if (tab == 0)
        {
            path.LineTo(to);
            return;
        }
        SKPoint along = to - from, across = new(-along.Y * tab, along.X * tab);
        path.CubicTo(At(.2f, .02f), At(.46f, -.07f), At(.40f, .065f));
        path.CubicTo(At(.33f, .17f), At(.385f, .245f), At(.5f, .245f));
        path.CubicTo(At(.615f, .245f), At(.67f, .17f), At(.60f, .065f));
        path.CubicTo(At(.54f, -.07f), At(.8f, .02f), At(1, 0));

        SKPoint At(float way, float height) => new(from.X + along.X * way + across.X * height, from.Y + along.Y * way + across.Y * height);
    }
}
