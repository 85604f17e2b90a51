/*
 * Runs the backend until the process is ended and prints each request with its status. Connect
 * first writes the server's address and the shared password into each game folder, and the same
 * device name into all of them, so that they count as one player.
 */
using System.Globalization;
using System.Security.Cryptography;
using Newtonsoft.Json.Linq;
using Pebblewick.Backend;

if (args is [] or ["--help" or "-h"])
{
    Console.WriteLine("""
        A backend for developers, on this machine only.

          FOLDER [GAME...]   keeps its records in FOLDER. A GAME is the data folder of a copy of the game, which is told of the backend;
                             all of them become installs of one player.
        """);
    return;
}
const int port = 5180;
// A fixed port is tried only once, so the program ends with an exception when it is taken.
using var server = new BackendServer(args[0], port);
Connect(args[0], args[1..]);
Console.WriteLine($"The backend answers at {server.Address}. Ctrl+C ends it.");
server.Asked += static (request, status) => Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:T} {status} {request}"));
// Requests are answered on other threads, but the process would end with this one.
Thread.Sleep(Timeout.Infinite);

void Connect(string folder, string[] games)
{
    Directory.CreateDirectory(folder);
    string passwordFile = Path.Combine(folder, "password");
    // Made once and then kept, because the account in this folder was registered with it.
    if (!File.Exists(passwordFile))
        File.WriteAllText(passwordFile, RandomNumberGenerator.GetHexString(8));
    string setting = new JObject { ["url"] = server.Address, ["appid"] = "pebblewick", ["signUpPassword"] = File.ReadAllText(passwordFile) }.ToString();
    string support = new JObject { ["webBaseUrl"] = server.Address + "/support", ["apiBaseUrl"] = server.Address }.ToString();
    // The first game that has a name gives it to all: if only the second of two has one, the first
    // takes it over.
    string? device = games.Select(static game => Path.Combine(game, "device")).FirstOrDefault(File.Exists);
    string name = device == null ? Guid.NewGuid().ToString() : File.ReadAllText(device);
    if (games.Length > 0)
        server.AddUser(name, File.ReadAllText(passwordFile));   // each install makes a password of its own, and would lock the others out
    foreach (string game in games)
    {
        Directory.CreateDirectory(game);
        File.WriteAllText(Path.Combine(game, "backend.json"), setting);
        File.WriteAllText(Path.Combine(game, "support.json"), support);
        File.WriteAllText(Path.Combine(game, "device"), name);
    }
}
