/*
 * Shows the poster of a song and plays its preview until the popup closes. The loading block looks
 * up the song by its id, OnOpen starts the preview, and Frame lets the controller notice when it
 * has ended.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Plays the preview of a song while it is open.</summary>
[LoadingBlockDefinition(typeof(MusicPreviewLoadingBlock))]
public sealed class MusicPreviewPopup : DataPopup
{
    readonly SongPoster poster = new(Theme.Popups.Radius, Corners.All) { Shadows = [Theme.Popups.SheetShadow] };
    readonly MusicPreviewController previewController = new();

    protected override void Build()
    {
        CloseButton(poster).OnClick(Close);
        SetContent(poster);
    }

    protected override void OnOpen()
    {
        // An id that no table contains leads here with null, and the popup closes without playing
        // anything.
        if ((InitData as MusicPreviewInitData)?.Song is not { } song)
        {
            Close();
            return;
        }
        poster.Show(song);
        previewController.Play(song.SpriteName);
    }

    protected override void Frame() => previewController.Update();

    /// <summary>
    /// Also cancels a preview that is still loading.
    /// </summary>
    protected override void OnClose() => previewController.Stop();
}

public sealed class MusicPreviewPopupParam : PopupParam
{
    public int SongId { get; init; }
}

public sealed class MusicPreviewInitData : PopupInitData
{
    /// <summary>The song, or null if no table contains it.</summary>
    public SongBase? Song { get; init; }
}

public sealed class MusicPreviewLoadingBlock : VL2PopupLoadingBlock
{
    /// <summary>
    /// Requires a MusicPreviewPopupParam, although the signature allows null.
    /// </summary>
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new MusicPreviewInitData
        {
            Song = tableDataManager.SongManager.GetSongBase(((MusicPreviewPopupParam)param!).SongId),
        };
}
