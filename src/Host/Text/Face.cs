using System.Text;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>One letter of a face, measured in shares of the text's size: y goes down from the base line.</summary>
sealed record Glyph(Face Face, ushort Id, float Advance, SKRect InkBounds);

/// <summary>One weight of one font family.</summary>
sealed class Face : IDisposable
{
    const float Em = 1000;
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

    /// <summary>To draw in this size; good until the next call.</summary>
    public SKFont GetFont(float size)
    {
        font.Size = size;
        return font;
    }

    /// <summary>Null when the face lacks the letter.</summary>
    public Glyph? FindGlyph(int codePoint) => font.GetGlyph(codePoint) is var id and not 0 ? Measure(id) : null;

    /// <summary>The box that stands for a letter that no font has.</summary>
    public Glyph MissingGlyph => Measure(0);

    /// <summary>How much closer the second letter stands to the first.</summary>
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
        using var outline = font.GetGlyphPath(id); // exact; a picture letter has none
        var inkBounds = outline is { IsEmpty: false } ? outline.TightBounds : bounds[0];
        return new(
            this,
            id,
            width[0] / Em,
            new(inkBounds.Left / Em, inkBounds.Top / Em, inkBounds.Right / Em, inkBounds.Bottom / Em)
        );
    }
}

/// <summary>The faces that a text is written with: each letter comes from the first one that has it.</summary>
sealed class FaceChain(List<Face> faces, bool bold, bool italic)
{
    readonly Dictionary<int, Glyph> glyphs = [];

    public Glyph Find(int codePoint)
    {
        if (glyphs.TryGetValue(codePoint, out var glyph))
            return glyph;
        return glyphs[codePoint] = Search(codePoint);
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

    static bool IsInvisible(int codePoint) =>
        codePoint is >= 0xFE00 and <= 0xFE0F
        || Rune.IsValid(codePoint)
            && Rune.GetUnicodeCategory(new Rune(codePoint))
                is System.Globalization.UnicodeCategory.Control
                    or System.Globalization.UnicodeCategory.Format;
}
