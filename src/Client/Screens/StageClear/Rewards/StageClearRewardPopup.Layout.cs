using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class StageClearRewardPopup
{
    const int MaxRewards = 6;

    readonly Row goldRow = Row(16);
    readonly VL2NumberScrollDirection GoldLabel = new Label { Size = 72, Color = Theme.TextColor }.Counting("{0:N0}");
    readonly MissionRewardSlot[] RewardSlots =
    [
        .. Enumerable.Range(0, MaxRewards).Select(static _ => new MissionRewardSlot()),
    ];
    BoostInfoComponent CostumeBuffInfoComp = null!;
    VL2ButtonDirection OKButton = null!;
    Row rewardRow = null!;

    protected override void Build()
    {
        CostumeBuffInfoComp = BoostChip.Create();
        OKButton = Button("STAGECLEAR_OK".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth).OnClick(Close);
        rewardRow = new Row { Gap = 14, Height = Theme.BadgeStyles.RewardSize }.With(RewardSlots);
        SetContent(
            PopupCard(
                "gift",
                Title("STAGECLEAR_REWARDS".UiLocalize()),
                goldRow.With(RoundIcon("G", Theme.Gold, 60), GoldLabel, CostumeBuffInfoComp),
                rewardRow,
                new Row { Height = Theme.Buttons.Height + 12 }.With(OKButton)
            )
        );
        foreach (var slot in RewardSlots)
            slot.Object.Active = false;
        OKButton.SetActive(false);
    }
}
