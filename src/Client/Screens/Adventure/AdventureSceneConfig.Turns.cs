using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// What bosses do after a play: they lose health, flee, stay or go. A turn is one routine, from top to bottom.
partial class AdventureSceneConfig
{
    const double Pause = 0.3;
    const double Breath = 1;

    /// <summary>Whatever breaks a turn, in the end all stand where the records say.</summary>
    /// <param name="told">From the play; after a quick clear the records know it.</param>
    void BeginTurn(AdventureStageBase stage, bool cleared, PreviousStageInfo? told, double delay)
    {
        bool isLegend = stage.StageType == AdventureStageType.Legend;
        var record = Adventures.GetStageRecord(stage.StageId) as AdventureStageRecord ?? new();
        // By now the records may tell of the next legend: what the play has told of this one counts.
        var blow = new Blow(
            stage.StageId,
            Map.FindPieceIdByBossId(isLegend && told != null ? told.NewLegendId : stage.StageId),
            told?.StageId ?? record.PosStageId,
            told?.PrvHp ?? (cleared ? record.PrevHp : record.RemainHp),
            told?.RemainHP ?? record.RemainHp,
            stage.MaxHp
        );
        if (blow.PieceId < 1)
            return;
        bool flees =
            InitData.LegendTryCount > 0
            && (told?.ClearLegend ?? AdventureRules.LegendFlees(record.TotalPlayCount, InitData.LegendTryCount));
        HideNext(stage.StageType);
        StandUp(blow);
        show = Run(Turn(isLegend ? CorLegendStarEscape(blow, cleared, flees, delay) : CorRivalStarEscape(blow, delay)));
    }

    IEnumerator<object?> Turn(IEnumerator<object?> steps)
    {
        try
        {
            yield return steps;
        }
        finally
        {
            if (Alive && Map.Alive)
            {
                Map.UpdatePieceInfo();
                Map.ShowBossPiece(showBossEffect: false);
                Map.UpdateMapInfo();
            }
        }
    }

    /// <summary>The boss stands where she was fought, with the health that she had.</summary>
    void StandUp(Blow blow)
    {
        Map.HidePiece(blow.PieceId, showEffect: false, updateStage: true); // the place to which she will flee says nothing yet
        Map.ShowPieceSetStage(blow.PieceId, blow.Place, showEffect: false);
        Map.UpdatePiece(blow.PieceId, blow.Before, blow.MaxHp);
        Map.UpdatePieceCharPos(blow.PieceId);
    }

    IEnumerator<object?> CorRivalStarEscape(Blow blow, double delay)
    {
        using (InputLock.Take(this))
        {
            yield return Wait.Seconds(delay + Pause);
            yield return CorZoomIn(blow.Place);
            yield return CorHpAnimation(blow);
            yield return Wait.Seconds(Pause);
            if (blow.After == 0)
                yield return Until(gone => Map.HidePiece(blow.PieceId, showEffect: true, updateStage: true, gone));
            yield return CorZoomOut();
            yield return Wait.Seconds(Pause);
        }
        if (blow.After > 0)
            yield return BossPositionUpdate(blow);
        Map.UpdateMapInfo();
        HideNext(AdventureStageType.Rival);
        yield return ShowKillRewardPopup();
        if (Adventures.IsAliveBoss(LegendStage))
            yield return LegendEntrance(Map.FindPieceIdByBossId(LegendStage));
    }

