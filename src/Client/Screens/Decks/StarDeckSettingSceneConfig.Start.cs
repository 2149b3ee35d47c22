using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.PlayProcessor;

namespace Velmora;

// Start of the play: checks and saves the deck, requests the judgement rules from the server, and opens the song.
partial class StarDeckSettingSceneConfig
{
    /// <summary>Number of attempts to start a play. Callbacks of earlier attempts are ignored.</summary>
    int startAttempt;

    /// <summary>Whether the song is played automatically: the player has selected it, and the mode allows it.</summary>
    bool IsAuto =>
        autoCheck is { EnabledFlag: true, CheckValue: true }
        && Key.StageMode is not (StageModeType.GhostPvp or StageModeType.LivePvp);

    public void EventGameStartButton()
    {
        if (IsOver)
            return;
        int attempt = ++startAttempt;
        var settings = GameStateManager.Instance.GetState<PersistentInGameSettings>();
        settings.Save();
        playProcessor.SetSpeed(settings.NoteSpeed);
        bool isStory = Key.StageMode == StageModeType.MainQuest;
        if (isStory && InitData.IsDeckSettingLocked)
        {
            int[] starIds =
            [
                .. dummyDeckData!.Select(static item => item?.CharacterData?.UserCharacter.CharacterId ?? 0),
            ];
            EnterStory(starIds, dummyDeckData!.LeaderType, useOriginalDeck: false, useMaxLevel: true);
            return;
        }
        var deck = Decks.GetDeck();
        playProcessor.SetDeck(deck);
        playProcessor.SetDeckLeaderIdx(deck.LeaderIndex);
        var result = playProcessor.CheckPlayGame(restart: false);
        playProcessor.ProcessPlayGameResult(
            result,
            failure =>
            {
                if (IsCurrentAttempt(attempt))
                    OnPlayGameFail(failure);
            }
        );
        if (result != PlayGameResult.OK)
            return;
        if (isStory)
            EnterStory(new int[StarDeckPresetData.Slots], deck.LeaderType, useOriginalDeck: true, useMaxLevel: false);
        else if (Decks.GetDeckCharacter(deck.LeaderType)?.CharacterData?.SkillData?.LeaderSkillPossible == true)
            ReqSetCharacterDeckInfo();
        else
            OpenNoLeaderSkillPlayPopup(attempt);
    }

    /// <summary>Returns the name that the server uses for the deck of a mode.</summary>
    public static string GetDeckType(StageModeType mode) =>
        mode switch
        {
            StageModeType.Rank => "rank",
            StageModeType.GhostPvp => "pvp",
            StageModeType.Adventure => "adventure",
            _ => "tour",
        };

    /// <summary>Returns the name that the server uses for the judgement rules of a mode.</summary>
    public static string GetJudgementType(StageModeType mode) =>
        mode switch
        {
            StageModeType.Rank => "RANK",
            StageModeType.GhostPvp => "PVP",
            StageModeType.MainQuest => "STORY",
            StageModeType.Adventure => "ADVENTURE",
            _ => "QUICK",
        };

    /// <summary>Whether an attempt is still the latest one and the screen can still start a play.</summary>
    bool IsCurrentAttempt(int attempt) => IsAlive && !IsOver && attempt == startAttempt;

    void EnterStory(int[] starIds, StatType leader, bool useOriginalDeck, bool useMaxLevel)
    {
        Decks.SetDummyCharacter(starIds, leader, useOriginalDeck, useMaxLevel);
        ScenarioPlayer.Inst?.ExternalEnterIngame();
    }

    void OnPlayGameFail(PlayGameResult failure)
    {
        switch (failure)
        {
            case PlayGameResult.NOT_ENOUGH_STAMINA when Key.StageMode == StageModeType.Adventure:
                WebRequest2.UI.OpenPopup("ActionPointExchangePopup");
                break;
            case PlayGameResult.NOT_ENOUGH_STAMINA:
                m_Scene?.OpenScene(GameDefine.ENUM_SCENE_SHOP, [ShopTabType.Stamina]);
                break;
            case PlayGameResult.DECK_SETTING_ERROR when AutoSet():
                EventGameStartButton();
                break;
        }
    }

