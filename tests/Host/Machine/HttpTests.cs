using System.Diagnostics;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Orrik.Host.Tests;

public class HttpTests
{
    readonly WebHttp http = new();

    [Fact]
    public void A_request_is_sent_without_additional_headers()
    {
        var received = "";
        using var server = new TestHttpServer(
            (request, stream) =>
            {
                received = request;
                return TestHttpServer.Write(stream, "HTTP/1.1 200 OK\r\nx-enable: no\r\nContent-Length: 4\r\n\r\ngood");
            }
        );

        var response = WaitForEnd(
            http.Send(
                new(server.Url + "api?a=1", "POST")
                {
                    Body = "{}"u8.ToArray(),
                    Headers = [new("Content-Type", "application/json"), new("Nce", "a=b, c")],
                }
            )
        );

        Assert.Equal((200, "good", null), (response.Status, response.Text, response.Error));
        Assert.Equal("no", response.Headers["X-ENABLE"]);
        var lines = received.Split("\r\n");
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
    public void A_head_request_returns_the_headers_without_a_body()
    {
        using var server = new TestHttpServer("HTTP/1.1 200 OK\r\nETag: \"AB\"\r\nContent-Length: 5000000000\r\n\r\n");
        var response = WaitForEnd(http.Send(new(server.Url, "HEAD") { MaxBytes = 10 }));
        Assert.Equal((200, null), (response.Status, response.Error));
        Assert.Equal(("5000000000", "\"AB\""), (response.Headers["content-length"], response.Headers["etag"]));
    }

    [Fact]
    public void An_error_status_is_a_response_and_not_an_error()
    {
        using var server = new TestHttpServer("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone");
        var response = WaitForEnd(http.Send(new(server.Url)));
        Assert.Equal((404, "gone", null), (response.Status, response.Text, response.Error));
    }

    [Theory]
    [InlineData("stalled before the response", "")]
    [InlineData("stalled in the body", "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf")]
    [InlineData("cut", "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf")]
    [InlineData("cut between chunks", "HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n4\r\nhalf\r\n")]
    [InlineData("too long", "HTTP/1.1 200 OK\r\nContent-Length: 11\r\n\r\n12345678901")]
    [InlineData("no response at all", "good morning\r\n\r\n")]
    public void An_incomplete_or_invalid_response_is_an_error_without_a_body(string fault, string text)
    {
        using var server = new TestHttpServer(
            async (_, stream) =>
            {
                await TestHttpServer.Write(stream, text);
                await stream.FlushAsync();
                if (fault.StartsWith("stalled"))
                    await Task.Delay(5000);
            }
        );
        var impatient = new WebHttp { SilenceTimeout = TimeSpan.FromMilliseconds(300) };
        AssertFailed(WaitForEnd(impatient.Send(new(server.Url) { MaxBytes = 10 })));
    }

    [Fact]
    public void The_time_limit_also_applies_to_a_server_that_keeps_sending()
    {
        using var server = new TestHttpServer(
            async (_, stream) =>
            {
                await TestHttpServer.Write(stream, "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\n");
                for (var i = 0; i < 100; i++)
                {
                    await TestHttpServer.Write(stream, ".");
                    await Task.Delay(50);
                }
            }
        );
        var started = Stopwatch.StartNew();
        AssertFailed(WaitForEnd(http.Send(new(server.Url) { Timeout = TimeSpan.FromMilliseconds(600) })));
        Assert.InRange(started.ElapsedMilliseconds, 500, 4500); // Without a limit, it would take five seconds.
    }

    [Theory]
    [InlineData("http://127.0.0.1:1/")]
    [InlineData("ftp://127.0.0.1/")]
    [InlineData("no address")]
    [InlineData("")]
    public void An_invalid_or_unreachable_URL_is_an_error(string address) =>
        AssertFailed(WaitForEnd(http.Send(new(address))));

    [Fact]
    public void A_header_value_cannot_inject_another_header()
    {
        using var server = new TestHttpServer("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n");
        AssertFailed(WaitForEnd(http.Send(new(server.Url) { Headers = [new("Name", "a\r\nOther: b")] })));
    }

    [Fact]
    public void Many_requests_run_in_parallel()
    {
        const int Count = 40;
        var pending = new CountdownEvent(Count);
        using var server = new TestHttpServer(
            async (request, stream) =>
            {
                pending.Signal();
                while (!pending.IsSet)
                    await Task.Delay(5);
                var path = request.Split(' ')[1];
                await TestHttpServer.Write(stream, $"HTTP/1.1 200 OK\r\nContent-Length: {path.Length}\r\n\r\n{path}");
            }
        );
        var client = new WebHttp();
        var responses = Enumerable.Range(0, Count).Select(i => client.Send(new($"{server.Url}{i}"))).ToList();
        Assert.All(responses, (response, i) => Assert.Equal($"/{i}", WaitForEnd(response).Text));
    }

    [Fact]
    public void A_canceled_request_ends_immediately_and_ignores_its_response()
    {
        using var server = new TestHttpServer("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nlate");
        var response = http.Send(new(server.Url));
        response.Cancel();
        AssertFailed(response);
        Thread.Sleep(100);
        MainThread.RunPosted();
        AssertFailed(response);
    }

    [Fact]
    public void The_certificate_validator_replaces_the_validation_by_the_system()
    {
        using var key = RSA.Create(2048);
        using var created = new CertificateRequest(
            "CN=game",
            key,
            HashAlgorithmName.SHA256,
            RSASignaturePadding.Pkcs1
        ).CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddDays(1));
        using var certificate = X509CertificateLoader.LoadPkcs12(created.Export(X509ContentType.Pfx), null);
        using var server = new TestHttpServer(
            (_, stream) => TestHttpServer.Write(stream, "HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nsafe"),
            certificate
        );
        var client = new WebHttp();

        HttpResponse Send(Func<byte[], bool>? validator) =>
            WaitForEnd(client.Send(new(server.Url) { CertificateValidator = validator }));

        Assert.Equal(
            "safe",
            Send(bytes =>
                X509CertificateLoader.LoadCertificate(bytes).GetPublicKey().SequenceEqual(certificate.GetPublicKey())
            ).Text
        );
        AssertFailed(Send(_ => false));
        AssertFailed(Send(null));
    }

    [Fact]
    public void Files_can_be_read_by_their_unescaped_path()
    {
        using var folder = new TestFolder();
        var path = folder.File("a song #1 (why?).txt");
        File.WriteAllText(path, "la");

        var response = WaitForEnd(http.Send(new("file://" + path)));
        Assert.Equal((200, "la"), (response.Status, response.Text));
        AssertFailed(WaitForEnd(http.Send(new("file://" + path) { MaxBytes = 1 })));
        AssertFailed(WaitForEnd(http.Send(new("file://" + path + ".missing"))));
    }

    static HttpResponse WaitForEnd(HttpResponse response)
    {
        for (var started = Stopwatch.StartNew(); !response.IsDone && started.Elapsed.TotalSeconds < 10; Thread.Sleep(1))
            MainThread.RunPosted();
        Assert.True(response.IsDone, "The request never ended.");
        return response;
    }

    static void AssertFailed(HttpResponse response)
    {
        Assert.False(string.IsNullOrEmpty(response.Error));
        Assert.Equal((true, 0, 0), (response.IsDone, response.Status, response.Bytes.Length));
    }
}
