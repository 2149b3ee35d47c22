using Velmora.Data;

namespace Velmora.Server;

// Plays of stages, and what they change.
partial class SeasonState
{
    /// <summary>
    /// Starts a play of a stage, which costs an action point and an attempt. The stage has to be the one at the
    /// player's position or, if a boss stands there, that of the boss.
    /// </summary>
    public void StartPlay(int stageId, int songId, StageDifficulty difficulty)
    {
        var stage = GetStage(stageId);
        if (stage.SongId != songId || stage.Difficulty != difficulty)
            throw CommandException.InvalidRequest($"The stage {stageId} has another song or difficulty.");
        TakeAttempt(stage, points: 1);
    }

    /// <summary>Applies the result of a play, and returns the reply. A play without a single star is lost.</summary>
    /// <param name="isAutoPlay">
    /// Whether the play was automatic. It then doesn't improve the player's best results.
    /// </param>
    public AdventureResultResponse FinishPlay(int stageId, Tally tally, bool isClear, bool isAutoPlay, bool isContinued)
    {
        var stage = GetStage(stageId);
        var record = GetRecord(stageId);
        int stars = isClear ? stage.GetStarCount(tally.Score) : 0;
        int moreStars = Math.Max(0, stars - record.StarCount);
        record.ClearCount++;
        if (!isAutoPlay)
            UpdateRecord(record, tally, stars);
        var gameData = player.Server.GameData;
        if (gameData.Tables.SongManager.GetSongPatternBase(stage.SongId, stage.Difficulty) is { } chart)
        {
            var summary = tally.CreateSummary(gameData, chart, []) with
            {
                Mode = StageModeType.Adventure,
                IsContinued = isContinued,
            };
            player.Report(summary.ToQuestConditions());
        }
        return stars > 0 ? Win(stage, stars, moreStars, isPlayed: true) : Lose(stage);
    }

    /// <summary>Applies a play that was given up, or in which the player has lost all HP. Returns the reply.</summary>
    public AdventureResultResponse Lose(int stageId) => Lose(GetStage(stageId));

    /// <summary>
    /// Clears a stage without playing it, and returns the reply. The player needs all stars of the stage.
    /// </summary>
    public AdventureResultResponse ClearWithoutPlay(int stageId)
    {
        var stage = GetStage(stageId);
        var record = GetRecord(stageId);
        if (record.StarCount < AdventureRules.MaxStars)
            throw CommandException.InvalidRequest(
                $"The player has {record.StarCount} of {AdventureRules.MaxStars} stars in the stage {stageId}."
            );
        TakeAttempt(stage, GetConfigValue("ADVENTURE_PASS_TICKET_AP"));
        record.DirectUseCount++;
        return Win(stage, record.StarCount, moreStars: 0, isPlayed: false);
    }

    void TakeAttempt(AdventureStageBase stage, int points)
    {
        if (GetStageAt(state.MyStageId) != stage.StageId)
            throw CommandException.InvalidRequest($"The player isn't at the stage {stage.StageId}.");
        if (GetRecord(stage.StageId).PlayCount >= stage.PlayLimit)
            throw CommandException.InvalidRequest($"The player has used all attempts at the stage {stage.StageId}.");
        if (!player.UseActionPoints(points, season.Id))
            throw new CommandException(
                ErrorCodes.NoActionPoints,
                $"The player has too few action points: the stage {stage.StageId} costs {points}."
            );
        foreach (var record in GetRecords(stage))
        {
            record.PlayCount++;
            record.TotalPlayCount++;
        }
    }

    /// <summary>
    /// Returns the stage that is played at a position: that of a rival who stands there or, once all rivals are
    /// defeated, that of the legend. Without a boss, it is the position itself.
    /// </summary>
    int GetStageAt(int position)
    {
        var bosses = GetStages(AdventureStageType.Rival).Where(IsAlive).ToList();
        if (bosses.Count == 0)
            bosses =
            [
                .. GetStages(AdventureStageType.Legend)
                    .Where(legend => legend.StageId == state.LegendStageId && IsAlive(legend)),
            ];
        return bosses.Find(boss => records[boss.StageId].PosStageId == position)?.StageId ?? position;
    }

