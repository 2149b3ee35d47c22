using System.Diagnostics;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Orrik.Host.Tests;

public class HttpTests
{
    readonly WebHttp http = new() { Silence = TimeSpan.FromMilliseconds(300) };

    [Fact]
    public void SendsExactlyWhatTheRequestHolds()
    {
        var seen = "";
        using var server = new TinyServer(
            (request, stream) =>
            {
                seen = request;
                return TinyServer.Write(stream, "HTTP/1.1 200 OK\r\nx-enable: no\r\nContent-Length: 4\r\n\r\ngood");
            }
        );

        var reply = End(
            http.Send(
                new(server.Url + "api?a=1", "POST")
                {
                    Body = "{}"u8.ToArray(),
                    Headers = [new("Content-Type", "application/json"), new("Nce", "a=b, c")],
                }
            )
        );

        Assert.Equal((200, "good", null), (reply.Status, reply.Text, reply.Error));
        Assert.Equal("no", reply.Headers["X-ENABLE"]);
        var lines = seen.Split("\r\n");
        Assert.Equal("POST /api?a=1 HTTP/1.1", lines[0]);
        Assert.Equal(
            [
                "Content-Length: 2",
                "Content-Type: application/json",
                $"Host: {new Uri(server.Url).Authority}",
                "Nce: a=b, c",
            ],
            lines[1..^2].Order(StringComparer.Ordinal)
        );
        Assert.Equal("{}", lines[^1]);
    }

    [Fact]
    public void AHeadRequestTellsTheLengthOfABodyThatDoesNotCome()
    {
        using var server = new TinyServer("HTTP/1.1 200 OK\r\nETag: \"AB\"\r\nContent-Length: 5000000000\r\n\r\n");
        var reply = End(http.Send(new(server.Url, "HEAD") { MaxBytes = 10 }));
        Assert.Equal((200, null), (reply.Status, reply.Error));
        Assert.Equal(("5000000000", "\"AB\""), (reply.Headers["content-length"], reply.Headers["etag"]));
    }

    [Fact]
    public void ARefusalIsAReplyAndNoError()
    {
        using var server = new TinyServer("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone");
        var reply = End(http.Send(new(server.Url)));
        Assert.Equal((404, "gone", null), (reply.Status, reply.Text, reply.Error));
    }

    [Theory]
    [InlineData("stalled before the reply", "")]
    [InlineData("stalled in the body", "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf")]
    [InlineData("cut", "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf")]
    [InlineData("cut between chunks", "HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n4\r\nhalf\r\n")]
    [InlineData("too long", "HTTP/1.1 200 OK\r\nContent-Length: 11\r\n\r\n12345678901")]
    [InlineData("no reply at all", "good morning\r\n\r\n")]
    public void ABrokenReplyIsAnErrorWithoutABody(string fault, string text)
    {
        using var server = new TinyServer(
            async (_, stream) =>
            {
                await TinyServer.Write(stream, text);
                await stream.FlushAsync();
                if (fault.StartsWith("stalled"))
                    await Task.Delay(5000);
            }
        );
        AssertFailed(End(http.Send(new(server.Url) { MaxBytes = 10 })));
    }

    [Fact]
    public void TheTimeLimitHoldsForAServerThatKeepsTalking()
    {
        using var server = new TinyServer(
            async (_, stream) =>
            {
                await TinyServer.Write(stream, "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\n");
                for (var i = 0; i < 100; i++)
                {
                    await TinyServer.Write(stream, ".");
                    await Task.Delay(50);
                }
            }
        );
        var started = Stopwatch.StartNew();
        AssertFailed(End(http.Send(new(server.Url) { Timeout = TimeSpan.FromMilliseconds(600) })));
        Assert.InRange(started.ElapsedMilliseconds, 500, 2500);
    }

    [Theory]
    [InlineData("http://127.0.0.1:1/")]
    [InlineData("ftp://127.0.0.1/")]
    [InlineData("no address")]
    [InlineData("")]
    public void AnAddressWithoutAServerIsAnError(string address) => AssertFailed(End(http.Send(new(address))));

    [Fact]
    public void AHeaderCannotSmuggleInAnotherOne()
    {
        using var server = new TinyServer("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n");
        AssertFailed(End(http.Send(new(server.Url) { Headers = [new("Name", "a\r\nOther: b")] })));
    }

    [Fact]
    public void ManyRequestsRunSideBySide()
    {
        const int Count = 40;
        var all = new CountdownEvent(Count);
        using var server = new TinyServer(
            async (request, stream) =>
            {
                all.Signal();
                while (!all.IsSet)
                    await Task.Delay(5);
                var path = request.Split(' ')[1];
                await TinyServer.Write(stream, $"HTTP/1.1 200 OK\r\nContent-Length: {path.Length}\r\n\r\n{path}");
            }
        );
        var patient = new WebHttp();
        var replies = Enumerable.Range(0, Count).Select(i => patient.Send(new($"{server.Url}{i}"))).ToList();
        Assert.All(replies, (reply, i) => Assert.Equal($"/{i}", End(reply).Text));
    }

    [Fact]
    public void ACancelledRequestEndsAtOnceAndStaysEnded()
    {
        using var server = new TinyServer("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nlate");
        var reply = http.Send(new(server.Url));
        reply.Cancel();
        AssertFailed(reply);
        Thread.Sleep(100);
        MainThread.RunPosted();
        AssertFailed(reply);
    }

    [Fact]
    public void TheCertificateCheckDecidesAlone()
    {
        using var key = RSA.Create(2048);
        using var made = new CertificateRequest(
            "CN=game",
            key,
            HashAlgorithmName.SHA256,
            RSASignaturePadding.Pkcs1
        ).CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddDays(1));
        using var certificate = X509CertificateLoader.LoadPkcs12(made.Export(X509ContentType.Pfx), null);
        using var server = new TinyServer(
            (_, stream) => TinyServer.Write(stream, "HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nsafe"),
            certificate
        );
        var patient = new WebHttp();

        HttpReply Ask(Func<byte[], bool>? check) => End(patient.Send(new(server.Url) { TrustsCertificate = check }));

        Assert.Equal(
            "safe",
            Ask(bytes =>
                X509CertificateLoader.LoadCertificate(bytes).GetPublicKey().SequenceEqual(certificate.GetPublicKey())
            ).Text
        );
        AssertFailed(Ask(_ => false));
        AssertFailed(Ask(null));
    }

    [Fact]
    public void FilesAreReadByTheirPlainPath()
    {
        using var folder = new TestFolder();
        var path = folder.File("a song #1 (why?).txt");
        File.WriteAllText(path, "la");

        var reply = End(http.Send(new("file://" + path)));
        Assert.Equal((200, "la"), (reply.Status, reply.Text));
        AssertFailed(End(http.Send(new("file://" + path) { MaxBytes = 1 })));
        AssertFailed(End(http.Send(new("file://" + path + ".missing"))));
    }

    static HttpReply End(HttpReply reply)
    {
        for (var started = Stopwatch.StartNew(); !reply.Done && started.Elapsed.TotalSeconds < 10; Thread.Sleep(1))
            MainThread.RunPosted();
        Assert.True(reply.Done, "The request never ended.");
        return reply;
    }

    static void AssertFailed(HttpReply reply)
    {
        Assert.False(string.IsNullOrEmpty(reply.Error));
        Assert.Equal((true, 0, 0), (reply.Done, reply.Status, reply.Bytes.Length));
    }
}
