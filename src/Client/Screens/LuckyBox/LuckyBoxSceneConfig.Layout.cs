using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class LuckyBoxSceneConfig
{
    const int BoxCount = 5;
    const float BoxGap = 34;
    const float BoxesOffset = 66;
    const float BottomMargin = 60;
    const float CardHeight = 140;
    const float SpeechWidth = 1040;
    const float CountWidth = 440;
    const float FaceSize = 108;
    const float BarWidth = 340;
    const float CountFontSize = 40;

    readonly Label dialogLabel = new()
    {
        Size = Theme.FontSizes.Message,
        Color = Theme.TextColor,
        Align = TextAlign.Left,
        MaxWidth = SpeechWidth - FaceSize - 100,
    };
    readonly Label remainingCountLabel = Text("", CountFontSize);
    readonly Label remainingTimeLabel = Text("", Theme.FontSizes.Tab);
    readonly Bar remainingTimeProgressBar = ProgressBar(BarWidth, 0);
    readonly StarFaceImage face = new(FaceSize, FaceSize) { Radius = Shape.Round };
    Column remainingTimeSet = null!;
    LuckyBoxSlot[] boxSlots = [];

    protected override void Build()
    {
        // During a quest, the mailbox lists the rewards of the quest as mails. Hide it, so that the player gets them
        // from the box.
        bool isQuest = ScenarioPlayer.Inst is { MainQuestData: not null };
        TopBarItem[] mailbox = isQuest ? [] : [TopBarItem.InBox];
        boxSlots = [.. Enumerable.Range(0, BoxCount).Select(index => new LuckyBoxSlot(index, BoxCount, OnBoxClick))];
        remainingTimeSet = Column(
            10,
            Row(Theme.Gap, SmallText("LUCKYBOX_NEXT".UiLocalize()), remainingTimeLabel),
            remainingTimeProgressBar
        );
        Object.With(
            new NightSky(),
            SceneBackground("Stage/Lobby"),
            new Sparkles(),
            Row(BoxGap, [.. boxSlots]).Named("LuckyBoxes").At(0, -BoxesOffset),
            Row(
                    Theme.Gap,
                    InfoCard(
                            SpeechWidth,
                            Row(
                                Theme.Gap,
                                new Shape(FaceSize, FaceSize, Theme.BoxColor, Shape.Round).With(face),
                                dialogLabel
                            )
                        )
                        .Aligned(Align.Start),
                    InfoCard(CountWidth, remainingCountLabel, remainingTimeSet)
                )
                .Anchored(bottom: BottomMargin),
            new TopFrameComponent("SCENE_LUCKYBOX", [TopBarItem.Gold, TopBarItem.Prism, .. mailbox, TopBarItem.Home])
        );
    }

    static Column InfoCard(float width, params ReadOnlySpan<Component> children) =>
        new Column { Gap = 8 }
            .Padded(Theme.Cards.Padding, 0)
            .Sized(width, CardHeight)
            .WithBackground(new(0, 0, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] })
            .With(children);
}
