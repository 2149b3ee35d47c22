/*
 * Checks the texts of the reward popup, the time at which it closes by itself, and which reward
 * data its loading block passes on. The popup tests move time forward with the fixture and then
 * look at the labels or at IsAlive; they never close the reward popup themselves.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The popup that shows a reward.</summary>
public sealed class RewardPopupTests : IDisposable
{
    readonly PopupFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    [Theory]
    [InlineData(NewCommonRewardPopup.PopupTextType.ToInventory, "REWARD_GET")]
    [InlineData(NewCommonRewardPopup.PopupTextType.ToInbox, "REWARD_DELIVERY")]
    public void The_popup_names_the_location_of_the_reward_and_closes_by_itself(
        NewCommonRewardPopup.PopupTextType type,
        string key
    )
    {
        var popup = NewCommonRewardPopup.Create(new RewardData(), type);
        popup.AppendText("one");
        popup.AppendText("two");
        popup.Open();
        fixture.Advance(0.9);
        var texts = popup
            .Object.FindAllInChildren<Label>(includeInactive: true)
            .Select(static label => label.Text)
            .ToList();
        Assert.Contains($"Title of {key}", texts);
        Assert.Contains($"Text of {key}\none\ntwo", texts);
        fixture.Advance(1.9);
        // 0.9 and 1.9 make 2.8 seconds since opening, and the popup must still be there. The next
        // Advance, with its default length, must be enough to end it.
        Assert.True(popup.IsAlive);
        fixture.Advance();
        Assert.False(popup.IsAlive);
    }

    /// <summary>A click on a star in the popup opens the star's details.</summary>
    [Fact]
    public void The_popup_stays_open_while_details_are_open_inside_it()
    {
        var popup = NewCommonRewardPopup.Create(new RewardData(), NewCommonRewardPopup.PopupTextType.ToInbox);
        var details = fixture.CreatePopup("details");
        popup.Open();
        fixture.Advance(2);
        popup.NestedTrack.Show(details);
        // Five more seconds go well past the moment at which the popup would have closed alone, so
        // only the nested popup can be holding it open.
        fixture.Advance(5);
        Assert.True(details.IsOpen);
        details.Close();
        fixture.Advance();
        Assert.False(popup.IsAlive);
    }

    [Fact]
    public void The_loading_block_prefers_the_reward_data_of_the_caller()
    {
        var known = new RewardData();
        var made = (NewCommonRewardPopupInitData)
            new NewCommonRewardLoadingBlock().MakePopupInitData(
                new NewCommonRewardPopupParam { RewardData = known, RewardBase = new RewardBase() }
            );
        // Compares references, so an equal copy, or data made from RewardBase, would fail.
        Assert.Same(known, made.RewardData);
    }
}