    static void UpdateRecord(AdventureRecord record, Tally tally, int stars)
    {
        if (record.UpdateBest(tally.Score, tally.ClearType))
            tally.CopyJudgementsTo(record);
        record.StarCount = Math.Max(record.StarCount, stars);
    }

    AdventureResultResponse Lose(AdventureStageBase stage)
    {
        if (stage.StageType == AdventureStageType.Legend && DoesLegendFlee(stage, wasHit: false))
            MoveTo(stage, FindFreePosition());
        return CreateReply(stage, 0, [], []);
    }

    AdventureResultResponse Win(AdventureStageBase stage, int stars, int moreStars, bool isPlayed)
    {
        var record = GetRecord(stage.StageId);
        record.ClearYN = true;
        List<Reward> rewards = GiveRewards(stage.RewardMasterId);
        List<Reward> defeatRewards = [];
        bool isBeaten = false;
        if (stage.StageType != AdventureStageType.Normal)
        {
            int hp = stage.GetRemainingHp(record.RemainHp);
            foreach (var bossRecord in GetRecords(stage))
                bossRecord.RemainHp = hp;
            isBeaten = hp == 0;
            if (isBeaten && (stage.KillRewardRepeat || state.Rewarded.Add(stage.StageId)))
                defeatRewards = GiveRewards(stage.KillRewardMasterId);
        }
        player.Report(
            QuestEvents
                .AdventureStageCleared(stage, moreStars, isBeaten)
                .Where(condition => condition.GoalType != GoalType.GT_ADV_CLEAR_STAGE_ALL || IsAllCleared)
        );
        if (stage.StageType == AdventureStageType.Rival && isBeaten)
            state.RivalKillCount++;
        var reply = CreateReply(stage, stars, rewards, defeatRewards);
        if (stage.StageType == AdventureStageType.Legend && isBeaten)
            ReviveBosses();
        else if (stage.StageType == AdventureStageType.Legend && DoesLegendFlee(stage, wasHit: isPlayed))
            MoveTo(stage, FindFreePosition());
        return reply;
    }

    /// <summary>Whether the legend moves to another stage after a play.</summary>
    bool DoesLegendFlee(AdventureStageBase legend, bool wasHit) =>
        AdventureRules.DoesLegendFlee(
            GetRecord(legend.StageId).TotalPlayCount,
            player.Server.GameData.Tables.ConfigManager.GetLegendTryCount(),
            wasHit
        );

    /// <summary>Continues with the legend's next stage, and restores the HP of all bosses.</summary>
    void ReviveBosses()
    {
        state.LegendKillCount++;
        var legends = GetStages(AdventureStageType.Legend).ToList();
        int currentIndex = legends.FindIndex(legend => legend.StageId == state.LegendStageId);
        state.LegendStageId = legends[(currentIndex + 1) % legends.Count].StageId;
        // Bosses without HP don't occupy their stages, so each one can move to any free stage below.
        foreach (var boss in Bosses)
            records[boss.StageId].RemainHp = 0;
        foreach (var boss in Bosses)
        {
            if (!IsAlive(boss))
                MoveTo(boss, FindFreePosition());
            foreach (var record in GetRecords(boss))
                record.RemainHp = boss.MaxHp;
        }
    }

    List<Reward> GiveRewards(int masterId) =>
        [
            .. player
                .Server.GameData.AdventureRewards[masterId]
                .Select(gift => player.Earn(gift.Type, gift.Id, gift.Value)),
        ];

    AdventureResultResponse CreateReply(
        AdventureStageBase stage,
        int stars,
        List<Reward> rewards,
        List<Reward> defeatRewards
    ) =>
        new()
        {
            StarCount = stars,
            ClearYN = GetRecord(stage.StageId).ClearYN,
            RewardList = rewards,
            KillRewardList = defeatRewards,
        };
}
