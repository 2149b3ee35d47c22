using Velmora.Data;

namespace Velmora.Server;

/// <summary>The player's progress in a daily mission. It only counts on its day.</summary>
public sealed class DailyProgress : IAccountRecord
{
    static string IAccountRecord.Kind => "daily mission";
    long IAccountRecord.Id => MissionId;

    public int MissionId { get; set; }
    public int Count { get; set; }

    /// <summary>Whether the player has claimed the reward.</summary>
    public bool IsClaimed { get; set; }
    public DateTime Day { get; set; }
}

/// <summary>The player's progress in an achievement. All of its steps share the count.</summary>
public sealed class AchievementProgress : UserAchievementRawRecord, IAccountRecord
{
    static string IAccountRecord.Kind => "achievement";
    long IAccountRecord.Id => Id;
}

/// <summary>A step of an achievement whose reward the player has claimed.</summary>
public sealed class ClaimedStep : UserAchievementRewardRawRecord, IAccountRecord
{
    static string IAccountRecord.Kind => "claimed step";
    long IAccountRecord.Id => DetailId;
}

/// <summary>
/// The player's progress in the chain of missions that unlock songs. The status tells whether all of them are
/// completed.
/// </summary>
public sealed class SongChain : UserSongUnlockMissionRecord, IAccountRecord
{
    static string IAccountRecord.Kind => "song chain";
    long IAccountRecord.Id => 0;
}
