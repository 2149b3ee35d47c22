using Orrik.Foundation;

namespace Velmora;

/// <summary>Formats the levels of stars and players.</summary>
public static class LevelText
{
    /// <summary>Returns a level with the word "level", or "MAX" for the maximum level.</summary>
    /// <param name="isMaxLevel">Whether this is the maximum level.</param>
    public static string Format(int level, bool isMaxLevel = false) =>
        isMaxLevel ? FormatNumber(level, isMaxLevel: true) : "STR_LEVEL_FORMAT".UiLocalize(FormatNumber(level));

    /// <summary>
    /// Returns only the number of a level, or "MAX" for the maximum level. For layouts that have a label of its own for
    /// the word "level".
    /// </summary>
    public static string FormatNumber(int level, bool isMaxLevel = false) =>
        isMaxLevel ? "MAX".UiLocalize() : $"{level:00}";
}
