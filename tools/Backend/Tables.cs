/*
 * Stores the records that users own and answers requests to create, read, change, delete and query
 * them. BackendServer calls in under its lock, with the caller already found by his token, so no
 * other request can change a record between the reading and the writing here. Each change reads
 * the whole record from its file, raises its "_version" and writes it back.
 */
using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Pebblewick.Backend;

/// <summary>Tables of records. Everybody who is logged in may read them, but for the saves, and only the owner of a record may change it.</summary>
sealed class Tables(RecordFiles records)
{
    /// <summary>
    /// The beginning keeps these tables apart from the accounts in the same folder: a request for
    /// the table "logins" gets to "table_logins", not to the hashes.
    /// </summary>
    const string Beginning = "table_", Saves = "UserBigSave";
    const int UsualPage = 200;

    public Reply Create(string table, JObject fields, string caller)
    {
        string id = RecordFiles.NewId();
        // The body itself becomes the record. The fields below are set after it arrived, so they
        // replace what the caller sent under the same names.
        fields.Remove("safetySave");
        fields["_id"] = id;
        fields["_owner"] = caller;
        fields["_createTime"] = DateTime.UtcNow.ToString("O");
        fields["_version"] = 1;
        Touch(fields);
        records.Put(NameOf(table), id, fields);
        return Reply.Json(new() { ["_id"] = id, ["_modified"] = fields["_modified"], ["_version"] = 1, ["_createTime"] = fields["_createTime"] });
    }

    public Reply Answer(string method, string table, string id, JObject changes, string caller)
    {
        // Somebody else's save gets the same answer as one that doesn't exist. Records that he may
        // read but not change get 403 further down.
        if (records.Find(NameOf(table), id) is not { } record || !MayRead(table, record, caller))
            return new(404);
        if (method == "GET")
            return Reply.Json(record);
        if ((string?)record["_owner"] != caller)
            return new(403);
        if (method == "DELETE")
        {
            records.Delete(NameOf(table), id);
            return Reply.Json([]);
        }
        if (method != "PATCH")
            return new(405);
        int version = (int)record["_version"]!;
        // With "safetySave" a change counts only if it was made from the stored version: when 3 is
        // stored and 2 is sent, nothing is written. Without it the last change wins.
        if ((bool?)changes["safetySave"] == true && (int?)changes["_version"] != version)
            return new(409);
        foreach ((string name, JToken? value) in changes)
        {
            // Skipping the underscore keeps a caller from changing the owner, the id or the
            // version.
            if (name != "safetySave" && !name.StartsWith('_'))
                record[name] = value;
        }
        record["_version"] = version + 1;
        Touch(record);
        records.Put(NameOf(table), id, record);
        return Reply.Json(record);
    }

    /// <summary>Deletes all records of a user.</summary>
    public void DeleteAll(string owner)
    {
        // These names already have their beginning, so they go to RecordFiles without NameOf.
        foreach (string table in records.Tables(Beginning))
        {
            foreach (JObject record in records.All(table).Where(record => (string?)record["_owner"] == owner).ToList())
                records.Delete(table, (string)record["_id"]!);
        }
    }

    public Reply Query(string table, JObject body, string caller)
    {
        JObject query = body["bucketQuery"] as JObject ?? [];
        var clause = new Clause(query["clause"] as JObject ?? []);
        // The right to read is checked here, before anything is counted, so a count or sum doesn't
        // tell of other players' saves either.
        List<JObject> found = [.. records.All(NameOf(table)).Where(record => MayRead(table, record, caller) && clause.Matches(record))];
        if (query["aggregations"]?.First is JObject aggregation)
            return Reply.Json(new() { ["count"] = Aggregate(found, aggregation) });

        Sort(found, query["orderBy"] as JArray ?? []);
        int from = (int?)query["PageNext"]?["from"] ?? 0;
        int size = (int?)query["Page"] ?? UsualPage;
        JObject reply = new() { ["results"] = new JArray(found.Skip(from).Take(size).Select(record => Choose(record, query))) };
        // With 450 records and pages of 200, the answers start at 0, 200 and 400, and the last has
        // no "pageNext".
        if (from + size < found.Count)
            reply["pageNext"] = new JObject { ["from"] = from + size };
        return Reply.Json(reply);
    }

    static bool MayRead(string table, JObject record, string caller) => table != Saves || (string?)record["_owner"] == caller;

    static int Aggregate(List<JObject> found, JObject aggregation)
    {
        if ((string?)aggregation["type"] != "SUM")
            return found.Count;
        string field = (string)aggregation["field"]!;
        // A record without the field adds 0. A sum too large for an int throws, which becomes a
        // 400.
        return found.Sum(record => (int?)record[field] ?? 0);
    }

    static void Sort(List<JObject> found, JArray keys)
    {
        // Sorts by the last key first. Order keeps equal records in their places, so each earlier
        // key outweighs the later ones, which only settle its ties. A "type" of 1 sorts upwards,
        // -1 downwards.
        foreach (JToken key in keys.Reverse())
        {
            int direction = (int)key["type"]!;
            string field = (string)key["fields"]!;
            List<JObject> sorted = [.. found.Order(Comparer<JObject>.Create((one, other) => direction * Clause.Compare(one[field], other[field])))];
            found.Clear();
            found.AddRange(sorted);
        }
    }

    static JObject Choose(JObject record, JObject query)
    {
        foreach (JProperty field in record.Properties().ToList())
        {
            // The record was read for this query alone, so removing fields leaves its file as it
            // is. A field that both lists name is removed.
            if (query["include"] is JArray include && !Names(include, field) || query["exclude"] is JArray exclude && Names(exclude, field))
                field.Remove();
        }
        return record;
    }

    static bool Names(JArray names, JProperty field) => names.Any(name => (string?)name == field.Name);

    static string NameOf(string table) => Beginning + table;

    static void Touch(JObject record) => record["_modified"] = DateTimeOffset.UtcNow.ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture);
}
