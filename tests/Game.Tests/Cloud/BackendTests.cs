/*
 * Gives each test a backend over a new temporary folder. The constructor makes the folder first,
 * and Dispose ends the server before it deletes the files beneath it.
 */
using Pebblewick.Backend;

namespace Pebblewick.Tests.Cloud;

/// <summary>A test with a backend of its own.</summary>
public abstract class BackendTests : IDisposable
{
    protected BackendTests()
    {
        Folder = Directory.CreateTempSubdirectory("pebblewick-").FullName;
        Server = new(Folder);
    }

    protected string Folder { get; }
    protected BackendServer Server { get; }

    public void Dispose()
    {
        Server.Dispose();
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
    }
}
