/*
 * Walks the tables of the game's data bundle and reports values that no method of the engine's
 * assembly reads. FieldsReadBy first decodes the IL of the assembly into a set of field tokens;
 * the nested Find then goes through a table's JSON and the matching C# types side by side and
 * looks the tokens up. Fields that fail gather in one sorted set, so the test names them together
 * at the end.
 */
using System.Reflection;
using System.Reflection.Emit;
using Newtonsoft.Json.Linq;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>Whoever changes a number in a table expects that something changes in the game.</summary>
public class TableFieldsTests
{
    /// <summary>What rows tell their authors only.</summary>
    static readonly HashSet<string> s_notes = ["name", "nickName", "desc", "settingName", "editorName", "LogictTriggerPoints"];

    /// <summary>
    /// Keyed by the signed 16-bit value: one-byte codes are 0 to 255, two-byte codes come out
    /// negative, as 0xFE01 does with -511.
    /// </summary>
    static readonly Dictionary<short, OpCode> s_codes = typeof(OpCodes).GetFields().Select(static field => (OpCode)field.GetValue(null)!).ToDictionary(static code => code.Value);

    [Fact]
    public void All_that_a_table_sets_has_an_effect() => Fresh.Game(static game =>
    {
        Assembly code = typeof(DataSetting).Assembly;
        HashSet<int> read = FieldsReadBy(code);
        var tables = new BundleArchive(StartState.GameDatas, game.Platform.Package.Read("bundles/" + StartState.GameDatas));
        SortedSet<string> idle = new(StringComparer.Ordinal);
        int count = 0;
        foreach (Type type in code.GetTypes().Where(static type => type.IsSubclassOf(typeof(DataSetting))))
        {
            if (tables.Read(type.Name.ToLowerInvariant() + ".json") is not { } text)
                continue;
            Find(JToken.Parse(System.Text.Encoding.UTF8.GetString(text.Span)), type);
            count++;
        }
        // Without a lower bound the test would pass if no table were found at all.
        Assert.InRange(count, 30, 1000);
        Assert.True(idle.Count == 0, $"Nobody reads {string.Join(", ", idle)}.");

        void Find(JToken value, Type type)
        {
            if (value is JArray)
            {
                // Falls back to the type itself, so the inner rows of a two-dimensional array keep
                // its element type.
                foreach (JToken row in value)
                    Find(row, type.GetElementType() ?? type.GenericTypeArguments.FirstOrDefault(type));
                return;
            }
            // A row can name a subclass in "kind". Fields that only the subclass has would
            // otherwise be unknown and skipped below.
            if (value is JObject { } record && record["kind"] is JValue { Value: string kind })
                type = Array.Find(code.GetTypes(), other => other.Name == kind && type.IsAssignableFrom(other)) ?? type;
            foreach (JProperty member in value.OfType<JProperty>())
            {
                if (type.GetField(member.Name) is not { } field || s_notes.Contains(field.Name))
                    continue;
                // A token identifies a field only within its module, so fields of other assemblies
                // are not judged. Below an unread field nothing more is reported.
                if (!read.Contains(field.MetadataToken) && field.Module == code.ManifestModule)
                    idle.Add($"{field.DeclaringType!.Name}.{field.Name}");
                else
                    Find(member.Value, field.FieldType);
            }
        }
    });

    /// <summary>The tokens of all fields that methods read. A table that looks at its own values, whether they fit together, doesn't count.</summary>
    static HashSet<int> FieldsReadBy(Assembly assembly)
    {
        const BindingFlags all = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        HashSet<int> fields = [];
        foreach (Type type in assembly.GetTypes())
        {
            bool isTable = (type.DeclaringType ?? type).IsSubclassOf(typeof(DataSetting));   // lambdas are in a class of their own
            foreach (MethodBase method in type.GetMethods(all).Concat<MethodBase>(type.GetConstructors(all)))
            {
                // The name of a lambda contains that of the method around it, so lambdas in
                // Validate are left out too. Abstract methods have no body.
                if (isTable && method.Name.Contains(nameof(DataSetting.Validate), StringComparison.Ordinal) || method.GetMethodBody()?.GetILAsByteArray() is not { } body)
                    continue;
                // A token inside generic code can refer to type parameters, which resolve only
                // with these arguments.
                Type[]? ofType = type.IsGenericType ? type.GetGenericArguments() : null, ofMethod = method.IsGenericMethod ? method.GetGenericArguments() : null;
                // The walk has to land on the start of an instruction each time: after one wrong
                // length, operand bytes would be taken for opcodes.
                for (int at = 0; at < body.Length;)
                {
                    OpCode code = s_codes[body[at] == 0xFE ? (short)(0xFE00 | body[at + 1]) : body[at]];
                    at += code.Size;
                    // Storing a value doesn't count as reading it. Taking the address does,
                    // because code can read through it.
                    if ((code == OpCodes.Ldfld || code == OpCodes.Ldflda) && method.Module.ResolveField(BitConverter.ToInt32(body, at), ofType, ofMethod) is { } field && field.Module == assembly.ManifestModule)
                        fields.Add(field.MetadataToken);
                    at += LengthOf(code.OperandType, body.AsSpan(at));
                }
            }
        }
        return fields;
    }

    /// <summary>
    /// Bytes of operand after the opcode. A switch holds its number of targets and then four bytes
    /// for each: 3 targets take 4 + 12 = 16.
    /// </summary>
    static int LengthOf(OperandType operand, ReadOnlySpan<byte> at) => operand switch
    {
        OperandType.InlineNone => 0,
        OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
        OperandType.InlineVar => 2,
        OperandType.InlineI8 or OperandType.InlineR => 8,
        OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(at),
        _ => 4,
    };
}
