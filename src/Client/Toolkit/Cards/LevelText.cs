using Orrik.Foundation;

namespace Velmora;

/// <summary>How the game writes levels of stars and players.</summary>
public static class LevelText
{
    /// <param name="isLast">There is no higher one.</param>
    public static string Of(int level, bool isLast = false) =>
        isLast ? Number(level, isLast) : "STR_LEVEL_FORMAT".UiLocalize(Number(level));

    /// <summary>Where the word before it has a size of its own.</summary>
    public static string Number(int level, bool isLast = false) => isLast ? "MAX".UiLocalize() : $"{level:00}";
}
