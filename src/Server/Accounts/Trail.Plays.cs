using Velmora.Data;
using static Velmora.Data.AdventureStageType;

namespace Velmora.Server;

// Plays on the trail, and what they change.
partial class Trail
{
    /// <summary>Takes a point and a try. The player stands there, and a boss is who stands there with her.</summary>
    public void Enter(int stageId, int songId, StageDifficulty difficulty)
    {
        var stage = Stage(stageId);
        if ((stage.SongId, stage.Difficulty) != (songId, difficulty))
            throw Refusal.Impossible("The stage has another song.");
        TakeTry(stage, points: 1);
    }

    /// <summary>What a play has come to. Without a star it is lost.</summary>
    /// <param name="isAutoPlay">Then only the boss remembers it.</param>
    public object Finish(int stageId, Tally tally, bool isClear, bool isAutoPlay, bool isContinued)
    {
        var (stage, record) = (Stage(stageId), RecordOf(stageId));
        int stars = isClear ? stage.StarsOf(tally.Score) : 0;
        int more = Math.Max(0, stars - record.StarCount);
        record.ClearCount++;
        if (!isAutoPlay)
            Remember(record, tally, stars);
        if (player.Server.World.Tables.SongManager.GetSongPatternBase(stage.SongId, stage.Difficulty) is { } chart)
            player.Report(
                (
                    tally.Facts(player.Server.World, chart, []) with
                    {
                        Mode = StageModeType.Adventure,
                        IsContinued = isContinued,
                    }
                ).Goals()
            );
        return stars > 0 ? Win(stage, stars, more, isPlayed: true) : Lose(stage);
    }

    /// <summary>It was left, or the health ran out.</summary>
    public object Lose(int stageId) => Lose(Stage(stageId));

    /// <summary>Clears a stage without a play, as if it was won without a score.</summary>
    public object Skip(int stageId)
    {
        var (stage, record) = (Stage(stageId), RecordOf(stageId));
        if (record.StarCount < AdventureRules.MostStars)
            throw Refusal.Impossible("The stage has too few stars.");
        TakeTry(stage, Config("ADVENTURE_PASS_TICKET_AP"));
        record.DirectUseCount++;
        return Win(stage, record.StarCount, moreStars: 0, isPlayed: false);
    }

    void TakeTry(AdventureStageBase stage, int points)
    {
        if (WhoIsAt(state.MyStageId) != stage.StageId)
            throw Refusal.Impossible("The player is somewhere else.");
        if (RecordOf(stage.StageId).PlayCount >= stage.PlayLimit)
            throw Refusal.Impossible("No try is left.");
        if (!player.UseActionPoints(points, season.Id))
            throw new Refusal(Refusal.NoActionPoints, "There are too few action points.");
        foreach (var record in RecordsOf(stage))
            (record.PlayCount, record.TotalPlayCount) = (record.PlayCount + 1, record.TotalPlayCount + 1);
    }

    /// <summary>The stage that is played on a place: a rival's, and once all are beaten the legend's.</summary>
    int WhoIsAt(int place)
    {
        var due = StagesOf(AdventureStageType.Rival).Any(IsAlive)
            ? StagesOf(AdventureStageType.Rival).Where(IsAlive)
            : StagesOf(Legend).Where(legend => legend.StageId == state.LegendStageId && IsAlive(legend));
        return due.FirstOrDefault(boss => records[boss.StageId].PosStageId == place)?.StageId ?? place;
    }

    static void Remember(AdventureRecord record, Tally tally, int stars)
    {
        if (record.Raise(tally.Score, tally.ClearType))
            record.Judge(tally);
        record.StarCount = Math.Max(record.StarCount, stars);
    }

    object Lose(AdventureStageBase stage)
    {
        if (stage.StageType == Legend && LegendFlees(stage, wasHit: false))
            MoveTo(stage, FreePlace());
        return Reply(stage, 0, [], []);
    }

    object Win(AdventureStageBase stage, int stars, int moreStars, bool isPlayed)
    {
        var record = RecordOf(stage.StageId);
        record.IsCleared = true;
        List<Reward> gifts = Gifts(stage.RewardMasterId);
        List<Reward> killGifts = [];
        bool isBeaten = false;
        if (stage.StageType != Normal)
        {
            int hp = stage.HpAfterWin(record.RemainHp);
            foreach (var one in RecordsOf(stage))
                one.RemainHp = hp;
            isBeaten = hp == 0;
            if (isBeaten && (stage.KillRewardRepeat || state.Rewarded.Add(stage.StageId)))
                killGifts = Gifts(stage.KillRewardMasterId);
        }
        player.Report(
            Deeds
                .Win(stage, moreStars, isBeaten)
                .Where(part => part.GoalType != GoalType.GT_ADV_CLEAR_STAGE_ALL || IsAllCleared)
        );
        if (stage.StageType == AdventureStageType.Rival && isBeaten)
            state.RivalKillCount++;
        var reply = Reply(stage, stars, gifts, killGifts);
        if (stage.StageType == Legend && isBeaten)
            BeginAnew();
        else if (stage.StageType == Legend && LegendFlees(stage, wasHit: isPlayed))
            MoveTo(stage, FreePlace());
        return reply;
    }

    bool LegendFlees(AdventureStageBase legend, bool wasHit) =>
        AdventureRules.LegendFlees(
            RecordOf(legend.StageId).TotalPlayCount,
            Config("ADVENTURE_LEGEND_TRY_COUNT"),
            wasHit
        );

    /// <summary>The legend gives way to her next stage, and all bosses are back.</summary>
    void BeginAnew()
    {
        state.LegendKillCount++;
        var legends = StagesOf(Legend).ToList();
        state.LegendStageId = legends[
            (legends.FindIndex(legend => legend.StageId == state.LegendStageId) + 1) % legends.Count
        ].StageId;
        foreach (var boss in Bosses)
            records[boss.StageId].RemainHp = 0; // their places are free
        foreach (var boss in Bosses)
        {
            if (!IsAlive(boss))
                MoveTo(boss, FreePlace());
            foreach (var record in RecordsOf(boss))
                record.RemainHp = boss.MaxHp;
        }
    }

    List<Reward> Gifts(int masterId) =>
        [.. player.Server.World.AdventureRewards[masterId].Select(gift => player.Earn(gift.Type, gift.Id, gift.Value))];

    object Reply(AdventureStageBase stage, int stars, List<Reward> gifts, List<Reward> killGifts) =>
        new
        {
            star_count = stars,
            clear_yn = RecordOf(stage.StageId).IsCleared ? "Y" : "N",
            reward_list = gifts,
            kill_reward_list = killGifts,
        };
}
