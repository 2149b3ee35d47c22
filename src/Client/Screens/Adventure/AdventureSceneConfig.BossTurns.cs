using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// What bosses do after a play: they lose health, flee, stay or go. A turn is one routine, from top to bottom.
partial class AdventureSceneConfig
{
    const double PauseSeconds = 0.3;
    const double LongPauseSeconds = 1;

    /// <summary>Whatever breaks a turn, in the end all stand where the records say.</summary>
    /// <param name="result">From the play; after a quick clear the records know it.</param>
    void StartTurn(AdventureStageBase stage, bool cleared, PreviousStageInfo? result, double delay)
    {
        bool isLegend = stage.StageType == AdventureStageType.Legend;
        var record = Adventures.GetStageRecord(stage.StageId) as AdventureStageRecord ?? new();
        // By now the records may tell of the next legend: what the play has told of this one counts.
        var fight = new BossFight(
            stage.StageId,
            Map.FindPieceIdByBossId(isLegend && result != null ? result.NewLegendId : stage.StageId),
            result?.StageId ?? record.PosStageId,
            result?.PrvHp ?? (cleared ? record.PrevHp : record.RemainHp),
            result?.RemainHP ?? record.RemainHp,
            stage.MaxHp
        );
        if (fight.PieceId < 1)
            return;
        bool flees =
            InitData.LegendTryCount > 0
            && (result?.ClearLegend ?? AdventureRules.DoesLegendFlee(record.TotalPlayCount, InitData.LegendTryCount));
        HideNextBosses(stage.StageType);
        ResetBoss(fight);
        resultRoutine = Run(
            RunTurn(isLegend ? CorLegendStarEscape(fight, cleared, flees, delay) : CorRivalStarEscape(fight, delay))
        );
    }

    IEnumerator<object?> RunTurn(IEnumerator<object?> steps)
    {
        try
        {
            yield return steps;
        }
        finally
        {
            if (IsAlive && Map.IsAlive)
            {
                Map.UpdatePieceInfo();
                Map.ShowBossPiece(showBossEffect: false);
                Map.UpdateMapInfo();
            }
        }
    }

    /// <summary>The boss stands where she was fought, with the health that she had.</summary>
    void ResetBoss(BossFight fight)
    {
        Map.HidePiece(fight.PieceId, showEffect: false, updateStage: true); // the place to which she will flee says nothing yet
        Map.ShowPieceSetStage(fight.PieceId, fight.PositionStageId, showEffect: false);
        Map.UpdatePiece(fight.PieceId, fight.HpBefore, fight.MaxHp);
        Map.UpdatePieceCharPos(fight.PieceId);
    }

    IEnumerator<object?> CorRivalStarEscape(BossFight fight, double delay)
    {
        using (InputLock.Acquire(this))
        {
            yield return Wait.Seconds(delay + PauseSeconds);
            yield return CorZoomIn(fight.PositionStageId);
            yield return CorHpAnimation(fight);
            yield return Wait.Seconds(PauseSeconds);
            if (fight.HpAfter == 0)
                yield return WaitForCallback(hidden =>
                    Map.HidePiece(fight.PieceId, showEffect: true, updateStage: true, hidden)
                );
            yield return CorZoomOut();
            yield return Wait.Seconds(PauseSeconds);
        }
        if (fight.HpAfter > 0)
            yield return BossPositionUpdate(fight);
        Map.UpdateMapInfo();
        HideNextBosses(AdventureStageType.Rival);
        yield return ShowKillRewardPopup();
        if (Adventures.IsAliveBoss(LegendStageId))
            yield return ShowLegendEntrance(Map.FindPieceIdByBossId(LegendStageId));
    }

