using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Lets the player hear a song that she doesn't have yet, and tells how she gets it.</summary>
[LoadingBlockDefinition(typeof(LockedSongInfoPopupLoadingBlock))]
public sealed class LockedSongInfoPopup : SongPopup
{
    readonly Label goalLabel = Message("", InnerWidth - 100);
    Row goal = null!;

    LockedSongInfoPopupParam Param => ((LockedSongInfoPopupInitData)InitData!).Param;

    public override void OnInitialize()
    {
        Show(Param.Song);
        goal.Object.Active = Param.Condition != "";
        goalLabel.Text = Param.Condition;
    }

    protected override void Build()
    {
        var window = SongCard(
            saturation: 0,
            goal = Box(new Icon("lock", Theme.Buttons.Icon, Theme.SoftInk), goalLabel)
        );
        CloseButton(window).Then(Close);
        Dress(window);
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

    /// <summary>What opens it; empty where nobody can say.</summary>
    public string Condition { get; init; } = "";
    public Action? CloseEvent { get; init; }
}

public sealed class LockedSongInfoPopupInitData : PopupInitData<LockedSongInfoPopupParam>;

public sealed class LockedSongInfoPopupLoadingBlock
    : PopupLoadingBlock<LockedSongInfoPopupParam, LockedSongInfoPopupInitData>;
