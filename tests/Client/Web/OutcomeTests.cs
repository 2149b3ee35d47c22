using System.Text;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class OutcomeTests : IDisposable
{
    readonly ServerFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    [Theory]
    [InlineData("{}", "reply", "")]
    [InlineData(ErrorCodes.WrongTransferCode, "failed", "TRANSFER_WRONG_CODE")]
    [InlineData(ErrorCodes.Ignored, "failed", "")] // An error without a message.
    [InlineData("", "failed", "")]
    public void Every_request_ends_once_and_unlocks_the_input(string reply, string outcome, string shown)
    {
        fixture.Replies[WebProtocol.getItemInvenList] = reply;

        fixture.Send(new WebRequest2().getGameAsset().getItemInvenList());

        Assert.Equal([outcome], fixture.Outcomes);
        Assert.Equal(shown, string.Join('|', fixture.UI.Shown));
        Assert.Equal(0, fixture.UI.BusyCount);
    }

    [Fact]
    public void An_error_that_the_caller_has_handled_counts_as_success()
    {
        fixture.Replies[WebProtocol.getItemInvenList] = ErrorCodes.WrongTransferCode;
        var error = "";

        fixture.Send(
            new WebRequest2()
                .getItemInvenList()
                .getGameAsset()
                .SetErrorCallback(
                    WebProtocol.getItemInvenList,
                    (_, code, message) =>
                    {
                        error = code + message;
                        return true;
                    }
                )
        );

        Assert.Equal((ErrorCodes.WrongTransferCode + "No.", "reply"), (error, string.Join('|', fixture.Outcomes)));
        Assert.Empty(fixture.UI.Shown);
        // Results after an error are ignored.
        Assert.Null(WebResponseProcessor.FindResult(WebProtocol.getGameAsset, fixture.ReplyText));
    }

    [Theory]
    [InlineData("[{\"id\":25,\"res", "YES")] // Marked as encrypted, but it is not.
    [InlineData("{\"id\":25,\"res", "NO")]
    public void An_invalid_reply_changes_nothing_and_fails(string body, string enable)
    {
        fixture.ReplyOverride = _ => ServerFixture.CreateResponse(body, enable);

        fixture.Send(new WebRequest2().getGameAsset());

        Assert.Equal(("failed", 0, 0), (fixture.Outcomes.Single(), fixture.UI.BusyCount, fixture.UI.Shown.Count));
    }

    /// <summary>Only a part of the reply may have been applied to the player's data, so the game can't go on.</summary>
    [Theory]
    [InlineData("{}", "reply")]
    [InlineData(ErrorCodes.WrongTransferCode, "failed")]
    public void An_exception_of_the_caller_ends_the_game(string reply, string outcome)
    {
        fixture.Replies[WebProtocol.getItemInvenList] = reply;
        fixture.ThrowsOnReply = true;

        fixture.Send(
            new WebRequest2()
                .getItemInvenList()
                .SetErrorCallback(WebProtocol.getItemInvenList, static (_, _, _) => throw new InvalidDataException())
        );
        fixture.PressButton();

        Assert.Equal([outcome], fixture.Outcomes);
        Assert.Equal(["DISCONNECT_NETWORK", "quit"], fixture.UI.Shown);
        Assert.Equal(0, fixture.UI.BusyCount);
    }

    /// <summary>
    /// The connection fails, the server is overloaded, or a proxy replies with a page of its own. The button of the
    /// message then sends the same request again.
    /// </summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(503, "{}")]
    [InlineData(200, "<html>")]
    public void The_player_can_repeat_a_request_after_a_connection_error(int status, string body)
    {
        fixture.ReplyOverride = _ =>
            status == 0
                ? new HttpResponse().Fail("No connection.")
                : ServerFixture.CreateResponse(body, status: status);
        fixture.Send(new WebRequest2().getGameAsset());
        Assert.Equal(
            ("DISCONNECT_NETWORK", 0, 0),
            (fixture.UI.Shown.Single(), fixture.Outcomes.Count, fixture.UI.BusyCount)
        );

        fixture.ReplyOverride = _ =>
        {
            Assert.Equal(1, fixture.UI.BusyCount);
            return null;
        };
        fixture.PressButton();

        Assert.Equal(["reply"], fixture.Outcomes);
        Assert.Equal(0, fixture.UI.BusyCount);
        Assert.Equal(GetContent(fixture.Sent[0]), GetContent(fixture.Sent[1]));
    }

    /// <summary>The player has not requested the report, so an error message would only confuse them.</summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(503, "{}")]
    [InlineData(200, "<html>")]
    [InlineData(200, ErrorCodes.ServerError)]
    public void A_failed_report_shows_no_message(int status, string body)
    {
        if (body.StartsWith("SVC"))
            fixture.Replies[WebProtocol.setFileDownLoadTime] = body;
        else
            fixture.ReplyOverride = _ =>
                status == 0
                    ? new HttpResponse().Fail("No connection.")
                    : ServerFixture.CreateResponse(body, status: status);

        new DownloadReporter().SetFileDownLoadTime("WIFI", "NORMAL", "", "_PATCH", 1, 1);
        fixture.Step();

        Assert.Single(fixture.Sent);
        Assert.Empty(fixture.UI.Shown);
    }

    /// <summary>
    /// The reply came from a proxy, so the server may not have received the request. The next attempt therefore creates
    /// a new one, which is encrypted again.
    /// </summary>
    [Fact]
    public void A_reply_of_a_proxy_leads_to_a_new_encrypted_request()
    {
        ProtocolTable.UseEncryption = true;
        fixture.ReplyOverride = _ => ServerFixture.CreateResponse("<html>", "");
        fixture.Send(new WebRequest2().getGameAsset());
        fixture.ReplyOverride = static _ => null;

        fixture.PressButton();

        Assert.Equal(["reply"], fixture.Outcomes);
        Assert.NotEqual(GetContent(fixture.Sent[0]), GetContent(fixture.Sent[1]));
        Assert.All(fixture.Sent, static sent => Assert.Contains(new("P-enable", "YES"), sent.Headers));
    }

    [Fact]
    public void A_connection_error_before_the_texts_are_loaded_has_a_built_in_message()
    {
        StringAccessor.IsOpened = false;
        fixture.ReplyOverride = static _ => new HttpResponse().Fail("No connection.");

        fixture.Send(new WebRequest2().getGameAsset());

        // "Network error: The network can't be reached. Please check the internet connection."
        Assert.Equal(
            ["네트워크 오류: 네트워크에 연결할 수 없습니다.\\n인터넷 연결을 확인해 주세요."],
            fixture.UI.Shown
        );
    }

    [Fact]
    public void A_restart_discards_requests_without_a_reply()
    {
        var lateReply = new HttpResponse();
        fixture.ReplyOverride = _ => lateReply;
        fixture.Send(new WebRequest2().getGameAsset());
        new WebRequest2().getStaminaInfo(); // Never sent.
        Assert.True(WebRequest2.webNetwork.IsActive);

        WebTaskManager.ClearTasks();
        lateReply.Complete(200, Encoding.UTF8.GetBytes("""{"id":25,"result":{}}"""));
        fixture.Step();

        Assert.Equal((0, 0, false), (fixture.Outcomes.Count, fixture.UI.BusyCount, WebRequest2.webNetwork.IsActive));
        Assert.False(new WebRequest2().Request());
    }

    [Fact]
    public void A_request_without_commands_is_not_sent()
    {
        fixture.Send(new WebRequest2());

        Assert.Equal((0, 0, 0), (fixture.Sent.Count, fixture.Outcomes.Count, fixture.UI.BusyCount));
    }

    static (string, string) GetContent(HttpRequest request) =>
        (
            Encoding.ASCII.GetString(request.Body!),
            string.Join('\n', request.Headers.Select(static header => $"{header.Key}: {header.Value}"))
        );
}
