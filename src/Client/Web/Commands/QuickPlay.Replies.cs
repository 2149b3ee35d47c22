using System.Text.Json.Serialization;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// csharpier-ignore-start

/// <summary>What a quick play earned, also beside the song's own missions.</summary>
[SnakeCase]
public sealed class QuickResultResponse : QuickPlayStageReward
{
    public int BonusMission { get; set; }
    public int SuddenMissionId { get; set; }
    [JsonPropertyName("sudden_mission_reward")] public List<Reward>? SuddenMissionRewards { get; set; }
}

/// <summary>The player's best plays.</summary>
public sealed class GetQuickRecordListResponse
{
    [JsonPropertyName("quickRecordList")] public List<QuickStageRecord>? QuickRecordList { get; set; }
}

/// <summary>The songs that the player owns.</summary>
public sealed class GetQuickSongListResponse
{
    [JsonPropertyName("quickSongList")] public List<SongId>? SongIds { get; set; }

    /// <summary>One of them.</summary>
    public sealed class SongId
    {
        [JsonPropertyName("song_id")] public int Id { get; set; }
    }
}

/// <summary>How far the player is with the missions of the songs.</summary>
public sealed class GetQuickMissionRecordListResponse
{
    [JsonPropertyName("quickMissionRecordList")] public List<QuickMissionRecord>? QuickMissionRecordList { get; set; }
}

/// <summary>The missions of songs.</summary>
public sealed class GetQuickSongMissionListResponse
{
    [JsonPropertyName("quickSongMissionList")] public List<QuickMission>? QuickSongMissionList { get; set; }
}

/// <summary>The song lists that are open for some hours.</summary>
public sealed class GetQuickDungeonListResponse : StatusResponse
{
    [JsonPropertyName("openYN"), YesNo] public bool IsOpen { get; set; }
    [JsonPropertyName("dungeonList")] public List<QuickDungeon>? DungeonList { get; set; }
}

/// <summary>The last plays of a chart, and the best one.</summary>
[SnakeCase]
public sealed class GetQuickPlaySongHistoryListResponse
{
    public int Count { get; set; }
    [JsonPropertyName("playSongMaxScoreInfo")] public PlaySongHistory? PlaySongMaxScoreInfo { get; set; }
    [JsonPropertyName("playSongHistoryList")] public List<PlaySongHistory>? PlaySongHistoryList { get; set; }
}

/// <summary>One play with its deck. The class counts from 1; 0 is unknown.</summary>
[SnakeCase]
public sealed class PlaySongHistory
{
    [YesNo] public bool IsAutoPlay { get; set; }
    public int Score { get; set; }
    [YesNo] public bool IsClear { get; set; }
    [JsonPropertyName("reg_date"), ServerDate] public DateTime RegisterDate { get; set; }
    public int LeaderCharacter { get; set; }
    public int Grade { get; set; }
    [JsonPropertyName("characterInvenList")] public List<UserCharacter>? CharacterInvenList { get; set; }
}
// csharpier-ignore-end

/// <summary>A challenge before the play: beat this rival. 0 is none.</summary>
[SnakeCase]
public sealed class GetSuddenMissionResponse
{
    public int SuddenMissionId { get; set; }
    public int TargetLevel { get; set; }
    public string TargetNickname
    {
        get;
        set => field = Markup.Strip(value ?? "");
    } = "";
    public int TargetCharacterId { get; set; }
}
