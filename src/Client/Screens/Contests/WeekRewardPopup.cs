using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Tells how far the player came last week, and hands over what that earned, one gift after the other.
/// </summary>
public abstract class WeekRewardPopup : ContestPopup
{
    const float PlaceSize = 120;
    const float GiftGap = 20;
    const int Gifts = 5;

    readonly PlaceLabel place = new(PlaceSize, Theme.Pink);
    readonly MissionRewardSlot[] slots = [.. Enumerable.Range(0, Gifts).Select(static _ => new MissionRewardSlot())];
    readonly Row gifts = Row(GiftGap);
    IReadOnlyList<RewardData> rewards = [];
    bool clickedConfirm;

    /// <summary>Between the place and the gifts.</summary>
    protected Row More { get; } = Row(Theme.ListGap);

    public void OnClickConfirm()
    {
        if (clickedConfirm)
            return;
        NestedTrack.ShowGifts(rewards, NewCommonRewardPopup.PopupTextType.ToInventory);
        clickedConfirm = true;
    }

    protected override void Build() =>
        Dress(
            PopupCard(
                "gift",
                Title("CONTESTS_LAST_WEEK".UiLocalize()),
                place,
                More,
                gifts.With(slots),
                Button("CONTESTS_TAKE".UiLocalize(), Look.Go, Theme.Popups.ButtonWidth).Then(OnClickConfirm)
            )
        );

    protected void Show(int ranking, IEnumerable<RewardData> earned)
    {
        rewards = [.. earned];
        place.Show(ranking);
        for (int i = 0; i < slots.Length; i++)
        {
            slots[i].Object.Active = i < rewards.Count;
            if (i < rewards.Count)
                slots[i].OnPropertyChanged(rewards[i]);
        }
        gifts.Object.Active = rewards.Count > 0;
    }

    protected override void Frame()
    {
        if (clickedConfirm && !NestedTrack.Running)
            Close();
    }
}
