using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Left part of the results, which stays visible while the pages change: the leader of the deck, the song, and whether
/// the player has won.
/// </summary>
public sealed class ResultHero : Widget
{
    const float LightX = -580;
    const float LightRadius = 1100;
    const float FigureWidth = 838;
    const float FigureHeight = FigureWidth * StarPortrait.HeightToWidth;
    const float CoverSize = 100;

    readonly Spotlight spotlight = new(LightRadius);
    readonly Confetti confetti = new();
    readonly Image figure = new() { Width = FigureWidth, Height = FigureHeight };
    readonly Label title = new()
    {
        Size = 96,
        Italic = true,
        Gradient = (SKColors.White, Theme.Rgb(0xff9fcb)),
        Outline = (Theme.Rgb(0x5a23c4), 13),
        Shadow = (Theme.Rgb(0x1a0a45), 0, 10, 0),
        Width = 700,
        Height = 140,
        Align = TextAlign.Left,
    };
    readonly Image cover = new()
    {
        Width = CoverSize,
        Height = CoverSize,
        Radius = 20,
    };
    readonly Label song = new()
    {
        Size = Theme.FontSizes.Message,
        Color = Theme.TextColor,
        Pivot = Pivot.Left,
        MaxWidth = 490,
    };
    readonly Label artist = SmallText("");
    readonly IconLabel difficulty = new(
        Theme.BadgeStyles.TextChipSize,
        Theme.TextColor,
        null,
        Text("", Theme.FontSizes.Chip, SKColors.White)
    );
    readonly IconLabel autoPlay = Chip("next", "STAGECLEAR_AUTO".UiLocalize(), Theme.SecondaryGradient);
    readonly AnimationPlayer clips = new() { DefaultClip = "Appear" };

    public ResultHero()
    {
        var card = new Shape(660, 128, Theme.CardColor, 28) { Shadows = [Theme.Cards.Shadow] }
            .With(
                cover.At(-266, 0),
                song.At(-192, 24),
                Row(12, difficulty, autoPlay, artist).WithPivot(Pivot.Left).At(-192, -24)
            )
            .AtTopLeft(48, 904);
        this.With(
            spotlight.At(LightX, -20),
            confetti,
            figure.AtTopLeft(-39, 178),
            title.AtTopLeft(40, 28),
            card,
            clips
        );
        clips.Add(
            new Clip("Appear", 0.6, Repeat.Hold)
                .Slide(figure, new(-260, 0), default)
                .Fade(figure, 0, 1, during: (0, 0.3))
                .Slide(card, new(-760, 0), default, Ease.OutCubic, (0.15, 0.55))
                .Scale(title, 1.5f, 1, Ease.OutBack, (0.2, 0.5))
                .Fade(title, 0, 1, during: (0.2, 0.3))
        );
    }

    public void Show(StageClearSceneInitData result)
    {
        if (result.Leader is { } leader)
            CharacterDataExtension.ApplyFullImage(figure, leader);
        bool hasWon = result.Play.Win;
        confetti.Object.Active = hasWon;
        if (!hasWon)
        {
            figure.Saturation = 0.4f;
            spotlight.Alpha = 0.4f;
        }
        title.Text = (result.Play.Win ? "STAGECLEAR_TITLE" : "STAGECLEAR_TITLE_LOST").UiLocalize();
        autoPlay.Object.Active = result.Play.UsedAutoPlay;
        ShowStage(result.CurrentStageBase);
    }

    void ShowStage(ICommonStageBase stage)
    {
        cover.ApplyAlbumJacketTexture(stage);
        song.ApplySongName(stage);
        artist.ApplyArtistName(stage);
        // Demonstrations of the story are no difficulty that players know.
        difficulty.Object.Active = stage.Difficulty is <= StageDifficulty.SD_EXPERT or StageDifficulty.SD_SC;
        string difficultyName = new StageDifficultyConverter().DoConvertTo(stage.Difficulty);
        string level = stage.Difficulty == StageDifficulty.SD_SC ? "?" : $"{stage.Level}";
        difficulty.SetContent("", $"{difficultyName} {level}", stage.Difficulty.GetColor());
    }
}
