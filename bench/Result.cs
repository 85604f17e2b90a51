using System.Globalization;

namespace Pebblewick.Bench;

/// <param name="Reference">What the bare machine takes for the same, measured in the same run.</param>
/// <param name="Limit">Of the measured value, or, when <paramref name="Times"/> says so, how many times the reference it may be.</param>
sealed record Result(string What, double Measured, string Unit, double Limit, double? Reference = null, bool Times = false)
{
    public static string Header => Row("", "measured", "reference", "limit");

    public bool IsBroken => Measured > (Times ? Limit * Reference : Limit);

    public override string ToString() =>
        Row(What, Number(Measured, Unit), Reference is { } reference ? Number(reference, Unit) : "", Number(Limit, Times ? "×" : Unit)) + (IsBroken ? "  broken" : "");

    static string Row(string what, string measured, string reference, string limit) => $"{what,-52}{measured,12}{reference,12}{limit,12}";

    static string Number(double number, string unit) => number.ToString("0.##", CultureInfo.InvariantCulture) + " " + unit;
}