    void OpenNoLeaderSkillPlayPopup(int attempt) =>
        ScenePopupTrack.Show(
            NewCommonPopup.CreateTwoEx(
                "NO_EQUIP_LEADERSKILL",
                answer =>
                {
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK && IsCurrentAttempt(attempt))
                        ReqSetCharacterDeckInfo();
                }
            )
        );

    void ReqSetCharacterDeckInfo()
    {
        var deck = Decks.GetDeck();
        // The server can only store the player's own stars.
        int[] invenIds = [.. deck.Select(item => item?.Guid == Player.User.Guid ? item.InvenId : 0)];
        SendStep(
            new WebRequest2().setCharacterDeckInfo(GetDeckType(Key.StageMode), 1, invenIds, deck.LeaderIndex + 1),
            ReqJudgementInfo
        );
    }

    void ReqJudgementInfo() =>
        SendStep(
            new WebRequest2().getJudgment(GetJudgementType(Key.StageMode), (int)Stage.Difficulty),
            IsAuto ? ReqUserPatternData : ReqGoToIngame
        );

    /// <summary>
    /// Requests how accurately the player has played the stage before. An automatic play has the same accuracy.
    /// </summary>
    void ReqUserPatternData()
    {
        var request = new WebRequest2();
        switch (Key.StageMode)
        {
            case StageModeType.Adventure:
                request.getAdventureUserPattern(Stage.Sequence, Stage.StageId);
                break;
            case StageModeType.Rank:
                request.getRankUserPattern(Stage.StageId);
                break;
            default:
                request.getQuickUserPattern(
                    Stage.SongId,
                    StageDifficultyConverter.ToDescriptionString(Stage.Difficulty).ToLowerInvariant()
                );
                break;
        }
        SendStep(request, ReqGoToIngame);
    }

    void ReqGoToIngame()
    {
        // Records that a play has been started. The title screen resets the value.
        Platform.Preferences.SetInt("GOTOINGAME", 1);
        if (IsAuto && Key.StageMode is StageModeType.Quick or StageModeType.Rank)
            OpenAutoLoopPopup();
        else
            StartPlay(IsAuto, loop: null);
    }

    /// <summary>Asks the player how often to repeat the automatic play, and then starts it.</summary>
    void OpenAutoLoopPopup()
    {
        int attempt = startAttempt;
        ScenePopupTrack.Show<AutoLoopPopup>(
            new AutoLoopPopupParam
            {
                StageKey = Key,
                AutoLoopOptionEvent = loop =>
                {
                    if (IsCurrentAttempt(attempt))
                        StartPlay(auto: true, loop);
                },
            }
        );
    }

    void StartPlay(bool auto, AutoPlayOption? loop)
    {
        InitData.SelectedStageData.AutoPlayData = loop;
        PlayGame(restart: false, auto);
    }

    void PlayGame(bool restart, bool auto) =>
        playProcessor.PlayGame(
            restart,
            auto,
            () =>
            {
                // The play has its own music, so the lobby's music must not start again when this scene closes.
                OnDemandPreviewBGMPlayer.StopPreviewBGM();
                shouldStopPreviewBGM = false;
                VL2AudioPlayer.StopBGM();
            },
            onPlayGameFail: null,
            onPlayGameError: null
        );

    /// <summary>
    /// Sends a request and continues when the server has accepted it. Otherwise the attempt ends here, and the player
    /// can press the start button again.
    /// </summary>
    void SendStep(WebRequest2 request, Action next)
    {
        int attempt = startAttempt;
        request.LoadingRequest(_ =>
        {
            if (IsCurrentAttempt(attempt))
                next();
        });
    }
}
