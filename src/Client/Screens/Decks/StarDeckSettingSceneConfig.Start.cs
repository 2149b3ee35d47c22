using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.PlayProcessor;

namespace Velmora;

// The way from the start button into the play: the deck is checked and saved, the judgements are fetched, and the play
// begins.
partial class StarDeckSettingSceneConfig
{
    /// <summary>Counts the ways: what was asked on an earlier one leads nowhere any more.</summary>
    int startAttempt;

    /// <summary>The player wants it, and it may be so on this stage.</summary>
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

    /// <summary>As the server knows the deck of each mode.</summary>
    public static string GetDeckType(StageModeType mode) =>
        mode switch
        {
            StageModeType.Rank => "rank",
            StageModeType.GhostPvp => "pvp",
            StageModeType.Adventure => "adventure",
            _ => "tour",
        };

    /// <summary>As it knows the judgements of each mode.</summary>
    public static string GetJudgementType(StageModeType mode) =>
        mode switch
        {
            StageModeType.Rank => "RANK",
            StageModeType.GhostPvp => "PVP",
            StageModeType.MainQuest => "STORY",
            StageModeType.Adventure => "ADVENTURE",
            _ => "QUICK",
        };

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

    /// <summary>The stars play as the player did.</summary>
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
        Platform.Preferences.SetInt("GOTOINGAME", 1);
        if (IsAuto && Key.StageMode is StageModeType.Quick or StageModeType.Rank)
            OpenAutoLoopPopup();
        else
            StartPlay(IsAuto, loop: null);
    }

    /// <summary>
    /// Stars who play by themselves can repeat the stage: the play begins once the player has said how often.
    /// </summary>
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
                // The play has music of its own: the lobby's stays silent when this scene goes.
                OnDemandPreviewBGMPlayer.StopPreviewBGM();
                shouldStopPreviewBGM = false;
                VL2AudioPlayer.StopBGM();
            },
            onPlayGameFail: null,
            onPlayGameError: null
        );

    /// <summary>A refused request ends the way: the player is still here, and can press the button again.</summary>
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
