using System.Globalization;
using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>
/// The languages that the game speaks, and the one that it speaks now. Their names are parts of file names.
/// </summary>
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

    /// <summary>How numbers and dates are written on the screen, on every machine.</summary>
    public static CultureInfo Culture { get; } = CultureInfo.GetCultureInfo("zh-CN");

    /// <summary>Letter case counts; an unknown name gives <see cref="Languages.NotSet"/>.</summary>
    public static Languages LanguageFromString(string? text)
    {
        for (var language = Languages.cn; language < Languages.MaxNum; language++)
            if (language.ToString() == text)
                return language;
        return Languages.NotSet;
    }

    /// <summary>Speaks the language that the player prefers; without a choice, the first one.</summary>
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

    /// <summary>The same file in the fallback language; a file without a language in its name is itself.</summary>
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
