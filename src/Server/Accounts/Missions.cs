using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>How far the player is with a mission of a day. Another day begins anew.</summary>
public sealed class DailyProgress : IAccountRecord
{
    static string IAccountRecord.Kind => "daily mission";
    long IAccountRecord.Id => MissionId;

    public int MissionId { get; set; }
    public int Count { get; set; }

    /// <summary>The reward was taken.</summary>
    public bool IsClaimed { get; set; }
    public DateTime Day { get; set; }
}

/// <summary>How far the player is with an achievement; all its steps share the count.</summary>
[SnakeCase]
public sealed class AchievementProgress : IAccountRecord
{
    static string IAccountRecord.Kind => "achievement";
    long IAccountRecord.Id => AchievementId;

    public int AchievementId { get; set; }
    public int Count { get; set; }
}

/// <summary>A step of an achievement whose reward was taken.</summary>
[SnakeCase]
public sealed class ClaimedStep : IAccountRecord
{
    static string IAccountRecord.Kind => "claimed step";
    long IAccountRecord.Id => AchievementDetailId;

    public int AchievementDetailId { get; set; }
    public int Sequence { get; set; }
}

/// <summary>Where the player stands in the chain of missions that opens songs.</summary>
[SnakeCase]
public sealed class SongChain : IAccountRecord
{
    static string IAccountRecord.Kind => "song chain";
    long IAccountRecord.Id => 0;

    public int SongUnlockQuestId { get; set; }
    public int Count { get; set; }

    /// <summary>The last one is done.</summary>
    public bool Status { get; set; }
    public int Sequence { get; set; }
}
