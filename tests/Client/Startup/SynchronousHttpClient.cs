using Orrik.Host;

namespace Velmora.Tests;

/// <summary>
/// Waits for each reply of a server on this computer, so that the speed of the server doesn't change what a test sees.
/// </summary>
/// <param name="repliesAtOnce">
/// Whether a request returns with its reply. By default, the reply arrives at the start of the next frame, like that of
/// a very fast server.
/// </param>
sealed class SynchronousHttpClient(bool repliesAtOnce = false) : IHttpClient
{
    readonly HttpClient client = new(new SocketsHttpHandler { UseProxy = false })
    {
        Timeout = TimeSpan.FromSeconds(30),
    };

    public HttpResponse Send(HttpRequest request)
    {
        var reply = Execute(request);
        if (repliesAtOnce)
            return reply;
        var response = new HttpResponse();
        MainThread.Post(() =>
        {
            if (reply.Error != null)
                response.Fail(reply.Error);
            else
                response.Complete(reply.Status, reply.Bytes, reply.Headers);
        });
        return response;
    }

    HttpResponse Execute(HttpRequest request)
    {
        using var message = new HttpRequestMessage(new(request.Method), request.Url);
        if (request.Body != null)
            message.Content = new ByteArrayContent(request.Body);
        foreach (var (name, value) in request.Headers)
            if (!message.Headers.TryAddWithoutValidation(name, value))
                message.Content?.Headers.TryAddWithoutValidation(name, value);
        try
        {
            using var response = client.Send(message);
            using var body = new MemoryStream();
            response.Content.ReadAsStream().CopyTo(body);
            return new HttpResponse().Complete(
                (int)response.StatusCode,
                body.ToArray(),
                response
                    .Headers.Concat(response.Content.Headers)
                    .Select(static header => KeyValuePair.Create(header.Key, string.Join(',', header.Value)))
            );
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException)
        {
            return new HttpResponse().Fail(error.Message);
        }
    }
}
