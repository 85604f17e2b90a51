namespace Pebblewick.ContentBuilder;

/// <summary>Finds the importers and checks of the tool.</summary>
static class Parts
{
    public static IEnumerable<T> Of<T>() => typeof(Parts).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(T)) && !type.IsAbstract)
        .Select(type => (T)Activator.CreateInstance(type)!);
}
