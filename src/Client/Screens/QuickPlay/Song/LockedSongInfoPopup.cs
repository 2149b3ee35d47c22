using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Plays the preview of a locked song and tells the player how to unlock it.</summary>
[LoadingBlockDefinition(typeof(LockedSongInfoPopupLoadingBlock))]
public sealed class LockedSongInfoPopup : SongPopup
{
    readonly Label goalLabel = Message("", ContentWidth - 100);
    Row goalBox = null!;

    LockedSongInfoPopupParam Param => ((LockedSongInfoPopupInitData)InitData!).Param;

    public override void OnInitialize()
    {
        Show(Param.Song);
        goalBox.Object.Active = Param.Condition != "";
        goalLabel.Text = Param.Condition;
    }

    protected override void Build()
    {
        goalLabel.Align = TextAlign.Left;
        goalBox = Box(new Icon("lock", Theme.Buttons.IconSize, Theme.SecondaryTextColor), goalLabel);
        var window = SongCard(saturation: 0, goalBox);
        CloseButton(window).OnClick(Close);
        SetContent(window);
    }

    protected override void OnOpen() =>
        OnDemandPreviewBGMPlayer.PlayPreviewBGM(Param.Song.SpriteName, errorCallback: null);

    protected override void OnClose()
    {
        Param.CloseEvent?.Invoke();
        OnDemandPreviewBGMPlayer.StopPreviewBGM();
    }
}

public sealed class LockedSongInfoPopupParam : PopupParam
{
    public required SongBase Song { get; init; }

    /// <summary>Text that tells how to unlock the song, or an empty string if this is unknown.</summary>
    public string Condition { get; init; } = "";
    public Action? CloseEvent { get; init; }
}

public sealed class LockedSongInfoPopupInitData : PopupInitData<LockedSongInfoPopupParam>;

public sealed class LockedSongInfoPopupLoadingBlock
    : PopupLoadingBlock<LockedSongInfoPopupParam, LockedSongInfoPopupInitData>;
