namespace Orrik.Host;

/// <summary>A net without a cable: keeps what was sent and answers as a test says.</summary>
public sealed class ScriptedHttp : IHttpClient
{
    public List<HttpRequest> Sent { get; } = [];

    /// <summary>Gives the reply to each request, ended or to be ended later.</summary>
    public Func<HttpRequest, HttpResponse> Reply { get; set; } =
        static _ => new HttpResponse().Fail("There is no network.");

    public HttpResponse Send(HttpRequest request)
    {
        Sent.Add(request);
        return Reply(request);
    }
}
