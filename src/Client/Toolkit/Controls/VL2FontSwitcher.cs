using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Replaces the fonts of labels with fonts that have the characters of the selected language.</summary>
public class VL2FontSwitcher : Component
{
    /// <summary>A font of labels and its substitute. Without a substitute, the font itself is used.</summary>
    public sealed record FontEntry(Font MasterFont, Font? SubstituteFont = null)
    {
        /// <summary>
        /// Whether the substitute is the font that was loaded from a file as <see cref="AssetBundleFontName"/>.
        /// </summary>
        public bool UseAssetBundleFont { get; init; }
        public string AssetBundleFontName { get; init; } = "";
    }

    /// <summary>The substitutes for one language.</summary>
    public sealed record LanguageEntry(string Language, params FontEntry[] FontMap);

    /// <summary>The instance in the current scene, if there is one.</summary>
    public static VL2FontSwitcher? Instance { get; private set; }

    /// <summary>Substitute if the font file that an entry needs has not been loaded.</summary>
    public Font systemFont { get; set; } = Font.Default;

    /// <summary>
    /// Substitutes by language. The first entry applies to all languages; the others contain only what differs from it.
    /// </summary>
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

/// <summary>Loads fonts from files and keeps them until the program ends.</summary>
public sealed class VL2AssetBundleFontLoader : Singleton<VL2AssetBundleFontLoader>
{
    readonly Dictionary<string, Font> uiFonts = [];

    public Font? GetUIFont(string fontName) => uiFonts.GetValueOrDefault(fontName);

    /// <summary>Loads a font from a file. Does nothing if the file doesn't exist.</summary>
    public void Load(string path, string fontName)
    {
        if (File.Exists(path))
            LoadAssetBundleFromBytes(File.ReadAllBytes(path), fontName);
    }

    /// <summary>Adds a font, unless there is one with the same name. Invalid data are logged and ignored.</summary>
    public void LoadAssetBundleFromBytes(byte[] bytes, string fontName)
    {
        if (!uiFonts.ContainsKey(fontName) && Font.FromBytes(bytes, fontName) is { } font)
            uiFonts[fontName] = font;
    }
}
