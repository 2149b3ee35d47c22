using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Screen of the rehearsal. Each song can be played once, and one of them is enough to enter the duels.
/// </summary>
public sealed class GhostPVPRehearsalSceneConfig : SceneVL2BindConfig
{
    const int SongCount = 5;
    const int PeakPointAssetId = 10;
    const float TextTop = 152;
    const float SongsTop = 216;
    const float ButtonWidth = 520;

    readonly ContestTimeout timeout;
    readonly GhostPVPRehearsalSongSlot[] SongSlots =
    [
        .. Enumerable.Range(0, SongCount).Select(static _ => new GhostPVPRehearsalSongSlot()),
    ];
    readonly VL2ButtonDirection enterGhostPvpButton = Button(
        "GHOSTPVP_TO_DUELS".UiLocalize(),
        ButtonStyles.Primary,
        ButtonWidth,
        Theme.Buttons.MainHeight,
        "swords"
    );

    public GhostPVPRehearsalSceneConfig() => timeout = new(this);

    GhostPVPRehearsalSceneInitData InitData => (GhostPVPRehearsalSceneInitData)SceneVL2!.InitData!;
    IUserGhostPVPMapper Duels => InitData.Player.GhostPVPManager;

    public override void OnStart()
    {
        base.OnStart();
        Duels.SetRemainTimeOverListener(OnTodayGhostPVPTimeOver);
        OnDemandPreviewBGMPlayer.StopPreviewBGM();
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_Pvp, VL2MusicChannelType.OutgameBgm1);

        var songs = Duels.GetPvpRehersalList();
        foreach (var (slot, song) in SongSlots.Zip(songs))
            slot.SetData(song, (_, clickedSong) => OnClickSong(clickedSong));
        enterGhostPvpButton.Object.Active = InitData.FromMainLobby;
        if (!songs.Any(static song => song.Cleared))
            enterGhostPvpButton.SetLock();
    }

    /// <summary>Shows the reward of the last rehearsal.</summary>
    public override void OnFadeOutComplete()
    {
        if (!InitData.RewardExists || timeout.IsOver)
            return;
        InitData.RewardExists = false;
        ScenePopupTrack.ShowRewards(
            [VL2Util.MakeRewardData(RewardType.RT_ASSET, PeakPointAssetId, InitData.RewardPeakPoint)],
            NewCommonRewardPopup.PopupTextType.ToInventory
        );
    }

    public override void OnStop()
    {
        base.OnStop();
        Duels.RemoveRemainTimeOverListener(OnTodayGhostPVPTimeOver);
    }

    /// <summary>
    /// Asks the player for the difficulty and opens the deck screen. Does nothing if the song was already played or the
    /// tables do not contain it.
    /// </summary>
    public void OnClickSong(GhostPvpRehearsalSongData song)
    {
        Debug.Log($"Click {song.Song?.Name}");
        if (song.Cleared || song.Song == null)
            return;
        ScenePopupTrack.Show<GhostPVPRehearsalSongDifficultySelectPopup>(
            new GhostPVPRehearsalSongDifficultySelectPopupParam
            {
                SongIds = [song.Song.SongId],
                OnDifficultySelectAction = difficulty => StartSong(song.StageId, difficulty),
            }
        );
    }

    /// <summary>Opens the duels if a song was played and ghost PVP is open.</summary>
    public void OnPVPEnterButtonClick()
    {
        if (Duels.GetPvpRehersalList().Any(static song => song.Cleared))
            new GhostPVPEnterProcessor(Duels).Enter(fromMainLobby: false);
    }

    protected override void Build()
    {
        var time = new Countdown(() => Duels.GetCloseRemainingSeconds())
        {
            Size = Theme.FontSizes.Body,
            Color = SKColors.White,
        };
        Object.With(
            new DuelBackground().CoveringWindow(),
            new Shape(Screen.Width, Screen.Height, GhostPVPSceneConfig.BackgroundOverlayColor).CoveringWindow(),
            new TopFrameComponent(
                "SCENE_PVP_REHEARSAL",
                TopBarItem.PvpStamina,
                TopBarItem.PeakPoint,
                TopBarItem.Gold,
                TopBarItem.Prism
            ),
            Row(
                    0,
                    Text("GHOSTPVP_REHEARSAL_TEXT".UiLocalize(), Theme.FontSizes.Body, SKColors.White),
                    Row(Theme.ListGap, new Icon("clock", Theme.FontSizes.Message), time)
                )
                .Spread(GhostPVPSceneConfig.Width)
                .Anchored(screenTop: TextTop),
            Row(Theme.Gap, SongSlots).Anchored(screenTop: SongsTop),
            enterGhostPvpButton
                .OnClick(OnPVPEnterButtonClick)
                .At(0, Theme.Margin + Theme.Buttons.MainHeight / 2 - Screen.Height / 2)
        );
    }

    void StartSong(int stageId, StageDifficulty difficulty)
    {
        if (timeout.IsOver)
            return;
        Duels.SelectRehearsalStageDifficulty(stageId, difficulty);
        this.OpenDeck(
            new()
            {
                StageMode = StageModeType.GhostPvp,
                StageSubMode = StageSubModeType.GhostPvp_Rehearsal,
                StageId = stageId,
            },
            timeout
        );
    }

    void OnTodayGhostPVPTimeOver() => timeout.Notify("GRANPRIX_GHOSTPVP_END");
}

/// <summary>Lets the player select the difficulty of a rehearsal.</summary>
public sealed class GhostPVPRehearsalSongDifficultySelectPopup : DifficultyChoicePopup
{
    protected override string TitleKey => "GHOSTPVP_REHEARSAL_DIFFICULTY";
}

public sealed class GhostPVPRehearsalSongDifficultySelectPopupParam : DifficultyChoiceParam;
