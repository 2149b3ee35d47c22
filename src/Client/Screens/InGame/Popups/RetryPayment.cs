using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// What it takes to begin a song again: the balance that pays, the question before, and what is said or sold when it is
/// too little.
/// </summary>
/// <param name="PackageId">Refills the balance; 0 where nothing does.</param>
public sealed record RetryPayment(
    string ConfirmationKey,
    string ShortageKey,
    int PackageId,
    string Icon,
    SKColor Color,
    Func<IUserStaminaMapper, int> GetBalance
)
{
    static readonly RetryPayment stamina = new(
        "INGAME_RETRY",
        "NOT_ENOUGH_STAMINA_INGAME",
        201,
        "bolt",
        Theme.SuccessColor,
        static player => player.Stamina
    );
    static readonly RetryPayment ticket = new(
        "GRANDPRIX_INGAME_RETRY",
        "NOT_ENOUGH_PVP_STAMINA_INGAME",
        202,
        "ticket",
        Theme.Notes.Flick,
        static player => player.PvpStamina
    );
    static readonly RetryPayment actionPoints = new(
        "ADVENTURE_INGAME_RETRY",
        "NOT_ENOUGH_AP_INGAME",
        0,
        "foot",
        Theme.Elements.Session,
        static player => player.ActionPoint
    );

    public static RetryPayment Get(StageModeType mode) =>
        mode switch
        {
            StageModeType.Rank or StageModeType.GhostPvp or StageModeType.LivePvp => ticket,
            StageModeType.Adventure => actionPoints,
            _ => stamina,
        };
}
