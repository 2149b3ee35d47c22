using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>The song that is played: its cover, its name, and how hard it is.</summary>
public sealed class StageSongFrameTypeB : Row
{
    const float Cover = 208;
    const float TextWidth = 340;

    readonly Image albumTexture = new Image { Radius = 36 }.Sized(Cover, Cover);
    readonly Label songNameLabel = Name(36, Theme.Ink);
    readonly Label artistLabel = Name(Theme.Text.Small, Theme.SoftInk);
    readonly Label levelLabel = Text("", Theme.Text.Tab);
    readonly Mark elementMark = Chip("star", "", Theme.Elements.None);
    readonly Mark difficultyMark = Chip("star", "", Theme.SoftInk);

    public StageSongFrameTypeB()
    {
        Gap = 28;
        this.With(
            new Shape(Cover, Cover, Theme.Box, 36).With(albumTexture),
            new Column
            {
                Gap = 12,
                Align = Align.Start,
                Width = TextWidth,
            }.With(songNameLabel, artistLabel, elementMark, Row(12, difficultyMark, levelLabel))
        );
    }

    public void Initialize(SongBase song, StageDifficulty difficulty, int level)
    {
        albumTexture.ApplyAlbumJacketTexture(song);
        songNameLabel.ApplyName(song);
        artistLabel.ApplyArtistName(song);
        elementMark.Object.Active = song.ElementName() != null;
        elementMark.Change(song.Element.Icon(), song.ElementName() ?? "", song.Element.Color());
        levelLabel.Text = "STR_LEVEL_FORMAT".UiLocalize(difficulty == StageDifficulty.SD_SC ? "?" : level.ToString());
        SetDifficulty(difficulty);
    }

    /// <summary>Only the five that players choose from have a mark.</summary>
    public void SetDifficulty(StageDifficulty difficulty)
    {
        difficultyMark.Object.Active =
            difficulty is >= StageDifficulty.SD_EASY and <= StageDifficulty.SD_EXPERT or StageDifficulty.SD_SC;
        difficultyMark.Change("chart", StageDifficultyConverter.ToDescriptionString(difficulty), difficulty.Color());
    }

    static Label Name(float size, SKColor color) =>
        new()
        {
            Size = size,
            Color = color,
            MaxWidth = TextWidth,
        };
}
