using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows a stage before it is played. If the player has earned all of its stars, it can also be cleared without a play,
/// which is called a quick clear.
/// </summary>
[LoadingBlockDefinition(typeof(AdventureStartPopupLoadingBlock))]
public sealed partial class AdventureStartPopup : DataPopup
{
    /// <summary>Reported when the player wants to play the stage.</summary>
    public const string MESSAGE_START_STAGE = "start_stage";

    /// <summary>Reported after a quick clear of a boss's stage, which starts the turn of the boss.</summary>
    public const string MESSAGE_MOVE_BOSS = "move_boss";

    /// <summary>
    /// Whether the preview of the song stops when the popup closes. It continues while the player selects a deck.
    /// </summary>
    bool shouldStopPreviewBGM = true;

    AdventureStartPopupInitData Init => (AdventureStartPopupInitData)InitData!;
    AdventureStageBase Stage => (AdventureStageBase)Init.StageData.StageBase;
    AdventureUserStage UserStage => (AdventureUserStage)Init.StageData.UserStage;
    AdventureStageRecord Record => UserStage.AdventureRecord ?? new();
    bool CanQuickClear => UserStage.StarCount >= AdventureRules.MaxStars;

    protected override void OnOpen()
    {
        if (Stage.Song is { } song)
            OnDemandPreviewBGMPlayer.PlayPreviewBGM(song.SpriteName, errorCallback: null);
        UpdateBaseUI();
    }

    protected override void OnClose()
    {
        if (shouldStopPreviewBGM)
            OnDemandPreviewBGMPlayer.StopPreviewBGM();
    }

    void OnClickStartStage()
    {
        if (StageTryResetPopup())
            return;
        shouldStopPreviewBGM = false;
        Init.StartEvent(MESSAGE_START_STAGE, Stage.StageId);
    }

    void OnClickClearStageDisable() =>
        NestedTrack.Show(NewCommonPopup.CreateOneEx("ADVENTURE_STAGE_QUICKCLEAR_DENIED"));

    /// <summary>
    /// Starts a quick clear if the player has any action points. The server checks whether they are sufficient.
    /// </summary>
    void OnClickClearStage()
    {
        if (Init.Player.User.ActionPoint <= 0)
        {
            OfferActionPoints();
            return;
        }
        if (StageTryResetPopup())
            return;
        int beforeHP = Record.RemainHp;
        var difficulty = StageDifficultyConverter.ToDescriptionString(Stage.Difficulty).ToLowerInvariant();
        new WebRequest2()
            .setAdventureResultComplete(
                Stage.SeasonId,
                Stage.StageId,
                Stage.StageType,
                Stage.SongId,
                difficulty,
                Init.RequireAP
            )
            .SendWithReply<AdventureResultResponse>(result =>
            {
                if (result != null)
                    ShowCleared(result, Stage.GetRemainingHp(beforeHP));
            });
    }

    void OfferActionPoints() =>
        NestedTrack.Show(
            NewCommonPopup.CreateTwoEx(
                "NOT_ENOUGH_ACTION_POINT",
                answer =>
                {
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                        NestedTrack.Show<ActionPointExchangePopup>();
                }
            )
        );

    void ShowCleared(AdventureResultResponse result, int hp)
    {
        LegendKillState.Stored.Set(result.KillRewardList);
        // Do this before any talk starts: missions count nothing while a talk is running.
        Init.Player.AdventureManager.RecordVictory(
            Stage,
            gainedStars: 0,
            isDefeated: hp == 0,
            Init.Player.QuestManager
        );
        if (!IsAlive)
            return;
        var popup = NestedTrack.Show<AdventureStageClearPopup>(
            new AdventureStageClearPopupParam { rewards = [.. result.RewardList] }
        );
        popup.AfterClosed = (_, _) => OnRewardsClosed();
    }

    void OnRewardsClosed()
    {
        if (!IsAlive)
            return;
        UpdateBaseUI();
        if (Stage.StageType == AdventureStageType.Normal)
            return;
        Close();
        Init.StartEvent(MESSAGE_MOVE_BOSS, Stage.StageId);
    }

    /// <summary>Offers new attempts if none are left today, and returns whether that is the case.</summary>
    bool StageTryResetPopup()
    {
        if (Record.PlayCount < Stage.PlayLimit)
            return false;
        var popup = NestedTrack.Show<AdventureChallengeResetPopup>(
            new AdventureChallengeResetPopupParam { StageId = Stage.StageId }
        );
        popup.AfterClosed = (_, _) =>
        {
            if (IsAlive)
                UpdateBaseUI();
        };
        return true;
    }
}

public sealed class AdventureStartPopupParam : PopupParam
{
    public int StageId { get; init; }

    /// <summary>Called with one of the messages of <see cref="AdventureStartPopup"/> and the ID of the stage.</summary>
    public required Action<string, int> StartEvent { get; init; }
}

public sealed class AdventureStartPopupInitData : PopupInitData
{
    public required StageData StageData { get; init; }
    public AdventureUI? AdventureUI { get; init; }

    /// <summary>Action points that a quick clear costs.</summary>
    public int RequireAP { get; init; }
    public required Action<string, int> StartEvent { get; init; }
}

public sealed class AdventureStartPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var startParam = (AdventureStartPopupParam)param!;
        var stage =
            userDataManager.AdventureManager.GetStageData(startParam.StageId)
            ?? throw new InvalidOperationException("The player is in no season.");
        return new AdventureStartPopupInitData
        {
            StageData = stage,
            StartEvent = startParam.StartEvent,
            AdventureUI = tableDataManager.AdventureManager.GetAdventureUI(
                ((AdventureStageBase)stage.StageBase).SeasonId
            ),
            RequireAP = tableDataManager.ConfigManager.GetConfigValue("ADVENTURE_PASS_TICKET_AP", 0),
        };
    }
}
