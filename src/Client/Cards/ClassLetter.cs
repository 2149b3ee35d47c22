using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows a class, from C to SS, in its own colors.</summary>
public sealed class ClassLetter : Label
{
    /// <summary>Scale of the class with two letters, which would otherwise be twice as wide as the others.</summary>
    const float TwoLetterScale = 60 / 84f;

    // Widths as fractions of the text size.
    const float OutlineWidth = 6 / 84f;
    const float RimWidth = 4 / 84f;

    static readonly (SKColor Top, SKColor Bottom, SKColor Outline)[] colors =
    [
        (Theme.Rgb(0xd3f7e4), Theme.Rgb(0x1f9f73), Theme.Rgb(0x0a4a35)),
        (Theme.Rgb(0xc9ecff), Theme.Rgb(0x1f7fe0), Theme.Rgb(0x0c3a73)),
        (Theme.Rgb(0xffd0e6), Theme.Rgb(0xe6347f), Theme.Rgb(0x6d0f3d)),
        (Theme.Rgb(0xfff3b0), Theme.Rgb(0xff9420), Theme.Rgb(0x7d3a00)),
        (Theme.Rgb(0xfff7c9), Theme.Rgb(0xff8a1f), Theme.Rgb(0x7d2f00)),
    ];

    readonly float size;

    /// <param name="classType">The class to show. By default, the label is empty.</param>
    public ClassLetter(float size = 84, ClassType classType = ClassType.MaxClassType)
    {
        this.size = size;
        Italic = true;
        Show(classType);
    }

    /// <summary>Shows a class. The label is empty for values that are not a class.</summary>
    public void Show(ClassType classType)
    {
        Text = GetLetter(classType);
        if (Text == "")
            return;
        var (top, bottom, outline) = colors[(int)classType];
        Gradient = (top, bottom);
        Outline = (outline, size * OutlineWidth);
        OuterOutline = (SKColors.White, size * RimWidth);
        Size = Text.Length > 1 ? size * TwoLetterScale : size;
    }

    /// <summary>Returns the class of a teacher with this grade, which is 1 for the lowest class.</summary>
    public static ClassType GetClass(int teacherGrade) => (ClassType)(teacherGrade - 1);

    public static string GetLetter(ClassType classType) =>
        classType is >= ClassType.ClassC and <= ClassType.ClassSS ? TableTexts<ClassType>.Format(classType) : "";
}
