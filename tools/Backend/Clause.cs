/*
 * Decides whether a record meets a condition that came as JSON. Matches picks the test by the
 * condition's "type" and comes back to itself through Of for the conditions within "not", "and"
 * and "or". Tables sorts with the same Compare, so ranges and sorting agree on what comes first.
 */
using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Pebblewick.Backend;

/// <summary>A condition of a query.</summary>
readonly record struct Clause(JObject Json)
{
    public bool Matches(JObject record)
    {
        JObject json = Json;
        JToken? value = json["field"] is { } field ? record[(string)field!] : null;
        // The "Included" flags count only at the limit itself: with a lowerLimit of 5 that isn't
        // included, 6 passes and 5 doesn't. An unknown type throws, which BackendServer answers
        // with 400.
        return (string?)json["type"] switch
        {
            "all" => true,
            "eq" => AreEqual(value, json["value"]),
            "not" => !Of(json["clause"]).Matches(record),
            "in" => json["values"]!.Any(wanted => AreEqual(value, wanted)),
            "prefix" => ((string?)value)?.StartsWith((string)json["prefix"]!, StringComparison.Ordinal) == true,
            "range" => value != null
                && (json["lowerLimit"] is not { } lower || Compare(value, lower) is var above && (above > 0 || above == 0 && (bool)json["lowerIncluded"]!))
                && (json["upperLimit"] is not { } upper || Compare(value, upper) is var below && (below < 0 || below == 0 && (bool)json["upperIncluded"]!)),
            "and" => json["clauses"]!.All(clause => Of(clause).Matches(record)),
            "or" => json["clauses"]!.Any(clause => Of(clause).Matches(record)),
            var type => throw new ArgumentException($"There is no condition \"{type}\"."),
        };
    }

    static Clause Of(JToken? json) => new(json as JObject ?? throw new ArgumentException("A condition is missing."));

    /// <summary>Numbers by their size, all else as texts; what is missing comes first.</summary>
    public static int Compare(JToken? one, JToken? other) =>
        IsNumber(one) && IsNumber(other) ? ((double)one!).CompareTo((double)other!) : string.CompareOrdinal(TextOf(one), TextOf(other));

    /// <summary>
    /// Without the first test the number 5 would equal the text "5", as Compare takes a mixed pair
    /// as texts.
    /// </summary>
    static bool AreEqual(JToken? one, JToken? other) => IsNumber(one) == IsNumber(other) && Compare(one, other) == 0;
    static bool IsNumber(JToken? value) => value is { Type: JTokenType.Integer or JTokenType.Float };
    /// <summary>
    /// A missing field and a JSON null both become null here, so "eq" with null also finds records
    /// without the field.
    /// </summary>
    static string? TextOf(JToken? value) => value is null or { Type: JTokenType.Null } ? null : Convert.ToString(value, CultureInfo.InvariantCulture);
}
