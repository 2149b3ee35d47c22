using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Tells about a song.</summary>
[LoadingBlockDefinition(typeof(MusicPreviewLoadingBlock))]
public sealed partial class MusicPreviewPopup : DataPopup
{
    readonly Image jacket = new() { Width = Theme.Lists.StarHeight, Height = Theme.Lists.StarHeight, Radius = Theme.Cards.Radius };
    readonly Label name = Title(""), artist = Text("", color: Theme.SoftInk);

    public override void OnInitialize()
    {
        if ((InitData as MusicPreviewInitData)?.Song is not { } song) return;
        name.ApplyName(song);
        artist.ApplyArtistName(song);
        jacket.ApplyAlbumJacketTexture(song);
    }

    protected override void Build()
    {
        var window = PopupCard("session", name, jacket, artist);
        CloseButton(window).Then(Close);
        Dress(window);
    }

    protected override void OnOpen() { }
    protected override void OnClose() { }
}

public sealed class MusicPreviewPopupParam : PopupParam
{
    public int SongId { get; init; }
}

public sealed class MusicPreviewInitData : PopupInitData
{
    public SongBase? Song { get; init; }
}

public sealed class MusicPreviewLoadingBlock : PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new MusicPreviewInitData { Song = VL2Util.tableDataManager?.SongManager.GetSongBase(((MusicPreviewPopupParam)param!).SongId) };
}
