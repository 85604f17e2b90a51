namespace Pebblewick.Engine;

/// <summary>The random numbers that rules and motion share. Tests seed it.</summary>
public static class Dice
{
    static Random s_random = new();

    public static void Seed(int seed) => s_random = new Random(seed);

    /// <summary>A whole number from <paramref name="min"/> up to, not with, <paramref name="max"/>; <paramref name="min"/> when both are equal.</summary>
    public static int Range(int min, int max) => max <= min ? min : s_random.Next(min, max);

    /// <summary>A number from <paramref name="min"/> to <paramref name="max"/>.</summary>
    public static float Range(float min, float max) => min + (max - min) * s_random.NextSingle();
}
