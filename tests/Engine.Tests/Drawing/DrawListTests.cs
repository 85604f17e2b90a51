/*
 * Puts images on a canvas, runs frames and inspects the last DrawList that reached the test's GPU.
 * Quads may be reordered to share a batch, but only where they don't overlap. One test checks that
 * limit on a random heap; the other checks the gain on a regular board, and that still frames
 * allocate nothing.
 */
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.Drawing;

public class DrawListTests
{
    static Texture[] Textures(int count) =>
        [.. Enumerable.Range(0, count).Select(static i => new Texture { Name = "t" + i, Width = 1, Height = 1, Pixels = new byte[4] })];

    static RawImage Add(Transform parent, Texture texture, Vector2 place, Vector2 size)
    {
        var image = new SceneObject("Image", parent, rect: true).Add<RawImage>();
        (image.Texture, image.Rect.AnchoredPosition, image.Rect.SizeDelta) = (texture, place, size);
        return image;
    }

    static Transform Canvas()
    {
        new SceneObject("Camera").Add<Camera>();
        var canvas = new SceneObject("Canvas", rect: true);
        canvas.Add<Canvas>();
        return canvas.Transform;
    }

    [Fact]
    public void Quads_that_overlap_keep_their_order() => Fresh.Game(static game =>
    {
        const int count = 400;
        Transform canvas = Canvas();
        Texture[] textures = Textures(5);
        for (int i = 0; i < count; i++)
        {
            // One quad in fifty may be up to 900 wide and high, so it overlaps many small ones and
            // ties their order.
            float side = i % 50 == 0 ? 900 : 90;
            RawImage image = Add(canvas, textures[Dice.Range(0, 5)], new(Dice.Range(-540, 541), Dice.Range(-1200, 1201)), new(Dice.Range(10, side), Dice.Range(10, side)));
            image.Color = new((i & 0xFF) / 255f, (i >> 8) / 255f, 0);   // by which it is found again
        }
        game.Frame();

        DrawList list = game.Platform.Gpu.LastDrawn!;
        var drawn = new List<(int Number, Vector2 Min, Vector2 Max)>();
        // A quad takes four vertices, with opposite corners at 0 and 2. The low 16 bits of Times
        // give back the number from the colour: quad 300 has red 44 and green 1, which is 44 +
        // 256.
        for (int i = 0; i < list.Vertices.Length; i += 4)
            drawn.Add(((int)(list.Vertices[i].Ink.Times & 0xFFFF), list.Vertices[i].Position, list.Vertices[i + 2].Position));
        // Not all 400 need to be drawn, but with too few the comparison of pairs would prove
        // little.
        Assert.True(drawn.Count > count / 2);
        for (int i = 0; i < drawn.Count; i++)
        {
            for (int k = i + 1; k < drawn.Count; k++)
            {
                // The comparisons are strict, so quads that only share an edge may be swapped. The
                // list runs from the first drawn to the last, hence the lower number must come
                // first.
                if (drawn[i].Min.X < drawn[k].Max.X && drawn[k].Min.X < drawn[i].Max.X && drawn[i].Min.Y < drawn[k].Max.Y && drawn[k].Min.Y < drawn[i].Max.Y)
                    Assert.True(drawn[i].Number < drawn[k].Number, $"{drawn[k].Number} lies under {drawn[i].Number}");
            }
        }
    });

    [Fact]
    public void A_board_of_many_textures_takes_few_batches_and_a_still_frame_no_memory() => Fresh.Game(static game =>
    {
        Transform canvas = Canvas();
        Texture[] textures = Textures(3);
        for (int i = 0; i < 63; i++)
        {
            // Seven columns and nine rows around the middle: i = 0 lies at (-405, -540) and i = 62
            // at (405, 540).
            Vector2 place = new((i % 7 - 3) * 135, (i / 7 - 4) * 135);
            Add(canvas, textures[0], place, new(135));       // the cell,
            Add(canvas, textures[1], place, new(104));       // the item,
            Add(canvas, textures[2], place, new(60, 40));    // and its label
        }
        game.Frame(2);
        // In tree order the texture changes with each of the 189 quads. Cells only touch and items
        // stay within theirs, so all cells can go first, then all items, then all labels.
        Assert.Equal(3, game.Platform.Gpu.LastDrawn!.Batches.Count);

        Assert.Equal(0, game.MemoryOfFrames());
    });
}
