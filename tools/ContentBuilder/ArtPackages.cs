/*
 * Runs npm in the artifacts folder to install what the lock file pins, and skips it when the last
 * whole fetch had the same lock file. Both lists are copied there first, since npm reads them from
 * the folder it works in. Failures become a ContentException that points to package.json.
 */
using System.ComponentModel;
using System.Diagnostics;

namespace Pebblewick.ContentBuilder;

/// <summary>Fetches the pictures and fonts that package.json names, in the versions that its lock file pins.</summary>
static class ArtPackages
{
    const string From = "tools/ContentBuilder/";
    const string To = "artifacts/packages/";
    const string List = "package.json";
    const string Lock = "package-lock.json";

    /// <summary>Written last, so it stands for a whole fetch.</summary>
    const string Fetched = To + "fetched-lock.json";

    public static void Fetch(Folders folders)
    {
        // Without a lock file there is nothing to fetch.
        if (folders.Read(From + Lock) is not { } pinned)
            return;
        // Deleting the packages folder is enough to have them fetched again.
        if (Directory.Exists(folders.Full(Folders.Packages)) && folders.Read(Fetched).AsSpan().SequenceEqual(pinned))
            return;
        folders.Write(To + List, folders.Read(From + List));
        folders.Write(To + Lock, pinned);
        try
        {
            // "ci" keeps to the lock file, and "--ignore-scripts" stops packages from running
            // their install scripts.
            using var npm = Process.Start(new ProcessStartInfo(
                OperatingSystem.IsWindows() ? "npm.cmd" : "npm", ["ci", "--ignore-scripts", "--no-audit", "--no-fund"])
            {
                WorkingDirectory = folders.Full(To),
                RedirectStandardError = true,
            })!;
            // Read before waiting: npm would stall on a full pipe, and WaitForExit would never
            // return.
            string said = npm.StandardError.ReadToEnd();
            npm.WaitForExit();
            if (npm.ExitCode != 0)
                throw new ContentException(From + List, 1, $"The art packages could not be fetched: {said.Trim()}");
        }
        catch (Win32Exception)
        {
            throw new ContentException(From + List, 1,
                "Node.js is missing, which fetches the art and fonts: install it from https://nodejs.org or with your system's packages (Debian: apt-get install nodejs npm).");
        }
        folders.Write(Fetched, pinned);
    }
}
