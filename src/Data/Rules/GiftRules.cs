namespace Velmora.Data;

/// <summary>
/// Limits for the stamina that friends send each other. The server can override these defaults for A/B tests.
/// </summary>
public static class GiftRules
{
    /// <summary>Stamina in one gift.</summary>
    public const int StaminaPerGift = 3;

    /// <summary>Number of gifts that a player can accept per day.</summary>
    public const int MaxGiftsPerDay = 30;
}
