using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the data of a song in a set of widgets. Layouts can omit any of them.</summary>
public class QuickPlayStageSlotViewBase
{
    public Image? ThumbnailTexture { get; init; }
    public Label? SongNameLabel { get; init; }
    public Label? ArtistNameLabel { get; init; }

    /// <summary>Shows the icon, name and color of the song's element.</summary>
    public IconLabel? ElementLabel { get; init; }
    public Label? SongBpmLabel { get; init; }

    public void UpdateBaseUI(SongBase song)
    {
        SongNameLabel.ApplyName(song);
        ArtistNameLabel.ApplyArtistName(song);
        ElementLabel?.SetContent(song.Element.GetIcon(), song.ElementName() ?? "", song.Element.GetColor());
    }

    /// <summary>Loads the cover of the song. The widget is unchanged until the image is available.</summary>
    public void UpdateBaseThumbnailTexture(SongBase song) => ThumbnailTexture.ApplyAlbumJacketTexture(song);

    public void UpdateBpmUI(ICommonStageBase stage) =>
        SongBpmLabel?.Text = $"# BPM : {stage.CurrentPattern?.NoteCountBase?.Bpm}";
}
