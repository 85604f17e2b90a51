namespace Pebblewick.ContentBuilder.Sounds;

/// <summary>How loud a sound seems to the ear, in decibels below the loudest that a file can hold.</summary>
static class Loudness
{
    const float Window = .2f;
    const float Peak = .89f;

    /// <summary>Brings the loudest moment, or the whole of a loop, to a loudness; less where it would be cut off.</summary>
    public static void Set(Mix mix, float decibels)
    {
        float peak = 0;
        for (int i = 0; i < mix.Length; i++)
            peak = Math.Max(peak, Math.Max(MathF.Abs(mix.Left[i]), MathF.Abs(mix.Right[i])));
        if (peak > 0)
            mix.Scale(Math.Min(MathF.Pow(10, (decibels - Of(mix)) / 20), Peak / peak));
    }

    public static float Of(Mix mix)
    {
        int window = mix.Loop ? mix.Length : (int)(Window * mix.Rate);
        var power = new double[mix.Length];
        AddPower(mix.Left, mix.Rate, power);
        AddPower(mix.Right, mix.Rate, power);
        double sum = 0, most = 1e-12;
        for (int i = 0; i < power.Length; i++)
        {
            sum += power[i] - (i >= window ? power[i - window] : 0);
            most = Math.Max(most, sum);
        }
        return (float)(10 * Math.Log10(most / window)) - .7f;
    }

    /// <summary>The ear hears deep tones less and high ones more.</summary>
    static void AddPower(float[] samples, int rate, double[] power)
    {
        var shelf = Filter.HighShelf(1682, 4, rate);
        var low = Filter.HighPass(38, .5f, rate);
        for (int i = 0; i < samples.Length; i++)
        {
            float heard = low.Next(shelf.Next(samples[i]));
            power[i] += heard * heard;
        }
    }
}
