using Orrik.Host;
using Velmora.Data;
using static Velmora.AdventurePiece.CharacterPos;

namespace Velmora;

// What the records say of places and bosses, brought onto the map.
partial class AdventureMap
{
    /// <summary>Refreshes a place, with the boss who stands on it.</summary>
    /// <param name="bossId">-1 for none.</param>
    public void UpdateMapNode(int stageId, int bossId)
    {
        if (FindNode(stageId) is { } node && FindStageData(stageId) is { } stage)
            node.UpdateUI(stage, FindStageData(bossId));
    }

    /// <summary>Refreshes all places.</summary>
    /// <param name="curClearStageId">Counts as not cleared yet; -1 for none.</param>
    /// <param name="refreshBossStage">Also shows who stands on them.</param>
    public void InitNormalStage(int curClearStageId, bool refreshBossStage)
    {
        for (int pass = 0; pass < 2; pass++) // a place is open when one next to it is cleared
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

    /// <summary>Shows the bosses who are due, and hides the others.</summary>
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

    /// <summary>Brings places, health and sides up to date.</summary>
    public void UpdateMapInfo()
    {
        InitNormalStage(-1, refreshBossStage: true);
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

    /// <summary>The pieces learn where the records say that they stand. Nothing moves yet.</summary>
    public void UpdatePieceInfo()
    {
        int current = Adventures.GetCurrentSeasonAsset()?.LegendStageId ?? 0;
        foreach (var piece in dicPieces.Values.Where(static piece => piece.BossStageId > 0))
        {
            if (Adventures.GetStageType(piece.BossStageId) == AdventureStageType.Legend)
                piece.BossStageId = current; // she may have gone on to her next stage
            if (FindRecord(piece.BossStageId) is { } record && FindNode(record.PosStageId) != null)
                piece.OnStageID = record.PosStageId;
        }
    }

    /// <summary>The rivals who aren't beaten; the legend once all are.</summary>
    public IReadOnlyList<AdventureStageRecord> GetAliveBossRecordList() =>
        [.. Bosses.Where(boss => Adventures.IsAliveBoss(boss.StageId)).Select(boss => FindRecord(boss.StageId)!)];

    /// <summary>Shows one boss after another where she stands.</summary>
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
