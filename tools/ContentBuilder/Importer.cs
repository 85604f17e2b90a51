namespace Pebblewick.ContentBuilder;

/// <summary>Turns one kind of source file into files of a bundle. Every class that derives from it takes part in the build.</summary>
public abstract class Importer
{
    /// <summary>The ending of the files that it takes, with the dot.</summary>
    public abstract string Ending { get; }

    /// <summary>
    /// Raise it when the engine's side makes the same source give another result; everything of this kind is then made again.
    /// A change in the folder Importers is noticed without it.
    /// </summary>
    public virtual int Version => 1;

    /// <summary>Runs beside other imports. Throws a <see cref="ContentException"/> for what the author must mend.</summary>
    public abstract void Import(Import import);
}
