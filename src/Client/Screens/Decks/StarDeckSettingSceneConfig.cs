using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>The deck before a play: its four places, what it promises, and the way on.</summary>
public sealed partial class StarDeckSettingSceneConfig : SceneVL2BindConfig
{
    const double SlideInInterval = 0.05;

    PlayProcessor playProcessor = null!;
    bool shouldStopPreviewBGM = true;

    /// <summary>A scene that is opened again from the history brings its old data.</summary>
    public StarDeckSettingSceneInitData InitData => (StarDeckSettingSceneInitData)SceneVL2!.InitData!;

    StageKey Key => InitData.StageKey;
    ICommonStageBase Stage => InitData.SelectedStageData.StageBase;
    VL2UserManager Player => InitData.Player;
    VLUDeckManager Decks => Player.DeckManager;

    public override void OnStart()
    {
        base.OnStart();
        OnPressedBackButtonEvent += OnBack;
        // Stars may have come and gone since the scene was here last, and another song may have been chosen.
        Decks.SetStateElement(Stage.Song?.Element ?? ElementType.EL_NONE);
        InitData.CharacterList = Decks.CreateDeckCharacterList();
        AddListeners();
        var deck = Decks.GetDeck();
        playProcessor = new(
            Key,
            [.. deck],
            deck.LeaderIndex,
            Player.User,
            Player.CharacterManager,
            InitData.Tables.ShopManager,
            Player.AdventureManager,
            InitData.SelectedStageData
        );
        autoCheck.Init(GetAutoPlayKey(Key, Stage));
        autoCheck.SetEnabled(
            InitData.SelectedStageData.UserStage.IsAutoplayEnabled && Stage.Difficulty != StageDifficulty.SD_SC
        );
        OnDemandPreviewBGMPlayer.PlayPreviewBGM(Stage.Song?.SpriteName ?? "", null);
        InitDisplay();
        foreach (var (i, slot) in slots.Index())
            slot.SlideIn(i * SlideInInterval);
        suddenMissionButton.Object.Active = false;
        Player.CharacterManager.CheckTrainingComplete(showToast: true);
        Player.TourManager.CheckTourComplete(showToast: true);
        new OutGameTutorialProcessor().StartOutGameTutorial(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
        Run(CheckLeaveDeck());
    }

    public override void OnStop()
    {
        base.OnStop();
        RemoveListeners();
        if (shouldStopPreviewBGM)
            OnDemandPreviewBGMPlayer.StopPreviewBGM();
    }

    /// <summary>Quick plays may bring a mission that nobody expected.</summary>
    public override void OnFadeOutComplete()
    {
        var missions = Player.QuestManager;
        if (Key.StageMode != StageModeType.Quick)
            missions.RemoveCurrentSuddenMissionInfo();
        else if (missions.CurrentSuddenMissionInfo != null)
            ShowSuddenMission();
        else
            new WebRequest2()
                .getSuddenMission()
                .LoadingRequest(_ =>
                {
                    if (IsAlive)
                        ShowSuddenMission();
                });
    }

    /// <summary>Puts a star into a place of the deck; null empties it. A story's own deck can't be changed.</summary>
    public void SetDeckEditSlot(StatType statType, DeckListItem? item)
    {
        if (!InitData.IsDeckSettingLocked)
            Decks.SetDeckCharacter(statType, item);
        ShowEstimate();
        slots.First(slot => slot.GetStatType() == statType).Hop();
        if (!InitData.IsDeckSettingLocked)
        {
            foreach (var slot in slots)
                slot.UpdateData(Decks.GetDeckCharacter(slot.GetStatType()), immediate: false);
            OnSetLeader();
            return;
        }
        foreach (var slot in slots)
        {
            slot.UpdateData(FindStoryStar(slot.GetStatType()), immediate: false);
            slot.LeaderType = dummyDeckData?.LeaderType ?? StatType.None;
        }
        ShowTotals();
    }

    /// <summary>The stars to choose from, in a list of the caller's own.</summary>
    public DeckListItem[] GetCharacterList() => [.. InitData.CharacterList];

    /// <summary>Shows who leads, after that has changed.</summary>
    public void OnSetLeader()
    {
        foreach (var slot in slots)
            slot.LeaderType = Decks.GetLeaderType();
        ShowTotals();
    }

    /// <summary>Each stage has its own choice. Stages of weeks and seasons are named by both numbers.</summary>
    public static string GetAutoPlayKey(StageKey key, ICommonStageBase row)
    {
        string needsSequence = key.StageMode is StageModeType.Rank or StageModeType.Adventure
            ? $"{row.Sequence}${key.StageId}"
            : $"{key.StageId}";
        return $"StarDeckSettingSceneConfig$CreateAutoplaySettingKey${key.StageMode}${needsSequence}";
    }

    void InitDisplay()
    {
        stageStrip.Show(Stage);
        foreach (var slot in slots)
        {
            slot.HandicapType = Stage.HandicapType;
            slot.SetData(Decks.GetDeckCharacter(slot.GetStatType()), OnClickStarDeckSlot, OnLongPressStarDeckSlot);
        }
        ShowEstimate();
        ShowCost();
        if (opponent != null)
            ShowOpponent(opponent);
        OnSetLeader();
    }

    void ShowOpponent(UserPVPDeckFrame frame)
    {
        var match = Player.GhostPVPManager.GetSelectedMatchItem();
        frame.Object.Active = versus.Object.Active = match != null;
        if (match == null)
            return;
        frame.InitializePVPUser(
            match.Nickname,
            match.Level,
            match.OpponentRankingGrade,
            match.OpponentElo,
            match.OpponentScore,
            GetPower(Player.GhostPVPManager.GetMatchUserDeck(match))
        );
        frame.InitializeDeck(Player.CharacterManager, Player.GhostPVPManager.GetOpponentDeck());
    }

    void OnClickStarDeckSlot(StarDeckEditSlot slot, DeckListItem? item)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);
        if (CheckLocked())
            return;
        ScenePopupTrack.Show<StarDeckEditPopup2>(
            new StarDeckEditPopupParam { ParentSceneConfig = this, NoteType = slot.GetStatType() }
        );
    }

    void OnLongPressStarDeckSlot(StarDeckEditSlot slot, DeckListItem? item)
    {
        if (item?.CharacterData is not { } star || CheckLocked())
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        ScenePopupTrack.Show(StarDetailInfoPopup.CreatePopup(star, StarDetailInfoPopup.Mode.Normal));
    }

    public void OnClickPreset()
    {
        if (CheckLocked())
            return;
        presetPage.Init(
            InitData,
            () =>
            {
                InitDisplay();
                foreach (var slot in slots)
                    slot.Hop();
                Run(CheckLeaveDeck());
            }
        );
        BlurredScreen.Prepare(presetPage.Object, presetPage.Show);
    }

    public void OnClickSetLeader()
    {
        if (InitData.IsDeckSettingLocked || Decks.GetLeaderType() == StatType.None)
            return;
        leaderPage.Initialize(
            new StarDeckSetLeaderPageInitData
            {
                DeckMapper = Decks,
                StageKey = Key,
                ShowAction = () => ShowButtonEffect("STARDECKSETTING_CHANGELEADER_BTN"),
            }
        );
        BlurredScreen.Prepare(leaderPage.Object, leaderPage.Show);
    }

    public void OnClickAutoSet()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);
        if (CheckLocked())
            return;
        AutoSet();
        ShowButtonEffect("STARDECKSETTING_AUTODEPLOY_BTN");
    }

    void OnChangeToAutoPlayCheck()
    {
        string? notice = Key.StageMode switch
        {
            StageModeType.Rank => "GRANPRIX_RANKING_AUTOPLAY_NOTICE",
            StageModeType.Adventure => "ADVENTURE_RANKING_AUTOPLAY_NOTICE",
            _ => null,
        };
        if (notice == null)
            ShowEffect();
        else
            ScenePopupTrack.Show(NewCommonPopup.CreateOneEx(notice, _ => ShowEffect()));

        void ShowEffect() => ShowButtonEffect("STARDECKSETTING_AUTOPLAY_BTN");
    }

    void OnClickDisableAuto() =>
        ScenePopupTrack.Show(
            NewCommonPopup.CreateOneEx(
                Key.StageMode == StageModeType.GhostPvp ? "GHOSTPVP_POPUP_CANNOT_AUTO"
                : Stage.Difficulty == StageDifficulty.SD_SC ? "HIDDEN_PATTERN_AUTOPLAY_DENIED"
                : "CANNOT_AUTOPLAY"
            )
        );

    void ShowSuddenMission()
    {
        if (
            Player.QuestManager is not { CurrentSuddenMissionInfo.SuddenMissionId: > 0 } missions
            || missions.GetCurrentSuddenMission() == null
        )
            return;
        suddenMissionButton.Object.Active = true;
        WebRequest2.UI.QueuePopup("ChallengePopup");
    }

    /// <summary>A large word crosses the screen; until it is gone, nothing else can be pressed.</summary>
    void ShowButtonEffect(string key)
    {
        if (!Object.ActiveInHierarchy)
            return;
        effectLabel.Text = key.UiLocalize();
        effectLabel.Object.Active = true;
        var locked = InputLock.Acquire(this);
        effect.Play().Ended += _ =>
        {
            locked.Dispose();
            effectLabel.Object.Active = false;
        };
    }

    /// <summary>
    /// A page goes first. On the way back the song plays on: the list before this scene plays it too.
    /// </summary>
    bool OnBack()
    {
        if (leaderPage.IsActivated)
            leaderPage.Hide();
        else if (presetPage.IsActivated)
            presetPage.Hide();
        else
        {
            shouldStopPreviewBGM = false;
            return false;
        }
        return true;
    }

    /// <summary>Tells the player so.</summary>
    bool CheckLocked()
    {
        if (InitData.IsDeckSettingLocked)
            ScenePopupTrack.Show(NewCommonPopup.CreateOneEx("STORY_NEWEPISODE_CANNOTCHOOSE_CHAR"));
        return InitData.IsDeckSettingLocked;
    }
}
