/*
 * Subclasses call Show to store the rewards and fill the card. The button then passes them to the
 * nested popup track, and Frame watches that track to close this popup when it has finished.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows the player's rank of last week. When the player confirms it, shows the rewards one after the other.
/// </summary>
public abstract class WeekRewardPopup : ContestPopup
{
    const float RankSize = 120;
    const float RewardGap = 20;
    const int MaxRewards = 5;

    readonly RankLabel rankLabel = new(RankSize, Theme.Pink);
    readonly RewardRow rewardRow = new() { Gap = RewardGap };
    IReadOnlyList<RewardData> rewards = [];
    bool clickedConfirm;

    /// <summary>Additional information between the rank and the rewards.</summary>
    protected Row Details { get; } = Row(Theme.ListGap);

    public void OnClickConfirm()
    {
        // Further clicks must not show the same rewards again.
        if (clickedConfirm)
            return;
        NestedTrack.ShowRewards(rewards, NewCommonRewardPopup.PopupTextType.ToInventory);
        clickedConfirm = true;
    }

    protected override void Build() =>
        SetContent(
            PopupCard(
                "gift",
                Title("CONTESTS_LAST_WEEK".UiLocalize()),
                rankLabel,
                Details,
                rewardRow,
                Button("CONTESTS_TAKE".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth)
                    .OnClick(OnClickConfirm)
            )
        );

    protected void Show(int rank, IEnumerable<RewardData> earnedRewards)
    {
        rewards = [.. earnedRewards];
        rankLabel.Show(rank);
        // The card displays at most five rewards, but confirming passes on the whole list: of
        // seven, five appear here and seven afterwards.
        rewardRow.Show(rewards.Take(MaxRewards));
        rewardRow.Object.Active = rewards.Count > 0;
    }

    protected override void Frame()
    {
        // The flag is needed because the track may also be idle before the click, which would
        // close the popup too early.
        if (clickedConfirm && !NestedTrack.Running)
            Close();
    }
}
