using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The popup that tells of a reward.</summary>
public sealed class RewardPopupTests : IDisposable
{
    readonly PopupWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(NewCommonRewardPopup.PopupTextType.ToInventory, "REWARD_GET")]
    [InlineData(NewCommonRewardPopup.PopupTextType.ToInbox, "REWARD_DELIVERY")]
    public void ItSaysWhereTheRewardWentAndClosesByItself(NewCommonRewardPopup.PopupTextType type, string key)
    {
        var popup = NewCommonRewardPopup.Create(new RewardData(), type);
        popup.AppendText("one");
        popup.AppendText("two");
        popup.Open();
        world.Pass(0.9);
        var texts = popup.Object.AllBelow<Label>(inactive: true).Select(static label => label.Text).ToList();
        Assert.Contains($"Title of {key}", texts);
        Assert.Contains($"Text of {key}\none\ntwo", texts);
        world.Pass(1.9);
        Assert.True(popup.Alive);
        world.Pass();
        Assert.False(popup.Alive);
    }

    /// <summary>A touch on a star in it opens her page there.</summary>
    [Fact]
    public void ItStaysWhileSomethingIsOpenInIt()
    {
        var (popup, page) = (
            NewCommonRewardPopup.Create(new RewardData(), NewCommonRewardPopup.PopupTextType.ToInbox),
            world.Make("her page")
        );
        popup.Open();
        world.Pass(2);
        popup.NestedTrack.Show(page);
        world.Pass(5);
        Assert.True(page.IsOpen);
        page.Close();
        world.Pass();
        Assert.False(popup.Alive);
    }

    [Fact]
    public void TheLoadingBlockKeepsARewardThatIsKnown()
    {
        var known = new RewardData();
        var made = (NewCommonRewardPopupInitData)
            new NewCommonRewardLoadingBlock().MakePopupInitData(
                new NewCommonRewardPopupParam { RewardData = known, RewardBase = new RewardBase() }
            );
        Assert.Same(known, made.RewardData);
    }
}
