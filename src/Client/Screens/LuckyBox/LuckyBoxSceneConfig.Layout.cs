using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class LuckyBoxSceneConfig
{
    const int BoxCount = 5;
    const float BoxGap = 34;
    const float BoxesDown = 66;
    const float Bottom = 60;
    const float LineHeight = 140;
    const float SpeechWidth = 1040;
    const float CountWidth = 440;
    const float Face = 108;
    const float BarWidth = 340;
    const float CountSize = 40;

    readonly Label dialogLabel = new()
    {
        Size = Theme.Text.Message,
        Color = Theme.Ink,
        Align = TextAlign.Left,
        MaxWidth = SpeechWidth - Face - 100,
    };
    readonly Label remainingCountLabel = Text("", CountSize);
    readonly Label remainingTimeLabel = Text("", Theme.Text.Tab);
    readonly Bar remainingTimeProgressBar = Progress(BarWidth, 0);
    readonly StarPicture face = new(Face, Face) { Radius = Shape.Round };
    Column remainingTimeSet = null!;
    LuckyBoxSlot[] boxSlots = [];

    protected override void Build()
    {
        TopPart[] mailbox = ScenarioPlayer.Inst is { MainQuestData: not null } ? [] : [TopPart.InBox]; // a story's box would be in there already
        boxSlots = [.. Enumerable.Range(0, BoxCount).Select(place => new LuckyBoxSlot(place, BoxCount, OnBoxClick))];
        remainingTimeSet = Column(
            10,
            Row(Theme.Gap, Small("LUCKYBOX_NEXT".UiLocalize()), remainingTimeLabel),
            remainingTimeProgressBar
        );
        Object.With(
            new NightSky(),
            Scenery("Stage/Lobby"),
            new Sparkles(),
            Row(BoxGap, [.. boxSlots]).Named("LuckyBoxes").At(0, -BoxesDown),
            Row(
                    Theme.Gap,
                    Plate(
                            SpeechWidth,
                            Row(Theme.Gap, new Shape(Face, Face, Theme.Box, Shape.Round).With(face), dialogLabel)
                        )
                        .Aligned(Align.Start),
                    Plate(CountWidth, remainingCountLabel, remainingTimeSet)
                )
                .Hung(bottom: Bottom),
            new TopFrameComponent("SCENE_LUCKYBOX", [TopPart.Gold, TopPart.Prism, .. mailbox, TopPart.Home])
        );
    }

    static Column Plate(float width, params ReadOnlySpan<Component> children) =>
        new Column { Gap = 8 }
            .Padded(Theme.Cards.Padding, 0)
            .Sized(width, LineHeight)
            .On(new(0, 0, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] })
            .With(children);
}
