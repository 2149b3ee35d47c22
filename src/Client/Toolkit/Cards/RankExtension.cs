using Orrik.Foundation;
using Orrik.Host;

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
    public static string GetOrdinalString(int number)
    {
        if (number < 1)
            return "";
        string key = (number % 100, number % 10) switch
        {
            (>= 11 and <= 19, _) => "RANKINGBOARD_LABEL_TH",
            (_, 1) => "RANKINGBOARD_LABEL_ST",
            (_, 2) => "RANKINGBOARD_LABEL_ND",
            (_, 3) => "RANKINGBOARD_LABEL_RD",
            _ => "RANKINGBOARD_LABEL_TH",
        };
        return key.UiLocalize();
    }
}
