using Velmora.Data;
using static Velmora.Data.AdventureStageType;

namespace Velmora.Server;

/// <summary>
/// A player in a season that is open, with all her records: bosses keep off each other's places, and the stages of the
/// legend are one boss. Whoever changes something keeps it.
/// </summary>
sealed partial class SeasonState
{
    readonly Player player;
    readonly AdventureSeason season;
    readonly Adventure state;
    readonly Dictionary<int, AdventureRecord> records;

    public SeasonState(Player player, int seasonId)
    {
        (this.player, season) = (player, player.Server.GameData.GetOpenSeason(seasonId, player.Now));
        state = player.Find<Adventure>(seasonId) ?? new() { SeasonId = seasonId };
        records = player
            .GetAll<AdventureRecord>()
            .Where(record => record.SeasonId == seasonId)
            .ToDictionary(static record => record.StageId);
        foreach (var stage in season.Stages)
            if (!records.ContainsKey(stage.StageId))
                records[stage.StageId] = new()
                {
                    SeasonId = seasonId,
                    StageId = stage.StageId,
                    RemainHp = stage.MaxHp,
                    PosStageId = stage.StageType == Normal ? stage.StageId : 0,
                };
        if (!season.MapPositions.Any(place => place.StageId == state.MyStageId))
            state.MyStageId = MapNode.StartStage;
        if (GetStages(Legend).All(legend => legend.StageId != state.LegendStageId))
            state.LegendStageId = GetStages(Legend).FirstOrDefault()?.StageId ?? 0;
        foreach (var boss in Bosses)
            if (!season.MapPositions.Any(place => place.StageId == records[boss.StageId].PosStageId))
                MoveTo(boss, FindFreePosition());
        if (state.Day != player.Now.Date)
            ResetAttempts();
    }

    public object Reply =>
        new
        {
            seasonAsset = new
            {
                season_id = season.Id,
                total_star_count = GetStages(Normal).Sum(stage => records[stage.StageId].StarCount),
                my_stage_id = state.MyStageId,
                legend_stage_id = state.LegendStageId,
                legend_kill_count = state.LegendKillCount,
                rival_kill_count = state.RivalKillCount,
                clear_all_yn = IsAllCleared ? "Y" : "N",
            },
            adventureRecordList = season.Stages.Select(stage => records[stage.StageId]),
        };

    public bool IsAllCleared => GetStages(Normal).All(stage => records[stage.StageId].IsCleared);

    public AdventureRecord GetRecord(int stageId) => records[GetStage(stageId).StageId];

    public void Save()
    {
        player.Put(state);
        foreach (var record in records.Values)
            player.Put(record);
    }

    /// <summary>Along open places. False when there are too few points.</summary>
    /// <param name="points">What the game has told the player.</param>
    public bool WalkTo(int stageId, int points)
    {
        var map = new SeasonMap(season.MapPositions);
        foreach (var node in map.Nodes)
            node.IsCleared = records.GetValueOrDefault(node.MapNum)?.IsCleared == true;
        int pathLength = map.CalculatePathCount(state.MyStageId, stageId);
        if (
            pathLength == 0
            || map.FindNode(stageId) == null
            || points < AdventureRules.GetPathCost(pathLength, GetConfigValue("ADVENTURE_MOVE_AP"))
        )
            throw Refusal.Impossible("No such way is open.");
        if (!player.UseActionPoints(points, season.Id))
            return false;
        state.MyStageId = stageId;
        return true;
    }

    /// <summary>A rival flees. False when somebody stands there already, or when she is beaten.</summary>
    public bool MoveRival(int bossStageId, int stageId)
    {
        var rival = GetStage(bossStageId);
        if (rival.StageType != AdventureStageType.Rival || season.MapPositions.All(place => place.StageId != stageId))
            throw Refusal.Impossible("She can't go there.");
        if (
            !IsAlive(rival)
            || Bosses.Any(other => other != rival && IsAlive(other) && records[other.StageId].PosStageId == stageId)
        )
            return false;
        MoveTo(rival, stageId);
        return true;
    }

    /// <summary>Gives new tries for gems; false when there are too few.</summary>
    public bool BuyAttempts(int stageId)
    {
        var stage = GetStage(stageId);
        if (!player.Pay(AssetType.Cash, GetConfigValue("ADVENTURE_RESET_PRISM_TRYCOUNT")))
            return false;
        foreach (var record in GetRecords(stage))
            (record.PlayCount, record.InitialCount) = (0, record.InitialCount + 1);
        return true;
    }

    IEnumerable<AdventureStageBase> Bosses => season.Stages.Where(static stage => stage.StageType != Normal);

    AdventureStageBase GetStage(int stageId) =>
        season.Stages.FirstOrDefault(stage => stage.StageId == stageId)
        ?? throw Refusal.Impossible("There is no such stage.");

    IEnumerable<AdventureStageBase> GetStages(AdventureStageType type) =>
        season.Stages.Where(stage => stage.StageType == type);

    /// <summary>Of the stage, or of all that are the legend's.</summary>
    IEnumerable<AdventureRecord> GetRecords(AdventureStageBase stage) =>
        (stage.StageType == Legend ? GetStages(Legend) : [stage]).Select(position => records[position.StageId]);

    bool IsAlive(AdventureStageBase boss) => records[boss.StageId].RemainHp > 0;

    int GetConfigValue(string key) => player.Server.GameData.Tables.ConfigManager.GetConfigValue(key, 0);

    void ResetAttempts()
    {
        state.Day = player.Now.Date;
        foreach (var record in records.Values)
            (record.PlayCount, record.InitialCount) = (0, 0);
    }

    void MoveTo(AdventureStageBase boss, int position)
    {
        foreach (var record in GetRecords(boss))
            record.PosStageId = position;
    }

    /// <summary>Where neither a boss nor the player stands; a map that is too small has to do with any.</summary>
    int FindFreePosition()
    {
        int[] taken = [state.MyStageId, .. Bosses.Where(IsAlive).Select(boss => records[boss.StageId].PosStageId)];
        int[] free = [.. season.MapPositions.Select(static position => position.StageId).Except(taken)];
        return free.Length > 0 ? free[Random.Shared.Next(free.Length)] : MapNode.StartStage;
    }
}
