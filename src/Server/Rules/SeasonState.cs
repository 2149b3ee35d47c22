using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// The state of a player in an open adventure season, with the records of all stages and bosses. Two bosses never stand
/// on the same stage, and all stages of the legend belong to a single boss. Changes are only saved by
/// <see cref="Save"/>.
/// </summary>
sealed partial class SeasonState
{
    readonly Player player;
    readonly AdventureSeason season;
    readonly Adventure state;
    readonly Dictionary<int, AdventureRecord> records;

    public SeasonState(Player player, int seasonId)
    {
        this.player = player;
        season = player.Server.GameData.GetOpenSeason(seasonId, player.Now);
        state = player.Find<Adventure>(seasonId) ?? new() { SeasonId = seasonId };
        records = player
            .GetAll<AdventureRecord>()
            .Where(record => record.SeasonId == seasonId)
            .ToDictionary(static record => record.StageId);
        foreach (var stage in season.Stages.Where(stage => !records.ContainsKey(stage.StageId)))
            records[stage.StageId] = new()
            {
                SeasonId = seasonId,
                StageId = stage.StageId,
                RemainHp = stage.MaxHp,
                PosStageId = stage.StageType == AdventureStageType.Normal ? stage.StageId : 0,
            };

        // New records of bosses have no position yet, and the map may have changed since the others were saved.
        if (!IsOnMap(state.MyStageId))
            state.MyStageId = MapNode.StartStage;
        if (GetStages(AdventureStageType.Legend).All(legend => legend.StageId != state.LegendStageId))
            state.LegendStageId = GetStages(AdventureStageType.Legend).FirstOrDefault()?.StageId ?? 0;
        foreach (var boss in Bosses)
            if (!IsOnMap(records[boss.StageId].PosStageId))
                MoveTo(boss, FindFreePosition());
        if (state.Day != player.Now.Date)
            ResetAttempts();
    }

    /// <summary>The state in the form that the game expects.</summary>
    public GetAdventureRecordListResponse Reply =>
        new()
        {
            SeasonAsset = new()
            {
                SeasonID = season.Id,
                TotalStarCount = GetStages(AdventureStageType.Normal).Sum(stage => records[stage.StageId].StarCount),
                MyStageId = state.MyStageId,
                LegendStageId = state.LegendStageId,
                LegendKillCount = state.LegendKillCount,
                RivalKillCount = state.RivalKillCount,
                ClearAll = IsAllCleared,
            },
            AdventureRecord = [.. season.Stages.Select(stage => records[stage.StageId])],
        };

    public bool IsAllCleared => GetStages(AdventureStageType.Normal).All(stage => records[stage.StageId].ClearYN);

    public AdventureRecord GetRecord(int stageId) => records[GetStage(stageId).StageId];

    public void Save()
    {
        player.Put(state);
        foreach (var record in records.Values)
            player.Put(record);
    }

    /// <summary>
    /// Moves the player to another stage, along a path of open stages. Returns false if the player has too few action
    /// points.
    /// </summary>
    /// <param name="points">The price in action points that the game has shown to the player.</param>
    /// <exception cref="CommandException">No open path leads there, or the price is too low.</exception>
    public bool WalkTo(int stageId, int points)
    {
        var map = new SeasonMap(season.MapPositions);
        foreach (var node in map.Nodes)
            node.IsCleared = records.GetValueOrDefault(node.MapNum)?.ClearYN == true;
        int nodeCount = map.CalculatePathCount(state.MyStageId, stageId);
        bool isOpen = nodeCount != 0 && map.FindNode(stageId) != null;
        if (!isOpen || points < AdventureRules.GetPathCost(nodeCount, GetConfigValue("ADVENTURE_MOVE_AP")))
            throw CommandException.InvalidRequest(
                $"No open path leads to the stage {stageId} for {points} action points."
            );
        if (!player.UseActionPoints(points, season.Id))
            return false;
        state.MyStageId = stageId;
        return true;
    }

    /// <summary>
    /// Moves a rival to another stage. Returns false if another boss stands there, or if the rival is defeated.
    /// </summary>
    public bool MoveRival(int bossStageId, int stageId)
    {
        var rival = GetStage(bossStageId);
        if (rival.StageType != AdventureStageType.Rival || !IsOnMap(stageId))
            throw CommandException.InvalidRequest($"The boss of the stage {bossStageId} can't move to {stageId}.");
        bool isOccupied = Bosses.Any(other =>
            other != rival && IsAlive(other) && records[other.StageId].PosStageId == stageId
        );
        if (isOccupied || !IsAlive(rival))
            return false;
        MoveTo(rival, stageId);
        return true;
    }

    /// <summary>Sells new attempts at a stage for gems. Returns false if the player has too few gems.</summary>
    public bool BuyAttempts(int stageId)
    {
        var stage = GetStage(stageId);
        if (!player.Pay(AssetType.Cash, GetConfigValue("ADVENTURE_RESET_PRISM_TRYCOUNT")))
            return false;
        foreach (var record in GetRecords(stage))
        {
            record.PlayCount = 0;
            record.InitalCount++;
        }
        return true;
    }

    IEnumerable<AdventureStageBase> Bosses =>
        season.Stages.Where(static stage => stage.StageType != AdventureStageType.Normal);

    AdventureStageBase GetStage(int stageId) =>
        season.Stages.FirstOrDefault(stage => stage.StageId == stageId)
        ?? throw CommandException.InvalidRequest($"The season {season.Id} has no stage {stageId}.");

    IEnumerable<AdventureStageBase> GetStages(AdventureStageType type) =>
        season.Stages.Where(stage => stage.StageType == type);

    /// <summary>
    /// Returns the record of a stage. For a stage of the legend, returns the records of all its stages.
    /// </summary>
    IEnumerable<AdventureRecord> GetRecords(AdventureStageBase stage) =>
        stage.StageType == AdventureStageType.Legend
            ? GetStages(AdventureStageType.Legend).Select(legend => records[legend.StageId])
            : [records[stage.StageId]];

    bool IsOnMap(int stageId) => season.MapPositions.Any(position => position.StageId == stageId);

    bool IsAlive(AdventureStageBase boss) => records[boss.StageId].RemainHp > 0;

    int GetConfigValue(string key) => player.Server.GameData.Tables.ConfigManager.GetConfigValue(key, 0);

    void ResetAttempts()
    {
        state.Day = player.Now.Date;
        foreach (var record in records.Values)
        {
            record.PlayCount = 0;
            record.InitalCount = 0;
        }
    }

    void MoveTo(AdventureStageBase boss, int position)
    {
        foreach (var record in GetRecords(boss))
            record.PosStageId = position;
    }

    /// <summary>
    /// Returns a random stage without the player or a boss. If the map has no such stage, returns the first one.
    /// </summary>
    int FindFreePosition()
    {
        int[] taken = [state.MyStageId, .. Bosses.Where(IsAlive).Select(boss => records[boss.StageId].PosStageId)];
        int[] free = [.. season.MapPositions.Select(static position => position.StageId).Except(taken)];
        return free.Length > 0 ? free[Random.Shared.Next(free.Length)] : MapNode.StartStage;
    }
}
