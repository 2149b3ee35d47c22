using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the cover, the name, the artist and the difficulty of the current song.</summary>
public sealed class StageSongFrameTypeB : Row
{
    const float CoverSize = 208;
    const float TextWidth = 340;

    readonly Image albumTexture = new Image { Radius = 36 }.Sized(CoverSize, CoverSize);
    readonly Label songNameLabel = CreateLabel(36, Theme.TextColor);
    readonly Label artistLabel = CreateLabel(Theme.FontSizes.Small, Theme.SecondaryTextColor);
    readonly Label levelLabel = Text("", Theme.FontSizes.Tab);
    readonly IconLabel elementChip = Chip("star", "", Theme.Elements.None);
    readonly IconLabel difficultyChip = Chip("star", "", Theme.SecondaryTextColor);

    public StageSongFrameTypeB()
    {
        Gap = 28;
        this.With(
            new Shape(CoverSize, CoverSize, Theme.BoxColor, 36).With(albumTexture),
            new Column
            {
                Gap = 12,
                Align = Align.Start,
                Width = TextWidth,
            }.With(songNameLabel, artistLabel, elementChip, Row(12, difficultyChip, levelLabel))
        );
    }

    public void Initialize(SongBase song, StageDifficulty difficulty, int level)
    {
        albumTexture.ApplyAlbumJacketTexture(song);
        songNameLabel.ApplyName(song);
        artistLabel.ApplyArtistName(song);
        elementChip.Object.Active = song.ElementName() != null;
        elementChip.SetContent(song.Element.GetIcon(), song.ElementName() ?? "", song.Element.GetColor());
        levelLabel.Text = "STR_LEVEL_FORMAT".UiLocalize(difficulty == StageDifficulty.SD_SC ? "?" : level.ToString());
        SetDifficulty(difficulty);
    }

    /// <summary>Shows the difficulty if it is one of the five that players can select.</summary>
    public void SetDifficulty(StageDifficulty difficulty)
    {
        difficultyChip.Object.Active =
            difficulty is >= StageDifficulty.SD_EASY and <= StageDifficulty.SD_EXPERT or StageDifficulty.SD_SC;
        difficultyChip.SetContent(
            "chart",
            StageDifficultyConverter.ToDescriptionString(difficulty),
            difficulty.GetColor()
        );
    }

    static Label CreateLabel(float size, SKColor color) =>
        new()
        {
            Size = size,
            Color = color,
            MaxWidth = TextWidth,
        };
}
