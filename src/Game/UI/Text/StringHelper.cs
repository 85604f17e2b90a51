using System.Globalization;

namespace Pebblewick;

public static class StringHelper
{
    const string ChineseDigits = "一二三四五六七八九";

    static long s_lastSecond;

    /// <summary>The time that is left, in its two largest units: "05:09", "3h 5m", "2 day", "2d 3h".</summary>
    public static string GetTimeCountDownHideSescondString(TimeSpan time) => time switch
    {
        { Ticks: < 0 } => "00:00",
        { Days: < 1, Hours: < 1 } => $"{time.Minutes:00}:{time.Seconds:00}",
        { Days: < 1 } => $"{time.Hours}h {time.Minutes}m",
        { Hours: < 1 } => $"{time.Days} day",
        _ => $"{time.Days}d {time.Hours}h",
    };

    /// <summary>The time that is left, to the second once it is less than a day: "2d 3h", "03:05:09".</summary>
    public static string GetTimeCountDownString(TimeSpan time) => time switch
    {
        { Ticks: < 0 } => "00:00:00",
        { Days: < 1 } => $"{time.Hours:00}:{time.Minutes:00}:{time.Seconds:00}",
        _ => $"{time.Days}d {time.Hours}h",
    };

    /// <summary>The same, with the whole seconds.</summary>
    /// <param name="changed">Whether they are others than at the last call, whoever made it.</param>
    public static string GetTimeCountDownString(TimeSpan time, out long seconds, out bool changed)
    {
        seconds = (long)time.TotalSeconds;
        changed = seconds != s_lastSecond;
        s_lastSecond = seconds;
        return GetTimeCountDownString(time);
    }

    /// <summary>"03:05:09", or without hours "185:09".</summary>
    public static string GetTimeCountDownString(int seconds, bool hours)
    {
        seconds = Math.Max(0, seconds);
        return hours ? $"{seconds / 3600:00}:{seconds / 60 % 60:00}:{seconds % 60:00}" : $"{seconds / 60:00}:{seconds % 60:00}";
    }

    /// <summary>Reads numbers between commas or upright lines. All are 0 when one is none, or when there are more than asked for.</summary>
    public static int[] TransStringToIntArray(string text, int size)
    {
        int[] numbers = new int[size];
        string[] parts = text.Split([',', '|'], StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length > size)
            return numbers;
        for (int i = 0; i < parts.Length; i++)
        {
            if (!int.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]))
                return new int[size];
        }
        return numbers;
    }

    /// <summary>"3,1,4"; "0" for no numbers.</summary>
    public static string TransArrayIntToString(int[]? numbers) =>
        numbers is { Length: > 0 } ? string.Join(',', numbers.Select(static number => number.ToString(CultureInfo.InvariantCulture))) : "0";

    /// <summary>A number from 1 to 999 as it is said: "一百零五". Others are empty.</summary>
    public static string GetChineseNumber(int number)
    {
        if (number is < 1 or > 999)
            return "";
        int hundreds = number / 100, tens = number / 10 % 10, ones = number % 10;
        string text = hundreds > 0 ? GetChineseSingleNumber(hundreds) + "百" : "";
        if (tens > 0)
            text += (number is >= 10 and < 20 ? "" : GetChineseSingleNumber(tens)) + "十";
        else if (hundreds > 0 && ones > 0)
            text += "零";
        return text + GetChineseSingleNumber(ones);
    }

    /// <summary>Empty for all but 1 to 9.</summary>
    public static string GetChineseSingleNumber(int number) => number is >= 1 and <= 9 ? ChineseDigits.Substring(number - 1, 1) : "";
}
