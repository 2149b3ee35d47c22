using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class UserStatusPage
{
    readonly BigCharacterDeckSlot[] CharacterDeckSlots = [new(), new(), new(), new()];
    readonly VL2NumberScrollDirection[] CharacterScoresForRolling;
    readonly Label heading = Title("");
    readonly Widget gains;
    readonly Label TotalEarnedExpLabel = Text("0", Theme.FontSizes.Title, Theme.Stars.GoodTextColor);
    readonly IconLabel ExpBoostMark = Chip("bolt", "STAGECLEAR_EXP_BOOST".UiLocalize(), Theme.BadgeStyles.GoldGradient);
    readonly BoostInfoComponent CostumeStarExpBuffComp = BoostChip.Create();

    public UserStatusPage()
    {
        IsCanSkip = true;
        gains = Row(
            12,
            ExpBoostMark,
            CostumeStarExpBuffComp,
            Row(6, Text("+", Theme.FontSizes.Title, Theme.Stars.GoodTextColor), TotalEarnedExpLabel, SmallText("EXP"))
        );
        CharacterScoresForRolling =
        [
            .. CharacterDeckSlots.Select(static slot => slot.GainedExpLabel.Counting("+{0:N0}")),
        ];
    }

    protected override void Build()
    {
        this.FillVirtualScreen();
        ContinueButton = ResultLayout.CreateNextButton("STAGECLEAR_NEXT", OnClickRightArrow);
        var card = ResultLayout.PageCard(
            Row(0, heading, gains).Spread(ResultLayout.InnerWidth).At(0, 352),
            Row(20, CharacterDeckSlots).At(0, 34),
            Exp.At(0, -316)
        );
        var clip = new Clip("Learn", 0.7, Repeat.Hold).At(0.4, "ExpAnimationEnd");
        for (int i = 0; i < CharacterDeckSlots.Length; i++)
            clip.Scale(CharacterDeckSlots[i], 0.9f, 1, Ease.OutBack, (0.06 * i, 0.06 * i + 0.3));
        Object.Add<AnimationPlayer>().Add(clip);
        Object.With(card, ContinueButton);
    }
}
