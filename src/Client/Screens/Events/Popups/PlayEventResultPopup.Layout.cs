using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class PlayEventResultPopup
{
    const float Width = 1180, Height = 620, Half = Width / 2, LetterSize = 150, EarnedSize = 96, TotalSize = 52, NeededSize = 64, GiftSize = 168, Inwards = 40, NextHeight = 440, NextDown = 14;

    readonly GradeLetter grade = new(LetterSize);
    readonly Label earned = Text("", EarnedSize, Theme.Good), total = Text("", TotalSize), needed = Text("", NeededSize, Theme.Pink), RemainEventEndDateLabel = Small("");
    readonly GiftLine RewardSlot = new(GiftSize) { Plate = SKColors.White };
    VL2NumberScrollDirection EarnedPointLabel = null!, TotalPointLabel = null!, NeedToNextStep = null!;

    protected override void Build()
    {
        (EarnedPointLabel, TotalPointLabel, NeedToNextStep) = (earned.Counting("+{0:N0}"), total.Counting("{0:N0}"), needed.Counting("{0:N0}"));
        var card = new Shape(Width, Height, SKColors.White, Theme.Popups.SheetRadius) { Shadows = [Theme.Popups.SheetShadow] }.With(
            Column(4, Title("EVENT_NAME_INGAME".UiLocalize()), grade, earned, Row(14, Small("EVENT_POINTS".UiLocalize()), total)).At(-Half / 2, 10),
            new Shape(Half - 2 * Inwards, NextHeight, Theme.Box, Theme.Cards.Radius).With(
                Column(14, Small("EVENT_NEXT_GIFT_TITLE".UiLocalize()), RewardSlot, needed, Small("EVENT_TO_GO".UiLocalize()))).At(Half / 2 - 6, -NextDown),
            RemainEventEndDateLabel.Inside(right: Inwards + 14, bottom: 26)).Topped(Disc("star", Theme.Go));
        CloseButton(card).Then(Close);
        Dress(card);
    }
}
