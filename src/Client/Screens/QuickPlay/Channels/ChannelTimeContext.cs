using SkiaSharp;

namespace Velmora;

/// <summary>The types of event dungeons, as the server names them. Players know event dungeons as channels.</summary>
public static class ChannelTypes
{
    public const string Gold = "QUICK_GOLD";
    public const string Pemi = "QUICK_PEMI";
    public const string Piece = "QUICK_PIECE";

    /// <summary>All types in the order in which screens show them.</summary>
    public static string[] All { get; } = [Gold, Pemi, Piece];

    public static (string Icon, SKColor Color) GetIconAndColor(string type) =>
        type switch
        {
            Gold => ("bag", Theme.Gold),
            Pemi => ("book", Theme.Gem),
            _ => ("piece", Theme.SuccessColor),
        };

    /// <summary>Returns the key of the text that describes the rewards, or null if the type is unknown.</summary>
    public static string? GetTextKey(string? type) =>
        type switch
        {
            Gold => "SOLOPLAY_SUBMENU_GOLD_DESC",
            Pemi => "SOLOPLAY_SUBMENU_PEMI_DESC",
            Piece => "SOLOPLAY_SUBMENU_SCOUT_DESC",
            _ => null,
        };
}

/// <summary>An opening of an event dungeon, in server time.</summary>
/// <param name="RewardId">
/// ID of the star whose pieces are the reward, if the type is <see cref="ChannelTypes.Piece"/>.
/// </param>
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

    /// <summary>Returns all openings until a given time, including the current one, sorted by their start.</summary>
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
                channel.Dungeon.Type,
                channel.Dungeon.RewardId,
                time.Start,
                time.Seconds,
                getStarName(channel.Dungeon.RewardId)
            ),
        ];
}
