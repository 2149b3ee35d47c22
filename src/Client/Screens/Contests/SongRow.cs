/*
 * Keeps one set of widgets for its whole life: the constructor arranges them, and Show can be
 * called again for another song. Jacket and name are updated through a QuickPlayStageSlotViewBase,
 * the two chips directly. The difficulty chip does not depend on the song, so it is also filled
 * when the song is missing.
 */
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows a song of a contest: jacket, name, element and difficulty.</summary>
public sealed class SongRow : Row
{
    const float ChipHeight = 30;
    const float ChipSide = 10;
    const float ChipIcon = 18;
    const float RadiusFraction = 0.28f;

    readonly QuickPlayStageSlotViewBase view;
    readonly IconLabel elementChip = new(
        new(ChipHeight, ChipSide, ChipSide),
        Theme.Elements.None,
        new Icon("vocal", ChipIcon),
        Text("", Theme.FontSizes.Smallest, SKColors.White)
    );
    readonly IconLabel difficultyChip = new(
        new(ChipHeight, ChipSide + 2, ChipSide + 2),
        Theme.Difficulties.Hard,
        image: null,
        Text("", Theme.FontSizes.Smallest, SKColors.White)
    );

    /// <param name="width">Width of the texts.</param>
    public SongRow(float jacketSize, float nameSize, float width)
    {
        var jacket = new Image
        {
            Width = jacketSize,
            Height = jacketSize,
            Radius = jacketSize * RadiusFraction,
        };
        // The view only gets references to the image and the label; their place in the row comes
        // from the layout below.
        view = new()
        {
            ThumbnailTexture = jacket,
            SongNameLabel = new()
            {
                Size = nameSize,
                Color = Theme.TextColor,
                MaxWidth = width,
            },
        };
        Gap = Theme.ListGap;
        this.With(
            new Shape(jacketSize, jacketSize, Theme.LineColor, jacket.Radius).With(jacket),
            new Column
            {
                Width = width,
                Gap = 6,
                Align = Align.Start,
            }.With(view.SongNameLabel, Row(8, elementChip, difficultyChip))
        );
    }

    /// <summary>Shows a song, or a dash instead of its name if the tables do not contain it.</summary>
    public void Show(SongBase? song, SongPatternBase? chart, StageDifficulty difficulty)
    {
        // Assigned on each call, not only for a missing song, because the same row may show a
        // known song next.
        view.ThumbnailTexture!.Object.Active = elementChip.Object.Active = song != null;
        // A null chart leaves only the name of the difficulty, without a trailing space.
        difficultyChip.Text = $"{StageDifficultyConverter.ToDescriptionString(difficulty)} {chart?.Level}".Trim();
        difficultyChip.SetPlateColor(difficulty.GetColor());
        // Must come before the updates below, which read the song. The difficulty chip is already
        // set at this point.
        if (song == null)
        {
            view.SongNameLabel!.Text = "-";
            return;
        }
        view.UpdateBaseUI(song);
        view.UpdateBaseThumbnailTexture(song);
        elementChip.SetContent(song.Element.GetIcon(), "", song.Element.GetColor());
    }
}
