/*
 * Builds the layout once in the constructor and refills it with each call of Show. A
 * QuickPlayStageSlotViewBase holds the jacket and the name label and is updated from the song,
 * while the row sets the element and difficulty chips itself.
 */
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>A song of a contest: its jacket and name, its element, and how hard it is there.</summary>
public sealed class SongLine : Row
{
    const float ChipHeight = 30;
    const float ChipSide = 10;
    const float ChipIcon = 18;
    const float RadiusShare = 0.28f;

    readonly QuickPlayStageSlotViewBase view;
    readonly Mark element = new(
        new(ChipHeight, ChipSide, ChipSide),
        Theme.Elements.None,
        new Icon("vocal", ChipIcon),
        Text("", Theme.Text.Smallest, SKColors.White)
    );
    readonly Mark difficulty = new(
        new(ChipHeight, ChipSide + 2, ChipSide + 2),
        Theme.Difficulties.Hard,
        null,
        Text("", Theme.Text.Smallest, SKColors.White)
    );

    /// <param name="width">For its words.</param>
    public SongLine(float jacketSize, float nameSize, float width)
    {
        // The radius grows with the jacket, so a size of 100 gives 28. The shape behind it uses
        // the same radius, so that the corners match.
        var jacket = new Image
        {
            Width = jacketSize,
            Height = jacketSize,
            Radius = jacketSize * RadiusShare,
        };
        view = new()
        {
            ThumbnailTexture = jacket,
            SongNameLabel = new()
            {
                Size = nameSize,
                Color = Theme.Ink,
                MaxWidth = width,
            },
        };
        Gap = Theme.ListGap;
        this.With(
            new Shape(jacketSize, jacketSize, Theme.Line, jacket.Radius).With(jacket),
            new Column
            {
                Width = width,
                Gap = 6,
                Align = Align.Start,
            }.With(view.SongNameLabel, Row(8, element, difficulty))
        );
    }

    /// <summary>One that the tables don't know has no name.</summary>
    public void Show(SongBase? song, SongPatternBase? chart, StageDifficulty wish)
    {
        // Set in both directions, so that a row that showed a missing song before gets its jacket
        // and element back.
        view.ThumbnailTexture!.Object.Active = element.Object.Active = song != null;
        // Without a chart the level is empty, and Trim removes the space left at the end.
        difficulty.Text = $"{StageDifficultyConverter.ToDescriptionString(wish)} {chart?.Level}".Trim();
        difficulty.Plate.Fill = wish.Color();
        if (song == null)
        {
            // The dash also replaces the name of a song shown earlier. The calls below need a
            // song.
            view.SongNameLabel!.Text = "-";
            return;
        }
        view.UpdateBaseUI(song);
        view.UpdateBaseThumbnailTexture(song);
        element.Change(song.Element.Icon(), "", song.Element.Color());
    }
}
