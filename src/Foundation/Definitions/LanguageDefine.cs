using System.Globalization;
using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>The languages of the game and the current one. Their names are parts of file names.</summary>
public static class LanguageDefine
{
    public enum Languages
    {
        NotSet = -1,
        cn,
        MaxNum,
    }

    public static Languages Language { get; private set; } = Languages.cn;
    public static Languages FallbackLanguage => Languages.cn;

    public static string LanguageString => Language.ToString();
    public static string FallbackLanguageString => FallbackLanguage.ToString();

    /// <summary>The format of numbers and dates, the same on every device.</summary>
    public static CultureInfo Culture { get; } = CultureInfo.GetCultureInfo("zh-CN");

    /// <summary>
    /// Returns the language with this name, or <see cref="Languages.NotSet"/> if there is none. Names are
    /// case-sensitive.
    /// </summary>
    public static Languages LanguageFromString(string? text)
    {
        for (var language = Languages.cn; language < Languages.MaxNum; language++)
            if (language.ToString() == text)
                return language;
        return Languages.NotSet;
    }

    /// <summary>
    /// Sets the current language to the player's preferred one, or to the first one if the player has set none.
    /// </summary>
    public static void DetermineLanguage(Languages preferred)
    {
        if (preferred == Languages.NotSet)
        {
            Debug.Log("Language not set: fallback to default language");
            Debug.Log(Platform.Device.Language);
            preferred = Languages.cn;
        }
        Language = preferred;
    }

    /// <summary>
    /// Returns the path of the same file in the fallback language. If the file name doesn't end with the current
    /// language, the path is returned unchanged.
    /// </summary>
    public static string GetFallbackLanguageFilePath(string path)
    {
        string extension = Path.GetExtension(path);
        string suffix = "_" + LanguageString;
        string name = path[..^extension.Length];
        return name.EndsWith(suffix, StringComparison.Ordinal)
            ? name[..^suffix.Length] + "_" + FallbackLanguageString + extension
            : path;
    }
}
