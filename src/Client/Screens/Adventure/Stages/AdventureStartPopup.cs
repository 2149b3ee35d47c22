using Velmora.Data;

namespace Velmora;

/// <summary>Shows a stage before it is played. One with all its stars can be cleared at once.</summary>
[LoadingBlockDefinition(typeof(AdventureStartPopupLoadingBlock))]
public sealed partial class AdventureStartPopup : DataPopup
{
    /// <summary>What it reports, with the number of the stage.</summary>
    public const string MESSAGE_START_STAGE = "start_stage";
    public const string MESSAGE_MOVE_BOSS = "move_boss";

    /// <summary>On the way to the deck the song goes on.</summary>
    bool shouldStopPreviewBGM = true;

    AdventureStartPopupInitData Init => (AdventureStartPopupInitData)InitData!;
    AdventureStageBase Stage => (AdventureStageBase)Init.StageData.StageBase;
    AdventureUserStage UserStage => (AdventureUserStage)Init.StageData.UserStage;
    AdventureStageRecord Record => UserStage.AdventureRecord ?? new();

    protected override void OnOpen()
    {
        if (Stage.Song is { } song)
            OnDemandPreviewBGMPlayer.PlayPreviewBGM(song.SpriteName, null);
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

    /// <summary>What it costs is the server's to check.</summary>
    void OnClickClearStage()
    {
        if (Init.Player.User.ActionPoint <= 0)
        {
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

    void ShowCleared(AdventureResultResponse result, int hp)
    {
        LegendKillState.Stored.Set(result.KillRewardList);
        Init.Player.AdventureManager.RecordVictory(
            Stage,
            gainedStars: 0,
            isDefeated: hp == 0,
            Init.Player.QuestManager
        ); // before anybody talks: while a story runs, missions don't count
        if (!IsAlive)
            return;
        NestedTrack
            .Show<AdventureStageClearPopup>(
                new AdventureStageClearPopupParam { rewards = [.. result.RewardList ?? []] }
            )
            .AfterClosed = (_, _) =>
        {
            if (!IsAlive)
                return;
            UpdateBaseUI();
            if (Stage.StageType == AdventureStageType.Normal)
                return;
            Close();
            Init.StartEvent(MESSAGE_MOVE_BOSS, Stage.StageId);
        };
    }

    /// <summary>Offers new tries when none is left.</summary>
    bool StageTryResetPopup()
    {
        if (Record.PlayCount < Stage.PlayLimit)
            return false;
        NestedTrack
            .Show<AdventureChallengeResetPopup>(new AdventureChallengeResetPopupParam { StageId = Stage.StageId })
            .AfterClosed = (_, _) =>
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

    /// <summary>Gets one of the messages of <see cref="AdventureStartPopup"/>, and the number of the stage.</summary>
    public required Action<string, int> StartEvent { get; init; }
}

public sealed class AdventureStartPopupInitData : PopupInitData
{
    public required StageData StageData { get; init; }
    public AdventureUI? AdventureUI { get; init; }

    /// <summary>The action points for clearing it at once.</summary>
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
