using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// A glyph of a font face. All lengths are fractions of the font size. Y points down, and 0 is the baseline.
/// </summary>
/// <param name="InkBounds">The bounds of the visible shape.</param>
sealed record Glyph(Face Face, ushort Id, float Advance, SKRect InkBounds);

/// <summary>A font face: one weight and slant of a font family.</summary>
sealed class Face : IDisposable
{
    /// <summary>The font size at which glyphs are measured.</summary>
    const float Em = 1000;

    /// <summary>The horizontal skew of italic text if the font has no italic face.</summary>
    const float Slant = -0.2f;

    readonly SKTypeface typeface;
    readonly SKFont font;
    readonly Kerning kerning;

    public Face(SKTypeface typeface, bool bold, bool italic)
    {
        this.typeface = typeface;
        font = new SKFont(typeface, Em)
        {
            Subpixel = true,
            LinearMetrics = true,
            Hinting = SKFontHinting.Slight,
            Edging = SKFontEdging.Antialias,
            Embolden = bold && typeface.FontWeight < (int)SKFontStyleWeight.SemiBold,
            SkewX = italic && typeface.FontSlant == SKFontStyleSlant.Upright ? Slant : 0,
        };
        kerning = new Kerning(typeface);
    }

    public string Family => typeface.FamilyName;

    /// <summary>Returns the font in this size. The returned object is shared, so use it before the next call.</summary>
    public SKFont GetFont(float size)
    {
        font.Size = size;
        return font;
    }

    /// <summary>Returns the glyph of a character, or null if the face has none.</summary>
    public Glyph? FindGlyph(int codePoint)
    {
        ushort id = font.GetGlyph(codePoint);
        return id == 0 ? null : Measure(id);
    }

    /// <summary>The glyph for characters that no font contains, usually a box.</summary>
    public Glyph MissingGlyph => Measure(0);

    /// <summary>
    /// Returns the kerning between two glyphs: how much further apart they are than usual. Usually negative.
    /// </summary>
    public float GetKerning(ushort first, ushort second) => kerning.GetKerning(first, second);

    public void Dispose()
    {
        font.Dispose();
        typeface.Dispose();
    }

    Glyph Measure(ushort id)
    {
        Span<float> width = [0];
        Span<SKRect> bounds = [default];
        GetFont(Em).GetGlyphWidths([id], width, bounds);
        // The outline gives the exact bounds, but glyphs that are images, such as emojis, have none.
        using var outline = font.GetGlyphPath(id);
        var inkBounds = outline is { IsEmpty: false } ? outline.TightBounds : bounds[0];
        return new(
            this,
            id,
            width[0] / Em,
            new(inkBounds.Left / Em, inkBounds.Top / Em, inkBounds.Right / Em, inkBounds.Bottom / Em)
        );
    }
}

/// <summary>Finds the glyphs for a text. Each character uses the first face that contains it.</summary>
sealed class FaceChain(List<Face> faces, bool bold, bool italic)
{
    readonly Dictionary<int, Glyph> glyphs = [];

    public Glyph Find(int codePoint)
    {
        if (glyphs.TryGetValue(codePoint, out var glyph))
            return glyph;
        glyph = Search(codePoint);
        glyphs[codePoint] = glyph;
        return glyph;
    }

    Glyph Search(int codePoint)
    {
        if (codePoint == '\t')
            return Find(' ');
        if (IsInvisible(codePoint))
            return new(faces[0], 0, 0, SKRect.Empty);
        foreach (var face in faces)
            if (face.FindGlyph(codePoint) is { } glyph)
                return glyph;

        if (Font.FindSystemFace(codePoint, bold, italic) is not { } systemFace)
            return faces[0].MissingGlyph;
        faces.Add(systemFace);
        return systemFace.FindGlyph(codePoint) ?? faces[0].MissingGlyph;
    }

    static bool IsInvisible(int codePoint)
    {
        bool isVariationSelector = codePoint is >= 0xFE00 and <= 0xFE0F;
        if (isVariationSelector)
            return true;
        return Rune.IsValid(codePoint)
            && Rune.GetUnicodeCategory(new Rune(codePoint)) is UnicodeCategory.Control or UnicodeCategory.Format;
    }
}
