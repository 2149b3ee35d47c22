using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The player's favourite star on the lobby's stage. She breathes, and says something when she is touched.
/// </summary>
public sealed class LobbyStar : Widget
{
    const float FigureWidth = 420;
    const float FeetUp = 39;
    const float BalloonUp = 118;
    const float BalloonWidth = 640;
    const float BalloonHeight = 124;
    const float ChipLeft = 36;
    const float ChipHeight = 52;
    const int LineCount = 4;

    readonly BreathingStar figure = new(FigureWidth);
    readonly Label CharacterSpeechLabel = new()
    {
        Size = 34,
        Color = Theme.Ink,
        Width = BalloonWidth - 80,
        Height = BalloonHeight - 34,
        Align = TextAlign.Left,
        EvenLines = true,
    };
    readonly Mark name = new(
        new(ChipHeight, 24, 28, 10),
        Theme.Elements.Vocal,
        new Icon("vocal", 28),
        Text("", Theme.Text.Body, SKColors.White)
    );
    readonly Shape balloon = new Shape(BalloonWidth, BalloonHeight, SKColors.White, 36)
    {
        Shadows = [Theme.Cards.Shadow],
    }.Named("LobbySpeech");
    int lastLine = -1;

    public LobbyStar(Action touched)
    {
        foreach (var part in (ReadOnlySpan<Widget>)[figure, balloon])
        {
            part.Object.Add<Trigger>().Clicked.Add(touched);
            part.Object.Active = false;
        }
        this.With(
            new Widget().Sized(FigureWidth, figure.Height).Hung(bottom: FeetUp).With(figure.At(0, -figure.Height / 2)),
            new Widget()
                .Sized(BalloonWidth, BalloonHeight)
                .Hung(bottom: BalloonUp)
                .With(balloon.With(CharacterSpeechLabel.At(0, -8), name.Inside(left: ChipLeft, top: -ChipHeight / 2)))
        );
    }

    /// <summary>Without a favourite the stage is empty.</summary>
    public void Show(MainSceneInitData data)
    {
        var star = data.Player.MainStar;
        figure.Object.Active = star != null;
        if (star != null)
            CharacterDataExtension.ApplyFullImage(figure, star);
        lastLine = -1;
        Speak(data);
    }

    /// <summary>Another line each time.</summary>
    public void Speak(MainSceneInitData data)
    {
        balloon.Object.Active = false;
        if (
            data.Player.MainStar is not { CharacterBase: { } row }
            || data.Tables.CharacterManager.GetCharacterScenario(row.Id)
                is not { DeckDescriptions: { Length: LineCount } lines }
        )
            return;
        lastLine = lastLine < 0 ? Chance.Whole(LineCount) : (lastLine + 1 + Chance.Whole(LineCount - 1)) % LineCount;
        CharacterSpeechLabel.Text = lines[lastLine].WithLines();
        name.Change(row.Element.Icon(), row.Name, row.Element.Color());
        balloon.Object.Active = true;
        balloon.Object.Need<ScaleTween>().Play(new(0.8f, 0.8f, 1), new(1), 0.3, curve: Ease.OutBack);
    }
}
