/*
 * Checks what a component hears after its request, and which commands a request sends. A test
 * queues commands on a WebRequest2 and hands it to the ServerWorld or to Ask. With Ask, it calls
 * Step before it looks at the callback's list.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class AskingTests : IDisposable
{
    readonly ServerWorld world = ServerWorld.WithTables();
    readonly Component asking = Template.Create<Widget>();
    readonly List<bool> heard = [];

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData("""{"status":true}""", true, "")]
    [InlineData("""{"status":false}""", false, "PURCHASE_REFUSED")]
    [InlineData("SVC.01022", false, "TRANSFER_WRONG_CODE")]
    public void TheFirstCommandIsGrantedOrNot(string answer, bool isGranted, string told)
    {
        // Only sellStaff gets an answer of its own. The callback must still be called just once
        // for both commands.
        world.Answers[WebProtocol.sellStaff] = answer;

        new WebRequest2().sellStaff([]).getItemInvenList().Ask(asking, heard.Add, refusal: "PURCHASE_REFUSED");
        world.Step();

        Assert.Equal([isGranted], heard);
        Assert.Equal(told, string.Join(' ', world.Front.Shown));
    }

    [Fact]
    public void WhoeverIsGoneHearsNothing()
    {
        // Destroyed and stepped before Ask, so the request starts with a component that is already
        // gone.
        asking.Object.Destroy();
        world.Step();

        new WebRequest2().sellStaff([]).Ask(asking, heard.Add);
        world.Step();

        Assert.Empty(heard);
    }

    [Fact]
    public void TwoRequestsDoNotMix()
    {
        // Built before the other request is sent, so commands kept in shared state would show up
        // in the wrong request.
        var later = new WebRequest2().getMailCount();

        world.Send(new WebRequest2().getItemInvenList());
        world.Send(later);

        Assert.Equal(
            ["game.getItemInvenList", "mail.getMailCount"],
            [.. Enumerable.Range(0, 2).Select(request => world.Commands(request).Single().Split('[')[0])]
        );
    }

    [Theory]
    [InlineData(RewardType.RT_STAMINA, "getStaminaInfo")]
    [InlineData(RewardType.RT_CHARACTER_DETAIL, "getCharacterInvenList")]
    [InlineData(RewardType.RT_STAFF, "getStaffInvenList")]
    public void AGiftIsAskedForWhereItIsKept(RewardType kind, string command)
    {
        world.Send(new WebRequest2().getHoldings(kind, kind));

        // The kind is passed twice, but its command may be sent only once.
        Assert.Single(world.Commands(), sent => sent.Contains($".{command}[", StringComparison.Ordinal));
    }
}
