using Orrik.Foundation;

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
[SnakeCase]
public sealed class AchievementProgress : IAccountRecord
{
    static string IAccountRecord.Kind => "achievement";
    long IAccountRecord.Id => AchievementId;

    public int AchievementId { get; set; }
    public int Count { get; set; }
}

/// <summary>A step of an achievement whose reward the player has claimed.</summary>
[SnakeCase]
public sealed class ClaimedStep : IAccountRecord
{
    static string IAccountRecord.Kind => "claimed step";
    long IAccountRecord.Id => AchievementDetailId;

    public int AchievementDetailId { get; set; }
    public int Sequence { get; set; }
}

/// <summary>The player's progress in the chain of missions that unlock songs.</summary>
[SnakeCase]
public sealed class SongChain : IAccountRecord
{
    static string IAccountRecord.Kind => "song chain";
    long IAccountRecord.Id => 0;

    public int SongUnlockQuestId { get; set; }
    public int Count { get; set; }

    /// <summary>Whether all missions of the chain are completed.</summary>
    public bool Status { get; set; }
    public int Sequence { get; set; }
}
