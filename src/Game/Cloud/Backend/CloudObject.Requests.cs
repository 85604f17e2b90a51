using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pebblewick;

/// <summary>What a record asks of the backend. Failures come back in the records of the requests.</summary>
partial class CloudObject
{
    /// <summary>What the backend tells of a new record.</summary>
    static readonly string[] s_toldAtCreation = [IdField, ModifiedField, VersionField, CreatedField];

    public string GetBucketOptString(string id) => m_clientdata == null ? "" : id.Length == 0 ? "objects" : $"objects/{RequestHelper.Segment(id)}";

    public string CreateUrl() => BelongBucket!.Fill(m_url, GetBucketOptString(Id));

    /// <summary>Sends the fields that have changed, if any.</summary>
    public Task<CloudRequestState> Save() => SafeSave(false);

    /// <param name="stafety">The backend refuses it when somebody else has changed the record meanwhile.</param>
    public Task<CloudRequestState> SafeSave(bool stafety)
    {
        JObject body = [];
        foreach ((string key, JToken? value) in m_clientdata!)
        {
            if (stafety && key == VersionField || !(m_serverdata?.TryGetValue(key, out JToken? known) == true && CloudTool.TextOf(known) == CloudTool.TextOf(value)))
                body[key] = value;
        }
        body.Remove(IdField);
        if (stafety)
            body[SafeField] = true;
        else
            body.Remove(VersionField);
        return body.Count == 0 ? Task.FromResult(CloudRequestStatePool.Instance!.Get()) : Send(body.ToString(Formatting.None));
    }

    /// <summary>Sends all of a value, whatever fields the record has.</summary>
    public Task<CloudRequestState> Save<T>(T data) where T : notnull => Send(GameSerialization.ToArborJson(data, false));

    Task<CloudRequestState> Send(string body)
    {
        WebRequest request = RequestHelper.POST(CreateUrl(), RequestHelper.GetRawData(body, compress: false));
        if (Id.Length > 0)
            request.SetHeader("X-HTTP-Method-Override", "PATCH");
        HeadLoader.Instance.SetUpdateObjectHead(request, BelongBucket!.HeadPars);
        return SendSaveRequest(request);
    }

    /// <summary>Sends a request that saves this record, and takes over what the backend says of it.</summary>
    public async Task<CloudRequestState> SendSaveRequest(WebRequest request)
    {
        CloudRequestState state = await CloudRequestState.Send(request);
        state.Read(Id.Length > 0 ? Merge : TakeCreation);
        return state;
    }

    public async Task<CloudRequestState> Refresh()
    {
        WebRequest request = RequestHelper.GET(CreateUrl());
        HeadLoader.Instance.SetUpdateObjectHead(request, BelongBucket!.HeadPars);
        CloudRequestState state = await CloudRequestState.Send(request);
        if (state.Result == WebOutcome.Success)
            state.TryRead(Merge);
        return state;
    }

    public Task<CloudRequestState> Delete()
    {
        WebRequest request = RequestHelper.DELETE(CreateUrl());
        HeadLoader.Instance.SetDeleteHead(request, BelongBucket!.HeadPars);
        return CloudRequestState.Send(request);
    }

    void TakeCreation(JObject reply)
    {
        if (Array.Find(s_toldAtCreation, key => reply[key] == null) is { } missing)
            throw new InvalidDataException($"The answer has no \"{missing}\".");
        foreach (string key in s_toldAtCreation)
            m_clientdata![key] = reply[key]!.ToString();
    }

    void Merge(JObject reply)
    {
        m_serverdata ??= [];
        foreach ((string key, JToken? value) in reply)
            (m_serverdata[key], m_clientdata![key]) = (value, value);
    }
}
