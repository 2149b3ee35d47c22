using Orrik.Host;

namespace Velmora;

/// <summary>Shows an amount and its maximum in labels ("3/10") and bars.</summary>
public static class GaugeBarExtension
{
    /// <summary>
    /// Shows an amount and its maximum. An amount above the upper limit is shown as "+" and the limit.
    /// </summary>
    public static void ApplyAmount(this Label? label, int count, int upperLimit, int max) =>
        label?.Text = count > upperLimit ? $"+{upperLimit}/{max}" : $"{count}/{max}";

    public static void ApplyAmount(this Label? label, int count, int max) => label?.Text = $"{count}/{max}";

    public static void ApplyAmount(this Bar? bar, int count, int max) =>
        bar?.Value = max == 0 ? 0 : Math.Min((float)count / max, 1);
}
