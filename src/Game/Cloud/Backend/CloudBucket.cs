using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pebblewick;

/// <summary>A table of the backend.</summary>
public sealed class CloudBucket
{
    const string m_url = "{0}/api/apps/{1}/buckets/{2}/{3}", CountField = "count_field";

    /// <summary>Whose the records are: each a user's, or the game's.</summary>
    public enum DataRange { User, Application }

    public CloudBucket(string name, DataRange dataRange) => Name = dataRange == DataRange.Application ? name + "_AppRange" : name;

    /// <summary>The parameters of all requests, with the token that was there when this was made.</summary>
    public HeadParameters HeadPars { get; set; } = HeadParameters.Current();

    public string Name { get; set; }

    /// <summary>An address with this table in it.</summary>
    internal string Fill(string url, string operation) => string.Format(url, HeadPars.Url, HeadPars.AppId, RequestHelper.Segment(Name), operation);

    public string CreateUrl() => Fill(m_url, "query");

    /// <summary>A record that the backend doesn't have yet.</summary>
    public CloudObject CreateNewObj() => new(m_url, this);

    public T CreateNewObj<T>() where T : CloudObject, new()
    {
        var made = new T();
        made.LoadFromCloudObject(CreateNewObj(), coverHead: true);
        return made;
    }

    /// <summary>The records that match; all without a query.</summary>
    public Task<CloudRequestState> Query(CloudQuery? query) => Post((query ?? new()).ToString());

    public Task<CloudRequestState> Count(CloudQuery? query) => Aggregate(query, new() { ["type"] = "COUNT", ["putAggregationInto"] = CountField });
    public Task<CloudRequestState> CountMe(CloudQuery? query) => Aggregate(query, new() { ["type"] = "COUNT_ME", ["putAggregationInto"] = CountField });
    public Task<CloudRequestState> CountNearBy(CloudQuery? query) => Aggregate(query, new() { ["type"] = "COUNT_NEAR", ["putAggregationInto"] = CountField });

    public Task<CloudRequestState> Sum(CloudQuery? query, string sumFiled, string group, int order) =>
        Aggregate(query, new() { ["type"] = "SUM", ["field"] = sumFiled, ["group"] = group, ["order"] = order });

    Task<CloudRequestState> Aggregate(CloudQuery? query, JObject aggregation)
    {
        var body = (JObject)(query ?? new()).toJson().DeepClone();   // the query itself may be asked again
        body["bucketQuery"]!["aggregations"] = new JArray(aggregation);
        return Post(body.ToString(Formatting.None));
    }

    Task<CloudRequestState> Post(string body)
    {
        WebRequest request = RequestHelper.POST(CreateUrl(), RequestHelper.GetRawData(body, compress: false));
        HeadLoader.Instance.SetQueryHead(request, HeadPars);
        return SendQueryRequest(request);
    }

    /// <summary>Sends a request for records, and makes them of the answer.</summary>
    public async Task<CloudRequestState> SendQueryRequest(WebRequest request)
    {
        CloudRequestState state = await CloudRequestState.Send(request);
        state.Read(reply => ReadRecords(reply, state));
        if (state.Result != WebOutcome.Success)
            state.list = null;
        return state;
    }

    void ReadRecords(JObject reply, CloudRequestState state)
    {
        if (reply.TryGetValue("results", out JToken? results))
        {
            state.list = MakeRecords(results);
            state.pageNext = reply["pageNext"] as JObject;
        }
        else if (reply.TryGetValue("count", out JToken? count))
        {
            state.count = int.Parse(count.ToString(), System.Globalization.CultureInfo.InvariantCulture);
            if ((reply["me"] ?? reply["near"]) is { } records)
                state.list = MakeRecords(records);
        }
    }

    List<CloudObject> MakeRecords(JToken records)
    {
        List<CloudObject> list = [];
        foreach (JToken data in records as JArray ?? [])
        {
            CloudObject made = CreateNewObj();
            made.LoadFrom((JObject)data, this);
            list.Add(made);
        }
        return list;
    }

    /// <summary>Saves records that are chosen from those of a query, one after the other. It runs by itself.</summary>
    /// <param name="onSaveComplete">Told how each save ended, and its place in the list.</param>
    public async void SafeSave(CloudQuery? query, Func<CloudRequestState, List<CloudObject>?>? onGetDatas, Action<CloudRequestState, int>? onSaveComplete)
    {
        try
        {
            CloudRequestState found = await Query(query);
            if (onGetDatas?.Invoke(found) is not { } chosen || found.list == null)
                return;
            if (found.list.Count > 0)
                chosen.ForEach(static record => record[CloudObject.SafeField] = 1);
            for (int i = 0; i < chosen.Count; i++)
            {
                CloudRequestState saved = await chosen[i].SafeSave(true);
                onSaveComplete?.Invoke(saved, i);
            }
        }
        catch (Exception error)
        {
            GameDebug.LogError(nameof(CloudBucket), error.Message);
        }
    }

    public Task<CloudRequestState> Delete()
    {
        WebRequest request = RequestHelper.DELETE(CreateUrl());
        HeadLoader.Instance.SetDeleteHead(request, HeadPars);
        return CloudRequestState.Send(request);
    }
}
