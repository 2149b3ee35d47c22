using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>Colors that have the same meaning in all pictures.</summary>
static class Palette
{
    public static readonly SKColor Vocal = Tint.Rgb("#ff5f9e");
    public static readonly SKColor Dance = Tint.Rgb("#37b6ff");
    public static readonly SKColor Session = Tint.Rgb("#ffa531");
    public static readonly SKColor Support = Tint.Rgb("#2fc48d");
    public static readonly SKColor Violet = Tint.Rgb("#8f7bff");
    public static readonly SKColor Gold = Tint.Rgb("#ffc83d");
    public static readonly SKColor Ink = Tint.Rgb("#2a1f4d");
    public static readonly SKColor Night = Tint.Rgb("#140d33");

    /// <summary>
    /// Returns the color of an element, such as "VOCAL". Also accepts types of staff, such as "VOCAL_EXP".
    /// </summary>
    public static SKColor GetElementColor(string name) =>
        name.Split('_')[0] switch
        {
            "VOCAL" => Vocal,
            "DANCE" => Dance,
            "SESSION" => Session,
            "SUPPORT" or "SKILL" => Support,
            _ => Violet,
        };
}
