/*
 * Turns the short lines of a motion.presets file into the game's animation tables and checks what
 * comes out. Write places the text in the checkout, Build or Mistakes processes it, and Table
 * reads one of the resulting JSON tables back from the datas/gamedatas bundle with the game's own
 * types. A fresh checkout serves each test.
 */
using Pebblewick.Engine;

namespace Pebblewick.Tests;

public sealed class PresetTests : IDisposable
{
    readonly Checkout m_checkout = new();

    public void Dispose() => m_checkout.Dispose();

    void Write(string text) => m_checkout.Write("content/datas/gamedatas/motion.presets", text);

    /// <summary>
    /// The file has the table's name in lower case, so "TweenerPos" is read from tweenerpos.json. A
    /// table that is absent ends the test with an exception, not with an empty list.
    /// </summary>
    List<T> Table<T>(string name) =>
        EngineJson.Read<JsonTemplate<T>>(m_checkout.Bundle("datas/gamedatas").Read(name.ToLowerInvariant() + ".json")!.Value.Span)!.values;

    [Fact]
    public void Short_lines_become_the_tables_of_the_game()
    {
        Write("""
            Pop
                scale .5 to 1 1.2 in .3 outBack after .1
                alpha 0 to 1 in .2
                then move in .4 inSine inCubic
            Breathe: turn 0 to 5 in 2 breathe loop
                tint FFFFFF80 to FFFFFF00 in 1
            window Small: show Pop idle Breathe
            """);
        m_checkout.Build();
        // "then" starts a second step, which gets the name of the preset with _2 added. Motions on
        // lines without "then" share one step, so scale and alpha both belong to Pop.
        Assert.Equal(["Pop", "Pop_2", "Breathe"], Table<Agile>("Agile").SelectMany(static preset => preset.datas).Select(static step => step.name));
        // "is var" matches whatever stands before it and serves only to give the value a name
        // inside the expression; the default after the colon is not reached.
        Assert.Equal((true, true, false), Table<Agile>("Agile")[0].datas[0] is var step ? (step.useScale, step.useAlpha, step.usePos) : default);
        Assert.Equal(("Pop", "", "Breathe"), Assert.Single(Table<UIWindowSchema>("WindowSchema")) is var window ? (window.Show, window.Hide, window.Idle) : default);
        Assert.Equal(MoveType.MoveToXYZTarget, Assert.Single(Table<TweenerData_Pos>("TweenerPos")).posType);
        Assert.Equal(Style.Loop, Assert.Single(Table<TweenerData_Rotation>("TweenerRotate")).type);

        // The last two hex digits are the opacity: 80 is 128 of 255, or .502, hence the rounding
        // to .5.
        Assert.Equal((true, .5f, 0f), Assert.Single(Table<TweenerData_Color>("TweenerColor")) is var tint ? (tint.hdr, MathF.Round(tint.from.A, 2), tint.to.A) : default);

        TweenerData_Scale scale = Assert.Single(Table<TweenerData_Scale>("TweenerScale"));
        // A single number holds for width and height, so .5 becomes (.5, .5, 1), while "1 1.2"
        // sets them apart; depth stays 1.
        Assert.Equal((.3f, .1f, new(.5f, .5f, 1), new(1, 1.2f, 1)), (scale.duration, scale.dely, scale.from, scale.to));
        // The curve in the table need only follow the named easing to within .01, compared in
        // steps of a tenth.
        for (float time = 0; time <= 1; time += .1f)
            Assert.Equal(Ease.OutBack.At(time), scale.curve.At(time), .01f);
    }

    [Theory]
    [InlineData("Pop\n  jump 3 in 1", 2, "\"jump\" is no motion.")]
    [InlineData("Pop: scale 0 to 1", 1, "How long does it take?")]
    [InlineData("Pop: scale 0 to 1 in 1 outBak", 1, "\"outBak\" is not known here.")]
    [InlineData("Pop\n  scale 0 to 1 in 1\n  scale 1 to 0 in 1", 3, "A step has one motion of a kind.")]
    [InlineData("window Small: show Pop", 1, "There is no preset \"Pop\" above.")]
    public void A_mistake_is_told_with_its_line(string text, int line, string what)
    {
        Write(text);
        string mistake = Assert.Single(m_checkout.Mistakes());
        // The bracket is left open after the line number, so whatever follows the number inside it
        // is not compared.
        Assert.StartsWith($"content/datas/gamedatas/motion.presets({line}", mistake);
        Assert.Contains(what, mistake);
    }
}
