using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The rewards of a quick play, including those for missions.</summary>
[SnakeCase]
public sealed class QuickResultResponse : QuickPlayStageReward
{
    public int BonusMission { get; set; }
    public int SuddenMissionId { get; set; }
    [JsonPropertyName("sudden_mission_reward")] public List<Reward> SuddenMissionRewards { get; set; } = [];
}

/// <summary>The player's best results.</summary>
public sealed class GetQuickRecordListResponse
{
    [JsonPropertyName("quickRecordList")] public List<QuickStageRecord> QuickRecordList { get; set; } = [];
}

/// <summary>The songs that the player owns.</summary>
public sealed class GetQuickSongListResponse
{
    [JsonPropertyName("quickSongList")] public List<SongId> SongIds { get; set; } = [];

    /// <summary>Contains the ID of a song.</summary>
    public class SongId
    {
        [JsonPropertyName("song_id")] public int Id { get; set; }
    }
}

/// <summary>The player's progress in the missions of songs.</summary>
public sealed class GetQuickMissionRecordListResponse
{
    [JsonPropertyName("quickMissionRecordList")] public List<QuickMissionRecord> QuickMissionRecordList { get; set; } = [];
}

/// <summary>The missions of songs.</summary>
public sealed class GetQuickSongMissionListResponse
{
    [JsonPropertyName("quickSongMissionList")] public List<QuickMission> QuickSongMissionList { get; set; } = [];
}

/// <summary>The event dungeons, which are lists of songs that are only open at certain times.</summary>
public sealed class GetQuickDungeonListResponse : StatusResponse
{
    [JsonPropertyName("openYN"), YesNo] public bool IsOpen { get; set; }
    [JsonPropertyName("dungeonList")] public List<QuickDungeon> DungeonList { get; set; } = [];
}

/// <summary>The player's last results on a chart, and the best one.</summary>
[SnakeCase]
public sealed class GetQuickPlaySongHistoryListResponse
{
    public int Count { get; set; }
    [JsonPropertyName("playSongMaxScoreInfo")] public PlaySongHistory? PlaySongMaxScoreInfo { get; set; }
    [JsonPropertyName("playSongHistoryList")] public List<PlaySongHistory> PlaySongHistoryList { get; set; } = [];
}

/// <summary>A result on a chart, and the deck that was used.</summary>
[SnakeCase]
public sealed class PlaySongHistory
{
    [YesNo] public bool IsAutoPlay { get; set; }
    public int Score { get; set; }
    [YesNo] public bool IsClear { get; set; }
    [JsonPropertyName("reg_date"), ServerDate] public DateTime RegisterDate { get; set; }
    public int LeaderCharacter { get; set; }

    /// <summary>The class of the result, counted from 1, or 0 if it is unknown.</summary>
    public int Grade { get; set; }

    /// <summary>The stars as they were at that time, or null for an empty slot.</summary>
    [JsonPropertyName("characterInvenList")] public List<UserCharacter?> CharacterInvenList { get; set; } = [];
}
// csharpier-ignore-end

/// <summary>A challenge before a play, in which the player has to beat a rival.</summary>
[SnakeCase]
public sealed class GetSuddenMissionResponse
{
    /// <summary>The ID of the mission, or 0 if there is none.</summary>
    public int SuddenMissionId { get; set; }
    public int TargetLevel { get; set; }

    [PlainText]
    public string TargetNickname { get; set; } = "";
    public int TargetCharacterId { get; set; }
}
