/*
 * Registers users, logs them in, finds them by token and lets them read, change or delete their
 * accounts. Each user has two records under one id: "users" holds his fields, "logins" his salt,
 * password hash and token hashes. Login adds a token, and FindByToken later turns it back into the
 * id that the other methods take as the caller. The methods take no lock themselves; BackendServer
 * holds its own around each call.
 */
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json.Linq;

namespace Pebblewick.Backend;

/// <summary>The accounts. What they log in with lies apart from what is told of them, and only as hashes.</summary>
sealed class Users(RecordFiles records, Tables tables)
{
    const string Table = "users", Logins = "logins";
    /// <summary>
    /// Only the salt is stored beside a hash, so changing either number makes all stored passwords
    /// fail.
    /// </summary>
    const int Rounds = 50_000, HashSize = 32;

    static readonly string[] s_fixed = ["_id", "numid", "account", "createdAt", "password"];

    /// <summary>What others are told. The account is half of a login, and what else a player has is his own.</summary>
    static readonly string[] s_public = ["_id", "numid", "userName"];

    public Reply Register(JObject fields)
    {
        if ((string?)fields["account"] is not { Length: > 0 } account || (string?)fields["password"] is not { Length: > 0 } password)
            return new(400);
        if (FindBy("account", account) != null)
            return new(409);
        string id = RecordFiles.NewId(), salt = RandomNumberGenerator.GetHexString(32);
        // The rest of the body is stored as the user's record and shown to him, so the password
        // has to go first.
        fields.Remove("password");
        fields["_id"] = id;
        // One more than the highest: after 1 and 4 comes 5, and the first user gets 1.
        fields["numid"] = records.All(Table).Select(static user => (int)user["numid"]!).DefaultIfEmpty().Max() + 1;
        fields["createdAt"] = DateTime.UtcNow.ToString("O");
        Touch(fields);
        // The login is written before the user. If the program stops in between, no account is
        // found and the name stays free; the other way round there would be a user whose login is
        // missing, which Login relies on.
        records.Put(Logins, id, new() { ["salt"] = salt, ["password"] = Hash(password, salt), ["tokens"] = new JArray() });
        records.Put(Table, id, fields);
        return new(201);
    }

    public Reply Login(string? account, string? password)
    {
        // An unknown account and a wrong password get the same answer.
        if (account == null || password == null || FindBy("account", account) is not { } user)
            return new(401);
        string id = (string)user["_id"]!;
        JObject login = records.Find(Logins, id)!;
        if (!CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(Hash(password, (string)login["salt"]!)), Encoding.ASCII.GetBytes((string)login["password"]!)))
            return new(401);
        // The id in front lets FindByToken open the right login without searching them all. Only
        // the hash is kept, and older tokens stay valid, so several installs can be logged in at
        // once.
        string token = id + RandomNumberGenerator.GetHexString(32);
        ((JArray)login["tokens"]!).Add(Hash(token));
        records.Put(Logins, id, login);
        return Reply.Json(new() { ["id"] = id, ["access_token"] = token });
    }

    /// <summary>The id of the user who got this token; null for a void one.</summary>
    public string? FindByToken(string token)
    {
        const int idLength = 32;
        // An id has 32 characters, so a token that isn't longer has no random part and can't be
        // valid.
        if (token.Length <= idLength || records.Find(Logins, token[..idLength]) is not { } login)
            return null;
        return login["tokens"]!.Any(known => (string?)known == Hash(token)) ? token[..idLength] : null;
    }

    public void ExpireTokens()
    {
        foreach (JObject user in records.All(Table))
        {
            string id = (string)user["_id"]!;
            JObject login = records.Find(Logins, id)!;
            login["tokens"] = new JArray();
            records.Put(Logins, id, login);
        }
    }

    /// <summary>Everybody may ask who a user is. All of his fields are only for himself, to read and to change.</summary>
    public Reply Answer(string method, string[] which, JObject fields, string caller)
    {
        JObject? user = which switch
        {
            ["me"] => records.Find(Table, caller),
            ["numid", var number] => FindBy("numid", number),
            ["account", var account] => FindBy("account", account),
            [var id] => records.Find(Table, id),
            _ => null,
        };
        if (user == null)
            return new(404);
        bool isOwn = (string?)user["_id"] == caller;
        // Others get a new object with only the public fields.
        if (method == "GET")
            return Reply.Json(isOwn ? user : new(user.Properties().Where(static field => s_public.Contains(field.Name))));
        if (!isOwn)
            return new(403);
        if (method == "DELETE")
        {
            // His login goes last, so that a deletion which breaks off before the user's record is
            // gone can be asked for again with the same token.
            tables.DeleteAll(caller);
            records.Delete(Services.UsedCodes, caller);
            records.Delete(Table, caller);
            records.Delete(Logins, caller);
            return Reply.Json([]);
        }
        foreach ((string name, JToken? value) in fields)
        {
            // Fixed fields are passed over without an error, so a caller may send back the whole
            // record that he got.
            if (!s_fixed.Contains(name))
                user[name] = value;
        }
        Touch(user);
        records.Put(Table, caller, user);
        return Reply.Json(user);
    }

    /// <summary>
    /// Compares as texts, so "7" from a path finds the number 7. It reads user files one by one
    /// until one fits.
    /// </summary>
    JObject? FindBy(string field, string value) => records.All(Table).FirstOrDefault(user => user[field]?.ToString() == value);

    static void Touch(JObject user) => user["_modified"] = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    static string Hash(string password, string salt) =>
        Convert.ToHexString(Rfc2898DeriveBytes.Pbkdf2(password, Encoding.ASCII.GetBytes(salt), Rounds, HashAlgorithmName.SHA256, HashSize));

    /// <summary>A token is long and made by chance, so it needs no salt.</summary>
    static string Hash(string token) => Convert.ToHexString(SHA256.HashData(Encoding.ASCII.GetBytes(token)));
}
