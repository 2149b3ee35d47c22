using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>The widgets that show a song, wherever one is shown. A layout may do without any of them.</summary>
public class QuickPlayStageSlotViewBase
{
    public Image? ThumbnailTexture { get; init; }
    public Label? SongNameLabel { get; init; }
    public Label? ArtistNameLabel { get; init; }

    /// <summary>A chip with icon, name and colour of the song's element.</summary>
    public IconLabel? ElementLabel { get; init; }
    public Label? SongBpmLabel { get; init; }

    public void UpdateBaseUI(SongBase song)
    {
        SongNameLabel.ApplyName(song);
        ArtistNameLabel.ApplyArtistName(song);
        ElementLabel?.SetContent(song.Element.GetIcon(), song.ElementName() ?? "", song.Element.GetColor());
    }

    /// <summary>Its placeholder stays until the jacket is there.</summary>
    public void UpdateBaseThumbnailTexture(SongBase song) => ThumbnailTexture.ApplyAlbumJacketTexture(song);

    public void UpdateBpmUI(ICommonStageBase stage) =>
        SongBpmLabel?.Text = $"# BPM : {stage.CurrentPattern?.NoteCountBase?.Bpm}";
}
