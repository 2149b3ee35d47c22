using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class PlayEventResultPopup
{
    const float Width = 1180;
    const float Height = 620;
    const float HalfWidth = Width / 2;
    const float GradeSize = 150;
    const float EarnedSize = 96;
    const float TotalSize = 52;
    const float NeededSize = 64;
    const float RewardSize = 168;
    const float Padding = 40;
    const float NextRewardHeight = 440;
    const float NextRewardOffset = 14;

    static readonly Gradient stageGradient = new(200, (0, Theme.LightNight), (1, Theme.Rgb(0xc2407f)));

    /// <summary>Fill of the card. It is dark behind the round corners of the colored half.</summary>
    static readonly Gradient cardGradient = new(
        90,
        (0, Theme.Night),
        (Theme.Popups.SheetRadius / Width, Theme.Night),
        (Theme.Popups.SheetRadius / Width, SKColors.White)
    );

    readonly ClassLetter classLetter = new(GradeSize);
    readonly Label earned = Text("", EarnedSize, SKColors.White);
    readonly Label total = Text("", TotalSize, SKColors.White);
    readonly Label needed = Text("", NeededSize, Theme.TextColors.Pink);
    readonly Label RemainEventEndDateLabel = SmallText("");
    readonly RewardRow RewardSlot = new(RewardSize) { TileFill = SKColors.White };
    VL2NumberScrollDirection EarnedPointLabel = null!;
    VL2NumberScrollDirection TotalPointLabel = null!;
    VL2NumberScrollDirection NeedToNextStep = null!;

    protected override void Build()
    {
        EarnedPointLabel = earned.Counting("+{0:N0}");
        TotalPointLabel = total.Counting("{0:N0}");
        NeedToNextStep = needed.Counting("{0:N0}");
        var card = new Shape(Width, Height, cardGradient, Theme.Popups.SheetRadius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        }
            .With(
                new Shape(HalfWidth, Height, stageGradient, Theme.Popups.SheetRadius)
                {
                    RoundedCorners = Corners.TopLeft | Corners.BottomLeft,
                }
                    .With(
                        Column(
                            4,
                            Title("EVENT_NAME_INGAME".UiLocalize(), SKColors.White),
                            classLetter,
                            earned,
                            Row(14, SmallText("EVENT_POINTS".UiLocalize(), Theme.White(0xd0)), total)
                        )
                    )
                    .At(-HalfWidth / 2, 0),
                new Shape(HalfWidth - 2 * Padding, NextRewardHeight, Theme.BoxColor, Theme.Cards.Radius)
                    .With(
                        Column(
                            14,
                            SmallText("EVENT_NEXT_GIFT_TITLE".UiLocalize()),
                            RewardSlot,
                            needed,
                            SmallText("EVENT_TO_GO".UiLocalize())
                        )
                    )
                    .At(HalfWidth / 2 - 6, -NextRewardOffset),
                RemainEventEndDateLabel.AnchoredInParent(right: Padding + 14, bottom: 26)
            )
            .WithPopupIcon(PopupIcon("star", Theme.PrimaryGradient));
        CloseButton(card).OnClick(Close);
        SetContent(card);
    }
}
