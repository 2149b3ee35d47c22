using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Orrik.Host.Tests;

/// <summary>A local HTTP server that sends whatever a test writes, including invalid responses.</summary>
sealed class TestHttpServer : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly X509Certificate2? certificate;

    /// <summary>Starts the server.</summary>
    /// <param name="answer">
    /// Receives each request as text and writes the response to the stream. Then the connection is closed.
    /// </param>
    public TestHttpServer(Func<string, Stream, Task> answer, X509Certificate2? certificate = null)
    {
        this.certificate = certificate;
        listener.Start();
        _ = Task.Run(async () =>
        {
            while (true)
                _ = Serve(await listener.AcceptTcpClientAsync(), answer);
        });
    }

    public TestHttpServer(string reply)
        : this((_, stream) => Write(stream, reply)) { }

    public string Url => $"{(certificate == null ? "http" : "https")}://{listener.LocalEndpoint}/";

    public static Task Write(Stream stream, string text) => stream.WriteAsync(Encoding.Latin1.GetBytes(text)).AsTask();

    public void Dispose() => listener.Stop();

    async Task Serve(TcpClient client, Func<string, Stream, Task> answer)
    {
        using var open = client;
        Stream stream = client.GetStream();
        if (certificate != null)
        {
            var secure = new SslStream(stream);
            await secure.AuthenticateAsServerAsync(certificate);
            stream = secure;
        }
        await using (stream)
            await answer(await ReadRequest(stream), stream);
    }

    static async Task<string> ReadRequest(Stream stream)
    {
        var text = new StringBuilder();
        var buffer = new byte[4096];
        while (!IsComplete(text.ToString()))
        {
            var count = await stream.ReadAsync(buffer);
            if (count == 0)
                break;
            text.Append(Encoding.Latin1.GetString(buffer, 0, count));
        }
        return text.ToString();
    }

    static bool IsComplete(string request)
    {
        var end = request.IndexOf("\r\n\r\n", StringComparison.Ordinal);
        if (end < 0)
            return false;
        var length = request.Split("\r\n").FirstOrDefault(line => line.StartsWith("Content-Length: "))?[16..] ?? "0";
        return request.Length >= end + 4 + int.Parse(length);
    }
}
