using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class PlayEventInfoPopup
{
    const float PointSize = 120;
    const float WayWidth = 640;
    const float GiftSize = 132;
    const float ButtonWidth = 300;
    const float PlayWidth = 420;

    readonly Label CurrentEventScoreLabel = Text("", PointSize);
    readonly Label NextScoreForRewardLabel = Text("", Theme.Text.Body, Theme.SoftInk);
    readonly Bar way = Progress(WayWidth, 0);
    readonly GiftLine NextReward = new(GiftSize);
    readonly Row NextStep = Row(Theme.Gap * 2);
    readonly Row CompleteObject = Row(16);
    VL2ButtonDirection PlayButton = null!;
    VL2ButtonDirection bonusButton = null!;

    protected override void Build()
    {
        base.Build();
        NextStep.With(Column(14, NextScoreForRewardLabel, way), NextReward);
        CompleteObject.With(
            new Icon("check", 56, Theme.Good),
            Text("EVENT_ALL_STEPS_DONE".UiLocalize(), Theme.Text.Title)
        );
        bonusButton = Button(
                "EVENT_BONUS".UiLocalize(),
                width: ButtonWidth,
                height: Theme.Buttons.MainHeight,
                icon: "gift"
            )
            .Ticked("");
        PlayButton = Button("EVENT_PLAY".UiLocalize(), Look.Go, PlayWidth, Theme.Buttons.MainHeight, "play")
            .Then(OnClick_Play);
        Object.With(
            Plate(BodyWidth, BodyHeight)
                .With(
                    Column(
                        Theme.Gap,
                        Small("EVENT_POINTS".UiLocalize()),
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
                                .Then(OnClick_EventList),
                            bonusButton.Then(OnClick_Bonus),
                            PlayButton
                        )
                    )
                )
                .At(0, -BodyDown)
        );
    }
}
