using Orrik.Foundation;

namespace Velmora;

/// <summary>How the game writes levels of stars and players.</summary>
public static class LevelText
{
    /// <param name="isLast">There is no higher one.</param>
    public static string Format(int level, bool isLast = false) =>
        isLast ? FormatNumber(level, isLast) : "STR_LEVEL_FORMAT".UiLocalize(FormatNumber(level));

    /// <summary>Where the word before it has a size of its own.</summary>
    public static string FormatNumber(int level, bool isLast = false) => isLast ? "MAX".UiLocalize() : $"{level:00}";
}
