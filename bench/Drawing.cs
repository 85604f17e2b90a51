/*
 * Measures rendered frames of the crowd, the village, the full board in two window shapes, a
 * little game and a tile stage. Measure takes them one after another through a single Snapshot, so
 * each setup starts from what the one before left behind. MeasureFrame times the engine against
 * Draw, which gets the quads that Quads reads from the renderer's draw list; a scene therefore has
 * to run before it is measured. MeasureMemory counts the bytes allocated by single frames.
 */
using System.Diagnostics;
using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;
using Raylib_cs;

namespace Pebblewick.Bench;

/// <summary>Whole frames, against the same quads handed to Raylib one by one, in turn.</summary>
static unsafe class Drawing
{
    const int Rounds = 80, FramesInRound = 3, StillFrames = 60;

    public static List<Result> Measure()
    {
        using var look = new Snapshot();
        Crowd.Build(moving: true);
        look.Run(1);
        Result crowd = MeasureFrame(look, "a frame of 500 sprites and 150 labels, all moving");
        // Without this the second crowd would be added to the first, whose sprites still move.
        look.Clear();
        Crowd.Build(moving: false);
        look.Run(1);
        Result stillCrowd = MeasureMemory(look, "memory taken by a frame in which nothing changes");
        look.Clear();
        Village.Open(look.Run);
        // The two are evaluated in this order, so the memory is measured only after the 240 frames
        // of the timing have gone by.
        Result village = MeasureFrame(look, "a frame of the whole village"), stillVillage = MeasureMemory(look, "memory taken by it while nobody plays");
        FullBoard.Open(look.Run);
        Result board = MeasureFrame(look, "a frame of the full board"), stillBoard = MeasureMemory(look, "memory taken by it while nobody plays");
        // The board stays open and filled; only the window changes, and a second passes before it
        // is measured.
        look.Resize(1920, 1080);
        look.Run(1);
        Result wide = MeasureFrame(look, "a frame of it in a wide window"), stillWide = MeasureMemory(look, "memory taken by it while nobody plays");
        look.Resize(720, 1600);
        SideBoards.OpenLittleGame(look.Run);
        Result little = MeasureFrame(look, "a frame of a little game"), stillLittle = MeasureMemory(look, "memory taken by it while nobody plays");
        SideBoards.OpenTiles(look.Run);
        Result tiles = MeasureFrame(look, "a frame of a tile stage"), stillTiles = MeasureMemory(look, "memory taken by it while nobody plays");
        return [crowd, stillCrowd, village, stillVillage, board, stillBoard, wide, stillWide, little, stillLittle, tiles, stillTiles];
    }

    static Result MeasureFrame(Snapshot look, string what)
    {
        // Taken once, before the rounds. The reference draws this one frame again and again while
        // the engine's scene goes on.
        List<(Texture2D, Rectangle, Rectangle)> quads = Quads(look.Host.Renderer.Screen);
        List<double> ours = [], theirs = [];
        for (int i = 0; i < Rounds; i++)
        {
            ours.Add(Seconds(() => look.Run(1 / 60f)));
            theirs.Add(Seconds(() => Draw(quads)));
        }
        // Other programs disturb single rounds, but both sides of a round alike.
        double ratio = Median([.. ours.Zip(theirs, static (a, b) => a / b)]), reference = Median(theirs);
        // The time told is the reference scaled by the median ratio: 4 ms and a ratio of 1.5 give
        // 6 ms, which need not be the median of our own times.
        return new(what, reference * ratio * 1000, "ms", 1.3, reference * 1000, Times: true);
    }

    /// <summary>Of most frames: on the board something stirs now and then.</summary>
    static Result MeasureMemory(Snapshot look, string what)
    {
        List<double> frames = new(StillFrames);
        for (int i = 0; i < StillFrames; i++)
        {
            // This counter belongs to the thread and doesn't fall when garbage is collected, so
            // the difference is what the frame allocated here, and work on other threads is left
            // out.
            long before = GC.GetAllocatedBytesForCurrentThread();
            look.Host.Frame(1 / 60f);
            frames.Add(GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return new(what, Median(frames), "bytes", 0);
    }

    static double Seconds(Action frame)
    {
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < FramesInRound; i++)
            frame();
        // The wait is part of the time and is shared out among the three frames. Raylib allocates
        // the pixels that it returns, so they have to be freed by hand.
        Raylib.MemFree(Rlgl.ReadScreenPixels(1, 1));   // waits until the GPU is done
        return Stopwatch.GetElapsedTime(start).TotalSeconds / FramesInRound;
    }

    static double Median(List<double> values)
    {
        // Sorts the caller's own list. MeasureFrame has to pair its rounds before it passes the
        // reference times here, or the pairs would no longer match.
        values.Sort();
        return values[values.Count / 2];
    }

    static List<(Texture2D, Rectangle, Rectangle)> Quads(DrawList list)
    {
        List<(Texture2D, Rectangle, Rectangle)> quads = [];
        foreach (Batch batch in list.Batches)
        {
            const int side = 2048;   // of all pages here, those of the labels as well
            var texture = new Texture2D { Id = (uint)batch.Texture, Width = side, Height = side, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
            for (int i = batch.First; i < batch.First + batch.Count; i++)
            {
                // Four vertices make a quad, and the first and third are opposite corners. Minimum
                // and absolute difference give the rectangle whichever corner comes first;
                // mirroring is lost.
                Vertex a = list.Vertices[i * 4], b = list.Vertices[i * 4 + 2];
                Vector2 min = Vector2.Min(a.Position, b.Position), size = Vector2.Abs(b.Position - a.Position);
                Vector2 uv = Vector2.Min(a.Uv, b.Uv) * side, uvSize = Vector2.Abs(b.Uv - a.Uv) * side;
                // The draw list counts y from the bottom, Raylib from the top. In a height of
                // 1600, a quad 50 high that starts at 100 gets its top at 1450.
                quads.Add((texture, new(uv, uvSize), new(min.X, list.Height - min.Y - size.Y, size)));
            }
        }
        return quads;
    }

    static void Draw(List<(Texture2D, Rectangle, Rectangle)> quads)
    {
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.Black);
        Raylib.BeginBlendMode(BlendMode.AlphaPremultiply);
        foreach ((Texture2D texture, Rectangle from, Rectangle to) in quads)
            Raylib.DrawTexturePro(texture, from, to, default, 0, Raylib_cs.Color.White);
        Raylib.EndBlendMode();
        // Raylib gathers quads and sends what is left of them here, so this has to stay inside the
        // timed action.
        Raylib.EndDrawing();
    }
}
