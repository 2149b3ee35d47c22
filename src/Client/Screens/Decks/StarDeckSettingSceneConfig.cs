using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Screen before a play, which shows the four slots of the deck, its expected result and the start button.
/// </summary>
public sealed partial class StarDeckSettingSceneConfig : SceneVL2BindConfig
{
    const double SlideInIntervalSeconds = 0.05;

    PlayProcessor playProcessor = null!;
    bool shouldStopPreviewBGM = true;

    /// <summary>
    /// Data of the current scene. If the scene is opened again from the history, this is the data of the earlier visit.
    /// </summary>
    public StarDeckSettingSceneInitData InitData => (StarDeckSettingSceneInitData)SceneVL2!.InitData!;

    StageKey Key => InitData.StageKey;
    ICommonStageBase Stage => InitData.SelectedStageData.StageBase;
    VL2UserManager Player => InitData.Player;
    VLUDeckManager Decks => Player.DeckManager;

    public override void OnStart()
    {
        base.OnStart();
        OnPressedBackButtonEvent += OnBack;
        // If the scene was opened from the history, the player's stars and the song may have changed in the meantime.
        Decks.SetStateElement(Stage.Song?.Element ?? ElementType.EL_NONE);
        InitData.CharacterList = Decks.CreateDeckCharacterList();
        Decks.ReturnStars(star => star.IsScheduled() || IsOnTour(star));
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
        OnDemandPreviewBGMPlayer.PlayPreviewBGM(Stage.Song?.SpriteName ?? "", errorCallback: null);
        InitDisplay();
        foreach (var (i, slot) in slots.Index())
            slot.SlideIn(i * SlideInIntervalSeconds);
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

    /// <summary>Requests whether there is a sudden mission. Only quick plays have them.</summary>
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

    /// <summary>
    /// Puts a star into a slot of the deck, or empties the slot if the star is null. A deck that a story has set does
    /// not change.
    /// </summary>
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

    /// <summary>Returns the stars that can be selected, as a copy that the caller may change.</summary>
    public DeckListItem[] GetCharacterList() => [.. InitData.CharacterList];

    /// <summary>Updates the display after the leader of the deck has changed.</summary>
    public void OnSetLeader()
    {
        foreach (var slot in slots)
            slot.LeaderType = Decks.GetLeaderType();
        ShowTotals();
    }

    /// <summary>
    /// Returns the key under which the setting for automatic play is saved. Each stage has its own. In rank play and
    /// adventures, it consists of the sequence and the ID of the stage.
    /// </summary>
    public static string GetAutoPlayKey(StageKey key, ICommonStageBase row)
    {
        bool needsSequence = key.StageMode is StageModeType.Rank or StageModeType.Adventure;
        string stage = needsSequence ? $"{row.Sequence}${key.StageId}" : $"{key.StageId}";
        return $"StarDeckSettingSceneConfig$CreateAutoplaySettingKey${key.StageMode}${stage}";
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
        presetPage.Init(InitData, OnPresetLoaded);
        BlurredScreen.Prepare(presetPage.Object, presetPage.Show);
    }

    void OnPresetLoaded()
    {
        InitDisplay();
        foreach (var slot in slots)
            slot.Hop();
        Run(CheckLeaveDeck());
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
        string? messageKey = Key.StageMode switch
        {
            StageModeType.Rank => "GRANPRIX_RANKING_AUTOPLAY_NOTICE",
            StageModeType.Adventure => "ADVENTURE_RANKING_AUTOPLAY_NOTICE",
            _ => null,
        };
        if (messageKey == null)
            ShowEffect();
        else
            ScenePopupTrack.Show(NewCommonPopup.CreateOneEx(messageKey, _ => ShowEffect()));

        void ShowEffect() => ShowButtonEffect("STARDECKSETTING_AUTOPLAY_BTN");
    }

    void OnClickDisableAuto() => ScenePopupTrack.Show(NewCommonPopup.CreateOneEx(GetDisabledAutoPlayMessage()));

    string GetDisabledAutoPlayMessage()
    {
        if (Key.StageMode == StageModeType.GhostPvp)
            return "GHOSTPVP_POPUP_CANNOT_AUTO";
        return Stage.Difficulty == StageDifficulty.SD_SC ? "HIDDEN_PATTERN_AUTOPLAY_DENIED" : "CANNOT_AUTOPLAY";
    }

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

    /// <summary>Moves a large text across the screen. Input is locked until it has disappeared.</summary>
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
    /// Closes an open page. Returns false if there is none, so that the scene closes. The song then keeps playing,
    /// because the previous screen plays it, too.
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

    /// <summary>Returns whether a story has set the deck. If so, tells the player that it cannot be changed.</summary>
    bool CheckLocked()
    {
        if (InitData.IsDeckSettingLocked)
            ScenePopupTrack.Show(NewCommonPopup.CreateOneEx("STORY_NEWEPISODE_CANNOTCHOOSE_CHAR"));
        return InitData.IsDeckSettingLocked;
    }
}
