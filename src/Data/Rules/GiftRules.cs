namespace Velmora.Data;

/// <summary>
/// The gifts of stamina that friends give each other, one a day. The server may set other numbers for a test.
/// </summary>
public static class GiftRules
{
    /// <summary>What a gift is worth.</summary>
    public const int StaminaPerGift = 3;

    /// <summary>As many can be taken in a day.</summary>
    public const int MaxGiftsPerDay = 30;
}
