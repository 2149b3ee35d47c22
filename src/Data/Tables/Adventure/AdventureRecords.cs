using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>A stage of an adventure season.</summary>
public sealed class AdventureStageBase : ICommonStageBase
{
    // csharpier-ignore-start
    [CsvColumn("season_id")] public int SeasonId { get; set; }
    [CsvColumn("stage_id")] public int StageId { get; set; }
    [CsvColumn("stage_type")] public AdventureStageType StageType { get; set; }
    [CsvColumn("song_id")] public int SongId { get; set; }
    [CsvColumn("difficulty")] public StageDifficulty Difficulty { get; set; }
    [CsvColumn("character_id")] public int CharacterId { get; set; }
    [CsvColumn("play_limit")] public int PlayLimit { get; set; }
    [CsvColumn("max_hp")] public int MaxHp { get; set; }
    [CsvColumn("damage_hp")] public int DamageHp { get; set; }
    [CsvColumn("reward_master_id")] public int RewardMasterId { get; set; }
    [CsvColumn("reward_kill_master_id")] public int KillRewardMasterId { get; set; }
    [CsvColumn("reward_kill_repeat_yn")] public CustomBoolean KillRewardRepeat { get; set; }
    [CsvColumn("handicap")] public HandicapType HandiCap { get; set; }
    [CsvList("star_", 3)] public int[] StarScore { get; set; } = [];
    // csharpier-ignore-end

    // The song and the chart are set after loading.

    /// <summary>The song, or null if it doesn't exist.</summary>
    public SongBase? Song { get; set; }

    /// <summary>The chart, or null if it doesn't exist.</summary>
    public SongPatternBase? CurrentPattern { get; set; }
    public string Comment { get; set; } = "";

    /// <summary>The scores for which the player gets one, two and three stars.</summary>
    public StageGoal[] Goals =>
        goals ??= [.. StarScore.Select(score => new StageGoal(StageGoal.StageGoalType.GL_SCORE_MORE, score))];

    StageGoal[]? goals;

    public int Sequence => SeasonId;
    public int Level => CurrentPattern?.Level ?? 0;
    public HandicapType HandicapType => HandiCap;
}

// csharpier-ignore-start
/// <summary>An item that can be exchanged for action points.</summary>
public sealed class AdventureExchange
{
    [CsvColumn("exchange_id")] public int ExchangeId { get; set; }
    [CsvColumn("sequence")] public int Sequence { get; set; }
    [CsvColumn("item_id")] public int ItemId { get; set; }
    [CsvColumn("ap")] public int MatchAP { get; set; }
}

/// <summary>The texts, images and rewards of an adventure season.</summary>
public sealed class AdventureUI
{
    [CsvColumn("season_id")] public int SessionId { get; set; }
    [CsvColumn("legend_char_id")] public int LegendCharId { get; set; }
    [CsvColumn("stage_name")] public string StageName { get; set; } = "";
    [CsvColumn("comment")] public string Comment { get; set; } = "";
    [CsvColumn("legend_star_texture_name")] public string LegendStarTexture { get; set; } = "";
    [CsvColumn("planet_texture_name")] public string PlaneTexture { get; set; } = "";
    [CsvColumn("map_bg_texture_name")] public string MapBGTexture { get; set; } = "";
    [CsvCompoundList(3)] public RewardBaseList[] Rewards { get; set; } = [];
}

/// <summary>The position of a stage on the map of a season, and the stages to which it is linked.</summary>
public sealed partial class AdventureMapPos
{
    [CsvColumn("stage_id")] public int StageId { get; set; }
    [CsvColumn("pos")] public CustomVector3 Position { get; set; }
    [CsvColumn("linked_stage_id")] public string LinkedStageIdStr { get; set; } = "";

    /// <summary>The IDs in <see cref="LinkedStageIdStr"/>. Set after loading.</summary>
    public int[] LinkedStageIdArr { get; set; } = [];
}
// csharpier-ignore-end
