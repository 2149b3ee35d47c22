using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// The turns of bosses. After a play against a boss, the map shows how the boss loses health, and then stays, flees or
// is defeated. Each turn is one routine.
partial class AdventureSceneConfig
{
    const double PauseSeconds = 0.3;
    const double LongPauseSeconds = 1;

    /// <summary>Starts the turn of the boss who was fought on a stage.</summary>
    /// <param name="result">
    /// The state before and after the play. If null, for example after a quick clear, the records provide it.
    /// </param>
    /// <param name="delay">Seconds to wait before the turn.</param>
    void StartTurn(AdventureStageBase stage, bool cleared, PreviousStageInfo? result, double delay)
    {
        bool isLegend = stage.StageType == AdventureStageType.Legend;
        var record = Adventures.GetStageRecord(stage.StageId) as AdventureStageRecord ?? new();
        // The records may already contain the next legend, so prefer what the play has reported about this one.
        int bossId = isLegend && result != null ? result.NewLegendId : stage.StageId;
        int recordedHpBefore = cleared ? record.PrevHp : record.RemainHp;
        var fight = new BossFight(
            stage.StageId,
            PieceId: Map.FindPieceIdByBossId(bossId),
            PositionStageId: result?.StageId ?? record.PosStageId,
            HpBefore: result?.PrvHp ?? recordedHpBefore,
            HpAfter: result?.RemainHP ?? record.RemainHp,
            stage.MaxHp
        );
        if (fight.PieceId < 1)
            return;
        // A play has reported whether the legend leaves the map, because she was defeated or flees. After a quick
        // clear, only the number of plays decides.
        bool leaves =
            InitData.LegendTryCount > 0
            && (result?.ClearLegend ?? AdventureRules.DoesLegendFlee(record.TotalPlayCount, InitData.LegendTryCount));
        HideNextBosses(stage.StageType);
        ResetBoss(fight);
        var steps = isLegend ? CorLegendStarEscape(fight, cleared, leaves, delay) : CorRivalStarEscape(fight, delay);
        resultRoutine = Run(RunTurn(steps));
    }

    /// <summary>
    /// Runs the steps of a turn. Afterwards, all pieces are on their recorded stages, even if the turn was interrupted.
    /// </summary>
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

    /// <summary>Shows the boss on the stage where the fight took place, with the health from before it.</summary>
    void ResetBoss(BossFight fight)
    {
        // The piece may already be assigned to the stage that the boss will flee to, which must not show the boss yet.
        Map.HidePiece(fight.PieceId, showEffect: false, updateStage: true);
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

    IEnumerator<object?> CorLegendStarEscape(BossFight fight, bool cleared, bool leaves, double delay)
    {
        var state = (fight.HpAfter, leaves) switch
        {
            (0, _) => BossState.DIE,
            (_, true) => BossState.ESCAPE,
            _ => BossState.ALIVE,
        };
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

    /// <summary>Moves an undefeated rival to a free stage. The rival stays if the server rejects the move.</summary>
    IEnumerator<object?> BossPositionUpdate(BossFight fight)
    {
        // The length of a path includes the stage at its start.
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

    /// <summary>Shows how the legend appears, which happens when all rivals are defeated.</summary>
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
    /// Shows the rewards for defeated bosses, and waits until the player has closed all popups. Each reward is shown
    /// only once.
    /// </summary>
    IEnumerator<object?> ShowKillRewardPopup()
    {
        var rewards = LegendKillState.Stored.RewardList;
        LegendKillState.Clear();
        ScenePopupTrack.ShowRewards(rewards, NewCommonRewardPopup.PopupTextType.ToInventory);
        yield return Wait.Until(() => !IsPopupOpen);
    }

    IEnumerator<object?> PlayTalk(int stageId, AdventureTalkType type) =>
        WaitForCallback(done =>
            new AdventureTalkPlayProcessor().StartTalk(Season, stageId, AdventureStageType.Legend, type, done)
        );

    int LegendStageId => Adventures.GetCurrentSeasonAsset()?.LegendStageId ?? 0;

    /// <summary>
    /// Hides the bosses who follow the one that was fought: the legend follows the last rival, and new rivals follow
    /// the legend. The records already contain them, but they must not appear before the turn is over.
    /// </summary>
    void HideNextBosses(AdventureStageType foughtType)
    {
        foreach (var next in Map.GetAliveBossRecordList())
            if (Adventures.GetStageType(next.StageId) != foughtType)
                Map.HidePiece(Map.FindPieceIdByBossId(next.StageId), showEffect: false, updateStage: true);
    }

    /// <summary>The possible results of a boss's turn.</summary>
    enum BossState
    {
        NONE,
        ALIVE,
        ESCAPE,
        DIE,
    }

    /// <summary>The effect of a play on a boss.</summary>
    /// <param name="StageId">The stage that was played.</param>
    /// <param name="PositionStageId">The stage where the boss stood during the fight.</param>
    /// <param name="HpBefore">Health before the play.</param>
    /// <param name="HpAfter">Health after the play.</param>
    sealed record BossFight(int StageId, int PieceId, int PositionStageId, int HpBefore, int HpAfter, int MaxHp);
}
