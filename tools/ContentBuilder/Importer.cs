namespace Pebblewick.ContentBuilder;

/// <summary>Turns one kind of source file into files of a bundle. Every class that derives from it takes part in the build.</summary>
public abstract class Importer
{
    /// <summary>The ending of the files that it takes, with the dot.</summary>
    public abstract string Ending { get; }

    /// <summary>
    /// Whether it writes by classes of the game, any change of which may make the same source give another result. Then all of this kind is made
    /// again with each new build of the game, so it has to be quick. A change in the folder Importers is noticed without it.
    /// </summary>
    public virtual bool UsesGame => false;

    /// <summary>Runs beside other imports. Throws a <see cref="ContentException"/> for what the author must mend.</summary>
    public abstract void Import(Import import);
}
