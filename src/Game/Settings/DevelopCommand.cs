namespace Pebblewick;

/// <summary>Something that a developer can do to the running game.</summary>
/// <param name="Name">What the panel calls it, and finds it by.</param>
/// <param name="Run">Takes what was typed, "" without a field.</param>
public sealed record DevelopCommand(string Name, Action<string> Run)
{
    /// <summary>What stands in its field whenever the panel opens; null without one.</summary>
    public string? Input { get => Current?.Invoke() ?? field; init; }

    /// <summary>Tells what stands in its field, where that changes with the game.</summary>
    public Func<string>? Current { get; init; }

    /// <summary>What is typed can't be read on the screen.</summary>
    public bool IsSecret { get; init; }

    /// <summary>What stands on its button, where that tells how things are; null for one that only does something.</summary>
    public Func<string>? State { get; init; }

    /// <summary>The panel closes first, so that one sees what comes of it.</summary>
    public bool Closes { get; init; }

    /// <summary>Something with a number, which is 0 when none was typed.</summary>
    public static DevelopCommand Number(string name, int first, Action<int> run) =>
        new(name, text => run(int.TryParse(text, out int number) ? number : 0)) { Input = $"{first}" };

    /// <summary>One of several values, whose name is typed.</summary>
    public static DevelopCommand Choice<T>(string name, Func<T> current, Action<T> choose) where T : struct, Enum =>
        new($"{name}: {string.Join(", ", Enum.GetNames<T>())}", text =>
        {
            if (Enum.TryParse(text, ignoreCase: true, out T value) && Enum.IsDefined(value))
                choose(value);
        })
        { Current = () => $"{current()}" };

    public static DevelopCommand Switch(string name, Func<bool> isOn, Action<bool> set) => new(name, _ => set(!isOn())) { State = () => isOn() ? "Is on" : "Is off" };
}
