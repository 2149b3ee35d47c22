using Velmora.Data;

namespace Velmora.Server;

/// <summary>The player's results in a week of rank play.</summary>
public sealed class RankWeek : IAccountRecord
{
    static string IAccountRecord.Kind => "rank week";
    long IAccountRecord.Id => Week;

    public int Week { get; set; }

    /// <summary>The difficulty for the whole week, which the player chooses with the first play.</summary>
    public StageDifficulty Difficulty { get; set; }

    /// <summary>Sum of the best scores of all days.</summary>
    public int Total { get; set; }
    public bool IsRewarded { get; set; }
}

/// <summary>The player's best play with the song of a day.</summary>
public sealed class RankDay : IAccountRecord, IStageBest
{
    static string IAccountRecord.Kind => "rank day";
    long IAccountRecord.Id => GetId(Week, Day);

    public int Week { get; set; }

    /// <summary>1 for Monday.</summary>
    public int Day { get; set; }
    public int Score { get; set; }
    public int ClearType { get; set; }
    public int AwesomePlus { get; set; }
    public int Awesome { get; set; }
    public int Good { get; set; }
    public int Break { get; set; }
    public DeckInfoResponse Deck { get; set; } = new();

    public static long GetId(int week, int day) => week * 10L + day;
}
