namespace Pebblewick;

/// <summary>The headers that this game's backend expects.</summary>
public sealed class GameHead : IServerHead
{
    public const string JsonType = "application/json;charset=utf-8";

    public void SetRegisterHead(WebRequest request, HeadParameters parameters) => Set(request, parameters);
    public void SetLoginHead(WebRequest request, HeadParameters parameters) => Set(request, parameters);
    public void SetLoginTokenHead(WebRequest request, HeadParameters parameters) => Set(request, parameters);
    public void SetRefreshHead(WebRequest request, HeadParameters parameters) => Set(request, parameters);
    public void SetQueryHead(WebRequest request, HeadParameters parameters) => Set(request, parameters);
    public void SetUpdateUserHead(WebRequest request, HeadParameters parameters) => Set(request, parameters);
    public void SetUpdateObjectHead(WebRequest request, HeadParameters parameters) => Set(request, parameters);
    public void SetDeleteHead(WebRequest request, HeadParameters parameters) => Set(request, parameters, accepts: false);
    public void SetServerEndPointHead(WebRequest request, HeadParameters parameters) => Set(request, parameters, accepts: false);
    public void SetDownLoadHead(WebRequest request, HeadParameters parameters) => Set(request, parameters, accepts: false);
    public void SetUploadLoadImgHead(WebRequest request, HeadParameters parameters) => TellPacking(request);
    public void SetUploadLoadTextHead(WebRequest request, HeadParameters parameters) => Set(request, parameters);
    public void SetPublishHead(WebRequest request, HeadParameters parameters) { }
    public void SetGroupHead(WebRequest request, HeadParameters parameters) => Set(request, parameters);
    public void SetGroupRefreshHead(WebRequest request, HeadParameters parameters) => Set(request, parameters, accepts: false);

    static void Set(WebRequest request, HeadParameters parameters, bool accepts = true)
    {
        request.SetHeader("token", parameters.Token);
        TellPacking(request);
        request.SetHeader("Content-Type", JsonType);
        if (accepts)
            request.SetHeader("Accept", JsonType);
        request.SetHeader("appid", parameters.AppId);
    }

    /// <summary>Tells the backend that a body is packed. Such bodies begin with these two bytes, and no JSON does.</summary>
    static void TellPacking(WebRequest request)
    {
        if (request.Body is [0x1F, 0x8B, ..])
            request.SetHeader("Content-Encoding", "gzip");
    }
}
