/*
 * Creates, joins, queries, refreshes and quits groups on the backend, whose data lie in three
 * tables: groups, members and messages. The public calls check their arguments, build a path and
 * perhaps a body, and end in SendRequest. That sets the headers, sends, and lets ReadGroup turn
 * the answer into typed records in the state's group. An answer that can't be read becomes a
 * ProtocolError in the state, but missing arguments throw at the call itself. The caller disposes
 * the state.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pebblewick;

/// <summary>Groups of players of one kind, with their members and messages.</summary>
public sealed class CloudGroup(string name)
{
    const string m_url = "{0}/api/apps/{1}/group/{2}/{3}", GroupName = "groupName", MemberName = "memberName", GroupId = "groupId";

    public sealed class GroupObject : CloudObject;

    public sealed class GroupMember : CloudObject;

    public sealed class GroupMessage : CloudObject;

    public sealed record GroupResult(GroupObject group, List<GroupMember> members, List<GroupMessage> messages);

    public enum GroupDataRefreshRule { Count, Sum, Avg, Customer }

    /// <summary>How a value of the group follows from those of its members.</summary>
    public sealed class GroupRefrushRule
    {
        public string memberField = "";
        public GroupDataRefreshRule sourceRule;
        public JToken? customerValue;
        public string groupField = "";
    }

    public HeadParameters HeadPars { get; set; } = HeadParameters.Current();
    public string Name { get; set; } = name + "_Group";
    /// <summary>
    /// For the name "guild" the tables are guild_Group, guild_GroupMember and guild_GroupMessage.
    /// Each has its own name and HeadPars from its construction, so setting those of this object
    /// later doesn't reach them.
    /// </summary>
    public CloudBucket Group { get; } = new(name + "_Group", CloudBucket.DataRange.User);
    public CloudBucket Member { get; } = new(name + "_GroupMember", CloudBucket.DataRange.User);
    public CloudBucket Message { get; } = new(name + "_GroupMessage", CloudBucket.DataRange.User);

    /// <param name="action">A path whose parts are encoded.</param>
    public string CreateUrl(string action) => string.Format(m_url, HeadPars.Url, HeadPars.AppId, RequestHelper.Segment(Name), action);

    /// <summary>
    /// Pairs the group address with the group table, so saving a new record posts to
    /// group/guild_Group/objects rather than to the address under buckets.
    /// </summary>
    public CloudObject CreateNewObj() => new(m_url, Group);

    public T CreateNewObj<T>() where T : CloudObject, new()
    {
        var made = new T();
        made.LoadFromCloudObject(CreateNewObj(), coverHead: true);
        return made;
    }

    /// <summary>Joins a group that the query finds, or else makes one.</summary>
    public Task<CloudRequestState> QueryToCreate(CloudQuery? query, JObject newGroup, JObject newMember, JObject? message = null)
    {
        // The query travels as a text inside the JSON, not as a nested object. Without one it
        // matches all groups.
        JObject body = new() { ["query"] = (query ?? new()).ToString() };
        // Puts "group", "member" and perhaps "message" beside "query".
        body.Merge(NewGroup(newGroup, newMember, message));
        return Post("query2create", body);
    }

    public Task<CloudRequestState> Create(JObject newGroup, JObject newMember, JObject? message = null) => Post("create", NewGroup(newGroup, newMember, message));

    public Task<CloudRequestState> Join(JObject newMember)
    {
        Need(newMember, GroupId, "必须包含groupId!");
        Need(newMember, MemberName, "newMember 必须设置memberName");
        // The group's id stands in the path and also stays in the body.
        return Post($"join/{RequestHelper.Segment(newMember[GroupId]!.ToString())}", newMember);
    }

    public Task<CloudRequestState> Query(string groupId) => SendRequest(RequestHelper.GET(CreateUrl($"query/{RequestHelper.Segment(groupId)}")));
    /// <summary>
    /// A successful answer of type "quit" leaves the state's group null.
    /// </summary>
    public Task<CloudRequestState> Quit(string groupId) => SendRequest(RequestHelper.DELETE(CreateUrl($"quit/{RequestHelper.Segment(groupId)}")));

    /// <summary>Works the group's values out anew from those of the members that the query finds.</summary>
    public Task<CloudRequestState> Refresh(string groupId, List<GroupRefrushRule> rules, CloudQuery? memberQuery = null) =>
        Post($"refresh/{RequestHelper.Segment(groupId)}", new() { ["rules"] = GameSerialization.ToArborJson(rules, false), ["query"] = (memberQuery ?? new()).ToString() });

    static JObject NewGroup(JObject newGroup, JObject newMember, JObject? message)
    {
        Need(newGroup, GroupName, "newGroup 必须设置groupName");
        Need(newMember, MemberName, "newMember 必须设置memberName");
        JObject body = new() { ["group"] = newGroup, ["member"] = newMember };
        if (message != null)
            body["message"] = message;
        return body;
    }

    /// <summary>
    /// Looks only for the key, not at its value.
    /// </summary>
    static void Need(JObject data, string member, string message)
    {
        if (!data.ContainsKey(member))
            throw new ArgumentException(message);
    }

    Task<CloudRequestState> Post(string action, JObject body) =>
        SendRequest(RequestHelper.POST(CreateUrl(action), RequestHelper.GetRawData(body.ToString(Formatting.None), compress: false)));

    async Task<CloudRequestState> SendRequest(WebRequest request)
    {
        HeadLoader.Instance.SetGroupHead(request, HeadPars);
        CloudRequestState state = await CloudRequestState.Send(request);
        // Read skips failed requests, so group is null after those too; check Result to tell them
        // from a quit.
        state.Read(reply => state.group = ReadGroup(reply));
        return state;
    }

    /// <summary>Null for whoever has left.</summary>
    GroupResult? ReadGroup(JObject reply)
    {
        // Throwing is how an unusable answer is reported: Read catches it and sets ProtocolError.
        if ((string?)reply["type"] is not { } type)
            throw new InvalidDataException("The answer has no \"type\".");
        // Members and messages may be missing and become empty lists, but a missing group throws.
        return type == "quit" ? null : new(
            Make<GroupObject>(Group, reply["group"]),
            [.. (reply["members"] as JArray ?? []).Select(data => Make<GroupMember>(Member, data))],
            [.. (reply["messages"] as JArray ?? []).Select(data => Make<GroupMessage>(Message, data))]);
    }

    static T Make<T>(CloudBucket bucket, JToken? data) where T : CloudObject, new()
    {
        // LoadFrom replaces fields and table but not the address pattern. That comes from
        // CreateNewObj, and without it the record couldn't be saved or refreshed later.
        T made = bucket.CreateNewObj<T>();
        // One entry that isn't an object fails the whole answer.
        made.LoadFrom(data as JObject ?? throw new InvalidDataException("A part of the group is missing."), bucket);
        return made;
    }
}
