namespace Orrik.Host;

/// <summary>An HTTP client for tests. It records the requests and answers them without a network.</summary>
public sealed class ScriptedHttp : IHttpClient
{
    public List<HttpRequest> Sent { get; } = [];

    /// <summary>Creates the response to a request. The response may be completed later.</summary>
    public Func<HttpRequest, HttpResponse> Reply { get; set; } =
        static _ => new HttpResponse().Fail("There is no network.");

    public HttpResponse Send(HttpRequest request)
    {
        Sent.Add(request);
        return Reply(request);
    }
}