    IEnumerator<object?> CorLegendStarEscape(BossFight fight, bool cleared, bool flees, double delay)
    {
        var state =
            fight.HpAfter == 0 ? BossState.DIE
            : flees ? BossState.ESCAPE
            : BossState.ALIVE;
        using (InputLock.Acquire(this))
        {
            yield return Wait.Seconds(delay + PauseSeconds);
            yield return CorZoomIn(fight.PositionStageId);
            if (cleared)
                yield return CorHpAnimation(fight);
            if (state == BossState.ALIVE)
            {
                yield return CorZoomOut();
                yield break;
            }
        }
        yield return PlayTalk(fight.StageId, state == BossState.DIE ? AdventureTalkType.Die : AdventureTalkType.Run);
        using (InputLock.Acquire(this))
            yield return WaitForCallback(hidden =>
            {
                if (state == BossState.DIE)
                    Map.HidePiece(fight.PieceId, showEffect: true, updateStage: true, hidden);
                else
                    Map.RunAwayPiece(fight.PieceId, showEffect: true, updateStage: true, hidden);
            });
        if (state == BossState.DIE)
        {
            ScenePopupTrack.Show<AdventureBossClearPopup>();
            yield return ShowKillRewardPopup();
        }
        yield return RefreshMap(updateBoss: false);
        using (InputLock.Acquire(this))
        {
            yield return CorZoomOut();
            yield return Wait.Seconds(PauseSeconds + LongPauseSeconds);
            yield return CR_ShowBossSeq();
        }
        if (state == BossState.DIE)
            ScenePopupTrack.Show(NewCommonPopup.CreateOneEx("ADVENTURE_NEVER_STOP"));
    }

    IEnumerator<object?> CorHpAnimation(BossFight fight)
    {
        if (Map.FindPiece(fight.PieceId) is not { } boss)
            yield break;
        boss.PlayHPAnimation();
        yield return WaitForCallback(done => boss.UpdateHp(fight.HpBefore, fight.HpAfter, fight.MaxHp, done));
        boss.StopAnimation();
    }

    /// <summary>A rival who isn't beaten yet runs to a free place. She stays when the server doesn't agree.</summary>
    IEnumerator<object?> BossPositionUpdate(BossFight fight)
    {
        int maxPathLength = Math.Max(1, InitData.BossExcapeCount + 1);
        int targetStageId = Map.FindRandomStageId(
            fight.PositionStageId,
            maxPathLength,
            Adventures.GetAliveBossStageList(),
            chkAllNode: true
        );
        bool isAccepted = false;
        yield return SendAndWait<StatusResponse>(
            new WebRequest2().setAdventureRecordBossStageId(Season, fight.StageId, targetStageId),
            reply => isAccepted = reply != null
        );
        if (!isAccepted)
            yield break;
        using var locked = InputLock.Acquire(this);
        yield return Map.MovePiece(fight.PieceId, fight.PositionStageId, targetStageId);
    }

    /// <summary>All rivals are beaten: she steps out.</summary>
    IEnumerator<object?> ShowLegendEntrance(int pieceId)
    {
        using (InputLock.Acquire(this))
        {
            yield return CorZoomIn(Map.FindPieceOnStage(pieceId));
            Map.UpdatePieceCharPos(pieceId);
            yield return WaitForCallback(done => Map.ShowPiece(pieceId, showEffect: true, done));
        }
        yield return PlayTalk(LegendStageId, AdventureTalkType.Normal);
        using (InputLock.Acquire(this))
            yield return CorZoomOut();
    }

    /// <summary>
    /// Shows what the server gave for beaten bosses, each thing once, and waits until the player has seen it.
    /// </summary>
    IEnumerator<object?> ShowKillRewardPopup()
    {
        var rewards = LegendKillState.Stored.RewardList;
        LegendKillState.Clear();
        ScenePopupTrack.ShowRewards(rewards, NewCommonRewardPopup.PopupTextType.ToInventory);
        yield return Wait.Until(() => IsPopupOpen);
    }

    IEnumerator<object?> PlayTalk(int stageId, AdventureTalkType type) =>
        WaitForCallback(done =>
            new AdventureTalkPlayProcessor().StartTalk(Season, stageId, AdventureStageType.Legend, type, done)
        );

    int LegendStageId => Adventures.GetCurrentSeasonAsset()?.LegendStageId ?? 0;

    /// <summary>
    /// The legend comes after the last rival, and new rivals after her. Until the turn is over nothing shows that they
    /// do.
    /// </summary>
    void HideNextBosses(AdventureStageType foughtType)
    {
        foreach (
            var next in Map.GetAliveBossRecordList().Where(next => Adventures.GetStageType(next.StageId) != foughtType)
        )
            Map.HidePiece(Map.FindPieceIdByBossId(next.StageId), showEffect: false, updateStage: true);
    }

    /// <summary>How a boss's turn ends.</summary>
    enum BossState
    {
        NONE,
        ALIVE,
        ESCAPE,
        DIE,
    }

    /// <summary>What a play did to a boss, and where.</summary>
    sealed record BossFight(int StageId, int PieceId, int PositionStageId, int HpBefore, int HpAfter, int MaxHp);
}
