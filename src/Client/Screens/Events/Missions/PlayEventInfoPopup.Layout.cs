using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class PlayEventInfoPopup
{
    const float CardWidth = 560;
    const float ContentWidth = CardWidth - 2 * CardPadding;
    const float CardPadding = 36;
    const float PointsFontSize = 120;
    const float RewardSize = 116;
    const float ButtonWidth = (ContentWidth - Theme.Gap) / 2;

    readonly Label CurrentEventScoreLabel = Text("", PointsFontSize);
    readonly Label NextScoreForRewardLabel = new()
    {
        Size = Theme.FontSizes.Input,
        Color = Theme.TextColor,
        Align = TextAlign.Left,
        Width = ContentWidth - RewardSize - 3 * Theme.Gap,
        Overflow = Overflow.GrowVertically,
    };
    readonly Bar progressBar = ProgressBar(ContentWidth - RewardSize - 3 * Theme.Gap, 0);
    readonly RewardRow NextReward = new(RewardSize) { TileFill = SkiaSharp.SKColors.White };
    readonly Row NextStep = Row(Theme.Gap);
    readonly Row CompleteObject = Row(16);
    VL2ButtonDirection PlayButton = null!;
    VL2ButtonDirection bonusButton = null!;

    protected override bool HasFullPageImage => true;

    /// <summary>The star in the middle of the image is visible to the left of the card.</summary>
    protected override float ImageFocus => 1;

    protected override void Build()
    {
        base.Build();
        CurrentEventScoreLabel.MaxWidth = ContentWidth;
        NextStep
            .Sized(ContentWidth, RewardSize + 2 * Theme.Gap)
            .WithBackground(new(0, 0, Theme.Missions.SheetColor, Theme.Cards.BoxRadius))
            .With(Column(14, NextScoreForRewardLabel, progressBar).AlignStart(), NextReward);
        CompleteObject.With(
            new Icon("check", 56, Theme.SuccessColor),
            new Label("EVENT_ALL_STEPS_DONE".UiLocalize())
            {
                Size = Theme.FontSizes.Message,
                Color = Theme.TextColor,
                MaxWidth = ContentWidth - 72,
            }
        );
        bonusButton = CreateButton("EVENT_BONUS", "gift").WithTickerBadge("").OnClick(OnClick_Bonus);
        PlayButton = Button(
                "EVENT_PLAY".UiLocalize(),
                ButtonStyles.Primary,
                ContentWidth,
                Theme.Buttons.MainHeight,
                "play"
            )
            .OnClick(OnClick_Play);
        Object.With(
            PageCard(CardWidth, BodyHeight)
                .With(
                    Column(
                        Theme.Gap,
                        Column(
                            0,
                            Text("EVENT_POINTS".UiLocalize(), color: Theme.SecondaryTextColor),
                            CurrentEventScoreLabel
                        ),
                        NextStep,
                        CompleteObject,
                        Row(Theme.Gap, CreateButton("EVENT_STEPS", "list").OnClick(OnClick_EventList), bonusButton),
                        PlayButton
                    )
                )
                .At((BodyWidth - CardWidth) / 2, -BodyOffset)
        );

        static VL2ButtonDirection CreateButton(string textKey, string icon) =>
            Button(textKey.UiLocalize(), width: ButtonWidth, icon: icon);
    }
}
