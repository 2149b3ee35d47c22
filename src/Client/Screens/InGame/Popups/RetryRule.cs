using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// What it takes to begin a song again: the balance that pays, the question before, and what is said or sold when it is
/// too little.
/// </summary>
/// <param name="PackageId">Refills the balance; 0 where nothing does.</param>
public sealed record RetryRule(
    string Question,
    string TooLittle,
    int PackageId,
    string Icon,
    SKColor Color,
    Func<IUserStaminaMapper, int> Balance
)
{
    static readonly RetryRule usual = new(
        "INGAME_RETRY",
        "NOT_ENOUGH_STAMINA_INGAME",
        201,
        "bolt",
        Theme.Good,
        static player => player.Stamina
    );
    static readonly RetryRule contest = new(
        "GRANDPRIX_INGAME_RETRY",
        "NOT_ENOUGH_PVP_STAMINA_INGAME",
        202,
        "ticket",
        Theme.Notes.Flick,
        static player => player.PvpStamina
    );
    static readonly RetryRule adventure = new(
        "ADVENTURE_INGAME_RETRY",
        "NOT_ENOUGH_AP_INGAME",
        0,
        "foot",
        Theme.Elements.Session,
        static player => player.ActionPoint
    );

    public static RetryRule Of(StageModeType mode) =>
        mode switch
        {
            StageModeType.Rank or StageModeType.GhostPvp or StageModeType.LivePvp => contest,
            StageModeType.Adventure => adventure,
            _ => usual,
        };
}
