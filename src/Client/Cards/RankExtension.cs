using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Formats ranks as ordinal numbers.</summary>
public static class RankExtension
{
    public static void SetOrdinalFullString(this Label? label, int number) => label?.Text = MakeOrdinalString(number);

    public static void SetOrdinalStringOnly(this Label? label, int number) => label?.Text = GetOrdinalString(number);

    public static string MakeOrdinalString(int number) => "RANKINGBOARD_LABEL_NO".UiLocalize($"{number:N0}");

    /// <summary>
    /// Returns the localized ending of an ordinal number: "st", "nd", "rd" or "th". Empty for numbers below 1.
    /// </summary>
    public static string GetOrdinalString(int number) => VLMGhostPVPManager.GetOrdinalString(number);
}
