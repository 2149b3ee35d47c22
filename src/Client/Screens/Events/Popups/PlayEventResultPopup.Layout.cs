using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class PlayEventResultPopup
{
    const float Width = 1180;
    const float Height = 620;
    const float Half = Width / 2;
    const float LetterSize = 150;
    const float EarnedSize = 96;
    const float TotalSize = 52;
    const float NeededSize = 64;
    const float GiftSize = 168;
    const float Inwards = 40;
    const float NextHeight = 440;
    const float NextDown = 14;

    readonly GradeLetter grade = new(LetterSize);
    readonly Label earned = Text("", EarnedSize, Theme.Good);
    readonly Label total = Text("", TotalSize);
    readonly Label needed = Text("", NeededSize, Theme.Pink);
    readonly Label RemainEventEndDateLabel = Small("");
    readonly GiftLine RewardSlot = new(GiftSize) { Plate = SKColors.White };
    VL2NumberScrollDirection EarnedPointLabel = null!;
    VL2NumberScrollDirection TotalPointLabel = null!;
    VL2NumberScrollDirection NeedToNextStep = null!;

    protected override void Build()
    {
        (EarnedPointLabel, TotalPointLabel, NeedToNextStep) = (
            earned.Counting("+{0:N0}"),
            total.Counting("{0:N0}"),
            needed.Counting("{0:N0}")
        );
        var card = new Shape(Width, Height, SKColors.White, Theme.Popups.SheetRadius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        }
            .With(
                Column(
                        4,
                        Title("EVENT_NAME_INGAME".UiLocalize()),
                        grade,
                        earned,
                        Row(14, Small("EVENT_POINTS".UiLocalize()), total)
                    )
                    .At(-Half / 2, 10),
                new Shape(Half - 2 * Inwards, NextHeight, Theme.Box, Theme.Cards.Radius)
                    .With(
                        Column(
                            14,
                            Small("EVENT_NEXT_GIFT_TITLE".UiLocalize()),
                            RewardSlot,
                            needed,
                            Small("EVENT_TO_GO".UiLocalize())
                        )
                    )
                    .At(Half / 2 - 6, -NextDown),
                RemainEventEndDateLabel.Inside(right: Inwards + 14, bottom: 26)
            )
            .Topped(Disc("star", Theme.Go));
        CloseButton(card).Then(Close);
        Dress(card);
    }
}
