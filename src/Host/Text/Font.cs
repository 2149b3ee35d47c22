using SkiaSharp;

namespace Orrik.Host;

/// <summary>A font for labels. It can be given a substitute, which all of its labels use instead.</summary>
public sealed class Font
{
    static readonly string[] systemFamilies = ["Noto Sans", "Noto Sans CJK SC"];

    readonly SKTypeface? ownTypeface;

    /// <summary>The faces for each combination of bold and italic, as far as they have been used.</summary>
    readonly FaceChain?[] chains = new FaceChain?[4];

    public Font(string name) => Name = name;

    Font(string name, SKTypeface typeface)
        : this(name) => ownTypeface = typeface;

    /// <summary>
    /// The default font. It contains Latin and simplified Chinese; other characters come from any font of the system.
    /// </summary>
    public static Font Default { get; } = new("Default");

    public string Name { get; }

    /// <summary>The font that is used instead of this one, or null.</summary>
    public Font? Substitute
    {
        get;
        set => field = value == this ? null : value;
    }

    /// <summary>
    /// Loads a font from the content of a font file. Returns null and logs an error if it can't be read. Characters
    /// that the font doesn't contain come from the fonts of the system.
    /// </summary>
    public static Font? FromBytes(ReadOnlySpan<byte> file, string name)
    {
        using var data = SKData.CreateCopy(file);
        if (SKTypeface.FromData(data) is { GlyphCount: > 0 } typeface)
            return new(name, typeface);
        Log.Error($"The font '{name}' can't be read, because its file is not a valid font.");
        return null;
    }

    internal FaceChain GetFaces(bool bold, bool italic) => (Substitute ?? this).GetOwnFaces(bold, italic);

    /// <summary>Returns a face of the system that contains this character, or null.</summary>
    internal static Face? FindSystemFace(int codePoint, bool bold, bool italic) =>
        SKFontManager.Default.MatchCharacter(systemFamilies[0], GetStyle(bold, italic), null, codePoint) is { } typeface
            ? new(typeface, bold, italic)
            : null;

    FaceChain GetOwnFaces(bool bold, bool italic)
    {
        int index = (bold ? 1 : 0) + (italic ? 2 : 0);
        ref var chain = ref chains[index];
        if (chain != null)
            return chain;

        List<Face> faces = [];
        if (ownTypeface != null)
            faces.Add(new(ownTypeface, bold, italic));
        foreach (string family in systemFamilies)
            if (OpenFamily(family, bold, italic) is { } typeface)
                faces.Add(new(typeface, bold, italic));
            else
                Log.Warn($"The font '{family}' is missing. Install fonts-noto-core and fonts-noto-cjk.");
        if (faces.Count == 0)
            faces.Add(new(SKTypeface.Default, bold, italic));
        chain = new(faces, bold, italic);
        return chain;
    }

    // For a missing family, the system returns another one.
    static SKTypeface? OpenFamily(string family, bool bold, bool italic)
    {
        var typeface = SKTypeface.FromFamilyName(family, GetStyle(bold, italic));
        return typeface?.FamilyName == family ? typeface : null;
    }

    static SKFontStyle GetStyle(bool bold, bool italic) =>
        (bold, italic) switch
        {
            (false, false) => SKFontStyle.Normal,
            (true, false) => SKFontStyle.Bold,
            (false, true) => SKFontStyle.Italic,
            _ => SKFontStyle.BoldItalic,
        };
}
