using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class ErrorCodeTests : IDisposable
{
    readonly ServerFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// Each row has an error code, what the game shows, and what the button of the message does. The 43 in some
    /// messages is the ID of the command that failed. The codes are literals, so that the test notices if a constant
    /// changes.
    /// </summary>
    [Theory]
    [InlineData("SVC.00005", "clear|Network Error: Invalid request... (43)", "restart")]
    [InlineData("SVC.00007", "", "")]
    [InlineData("SVC.00010", "clear|Network Error: Invalid request... (43)", "quit")]
    [InlineData("SVC.00021", "update", "")]
    [InlineData("SVC.01003", "NOT_ENOUGH_STAMINA", "game.getStaminaInfo")]
    [InlineData("SVC.01032", "NOT_USE_NICKNAME_2", "")]
    [InlineData("SVC.01033", "NOT_USE_NICKNAME_2", "")]
    [InlineData("SVC.01034", ": ", "game.getRegionCountList")]
    [InlineData("SVC.01043", "ADVENTURE_SEASON_JUST_CLOSE_NOTICE", "scene 54")] // The list of seasons.
    [InlineData("SVC.01044", "no more gift~ T.T", "")]
    [InlineData("SVC.05001", "ALERT_COMMON_EXCEED", "")]
    [InlineData("SVC.05008", "SOCIAL_ALERT_ALREADY_ALLOWED", "user.getFriendList")]
    [InlineData("SVC.05009", "SOCIAL_ALERT_ALREADY_CANCELED", "")]
    [InlineData("SVC.07004", "COUPON_FAIL_4", "")]
    [InlineData("SVC.07107", "GHOSTPVP_POPUP_TRY_COUNT_EXCEED", "")]
    [InlineData("AUTH.00003", "ERROR_INVALID_TOKEN", "restart")]
    [InlineData("SVC.99999", "clear|Network Error: Invalid request... (43)", "restart")]
    public void Each_error_shows_its_own_message(string code, string shown, string buttonAction)
    {
        VL2Settings.ServerType = GameDefine.ServerType.LIVE;
        fixture.Replies[WebProtocol.getItemInvenList] = code;

        fixture.Send(new WebRequest2().getItemInvenList());
        Assert.Equal(shown, string.Join('|', fixture.UI.Shown));
        fixture.UI.Shown.Clear();
        fixture.PressButton();

        string sentMethod = fixture.Sent.Count > 1 ? fixture.GetCommands(1).Single().Split('[')[0] : "";
        Assert.Equal(buttonAction, sentMethod + string.Join('|', fixture.UI.Shown));
    }

    /// <summary>
    /// A second message would close the first one before the player has read it. Often, all commands of a request fail
    /// for the same reason, for example because the session has expired.
    /// </summary>
    [Theory]
    [InlineData(ErrorCodes.LoginRequired, ErrorCodes.LoginRequired, ErrorCodes.LoginRequired, "ERROR_INVALID_TOKEN")]
    [InlineData(ErrorCodes.NoStamina, ErrorCodes.Ignored, ErrorCodes.WrongTransferCode, "NOT_ENOUGH_STAMINA")]
    [InlineData(ErrorCodes.NoStamina, "AUTH.00003", ErrorCodes.NotAvailable, "ERROR_INVALID_TOKEN")]
    [InlineData("SVC.99999", ErrorCodes.UpdateRequired, ErrorCodes.QuitRequired, "update")]
    public void Only_the_most_severe_error_is_shown(string first, string second, string third, string shown)
    {
        fixture.Replies[WebProtocol.getGameAsset] = first;
        fixture.Replies[WebProtocol.getStaminaInfo] = second;
        fixture.Replies[WebProtocol.getItemInvenList] = third;

        fixture.Send(new WebRequest2().getGameAsset().getStaminaInfo().getItemInvenList());

        Assert.Equal([shown], fixture.UI.Shown);
        Assert.Equal(["failed"], fixture.Outcomes);
    }

    [Fact]
    public void Test_servers_show_the_details_of_errors()
    {
        fixture.Replies[WebProtocol.getItemInvenList] = "SVC.99999";

        fixture.Send(new WebRequest2().getItemInvenList());

        Assert.EndsWith("(43)\nProtocol: getItemInvenList\nCode: SVC.99999\nMessage: No.", fixture.UI.Shown[^1]);
    }

    [Fact]
    public void Messages_of_the_tables_take_precedence()
    {
        WebResponseProcessor.svcPopupStringsMapper = new CustomMessages();
        fixture.Replies[WebProtocol.getItemInvenList] = ErrorCodes.NoStamina;

        fixture.Send(new WebRequest2().getItemInvenList());
        fixture.PressButton();

        Assert.Equal("OWN_SVC.01003", fixture.UI.Shown.Single());
        Assert.Single(fixture.Sent);
    }

    sealed class CustomMessages : ISvcPopupStringsMapper
    {
        public string GetPopupStringKey(string errorId) => $"OWN_{errorId}";
    }
}
