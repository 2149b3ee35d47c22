using Orrik.Host;
using Velmora.Data;
using static Velmora.AdventurePiece.CharacterPos;

namespace Velmora;

// Updates the stages and bosses on the map from the player's records.
partial class AdventureMap
{
    /// <summary>Updates a stage and the boss who stands on it.</summary>
    /// <param name="bossId">ID of the boss's stage, or -1 for none.</param>
    public void UpdateMapNode(int stageId, int bossId)
    {
        if (FindNode(stageId) is { } node && FindStageData(stageId) is { } stage)
            node.UpdateUI(stage, FindStageData(bossId));
    }

    /// <summary>Updates all stages.</summary>
    /// <param name="curClearStageId">ID of a stage to show as not cleared yet, or -1 for none.</param>
    /// <param name="refreshBossStage">Whether to show bosses on the stages where they stand.</param>
    public void InitNormalStage(int curClearStageId, bool refreshBossStage)
    {
        // A stage is open if a stage next to it is cleared. The first pass updates which stages are cleared.
        for (int pass = 0; pass < 2; pass++)
            foreach (var (id, node) in nodes)
                if (FindStageData(id) is { } stage)
                    node.UpdateUI(stage, clearExcept: id == curClearStageId);
        if (!refreshBossStage)
            return;
        foreach (var boss in Bosses.Where(boss => Adventures.IsAliveBoss(boss.StageId)))
            UpdateMapNode(FindRecord(boss.StageId)!.PosStageId, boss.StageId);
    }

    public void ShowUserPiece(bool showApperEffect)
    {
        ShowPiece(USER_PIECE, showApperEffect);
        FindPiece(USER_PIECE)?.SetCharPosition(CENTER, ani: true);
    }

    /// <summary>Shows the bosses who can be fought now, and hides the others.</summary>
    public void ShowBossPiece(bool showBossEffect)
    {
        var bosses = Bosses.ToLookup(boss => Adventures.IsAliveBoss(boss.StageId));
        foreach (var boss in bosses[false])
            HidePiece(FindPieceIdByBossId(boss.StageId), showEffect: false, updateStage: true);
        foreach (var boss in bosses[true])
        {
            int piece = FindPieceIdByBossId(boss.StageId);
            ShowPiece(piece, showBossEffect);
            UpdatePiece(piece, boss.StageId);
            UpdatePieceCharPos(piece);
        }
    }

    /// <summary>Updates all stages, the health of the bosses, and the position of pieces that share a stage.</summary>
    public void UpdateMapInfo()
    {
        InitNormalStage(curClearStageId: -1, refreshBossStage: true);
        int sharedPieceId = -1;
        foreach (var piece in dicPieces.Values.Where(static piece => piece.BossStageId > 0))
        {
            if (!Adventures.IsAliveBoss(piece.BossStageId))
                continue;
            UpdatePiece(piece.PieceId, piece.BossStageId);
            if (piece.OnStageID == FindPieceOnStage(USER_PIECE))
                sharedPieceId = piece.PieceId;
        }
        if (sharedPieceId > 0)
            UpdatePieceCharPos(sharedPieceId);
        else
            FindPiece(USER_PIECE)?.SetCharPosition(CENTER, ani: false);
    }

    /// <summary>
    /// Assigns the pieces of the bosses to their recorded stages. The pieces only move there when they are shown.
    /// </summary>
    public void UpdatePieceInfo()
    {
        int current = Adventures.GetCurrentSeasonAsset()?.LegendStageId ?? 0;
        foreach (var piece in dicPieces.Values.Where(static piece => piece.BossStageId > 0))
        {
            // After a defeat, the legend is fought on another stage.
            if (Adventures.GetStageType(piece.BossStageId) == AdventureStageType.Legend)
                piece.BossStageId = current;
            if (FindRecord(piece.BossStageId) is { } record && FindNode(record.PosStageId) != null)
                piece.OnStageID = record.PosStageId;
        }
    }

    /// <summary>Returns the records of the undefeated rivals, or of the legend if all rivals are defeated.</summary>
    public IReadOnlyList<AdventureStageRecord> GetAliveBossRecordList() =>
        [.. Bosses.Where(boss => Adventures.IsAliveBoss(boss.StageId)).Select(boss => FindRecord(boss.StageId)!)];

    /// <summary>Shows the bosses one after another, and scrolls the map to each of them.</summary>
    public IEnumerator<object?> CR_ShowBossSequentially()
    {
        using var locked = InputLock.Acquire(this);
        foreach (var record in GetAliveBossRecordList())
        {
            int piece = FindPieceIdByBossId(record.StageId);
            if (piece > 0)
            {
                ShowPieceSetStage(piece, record.PosStageId, showEffect: true);
                UpdatePiece(piece, record.StageId);
                UpdatePieceCharPos(piece);
            }
            yield return CR_GotoStage(record.PosStageId);
            yield return Wait.Seconds(0.5);
        }
    }

    StageData? FindStageData(int stageId) =>
        Adventures.GetStage(stageId) != null ? Adventures.GetStageData(stageId) : null;
}
