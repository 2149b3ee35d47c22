using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Provides duels as stages, as the other modes of the game do.
partial class DuelManager
{
    /// <summary>A stage ID consists of the server's number of the duel and, in the bits above it, the type.</summary>
    const int TypeShift = 29;
    const int TypeMask = 3;
    const int StageMask = (1 << TypeShift) - 1;

    /// <summary>The stages of each type, by their IDs.</summary>
    readonly Dictionary<int, ContestStage>[] stages =
    [
        [],
        [],
        [],
    ];

    public enum PVPStageType
    {
        Normal,

        /// <summary>An attack by another player, for which the player can take revenge.</summary>
        Defense,

        Rehearsal,
    }

    public static int MakeCid(PVPStageType type, int stage) =>
        (stage & StageMask) | (((int)type & TypeMask) << TypeShift);

    public static PVPStageType DecomposeType(int cid) => (PVPStageType)((cid >> TypeShift) & TypeMask);

    public override IGameRecord? GetStageRecord(int stageId) => throw CreateNoRecordsException();

    public override void UpdateStageRecord(IGameRecord newRecord, bool calculateClearCount) =>
        throw CreateNoRecordsException();

    public override bool UnlockNextStage(ICommonUserStage currentStage) =>
        throw new NotImplementedException("Duels have no order, so there is no next one.");

    protected override ContestStage? FindStage(int stageId) =>
        GetStages(DecomposeType(stageId)).TryGetValue(stageId, out var stage) ? stage : null;

    /// <summary>Returns the stages of a type. A type that doesn't exist is treated as normal duels.</summary>
    protected Dictionary<int, ContestStage> GetStages(PVPStageType type) =>
        stages[type is PVPStageType.Defense or PVPStageType.Rehearsal ? (int)type : 0];

    /// <summary>Replaces the duels of a type.</summary>
    protected void SetDuels(PVPStageType type, IEnumerable<IPvpMatchListItem> duels)
    {
        GetStages(type).Clear();
        int cost = Config.GetDuelCost();
        foreach (var duel in duels)
            AddStage(
                type,
                duel.Sequence,
                duel.SongId,
                Patterns.GetSongPatternBase(duel.SongId, duel.Difficulty),
                new(isCleared: false) { RequiredTicketCount = cost }
            );
    }

    protected void AddStage(
        PVPStageType type,
        int sequence,
        int songId,
        SongPatternBase? pattern,
        GhostPVPUserStage userStage
    )
    {
        var row = new GhostPVPStageBase
        {
            StageId = MakeCid(type, sequence),
            Sequence = sequence,
            Song = Songs.GetSongBase(songId),
            CurrentPattern = pattern,
        };
        userStage.StageId = row.StageId;
        userStage.State = StageState.ST_UNLOCKED;
        if (!GetStages(type).TryAdd(row.StageId, new(row, userStage)))
            Debug.LogWarning($"The server has sent the {type} duel {sequence} twice. The second one is ignored.");
    }

    static NotImplementedException CreateNoRecordsException() => new("Duels have no records.");
}
