using Velmora.Data;

namespace Velmora.Server;

/// <summary>The player's week of rank play, as the board sees it.</summary>
public sealed class RankWeek : IThing
{
    static string IThing.Kind => "rank week";
    long IThing.Id => Week;

    public int Week { get; set; }

    /// <summary>The first play fixes it.</summary>
    public StageDifficulty Difficulty { get; set; }

    /// <summary>Of the best plays of all days.</summary>
    public int Total { get; set; }
    public bool IsRewarded { get; set; }
}

/// <summary>The player's best play with the song of a day.</summary>
public sealed class RankDay : IThing, IStageBest
{
    static string IThing.Kind => "rank day";
    long IThing.Id => IdOf(Week, Day);

    public int Week { get; set; }

    /// <summary>1 for Monday.</summary>
    public int Day { get; set; }
    public int Score { get; set; }
    public int ClearType { get; set; }
    public int AwesomePlus { get; set; }
    public int Awesome { get; set; }
    public int Good { get; set; }
    public int Break { get; set; }
    public ShownDeck Deck { get; set; } = new();

    public static long IdOf(int week, int day) => week * 10L + day;
}
