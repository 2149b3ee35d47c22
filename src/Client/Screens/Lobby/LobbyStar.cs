using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Shows the player's main star in the lobby. She breathes, and says something when the player touches her.
/// </summary>
public sealed class LobbyStar : Widget
{
    const float FigureWidth = 420;
    const float FigureBottom = 39;
    const float BalloonBottom = 118;
    const float BalloonWidth = 640;
    const float BalloonHeight = 124;
    const float ChipLeft = 36;
    const float ChipHeight = 52;
    const int LineCount = 4;

    readonly BreathingStar figure = new(FigureWidth);
    readonly Label CharacterSpeechLabel = new()
    {
        Size = 34,
        Color = Theme.TextColor,
        Width = BalloonWidth - 80,
        Height = BalloonHeight - 34,
        Align = TextAlign.Left,
        BalancesLines = true,
    };
    readonly IconLabel name = new(
        new(ChipHeight, 24, 28, 10),
        Theme.Elements.Vocal,
        new Icon("vocal", 28),
        Text("", Theme.FontSizes.Body, SKColors.White)
    );
    readonly Shape balloon = new Shape(BalloonWidth, BalloonHeight, SKColors.White, 36)
    {
        Shadows = [Theme.Cards.Shadow],
    }.Named("LobbySpeech");
    int lastLineIndex = -1;

    public LobbyStar(Action clicked)
    {
        foreach (var part in (ReadOnlySpan<Widget>)[figure, balloon])
        {
            part.Object.Add<Trigger>().Clicked.Add(clicked);
            part.Object.Active = false;
        }
        this.With(
            new Widget()
                .Sized(FigureWidth, figure.Height)
                .Anchored(bottom: FigureBottom)
                .With(figure.At(0, -figure.Height / 2)),
            new Widget()
                .Sized(BalloonWidth, BalloonHeight)
                .Anchored(bottom: BalloonBottom)
                .With(
                    balloon.With(
                        CharacterSpeechLabel.At(0, -8),
                        name.AnchoredInParent(left: ChipLeft, top: -ChipHeight / 2)
                    )
                )
        );
    }

    /// <summary>Shows the player's main star, or nothing if the player has none.</summary>
    public void Show(MainSceneInitData data)
    {
        var star = data.Player.MainStar;
        figure.Object.Active = star != null;
        if (star != null)
            CharacterDataExtension.ApplyFullImage(figure, star);
        lastLineIndex = -1;
        ShowNextLine(data);
    }

    /// <summary>Shows a random line of the star, never the same one twice in a row.</summary>
    public void ShowNextLine(MainSceneInitData data)
    {
        balloon.Object.Active = false;
        if (data.Player.MainStar is not { CharacterBase: { } star })
            return;
        var scenario = data.Tables.CharacterManager.GetCharacterScenario(star.Id);
        if (scenario is not { DeckDescriptions: { Length: LineCount } lines })
            return;
        lastLineIndex =
            lastLineIndex < 0
                ? GameRandom.NextInt(LineCount)
                : (lastLineIndex + 1 + GameRandom.NextInt(LineCount - 1)) % LineCount;
        CharacterSpeechLabel.Text = lines[lastLineIndex].UnescapeNewLines();
        name.SetContent(star.Element.GetIcon(), star.Name, star.Element.GetColor());
        balloon.Object.Active = true;
        balloon.Object.GetOrAdd<ScaleTween>().Play(new(0.8f, 0.8f, 1), new(1), 0.3, curve: Ease.OutBack);
    }
}
