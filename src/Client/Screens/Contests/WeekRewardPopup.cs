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
    readonly MissionRewardSlot[] rewardRow =
    [
        .. Enumerable.Range(0, MaxRewards).Select(static _ => new MissionRewardSlot()),
    ];
    readonly Row gifts = Row(RewardGap);
    IReadOnlyList<RewardData> rewards = [];
    bool clickedConfirm;

    /// <summary>Additional information between the rank and the rewards.</summary>
    protected Row Details { get; } = Row(Theme.ListGap);

    public void OnClickConfirm()
    {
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
                gifts.With(rewardRow),
                Button("CONTESTS_TAKE".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth)
                    .OnClick(OnClickConfirm)
            )
        );

    protected void Show(int rank, IEnumerable<RewardData> earnedRewards)
    {
        rewards = [.. earnedRewards];
        rankLabel.Show(rank);
        for (int i = 0; i < rewardRow.Length; i++)
        {
            rewardRow[i].Object.Active = i < rewards.Count;
            if (i < rewards.Count)
                rewardRow[i].OnPropertyChanged(rewards[i]);
        }
        gifts.Object.Active = rewards.Count > 0;
    }

    protected override void Frame()
    {
        if (clickedConfirm && !NestedTrack.Running)
            Close();
    }
}
