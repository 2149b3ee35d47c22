using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

// Fits the text into the label, or the size of the label to the text.
partial class Label
{
    // Smaller steps would only fill the cache of rendered glyphs.
    const float SizeStep = 0.5f;

    // Text is truncated instead of being shrunk below this fraction of its size, because it would be unreadable.
    const float MinSizeFraction = 0.65f;

    // Added to lengths that follow the text, to distinguish them from lengths that were set explicitly.
    const float FittedLengthMarker = 1 / 128f;

    readonly Typesetting typesetting = new();
    FaceChain? faces;
    SKSize textSize;

    /// <summary>The size that was last derived from the text.</summary>
    SKSize fittedSize;
    float lastWidth;
    bool textChanged = true;
    bool sizeChanged;
    bool isFitting;

    // Whether the width and the height of the label follow the text, instead of being set explicitly.
    bool FitsWidthToText => Overflow == Overflow.GrowHorizontally || Width == 0 || Width == fittedSize.Width;
    bool FitsHeightToText =>
        Overflow is Overflow.GrowHorizontally or Overflow.GrowVertically || Height == 0 || Height == fittedSize.Height;
    bool FitsToText => FitsWidthToText || FitsHeightToText;

    // Whether a container has enlarged the label to fill the available space.
    bool IsStretched => stretchedSize != Vector2.Zero;

    /// <summary>The total width of the outlines around the letters.</summary>
    float OutlineWidth => (Outline?.Width ?? 0) + (OuterOutline?.Width ?? 0);

    /// <summary>Called when the size of the label has changed.</summary>
    void OnResized()
    {
        if (isFitting)
            return;
        sizeChanged = true;
        if (Overflow == Overflow.GrowVertically && Width != lastWidth)
            UpdateLayout();
    }

    /// <summary>Arranges the text in the label and adjusts the size of the label where it follows the text.</summary>
    void UpdateLayout()
    {
        var newFaces = Font.GetFaces(Bold, Italic);
        if (isFitting || (!textChanged && !sizeChanged && newFaces == faces))
            return;
        isFitting = true;

        bool lettersChanged = textChanged || newFaces != faces;
        bool widthChanged = Width != lastWidth && Overflow != Overflow.GrowHorizontally;
        if (lettersChanged)
        {
            faces = newFaces;
            typesetting.Read(Text, faces, Markup);
            if (IsStretched)
                MeasureUnstretchedSize();
        }
        textChanged = sizeChanged = false;
        ArrangeLines();
        if (BalancesLines || Align == TextAlign.Center)
            typesetting.BalanceLines(LetterSpacing);
        float outlines = 2 * OutlineWidth;
        var newTextSize =
            Text.Length == 0 ? SKSize.Empty : new SKSize(typesetting.Width + outlines, typesetting.Height + outlines);
        if (lettersChanged || widthChanged)
            FitSizeToText(outlines);
        lastWidth = Width;
        runsChanged = true;

        isFitting = false;
        if (newTextSize == textSize)
            return;
        textSize = newTextSize;
        TextSizeChanged?.Invoke();
    }

    /// <summary>
    /// Calculates the size that the label would have without being stretched. Its container needs it to distribute the
    /// space.
    /// </summary>
    void MeasureUnstretchedSize()
    {
        var oldSize = ownSize;
        float outlines = 2 * OutlineWidth;
        if (stretchedSize.X > 0 && ownSize.X == fittedSize.Width)
        {
            float maxWidth = MaxWidth > 0 ? MaxWidth - outlines : float.PositiveInfinity;
            typesetting.BreakLines(Size, LetterSpacing, LineSpacing, maxWidth);
            ownSize.X = fittedSize.Width = RoundUp(typesetting.Width + outlines);
        }
        if (stretchedSize.Y > 0 && ownSize.Y == fittedSize.Height)
        {
            float maxWidth = Overflow == Overflow.GrowVertically ? Width - outlines : float.PositiveInfinity;
            typesetting.BreakLines(Size, LetterSpacing, LineSpacing, maxWidth);
            ownSize.Y = fittedSize.Height = RoundUp(typesetting.Height + outlines);
        }
        if (ownSize != oldSize && Object.Parent is { } parent)
            Layouts.OnChildrenChanged(parent);
    }

    /// <summary>Returns the width that the text may take.</summary>
    float GetAvailableWidth(float outlines)
    {
        if (!FitsWidthToText)
            return Math.Max(0, Width - outlines);
        return MaxWidth > 0 ? MaxWidth - outlines : float.PositiveInfinity;
    }

    /// <summary>Breaks the text into lines and, depending on <see cref="Overflow"/>, shrinks or truncates it.</summary>
    void ArrangeLines()
    {
        float outlines = 2 * OutlineWidth;
        float width = GetAvailableWidth(outlines);
        float height = FitsHeightToText ? float.PositiveInfinity : Math.Max(0, Height - outlines);
        bool wraps = Overflow == Overflow.GrowVertically || !FitsHeightToText;
        float lineWidth = wraps ? width : float.PositiveInfinity;
        int maxLines = MaxLines > 0 ? MaxLines : int.MaxValue;

        float size = Size;
        if (Overflow == Overflow.Shrink)
        {
            if (Fits(size))
                return;
            int largestFitting = (int)MathF.Ceiling(MinSizeFraction * size / SizeStep);
            int smallestTooLarge = (int)MathF.Ceiling(size / SizeStep);
            size = largestFitting * SizeStep;
            if (Fits(size))
            {
                // A binary search for the largest size that fits.
                while (smallestTooLarge - largestFitting > 1)
                {
                    int middle = (largestFitting + smallestTooLarge) / 2;
                    if (Fits(middle * SizeStep))
                        largestFitting = middle;
                    else
                        smallestTooLarge = middle;
                }
                // The last size that was tried may have been too large, so arrange the lines again.
                Fits(largestFitting * SizeStep);
                return;
            }
        }

        Break(size);
        float remainingHeight = GetRemainingHeight();
        if (Overflow == Overflow.Shrink)
        {
            // If not even a single line fits into the height, the text is shrunk further.
            while (remainingHeight < 0 && size > SizeStep)
            {
                size -= SizeStep;
                Break(size);
                remainingHeight = GetRemainingHeight();
            }
        }
        if (remainingHeight < float.PositiveInfinity)
            maxLines = Math.Clamp((int)(remainingHeight / typesetting.LineDistance) + 1, 1, maxLines);
        typesetting.Truncate(maxLines, LetterSpacing, width);

        bool Fits(float candidate) =>
            Break(candidate)
            && typesetting.Width <= width
            && typesetting.Lines.Length <= maxLines
            && typesetting.InkHeight <= height;
        float GetRemainingHeight() => height - typesetting.InkAbove - typesetting.InkBelow;
        bool Break(float newSize) => typesetting.BreakLines(newSize, LetterSpacing, LineSpacing, lineWidth);
    }

    /// <summary>Resizes the label where its size follows the text.</summary>
    void FitSizeToText(float outlines)
    {
        var size = new SKSize(Width, Height);
        if (FitsWidthToText)
            size.Width = fittedSize.Width = RoundUp(typesetting.Width + outlines);
        if (FitsHeightToText)
            size.Height = fittedSize.Height = RoundUp(typesetting.Height + outlines);
        SetSize(size.Width, size.Height);
    }

    /// <summary>Rounds a length up, because widgets beside a label with a fractional size would be blurred.</summary>
    static float RoundUp(float length) => MathF.Ceiling(length) + FittedLengthMarker;
}
