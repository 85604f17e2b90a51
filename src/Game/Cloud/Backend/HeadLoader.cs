namespace Pebblewick;

/// <summary>Passes each request on to the headers of this game.</summary>
public sealed class HeadLoader : IServerHead
{
    static readonly IServerHead m_korvndHead = new GameHead();
    static readonly HeadLoader m_loader = new();

    public static HeadLoader Instance => m_loader;

    public static IServerHead GetHeader(HeadParameters parameters) => m_korvndHead;

    public void SetRegisterHead(WebRequest request, HeadParameters parameters) => m_korvndHead.SetRegisterHead(request, parameters);
    public void SetLoginHead(WebRequest request, HeadParameters parameters) => m_korvndHead.SetLoginHead(request, parameters);
    public void SetLoginTokenHead(WebRequest request, HeadParameters parameters) => m_korvndHead.SetLoginTokenHead(request, parameters);
    public void SetRefreshHead(WebRequest request, HeadParameters parameters) => m_korvndHead.SetRefreshHead(request, parameters);
    public void SetQueryHead(WebRequest request, HeadParameters parameters) => m_korvndHead.SetQueryHead(request, parameters);
    public void SetUpdateUserHead(WebRequest request, HeadParameters parameters) => m_korvndHead.SetUpdateUserHead(request, parameters);
    public void SetUpdateObjectHead(WebRequest request, HeadParameters parameters) => m_korvndHead.SetUpdateObjectHead(request, parameters);
    public void SetDeleteHead(WebRequest request, HeadParameters parameters) => m_korvndHead.SetDeleteHead(request, parameters);
    public void SetServerEndPointHead(WebRequest request, HeadParameters parameters) => m_korvndHead.SetServerEndPointHead(request, parameters);
    public void SetDownLoadHead(WebRequest request, HeadParameters parameters) => m_korvndHead.SetDownLoadHead(request, parameters);
    public void SetUploadLoadImgHead(WebRequest request, HeadParameters parameters) => m_korvndHead.SetUploadLoadImgHead(request, parameters);
    public void SetUploadLoadTextHead(WebRequest request, HeadParameters parameters) => m_korvndHead.SetUploadLoadTextHead(request, parameters);
    public void SetPublishHead(WebRequest request, HeadParameters parameters) => m_korvndHead.SetPublishHead(request, parameters);
    public void SetGroupHead(WebRequest request, HeadParameters parameters) => m_korvndHead.SetGroupHead(request, parameters);
    public void SetGroupRefreshHead(WebRequest request, HeadParameters parameters) => m_korvndHead.SetGroupRefreshHead(request, parameters);
}
