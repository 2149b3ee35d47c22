using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Lets the fonts that labels name draw with those that serve the game's language.</summary>
public class VL2FontSwitcher : Component
{
    /// <summary>What stands in for a font, in the languages that need another one.</summary>
    public sealed record FontEntry(Font MasterFont, Font? SubstituteFont = null)
    {
        /// <summary>Takes the font that was read from a file under <see cref="AssetBundleFontName"/>.</summary>
        public bool UseAssetBundleFont { get; init; }
        public string AssetBundleFontName { get; init; } = "";
    }

    public sealed record LanguageEntry(string Language, params FontEntry[] FontMap);

    /// <summary>The one in the running scene.</summary>
    public static VL2FontSwitcher? Instance { get; private set; }

    /// <summary>Serves where a font was never read.</summary>
    public Font systemFont { get; set; } = Font.Default;

    /// <summary>The first one holds for all languages; the others only name what differs.</summary>
    public LanguageEntry[] languages { get; set; } = [];

    public void UpdateFontsForVL2() => UpdateFonts(LanguageDefine.Language);

    public void UpdateFonts(LanguageDefine.Languages language)
    {
        if (languages.Length == 0)
            return;
        Apply(languages[0]);
        if (Array.Find(languages, entry => entry.Language == language.ToString()) is { } languageEntry)
            Apply(languageEntry);
    }

    protected override void Created() => Instance = this;

    protected override void Destroyed()
    {
        if (Instance == this)
            Instance = null;
    }

    void Apply(LanguageEntry language)
    {
        foreach (var entry in language.FontMap)
            entry.MasterFont.Substitute = entry.UseAssetBundleFont
                ? VL2AssetBundleFontLoader.Instance.GetUIFont(entry.AssetBundleFontName) ?? systemFont
                : entry.SubstituteFont;
    }
}

/// <summary>Holds the fonts that were read from files, for as long as the program runs.</summary>
public sealed class VL2AssetBundleFontLoader : Singleton<VL2AssetBundleFontLoader>
{
    readonly Dictionary<string, Font> uiFonts = [];

    public Font? GetUIFont(string fontName) => uiFonts.GetValueOrDefault(fontName);

    /// <summary>Nothing where there is no such file.</summary>
    public void Load(string path, string fontName)
    {
        if (File.Exists(path))
            LoadAssetBundleFromBytes(File.ReadAllBytes(path), fontName);
    }

    /// <summary>The first font of a name stays. What is no font is logged and left out.</summary>
    public void LoadAssetBundleFromBytes(byte[] bytes, string fontName)
    {
        if (!uiFonts.ContainsKey(fontName) && Font.FromBytes(bytes, fontName) is { } font)
            uiFonts[fontName] = font;
    }
}
