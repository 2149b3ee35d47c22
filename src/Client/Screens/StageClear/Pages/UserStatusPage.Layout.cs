using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class UserStatusPage
{
    readonly BigCharacterDeckSlot[] CharacterDeckSlots = [new(), new(), new(), new()];
    readonly VL2NumberScrollDirection[] CharacterScoresForRolling;
    readonly Label heading = Title("");
    readonly Widget gains;
    readonly Label TotalEarnedExpLabel = Text("0", Theme.Text.Title, Theme.Stars.GoodInk);
    readonly Mark ExpBoostMark = Chip("bolt", "STAGECLEAR_EXP_BOOST".UiLocalize(), Theme.Marks.Honour);
    readonly BoostInfoComponent CostumeStarExpBuffComp = BoostChip.Make();

    public UserStatusPage()
    {
        IsCanSkip = true;
        gains = Row(
            12,
            ExpBoostMark,
            CostumeStarExpBuffComp,
            Row(6, Text("+", Theme.Text.Title, Theme.Stars.GoodInk), TotalEarnedExpLabel, Small("EXP"))
        );
        CharacterScoresForRolling = [.. CharacterDeckSlots.Select(static slot => slot.Gained.Counting("+{0:N0}"))];
    }

    protected override void Build()
    {
        this.Field();
        WayButton = ResultLook.Way("STAGECLEAR_NEXT", OnClickRightArrow);
        var card = ResultLook.PageCard(
            Row(0, heading, gains).Spread(ResultLook.InnerWidth).At(0, 352),
            Row(20, CharacterDeckSlots).At(0, 34),
            Exp.At(0, -316)
        );
        var show = new Clip("Learn", 0.7, Repeat.Hold).At(0.4, "ExpAnimationEnd");
        for (int i = 0; i < CharacterDeckSlots.Length; i++)
            show.Scale(CharacterDeckSlots[i], 0.9f, 1, Ease.OutBack, (0.06 * i, 0.06 * i + 0.3));
        Object.Add<ClipPlayer>().Add(show);
        Object.With(card, WayButton);
    }
}
