using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the stage that is about to be played: song, difficulty, note speed and restriction.</summary>
public sealed class StageStrip : Shape
{
    const float StripHeight = 140;
    const float StripRadius = 32;
    const float CoverSize = 112;
    const float CoverRadius = 22;
    const float Padding = 14;
    const float NameSize = 38;
    const float NameWidth = 560;
    const float ChipGap = 14;

    readonly Image cover = new()
    {
        Width = CoverSize,
        Height = CoverSize,
        Radius = CoverRadius,
    };
    readonly Label name = Text("", NameSize, SKColors.White);
    readonly Label noteSpeed = Text("", Theme.FontSizes.Small, SKColors.White);
    readonly IconLabel element = Chip("", "", Theme.Elements.None);
    readonly IconLabel difficulty = new(
        Theme.BadgeStyles.TextChipSize,
        Theme.SecondaryTextColor,
        null,
        Text("", Theme.FontSizes.Chip, SKColors.White)
    );

    /// <param name="endContent">Shown at the right end.</param>
    public StageStrip(float width, Widget? endContent = null)
        : base(width, StripHeight, Theme.LightNight, StripRadius)
    {
        Shadows = [Theme.Cards.Shadow];
        name.MaxWidth = NameWidth;
        this.With(
            Row(
                    2 * ChipGap,
                    cover,
                    Column(ChipGap - 4, name, Row(ChipGap, element, difficulty, Handicap, noteSpeed)).AlignStart()
                )
                .AnchoredInParent(left: Padding)
        );
        if (endContent != null)
            this.With(endContent.AnchoredInParent(right: 2 * Padding));
    }

    public HandicapInfoComponent Handicap { get; } = new();

    public void Show(ICommonStageBase stage)
    {
        var songElement = stage.Song?.Element ?? ElementType.EL_NONE;
        Fill = new Gradient(100, (0, Theme.LightNight), (0.55f, Theme.Rgb(0x8f3a9c)), (1, songElement.GetColor()));
        cover.ApplyAlbumJacketTexture(stage);
        name.ApplySongName(stage);
        element.Object.Active = songElement <= ElementType.EL_SESSION;
        if (element.Object.Active)
            element.SetContent(
                songElement.GetIcon(),
                CharacterBaseExtension.GetDisplayName(songElement),
                songElement.GetColor()
            );
        string difficultyName = new StageDifficultyConverter().DoConvertTo(stage.Difficulty);
        bool hasLevel = stage.Difficulty != StageDifficulty.SD_SC && stage.Level != 0;
        difficulty.Text = hasLevel ? $"{difficultyName} {stage.Level}" : difficultyName;
        difficulty.SetPlateColor(stage.Difficulty.GetColor());
        Handicap.UpdateUI(stage.HandicapType);
        ShowNoteSpeed(stage);
    }

    /// <summary>Updates the note speed that the player has selected, and the tempo of the song.</summary>
    public void ShowNoteSpeed(ICommonStageBase stage)
    {
        float speed = GameStateManager.Instance.GetState<PersistentInGameSettings>().NoteSpeed;
        noteSpeed.Text = "DECK_SETTING_LINE".UiLocalize(
            speed.ToString(CultureInfo.InvariantCulture),
            stage.CurrentPattern?.NoteCountBase?.Bpm ?? $"{stage.Song?.Bpm}"
        );
    }
}
