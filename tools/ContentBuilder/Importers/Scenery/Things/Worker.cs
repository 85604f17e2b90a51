using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Somebody by trade. The pictures end at the chest; with legs they stand in the place and are no chess pieces.</summary>
static class Worker
{
    public static void Stand(Scene scene, float x, float y, float size, SKImage picture, SKColor trousers)
    {
        scene.Shadow(x, y, size * .75f, size * .2f);
        scene.Stand(y, brush =>
        {
            float leg = size * .15f;
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                brush.Box(x + side * size * .11f - leg / 2, y - size * .3f, leg, size * .26f, trousers, trousers.Darker(.3f), leg * .3f);
                brush.Box(x + side * size * .12f - leg * .62f, y - size * .09f, leg * 1.25f, size * .09f, Rgb(0x5A3A28), leg * .4f);
            }
            brush.Picture(picture, x, y - size * .2f, size * .86f);
        });
    }
}
