using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

// Its size after its words, or its words after its size.
partial class Label
{
    const float SizeStep = 0.5f; // finer steps would only fill the cache of drawn letters
    const float LeastShare = 0.65f; // smaller letters can't be read
    const float Hair = 1 / 128f; // tells a length that follows the text from one that somebody gave

    readonly Typesetting typesetting = new();
    FaceChain? faces;
    SKSize printedSize;
    SKSize followed;
    float lastWidth;
    bool textChanged = true;
    bool boxChanged;
    bool fitting;

    bool WidthFollows => Overflow == Overflow.GrowSideways || Width == 0 || Width == followed.Width;
    bool HeightFollows =>
        Overflow is Overflow.GrowSideways or Overflow.GrowDown || Height == 0 || Height == followed.Height;
    bool FollowsText => WidthFollows || HeightFollows;
    bool IsStretched => stretched != Vector2.Zero;

    /// <summary>How far the lines around the letters reach.</summary>
    float Border => (Outline?.Width ?? 0) + (Rim?.Width ?? 0);

    void BoxChanged()
    {
        if (fitting)
            return;
        boxChanged = true;
        if (Overflow == Overflow.GrowDown && Width != lastWidth)
            Fit();
    }

    /// <summary>Sets the text into the box, and the box around the text where it follows.</summary>
    void Fit()
    {
        var wanted = Font.Faces(Bold, Italic);
        if (fitting || !textChanged && !boxChanged && wanted == faces)
            return;
        fitting = true;

        bool follow = textChanged || wanted != faces || Width != lastWidth && Overflow != Overflow.GrowSideways;
        if (textChanged || wanted != faces)
        {
            typesetting.Read(Text, faces = wanted, Markup);
            if (IsStretched)
                MeasureOwnSize();
        }
        textChanged = boxChanged = false;
        SetLines();
        if (EvenLines || Align == TextAlign.Center)
            typesetting.Balance(LetterSpacing);
        float border = 2 * Border;
        var printed =
            Text.Length == 0 ? SKSize.Empty : new SKSize(typesetting.Width + border, typesetting.Height + border);
        if (follow)
            Follow(border);
        lastWidth = Width;
        runsChanged = true;

        fitting = false;
        if (printed == printedSize)
            return;
        printedSize = printed;
        PrintedSizeChanged?.Invoke();
    }

    /// <summary>A container that stretches the label still has to know how much room the text asks for.</summary>
    void MeasureOwnSize()
    {
        var before = own;
        float border = 2 * Border;
        if (stretched.X > 0 && own.X == followed.Width)
        {
            typesetting.Break(
                Size,
                LetterSpacing,
                LineSpacing,
                MaxWidth > 0 ? MaxWidth - border : float.PositiveInfinity
            );
            own.X = followed.Width = Whole(typesetting.Width + border);
        }
        if (stretched.Y > 0 && own.Y == followed.Height)
        {
            typesetting.Break(
                Size,
                LetterSpacing,
                LineSpacing,
                Overflow == Overflow.GrowDown ? Width - border : float.PositiveInfinity
            );
            own.Y = followed.Height = Whole(typesetting.Height + border);
        }
        if (own != before && Object.Parent is { } parent)
            Layouts.ChildrenChanged(parent);
    }

    void SetLines()
    {
        float border = 2 * Border;
        float width =
            !WidthFollows ? Math.Max(0, Width - border)
            : MaxWidth > 0 ? MaxWidth - border
            : float.PositiveInfinity;
        float height = HeightFollows ? float.PositiveInfinity : Math.Max(0, Height - border);
        bool wraps = Overflow == Overflow.GrowDown || !HeightFollows;
        float room = wraps ? width : float.PositiveInfinity;
        int most = MaxLines > 0 ? MaxLines : int.MaxValue;

        float size = Size;
        if (Overflow == Overflow.Shrink)
        {
            if (Fits(size))
                return;
            int fits = (int)MathF.Ceiling(LeastShare * size / SizeStep);
            int tooLarge = (int)MathF.Ceiling(size / SizeStep);
            size = fits * SizeStep;
            if (Fits(size))
            {
                while (tooLarge - fits > 1)
                {
                    int middle = (fits + tooLarge) / 2;
                    if (Fits(middle * SizeStep))
                        fits = middle;
                    else
                        tooLarge = middle;
                }
                Fits(fits * SizeStep);
                return;
            }
        }

        Break(size);
        float spare = Spare();
        if (Overflow == Overflow.Shrink)
            for (; spare < 0 && size > SizeStep; spare = Spare())
                Break(size -= SizeStep); // not even one line is low enough
        if (spare < float.PositiveInfinity)
            most = Math.Clamp((int)(spare / typesetting.Pitch) + 1, 1, most);
        typesetting.Cut(most, LetterSpacing, width);

        bool Fits(float size) =>
            Break(size)
            && typesetting.Width <= width
            && typesetting.Lines.Length <= most
            && typesetting.InkHeight <= height;
        float Spare() => height - typesetting.InkAbove - typesetting.InkBelow;
        bool Break(float size) => typesetting.Break(size, LetterSpacing, LineSpacing, room);
    }

    void Follow(float border)
    {
        var size = new SKSize(Width, Height);
        if (WidthFollows)
            size.Width = followed.Width = Whole(typesetting.Width + border);
        if (HeightFollows)
            size.Height = followed.Height = Whole(typesetting.Height + border);
        SetSize(size.Width, size.Height);
    }

    /// <summary>Whole units keep the neighbours sharp.</summary>
    static float Whole(float length) => MathF.Ceiling(length) + Hair;
}
