using SkiaSharp;

namespace Velmora;

/// <summary>The kinds of channels, as the server names them.</summary>
public static class ChannelTypes
{
    public const string Gold = "QUICK_GOLD";
    public const string Pemi = "QUICK_PEMI";
    public const string Piece = "QUICK_PIECE";

    /// <summary>In the order in which screens show them.</summary>
    public static string[] All { get; } = [Gold, Pemi, Piece];

    public static (string Icon, SKColor Color) GetIconAndColor(string type) =>
        type switch
        {
            Gold => ("bag", Theme.Gold),
            Pemi => ("book", Theme.Gem),
            _ => ("piece", Theme.SuccessColor),
        };

    /// <summary>The key of what a channel brings; null for an unknown kind.</summary>
    public static string? GetTextKey(string? type) =>
        type switch
        {
            Gold => "SOLOPLAY_SUBMENU_GOLD_DESC",
            Pemi => "SOLOPLAY_SUBMENU_PEMI_DESC",
            Piece => "SOLOPLAY_SUBMENU_SCOUT_DESC",
            _ => null,
        };
}

/// <summary>One opening of a channel, by the server's clock.</summary>
/// <param name="RewardId">For pieces the star.</param>
public sealed record ChannelTimeContext(
    string Type,
    int RewardId,
    DateTime StartDateTime,
    double DurationSec,
    string StarName
) : IReuseCellData
{
    public int Index { get; set; }

    public bool IsRunningAt(DateTime time) => StartDateTime < time && StartDateTime.AddSeconds(DurationSec) > time;

    /// <summary>All openings from now on, also the one that runs, in the order in which they come.</summary>
    public static IReadOnlyList<ChannelTimeContext> GetOpenings(
        IEnumerable<QuickDungeonCtx> channels,
        DateTime now,
        DateTime until,
        Func<int, string> getStarName
    ) =>
        [
            .. from channel in channels
            from time in channel.GetAllTimeUntil(now, until)
            orderby time.Start
            select new ChannelTimeContext(
                channel.Dungeon.Type ?? "",
                channel.Dungeon.RewardId,
                time.Start,
                time.Seconds,
                getStarName(channel.Dungeon.RewardId)
            ),
        ];
}
