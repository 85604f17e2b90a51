namespace Pebblewick;

/// <summary>Sets the headers of a request by its kind.</summary>
public interface IServerHead
{
    void SetRegisterHead(WebRequest request, HeadParameters parameters);
    void SetLoginHead(WebRequest request, HeadParameters parameters);
    void SetLoginTokenHead(WebRequest request, HeadParameters parameters);
    void SetRefreshHead(WebRequest request, HeadParameters parameters);
    void SetQueryHead(WebRequest request, HeadParameters parameters);
    void SetUpdateUserHead(WebRequest request, HeadParameters parameters);
    void SetUpdateObjectHead(WebRequest request, HeadParameters parameters);
    void SetDeleteHead(WebRequest request, HeadParameters parameters);
    void SetServerEndPointHead(WebRequest request, HeadParameters parameters);
    void SetDownLoadHead(WebRequest request, HeadParameters parameters);
    void SetUploadLoadImgHead(WebRequest request, HeadParameters parameters);
    void SetUploadLoadTextHead(WebRequest request, HeadParameters parameters);
    void SetPublishHead(WebRequest request, HeadParameters parameters);
    void SetGroupHead(WebRequest request, HeadParameters parameters);
    void SetGroupRefreshHead(WebRequest request, HeadParameters parameters);
}
