namespace Pebblewick.ContentBuilder.Sounds;

/// <summary>What is heard left and right. In a loop, what rings on past the end is heard at the beginning.</summary>
sealed class Mix(int rate, float seconds, bool loop)
{
    public int Rate => rate;
    public bool Loop => loop;
    public float[] Left { get; private set; } = new float[(int)(seconds * rate)];
    public float[] Right { get; private set; } = new float[(int)(seconds * rate)];

    public int Length => Left.Length;

    /// <param name="pan">-1 is left, 1 is right.</param>
    public void Add(int at, float value, float pan)
    {
        if (loop)
            at %= Length;
        else if (at >= Length)
            return;
        Left[at] += value * MathF.Min(1, 1 - pan);
        Right[at] += value * MathF.Min(1, 1 + pan);
    }

    public void Scale(float by)
    {
        for (int i = 0; i < Length; i++)
        {
            Left[i] *= by;
            Right[i] *= by;
        }
    }

    /// <summary>Cuts off the silence at the end and leaves softly.</summary>
    public void Trim(float quiet, float fade)
    {
        int end = Length;
        while (end > 1 && MathF.Abs(Left[end - 1]) < quiet && MathF.Abs(Right[end - 1]) < quiet)
            end--;
        (Left, Right) = (Left[..end], Right[..end]);
        int steps = Math.Min(end, (int)(fade * rate));
        for (int i = 0; i < steps; i++)
        {
            Left[end - 1 - i] *= (float)i / steps;
            Right[end - 1 - i] *= (float)i / steps;
        }
    }
}
