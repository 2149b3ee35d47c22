/*
 * Sends requests through the scripted server of ServerFixture and checks what the caller gets back
 * and what was sent. A test sets the replies first, then sends, then runs frames with Step,
 * because results arrive only while frames run.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class SendWithReplyTests : IDisposable
{
    readonly ServerFixture fixture = ServerFixture.WithTables();
    readonly Component owner = Template.Create<Widget>();
    readonly List<bool> results = [];

    public void Dispose() => fixture.Dispose();

    [Theory]
    [InlineData("""{"status":true}""", true, "")]
    [InlineData("""{"status":false}""", false, "PURCHASE_REFUSED")]
    [InlineData(ErrorCodes.WrongTransferCode, false, "TRANSFER_WRONG_CODE")]
    public void The_caller_learns_whether_the_first_command_has_succeeded(string reply, bool isSuccessful, string shown)
    {
        fixture.Replies[WebProtocol.sellStaff] = reply;

        // getItemInvenList has no scripted reply, so it gets an empty result without a status.
        // Exactly one value in results shows that only sellStaff decides the outcome.
        new WebRequest2()
            .sellStaff([])
            .getItemInvenList()
            .SendWithReply(owner, results.Add, rejectedPopupKey: "PURCHASE_REFUSED");
        fixture.Step();

        Assert.Equal([isSuccessful], results);
        // An error code brings up its own message in place of rejectedPopupKey.
        Assert.Equal(shown, string.Join(' ', fixture.UI.Shown));
    }

    [Fact]
    public void A_destroyed_component_receives_no_result()
    {
        owner.Object.Destroy();
        fixture.Step();

        new WebRequest2().sellStaff([]).SendWithReply(owner, results.Add);
        fixture.Step();

        Assert.Empty(results);
    }

    [Fact]
    public void Each_request_contains_only_its_own_commands()
    {
        // Created before the other request is sent, so commands kept in common would end up in
        // both.
        var later = new WebRequest2().getMailCount();

        fixture.Send(new WebRequest2().getItemInvenList());
        fixture.Send(later);

        Assert.Equal(
            ["game.getItemInvenList", "mail.getMailCount"],
            [.. Enumerable.Range(0, 2).Select(request => fixture.GetCommands(request).Single().Split('[')[0])]
        );
    }

    [Theory]
    [InlineData(RewardType.RT_STAMINA, "getStaminaInfo")]
    [InlineData(RewardType.RT_CHARACTER_DETAIL, "getCharacterInvenList")]
    [InlineData(RewardType.RT_STAFF, "getStaffInvenList")]
    public void Each_type_of_reward_reloads_its_data_with_a_single_command(RewardType type, string command)
    {
        fixture.Send(new WebRequest2().getHoldings(type, type));

        // The dot and bracket delimit the whole name. The type is passed twice, yet one command
        // must go out.
        Assert.Single(fixture.GetCommands(), sent => sent.Contains($".{command}[", StringComparison.Ordinal));
    }
}
