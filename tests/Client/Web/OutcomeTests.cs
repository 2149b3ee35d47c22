using System.Text;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class OutcomeTests : IDisposable
{
    readonly ServerWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData("{}", "reply", "")]
    [InlineData("SVC.01022", "failed", "TRANSFER_WRONG_CODE")]
    [InlineData("SVC.02005", "failed", "")] // shows nothing, and yet it is over
    [InlineData("", "failed", "")]
    public void EveryRequestEndsOnceAndFreesTheScreen(string answer, string outcome, string shown)
    {
        world.Answers[WebProtocol.getItemInvenList] = answer;

        world.Send(new WebRequest2().getGameAsset().getItemInvenList());

        Assert.Equal([outcome], world.Outcomes);
        Assert.Equal(shown, string.Join('|', world.Front.Shown));
        Assert.Equal(0, world.Front.Waiting);
    }

    [Fact]
    public void AnErrorThatTheSenderTakesIsNone()
    {
        world.Answers[WebProtocol.getItemInvenList] = "SVC.01022";
        var told = "";

        world.Send(
            new WebRequest2()
                .getItemInvenList()
                .getGameAsset()
                .SetErrorCallback(
                    WebProtocol.getItemInvenList,
                    (_, code, message) =>
                    {
                        told = code + message;
                        return true;
                    }
                )
        );

        Assert.Equal(("SVC.01022No.", "reply"), (told, string.Join('|', world.Outcomes)));
        Assert.Empty(world.Front.Shown);
        // What stands behind an error counts as missing.
        Assert.Null(WebResponseProcessor.FindResult(WebProtocol.getGameAsset, world.ReplyText));
    }

    [Theory]
    [InlineData("[{\"id\":25,\"res", "YES")] // hidden, says the server, but it isn't
    [InlineData("{\"id\":25,\"res", "NO")]
    public void AReplyWithoutSenseChangesNothingAndFails(string body, string enable)
    {
        world.Whole = _ => ServerWorld.Reply(body, enable);

        world.Send(new WebRequest2().getGameAsset());

        Assert.Equal(("failed", 0, 0), (world.Outcomes.Single(), world.Front.Waiting, world.Front.Shown.Count));
    }

    /// <summary>The player's data may be half changed then.</summary>
    [Theory]
    [InlineData("{}", "reply")]
    [InlineData("SVC.01022", "failed")]
    public void WhoeverFailsOnAReplyEndsTheGame(string answer, string outcome)
    {
        world.Answers[WebProtocol.getItemInvenList] = answer;
        world.Fails = true;

        world.Send(
            new WebRequest2()
                .getItemInvenList()
                .SetErrorCallback(WebProtocol.getItemInvenList, static (_, _, _) => throw new InvalidDataException())
        );
        world.Press();

        Assert.Equal([outcome], world.Outcomes);
        Assert.Equal(["DISCONNECT_NETWORK", "quit"], world.Front.Shown);
        Assert.Equal(0, world.Front.Waiting);
    }

    /// <summary>
    /// A broken line, a busy server, and a page of somebody on the way: the player sends the very same again.
    /// </summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(503, "{}")]
    [InlineData(200, "<html>")]
    public void ALostConnectionIsNoEnd(int status, string body)
    {
        world.Whole = _ =>
            status == 0 ? new HttpReply().Fail("The cable is out.") : ServerWorld.Reply(body, status: status);
        world.Send(new WebRequest2().getGameAsset());
        Assert.Equal(
            ("DISCONNECT_NETWORK", 0, 0),
            (world.Front.Shown.Single(), world.Outcomes.Count, world.Front.Waiting)
        );

        world.Whole = _ =>
        {
            Assert.Equal(1, world.Front.Waiting);
            return null;
        };
        world.Press();

        Assert.Equal(["reply"], world.Outcomes);
        Assert.Equal(0, world.Front.Waiting);
        Assert.Equal(Exact(world.Sent[0]), Exact(world.Sent[1]));
    }

    /// <summary>A player who has just downloaded something isn't told that telling so has failed.</summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(503, "{}")]
    [InlineData(200, "<html>")]
    [InlineData(200, "SVC.00001")]
    public void AReportFailsInSilence(int status, string body)
    {
        if (body.StartsWith("SVC"))
            world.Answers[WebProtocol.setFileDownLoadTime] = body;
        else
            world.Whole = _ =>
                status == 0 ? new HttpReply().Fail("The cable is out.") : ServerWorld.Reply(body, status: status);

        new DownloadReport().SetFileDownLoadTime("WIFI", "NORMAL", "", "_PATCH", 1, 1);
        world.Step();

        Assert.Single(world.Sent);
        Assert.Empty(world.Front.Shown);
    }

    /// <summary>
    /// Somebody else answered, so the server may have heard nothing: it is asked anew, and as hidden as before.
    /// </summary>
    [Fact]
    public void AHiddenWebPageIsAskedAgain()
    {
        ProtocolTable.UseEncryption = true;
        world.Whole = _ => ServerWorld.Reply("<html>", "");
        world.Send(new WebRequest2().getGameAsset());
        world.Whole = static _ => null;

        world.Press();

        Assert.Equal(["reply"], world.Outcomes);
        Assert.NotEqual(Exact(world.Sent[0]), Exact(world.Sent[1]));
        Assert.All(world.Sent, static sent => Assert.Contains(new("P-enable", "YES"), sent.Headers));
    }

    [Fact]
    public void BeforeTheTextsAreLoadedTheMessageBringsItsOwn()
    {
        StringAccessor.IsOpened = false;
        world.Whole = static _ => new HttpReply().Fail("The cable is out.");

        world.Send(new WebRequest2().getGameAsset());

        Assert.Equal(
            ["네트워크 오류: 네트워크에 연결할 수 없습니다.\\n인터넷 연결을 확인해 주세요."],
            world.Front.Shown
        );
    }

    [Fact]
    public void ARestartForgetsWhatIsOnItsWay()
    {
        var late = new HttpReply();
        world.Whole = _ => late;
        world.Send(new WebRequest2().getGameAsset());
        new WebRequest2().getStaminaInfo(); // added, and never sent
        Assert.True(WebRequest2.webNetwork.IsActive);

        WebTaskManager.ClearTasks();
        late.Answer(200, Encoding.UTF8.GetBytes("""{"id":25,"result":{}}"""));
        world.Step();

        Assert.Equal((0, 0, false), (world.Outcomes.Count, world.Front.Waiting, WebRequest2.webNetwork.IsActive));
        Assert.False(new WebRequest2().Request());
    }

    [Fact]
    public void NothingToSendIsNotSent()
    {
        world.Send(new WebRequest2());

        Assert.Equal((0, 0, 0), (world.Sent.Count, world.Outcomes.Count, world.Front.Waiting));
    }

    static (string, string) Exact(HttpRequest request) =>
        (
            Encoding.ASCII.GetString(request.Body!),
            string.Join('\n', request.Headers.Select(static header => $"{header.Key}: {header.Value}"))
        );
}