    IEnumerator<object?> CorLegendStarEscape(Blow blow, bool cleared, bool flees, double delay)
    {
        var state =
            blow.After == 0 ? BossState.DIE
            : flees ? BossState.ESCAPE
            : BossState.ALIVE;
        using (InputLock.Take(this))
        {
            yield return Wait.Seconds(delay + Pause);
            yield return CorZoomIn(blow.Place);
            if (cleared)
                yield return CorHpAnimation(blow);
            if (state == BossState.ALIVE)
            {
                yield return CorZoomOut();
                yield break;
            }
        }
        yield return Talk(blow.StageId, state == BossState.DIE ? AdventureTalkType.Die : AdventureTalkType.Run);
        using (InputLock.Take(this))
            yield return Until(gone =>
            {
                if (state == BossState.DIE)
                    Map.HidePiece(blow.PieceId, showEffect: true, updateStage: true, gone);
                else
                    Map.RunAwayPiece(blow.PieceId, showEffect: true, updateStage: true, gone);
            });
        if (state == BossState.DIE)
        {
            ScenePopupTrack.Show<AdventureBossClearPopup>();
            yield return ShowKillRewardPopup();
        }
        yield return RefreshMap(updateBoss: false);
        using (InputLock.Take(this))
        {
            yield return CorZoomOut();
            yield return Wait.Seconds(Pause + Breath);
            yield return CR_ShowBossSeq();
        }
        if (state == BossState.DIE)
            ScenePopupTrack.Show(NewCommonPopup.CreateOneEx("ADVENTURE_NEVER_STOP"));
    }

    IEnumerator<object?> CorHpAnimation(Blow blow)
    {
        if (Map.FindPiece(blow.PieceId) is not { } boss)
            yield break;
        boss.PlayHPAnimation();
        yield return Until(done => boss.UpdateHp(blow.Before, blow.After, blow.MaxHp, done));
        boss.StopAnimation();
    }

    /// <summary>A rival who isn't beaten yet runs to a free place. She stays when the server doesn't agree.</summary>
    IEnumerator<object?> BossPositionUpdate(Blow blow)
    {
        int depth = Math.Max(1, InitData.BossExcapeCount + 1);
        int target = Map.FindRandomStageId(blow.Place, depth, Adventures.GetAliveBossStageList(), chkAllNode: true);
        bool agreed = false;
        yield return Ask<StatusResponse>(
            new WebRequest2().setAdventureRecordBossStageId(Season, blow.StageId, target),
            granted => agreed = granted != null
        );
        if (!agreed)
            yield break;
        using var locked = InputLock.Take(this);
        yield return Map.MovePiece(blow.PieceId, blow.Place, target);
    }

    /// <summary>All rivals are beaten: she steps out.</summary>
    IEnumerator<object?> LegendEntrance(int pieceId)
    {
        using (InputLock.Take(this))
        {
            yield return CorZoomIn(Map.FindPieceOnStage(pieceId));
            Map.UpdatePieceCharPos(pieceId);
            yield return Until(done => Map.ShowPiece(pieceId, showEffect: true, done));
        }
        yield return Talk(LegendStage, AdventureTalkType.Normal);
        using (InputLock.Take(this))
            yield return CorZoomOut();
    }

    /// <summary>
    /// Shows what the server gave for beaten bosses, each thing once, and waits until the player has seen it.
    /// </summary>
    IEnumerator<object?> ShowKillRewardPopup()
    {
        var rewards = LegendKillState.Stored.RewardList;
        LegendKillState.Clear();
        ScenePopupTrack.ShowGifts(rewards, NewCommonRewardPopup.PopupTextType.ToInventory);
        yield return Wait.Until(() => IsQuiet);
    }

    IEnumerator<object?> Talk(int stageId, AdventureTalkType type) =>
        Until(done =>
            new AdventureTalkPlayProcessor().StartTalk(Season, stageId, AdventureStageType.Legend, type, done)
        );

    int LegendStage => Adventures.GetCurrentSeasonAsset()?.LegendStageId ?? 0;

    /// <summary>
    /// The legend comes after the last rival, and new rivals after her. Until the turn is over nothing shows that they
    /// do.
    /// </summary>
    void HideNext(AdventureStageType fought)
    {
        foreach (
            var next in Map.GetAliveBossRecordList().Where(next => Adventures.GetStageType(next.StageId) != fought)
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
    sealed record Blow(int StageId, int PieceId, int Place, int Before, int After, int MaxHp);
}
