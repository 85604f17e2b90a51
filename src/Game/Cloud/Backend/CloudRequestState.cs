using System.Text;
using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Pebblewick;

/// <summary>How a request to the backend ended, and what was answered. Whoever gets one disposes it.</summary>
public sealed partial class CloudRequestState : IDisposable
{
    const string Tag = "CloudRequestState", Json = "application/json;";

    /// <summary>A whole save stands in some bodies; nobody reads it in a log.</summary>
    const int LongestLoggedBody = 2000;

    static readonly Regex pattern = ReplyPattern();

    public string responseContentType = "", requestContentType = "";
    public WebRequest? m_request;
    public WebOutcome Result;

    /// <summary>The HTTP status; 0 when no answer came.</summary>
    public int ResponseCode;

    /// <summary>Empty on success.</summary>
    public string Message = "";

    public string Url = "", Method = "";

    /// <summary>The records that a query found.</summary>
    public List<CloudObject>? list;

    public CloudGroup.GroupResult? group;

    /// <summary>What the server answered; null when there was nothing to read.</summary>
    public JObject? serverObj;

    public int count;

    /// <summary>Asks for the following page of a query.</summary>
    public JObject? pageNext;

    public string dataText = "";
    public bool disposed;

    object? m_tdata;

    /// <summary>The address or the body holds a password or a code.</summary>
    bool m_isSecret;

    /// <summary>What every answer looks like: one object or list, on one line.</summary>
    [GeneratedRegex(@"^\s*(\{.*\}|\[.*\])\s*$")]
    private static partial Regex ReplyPattern();

    public static bool LooksLikeReply(string text) => pattern.IsMatch(text);

    /// <summary>Sends a request and reads the answer. A failed transfer and an error status come back in the record.</summary>
    /// <param name="isSecret">It holds a password or a code, so neither address nor body is ever logged.</param>
    /// <exception cref="InvalidDataException">The answer is no JSON by its type.</exception>
    /// <exception cref="Newtonsoft.Json.JsonException">Nor by its text.</exception>
    public static async Task<CloudRequestState> Send(WebRequest request, bool isSecret = false)
    {
        CloudRequestState state = CloudRequestStatePool.Instance!.Get();
        try
        {
            await request.Send();
            state.m_isSecret = isSecret;
            state.SetRequest(request);
            return await state.GetResultAsync();
        }
        catch
        {
            state.Dispose();
            throw;
        }
        finally
        {
            request.Dispose();
        }
    }

    /// <summary>Takes over how a finished request ended.</summary>
    public void SetRequest(WebRequest request)
    {
        Result = request.Outcome;
        Url = request.Address;
        Method = request.Method;
        responseContentType = request.ReplyHeader("Content-Type");
        requestContentType = request.Header("Content-Type");
        ResponseCode = request.Status;
        Message = request.Error;
        m_request = request;
    }

    /// <summary>Reads the answer. Of one with status 201 nothing is expected.</summary>
    public async Task<CloudRequestState> GetResultAsync()
    {
        if (ResponseCode == 201)
            return this;
        if (Result == WebOutcome.Success)
        {
            if (string.IsNullOrWhiteSpace(responseContentType))
                return this;
            if (!responseContentType.Contains(Json, StringComparison.Ordinal))
                throw new InvalidDataException("类型不对！");
            WebRequest request = m_request!;
            (dataText, serverObj) = await Wait.Worker(() => Parse(request));   // a save takes a while
            if (serverObj == null)
            {
                Result = WebOutcome.DataError;
                return this;
            }
        }
        if (GameApp.DevelopMode)
            Dump();
        return this;
    }

    static (string, JObject?) Parse(WebRequest request)
    {
        string text = request.Text;
        return (text, LooksLikeReply(text) ? JObject.Parse(text) : null);
    }

    /// <summary>Takes what an operation needs out of a successful answer. One that lacks it counts as an error of the backend.</summary>
    public void Read(Action<JObject> read)
    {
        if (Result == WebOutcome.Success && !TryRead(read))
            Result = WebOutcome.ProtocolError;
    }

    /// <summary>Takes what an operation can use out of a successful answer. One that lacks it is still a success.</summary>
    public bool TryRead(Action<JObject> read)
    {
        try
        {
            read(serverObj ?? throw new InvalidDataException("The answer is empty."));
            return true;
        }
        catch (Exception error)
        {
            if (GameApp.DevelopMode)
                GameDebug.LogError(Tag, $"{error.Message}{error.StackTrace},content={Message}");
            return false;
        }
    }

    /// <summary>Writes the exchange into the log, for developers.</summary>
    public void Dump()
    {
        if (string.IsNullOrWhiteSpace(Url))
        {
            GameDebug.Log(Tag, "Empty Request!");
            return;
        }
        bool isSuccess = Result == WebOutcome.Success;
        string message = isSuccess ? Message : $"<color=red>{Message}</color>";
        string line = $"url:{(m_isSecret ? "(secret)" : Url)} requestContentType:<color=green>{requestContentType}</color> responseContentType:<color=green>{responseContentType}</color> "
            + $"result:{Result} method:<color=green>{Method}</color> code:{ResponseCode} message:{message} body:{LoggedBody()}";
        if (isSuccess)
            GameDebug.Log(Tag, line);
        else
            GameDebug.LogError(Tag, line);
    }

    string LoggedBody()
    {
        if (m_isSecret)
            return "(secret)";
        if (m_request?.Body is not { } body)
            return "null";
        string text = Encoding.UTF8.GetString(body.AsSpan(0, Math.Min(body.Length, LongestLoggedBody)));
        return $"<color=yellow>{text}</color>{(body.Length > LongestLoggedBody ? $"… ({body.Length} bytes)" : "")}";
    }

    /// <summary>The member "result" of a successful answer.</summary>
    public T? GetTData<T>()
    {
        if (Result != WebOutcome.Success)
            return default;
        m_tdata ??= serverObj?["result"] is { } result ? result.ToObject<T>() : null;
        return m_tdata is T data ? data : default;
    }

    /// <summary>As before the first request: a success of which nothing was read.</summary>
    internal void Reset()
    {
        m_request?.Dispose();
        (m_request, serverObj, pageNext, list, group, m_tdata) = (null, null, null, null, null, null);
        (responseContentType, requestContentType, Message, Url, Method, dataText) = ("", "", "", "", "", "");
        (Result, ResponseCode, count) = (WebOutcome.Success, 200, 0);
        (disposed, m_isSecret) = (false, false);
    }

    public void Dispose()
    {
        if (disposed)
            return;
        CloudRequestStatePool.Instance!.Release(this);
        disposed = true;
    }
}
