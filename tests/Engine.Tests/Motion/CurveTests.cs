/*
 * Checks the arithmetic of eases and curves, which needs no game. Eases turn a share of time into
 * a share of the way and have to begin at 0 and end at 1, though some leave that range in between.
 * Curves run through keys with a time, a value and a slope on either side, and the table holds a
 * value for each special case.
 */
namespace Pebblewick.Engine.Tests.Motion;

public class CurveTests
{
    [Fact]
    public void Every_ease_leads_from_start_to_end()
    {
        foreach (Ease ease in Enum.GetValues<Ease>())
        {
            // Rounding lets tiny errors of float arithmetic pass.
            Assert.Equal((ease, 0f), (ease, MathF.Round(ease.At(0), 4)));
            Assert.Equal((ease, 1f), (ease, MathF.Round(ease.At(1), 4)));
        }
    }

    [Theory]
    [InlineData(Ease.Linear, .25, .25)]
    [InlineData(Ease.InQuad, .5, .25)]
    [InlineData(Ease.OutQuad, .5, .75)]
    [InlineData(Ease.InOutQuad, .25, .125)]
    [InlineData(Ease.InOutCubic, .75, .9375)]
    [InlineData(Ease.OutSine, 1 / 3.0, .5)]
    [InlineData(Ease.InBack, .5, -.0877)]
    [InlineData(Ease.OutBack, .5, 1.0877)]
    [InlineData(Ease.OutBounce, .5, .7656)]
    [InlineData(Ease.OutElastic, .3, .875)]
    [InlineData(Ease.InOutExpo, .5, .5)]
    public void Eases_have_their_shape(Ease ease, float time, float share) => Assert.Equal(share, ease.At(time), .001f);

    /// <summary>
    /// Has to stand above s_values, because static fields are initialised in the order of the text
    /// and the table would otherwise hold null.
    /// </summary>
    static readonly Curve s_hill = new(new(0, 0), new(1, 10), new(3, 4));

    /// <summary>
    /// Between level keys the share is 3t² - 2t³, so a quarter of the time gives .15625 of the 10.
    /// A slope is multiplied by the length of its piece: halfway through 2 units, a slope of 3
    /// lifts the curve by .125 × 3 × 2 = .75. An infinite slope holds the value until the next key.
    /// </summary>
    static readonly (string What, Curve Curve, float Time, float Value)[] s_values =
    [
        ("nothing", new(), 5, 0),
        ("one key", new(new CurveKey(2, 7)), 0, 7),
        ("before the first", s_hill, -1, 0),
        ("on a key", s_hill, 1, 10),
        ("halfway between level keys", s_hill, .5f, 5),
        ("a quarter: it starts softly", s_hill, .25f, 1.5625f),
        ("after the last", s_hill, 9, 4),
        ("straight with equal slopes", new(new(0, 0, 2, 2), new(2, 4, 2, 2)), .5f, 1),
        ("slopes count for the length of the piece", new(new(0, 0, 0, 3), new(2, 0)), 1, .75f),
        ("a step", new(new(0, 1, 0, float.PositiveInfinity), new(1, 2)), .9f, 1),
    ];

    [Fact]
    public void A_curve_runs_through_its_keys()
    {
        foreach ((string what, Curve curve, float time, float value) in s_values)
            Assert.Equal((what, value), (what, curve.At(time)));
    }
}
