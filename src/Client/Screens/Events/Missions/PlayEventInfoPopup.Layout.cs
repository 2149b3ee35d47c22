using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class PlayEventInfoPopup
{
    const float PointsFontSize = 120;
    const float ProgressWidth = 640;
    const float RewardSize = 132;
    const float ButtonWidth = 300;
    const float PlayWidth = 420;

    readonly Label CurrentEventScoreLabel = Text("", PointsFontSize);
    readonly Label NextScoreForRewardLabel = Text("", Theme.FontSizes.Body, Theme.SecondaryTextColor);
    readonly Bar progressBar = ProgressBar(ProgressWidth, 0);
    readonly RewardRow NextReward = new(RewardSize);
    readonly Row NextStep = Row(Theme.Gap * 2);
    readonly Row CompleteObject = Row(16);
    VL2ButtonDirection PlayButton = null!;
    VL2ButtonDirection bonusButton = null!;

    protected override void Build()
    {
        base.Build();
        NextStep.With(Column(14, NextScoreForRewardLabel, progressBar), NextReward);
        CompleteObject.With(
            new Icon("check", 56, Theme.SuccessColor),
            Text("EVENT_ALL_STEPS_DONE".UiLocalize(), Theme.FontSizes.Title)
        );
        bonusButton = Button(
                "EVENT_BONUS".UiLocalize(),
                width: ButtonWidth,
                height: Theme.Buttons.MainHeight,
                icon: "gift"
            )
            .WithTickerBadge("");
        PlayButton = Button(
                "EVENT_PLAY".UiLocalize(),
                ButtonStyles.Primary,
                PlayWidth,
                Theme.Buttons.MainHeight,
                "play"
            )
            .OnClick(OnClick_Play);
        Object.With(
            PageCard(BodyWidth, BodyHeight)
                .With(
                    Column(
                        Theme.Gap,
                        SmallText("EVENT_POINTS".UiLocalize()),
                        CurrentEventScoreLabel,
                        new Widget().Sized(1, 10),
                        NextStep,
                        CompleteObject,
                        new Widget().Sized(1, 24),
                        Row(
                            Theme.Gap,
                            Button(
                                    "EVENT_STEPS".UiLocalize(),
                                    width: ButtonWidth,
                                    height: Theme.Buttons.MainHeight,
                                    icon: "list"
                                )
                                .OnClick(OnClick_EventList),
                            bonusButton.OnClick(OnClick_Bonus),
                            PlayButton
                        )
                    )
                )
                .At(0, -BodyOffset)
        );
    }
}
