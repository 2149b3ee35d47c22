using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// How the player pays to start a song again: the currency, the confirmation, and what to do if the balance is too low.
/// </summary>
/// <param name="ConfirmationKey">Key of the popup in which the player confirms the price.</param>
/// <param name="ShortageKey">Key of the popup for a balance that is too low.</param>
/// <param name="PackageId">ID of the shop package that refills the balance, or 0 if there is none.</param>
/// <param name="GetBalance">Returns the player's balance.</param>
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
        PackageId: 201,
        "bolt",
        Theme.SuccessColor,
        static player => player.Stamina
    );
    static readonly RetryPayment ticket = new(
        "GRANDPRIX_INGAME_RETRY",
        "NOT_ENOUGH_PVP_STAMINA_INGAME",
        PackageId: 202,
        "ticket",
        Theme.Notes.Flick,
        static player => player.PvpStamina
    );
    static readonly RetryPayment actionPoints = new(
        "ADVENTURE_INGAME_RETRY",
        "NOT_ENOUGH_AP_INGAME",
        PackageId: 0,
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
