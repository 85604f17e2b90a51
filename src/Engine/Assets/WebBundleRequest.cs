namespace Pebblewick.Engine;

/// <summary>Brings one version of a bundle out of the <see cref="BundleCache"/>, or from a server into it.</summary>
/// <param name="hash">The version that is wanted. Without one, whatever the server has is taken and not kept.</param>
public sealed class WebBundleRequest(string address, string? hash = null) : IDisposable
{
    const long LongestBundle = 1 << 28;

    readonly WebRequest m_request = new("GET", address) { Limit = LongestBundle };
    string m_error = "";

    public string Address => address;

    public bool Done { get; private set; }

    /// <summary>The bundle, checked and ready for <see cref="AssetBundle.Open(string, BundleArchive)"/>; null after a failure.</summary>
    public BundleArchive? Archive { get; private set; }

    /// <summary>Empty unless something went wrong.</summary>
    public string Error => m_error.Length > 0 ? m_error : m_request.Error;

    /// <summary>The HTTP status; 0 when no server was asked or none answered.</summary>
    public int Status => m_request.Status;

    public long Received => m_request.Received;

    /// <summary>How much of the bundle is here, from 0 to 1.</summary>
    public float Progress => Done && Archive != null ? 1 : m_request.Progress;

    /// <summary>Ends when the bundle is here or failed, and never throws.</summary>
    public async Task Send()
    {
        try
        {
            if (hash != null)
                Archive = await Wait.Worker(() => BundleCache.Read(address, hash));
            if (Archive == null)
                await Fetch();
        }
        catch (Exception error)
        {
            m_error = error.Message;
        }
        Done = true;
    }

    /// <summary>Breaks the transfer off if it still runs.</summary>
    public void Dispose() => m_request.Dispose();

    async Task Fetch()
    {
        await m_request.Send();
        if (m_request.Outcome == WebOutcome.Success)
            Archive = await Wait.Worker(Take);
    }

    BundleArchive Take()
    {
        byte[] bytes = m_request.Bytes;
        if (hash == null)
            return new(address, bytes);
        BundleArchive archive = BundleCache.Checked(address, hash, new MemoryStream(bytes, writable: false));
        try
        {
            BundleCache.Write(address, hash, bytes);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"\"{address}\" can't be kept for the next time: {error.Message}");
        }
        return archive;
    }
}
