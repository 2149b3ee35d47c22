using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class StageClearRewardPopup
{
    const int MostSlots = 6;

    readonly Row gold = Row(16);
    readonly VL2NumberScrollDirection GoldLabel = new Label { Size = 72, Color = Theme.Ink }.Counting("{0:N0}");
    readonly MissionRewardSlot[] RewardSlots =
    [
        .. Enumerable.Range(0, MostSlots).Select(static _ => new MissionRewardSlot()),
    ];
    BoostInfoComponent CostumeBuffInfoComp = null!;
    VL2ButtonDirection OKButton = null!;
    Row gifts = null!;

    protected override void Build()
    {
        CostumeBuffInfoComp = BoostChip.Make();
        OKButton = Button("STAGECLEAR_OK".UiLocalize(), Look.Go, Theme.Popups.ButtonWidth).Then(Close);
        Dress(
            PopupCard(
                "gift",
                Title("STAGECLEAR_REWARDS".UiLocalize()),
                gold.With(Dot("G", Theme.Gold, 60), GoldLabel, CostumeBuffInfoComp),
                gifts = new Row { Gap = 14, Height = Theme.Marks.Gift }.With(RewardSlots),
                new Row { Height = Theme.Buttons.Height + 12 }.With(OKButton)
            )
        );
        foreach (var slot in RewardSlots)
            slot.Object.Active = false;
        OKButton.SetActive(false);
    }
}
