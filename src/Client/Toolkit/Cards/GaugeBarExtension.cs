using Orrik.Host;

namespace Velmora;

/// <summary>Shows an amount and its maximum in labels ("3/10") and bars.</summary>
public static class PvpExtension
{
    const int HighestTier = 7;

    public static void SetPvpTierSprite(this Image? sprite, int tier) =>
        sprite?.SpriteName = $"tier_{(tier is >= 1 and <= HighestTier ? tier : 1)}";
}

/// <summary>How much there is of how much.</summary>
public static class GaugeBarExtension
{
    /// <summary>
    /// Shows an amount and its maximum. An amount above the upper limit is shown as "+" and the limit.
    /// </summary>
    public static void ApplyAmount(this Label? label, int count, int upperLimit, int max) =>
        label?.Text = $"{(count > upperLimit ? $"+{upperLimit}" : count)}/{max}";

    public static void ApplyAmount(this Label? label, int count, int max) => label?.Text = $"{count}/{max}";

    public static void ApplyAmount(this Bar? bar, int count, int max) =>
        bar?.Value = max == 0 ? 0 : Math.Min((float)count / max, 1);
}
