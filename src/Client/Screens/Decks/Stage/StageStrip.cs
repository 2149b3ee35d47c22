using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// What is about to be played: the song, how hard it is, how fast its notes run, and what the stage forbids.
/// </summary>
public sealed class StageStrip : Shape
{
    const float StripHeight = 140;
    const float StripRadius = 32;
    const float CoverSize = 112;
    const float CoverRadius = 22;
    const float Side = 14;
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
    readonly Label setting = Text("", Theme.Text.Small, SKColors.White);
    readonly Mark element = Chip("", "", Theme.Elements.None);
    readonly Mark difficulty = new(
        Theme.Marks.ChipSize,
        Theme.SoftInk,
        null,
        Text("", Theme.Text.Chip, SKColors.White)
    );

    /// <param name="end">Stands at its right.</param>
    public StageStrip(float width, Widget? end = null)
        : base(width, StripHeight, Theme.LightNight, StripRadius)
    {
        Shadows = [Theme.Cards.Shadow];
        name.MaxWidth = NameWidth;
        this.With(
            Row(
                    2 * ChipGap,
                    cover,
                    Column(ChipGap - 4, name, Row(ChipGap, element, difficulty, Handicap, setting)).AlignStart()
                )
                .Inside(left: Side)
        );
        if (end != null)
            this.With(end.Inside(right: 2 * Side));
    }

    public HandicapInfoComponent Handicap { get; } = new();

    public void Show(ICommonStageBase stage)
    {
        var look = stage.Song?.Element ?? ElementType.EL_NONE;
        Fill = new Gradient(100, (0, Theme.LightNight), (0.55f, Theme.Rgb(0x8f3a9c)), (1, look.Color()));
        cover.ApplyAlbumJacketTexture(stage);
        name.ApplySongName(stage);
        element.Object.Active = look <= ElementType.EL_SESSION;
        if (element.Object.Active)
            element.Change(look.Icon(), CharacterBaseExtension.NameOf(look), look.Color());
        difficulty.Text =
            new StageDifficultyConverter().DoConvertTo(stage.Difficulty)
            + (stage.Difficulty == StageDifficulty.SD_SC || stage.Level == 0 ? "" : $" {stage.Level}");
        difficulty.Plate.Fill = stage.Difficulty.Color();
        Handicap.UpdateUI(stage.HandicapType);
        ShowSetting(stage);
    }

    /// <summary>The player has chosen another speed.</summary>
    public void ShowSetting(ICommonStageBase stage)
    {
        float speed = GameStateManager.Instance.GetState<PersistentInGameSettings>().NoteSpeed;
        setting.Text = "DECK_SETTING_LINE".UiLocalize(
            speed.ToString(CultureInfo.InvariantCulture),
            stage.CurrentPattern?.NoteCountBase?.Bpm ?? $"{stage.Song?.Bpm}"
        );
    }
}
