using System.Collections.Concurrent;

namespace Pebblewick.ContentBuilder;

/// <summary>
/// Looks for mistakes in all that the bundles will hold: a table that names an item which doesn't exist, a window without its
/// animation. Every class that derives from it takes part in the build.
/// </summary>
public abstract class Check
{
    readonly ConcurrentQueue<ContentException> m_errors = new();

    /// <summary>Runs beside other checks, whenever the content or the game's code changed.</summary>
    public abstract void Run(Content content);

    /// <summary>Tells a mistake and goes on.</summary>
    protected void Report(ContentFile file, int line, string what) => Report(new ContentException(file.Source, line, what));

    /// <summary>Tells a mistake that the engine found and named.</summary>
    protected void Report(InvalidDataException mistake) => Report(ContentException.Of(mistake));

    protected void Report(ContentException mistake) => m_errors.Enqueue(mistake);

    internal void RunAll(Content content)
    {
        Run(content);
        if (!m_errors.IsEmpty)
            throw new AggregateException(m_errors);
    }
}
