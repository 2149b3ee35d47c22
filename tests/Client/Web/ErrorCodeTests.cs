using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class ErrorCodeTests : IDisposable
{
    readonly ServerWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>What is shown, then what its button does.</summary>
    [Theory]
    [InlineData("SVC.00005", "clear|Network Error: Invalid request... (43)", "restart")]
    [InlineData("SVC.00007", "", "")]
    [InlineData("SVC.00010", "clear|Network Error: Invalid request... (43)", "quit")]
    [InlineData("SVC.00021", "update", "")]
    [InlineData("SVC.01003", "NOT_ENOUGH_STAMINA", "game.getStaminaInfo")]
    [InlineData("SVC.01032", "NOT_USE_NICKNAME_2", "")]
    [InlineData("SVC.01033", "NOT_USE_NICKNAME_2", "")]
    [InlineData("SVC.01034", ": ", "game.getRegionCountList")]
    [InlineData("SVC.01043", "ADVENTURE_SEASON_JUST_CLOSE_NOTICE", "scene 54")]
    [InlineData("SVC.01044", "no more gift~ T.T", "")]
    [InlineData("SVC.05001", "ALERT_COMMON_EXCEED", "")]
    [InlineData("SVC.05008", "SOCIAL_ALERT_ALREADY_ALLOWED", "user.getFriendList")]
    [InlineData("SVC.05009", "SOCIAL_ALERT_ALREADY_CANCELED", "")]
    [InlineData("SVC.07004", "COUPON_FAIL_4", "")]
    [InlineData("SVC.07107", "GHOSTPVP_POPUP_TRY_COUNT_EXCEED", "")]
    [InlineData("AUTH.00003", "ERROR_INVALID_TOKEN", "restart")]
    [InlineData("SVC.99999", "clear|Network Error: Invalid request... (43)", "restart")]
    public void EachErrorHasItsMessage(string code, string shown, string then)
    {
        VL2Settings.ServerType = GameDefine.ServerType.LIVE;
        world.Answers[WebProtocol.getItemInvenList] = code;

        world.Send(new WebRequest2().getItemInvenList());
        Assert.Equal(shown, string.Join('|', world.Front.Shown));
        world.Front.Shown.Clear();
        world.Press();

        var asked = world.Sent.Count > 1 ? world.Body(1).Split('"')[5] : "";
        Assert.Equal(then, asked + string.Join('|', world.Front.Shown));
    }

    /// <summary>
    /// A second message would close the first one unread. An old login, for instance, refuses all that travels
    /// together.
    /// </summary>
    [Theory]
    [InlineData("AUTH.00001", "AUTH.00001", "AUTH.00001", "ERROR_INVALID_TOKEN")]
    [InlineData("SVC.01003", "SVC.02005", "SVC.01022", "NOT_ENOUGH_STAMINA")]
    [InlineData("SVC.01003", "AUTH.00003", "SVC.00007", "ERROR_INVALID_TOKEN")]
    [InlineData("SVC.99999", "SVC.00021", "SVC.00010", "update")]
    public void OnlyTheGravestErrorIsShown(string first, string second, string third, string shown)
    {
        (
            world.Answers[WebProtocol.getGameAsset],
            world.Answers[WebProtocol.getStaminaInfo],
            world.Answers[WebProtocol.getItemInvenList]
        ) = (first, second, third);

        world.Send(new WebRequest2().getGameAsset().getStaminaInfo().getItemInvenList());

        Assert.Equal([shown], world.Front.Shown);
        Assert.Equal(["failed"], world.Outcomes);
    }

    [Fact]
    public void TestersSeeMore()
    {
        world.Answers[WebProtocol.getItemInvenList] = "SVC.99999";

        world.Send(new WebRequest2().getItemInvenList());

        Assert.EndsWith("(43)\nProtocol: getItemInvenList\nCode: SVC.99999\nMessage: No.", world.Front.Shown[^1]);
    }

    [Fact]
    public void TheServersOwnTableGoesFirst()
    {
        WebResponseProcessor.svcPopupStringsMapper = new OwnTable();
        world.Answers[WebProtocol.getItemInvenList] = "SVC.01003";

        world.Send(new WebRequest2().getItemInvenList());
        world.Press();

        Assert.Equal("OWN_SVC.01003", world.Front.Shown.Single());
        Assert.Single(world.Sent);
    }

    sealed class OwnTable : ISvcPopupStringsMapper
    {
        public string GetPopupStringKey(string errorId) => $"OWN_{errorId}";
    }
}
