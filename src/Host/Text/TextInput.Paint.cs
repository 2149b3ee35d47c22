using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

// Arranges and paints the text, the caret and the selection.
partial class TextInput
{
    const float CaretWidth = 3;

    /// <summary>Seconds for which the blinking caret is visible or hidden.</summary>
    const double BlinkSeconds = 0.53;

    static readonly SKPaint paint = new() { IsAntialias = true };

    string composed = "";
    int composedCaret;

    // How far the text is moved to the left and up to keep the caret visible.
    Vector2 scrollOffset;
    double lastEditTime;

    bool IsEmpty => text.Length == 0 && composed.Length == 0;
    int DisplayedCaret
    {
        get
        {
            if (IsEmpty)
                return 0;
            return composed.Length > 0 ? caret + composedCaret : caret;
        }
    }
    Vector2 TextAreaSize => new(Width - 2 * Padding - EndMargin, IsMultiline ? Height - 2 * Padding : Height);

    /// <summary>
    /// The bottom of the caret on the virtual screen and its height. The input method shows its candidates there.
    /// </summary>
    public (Vector2 Bottom, float Height) CaretOnScreen
    {
        get
        {
            ScrollToCaret();
            var (top, height) = Label.GetCaret(DisplayedCaret);
            var bottom = top - scrollOffset + new Vector2(0, height);
            var screenPoint =
                Camera.FindFor(Object)?.ToScreen(Label.Object.ToWorld(new(bottom.X, -bottom.Y, 0))) ?? default;
            return (new(screenPoint.X, screenPoint.Y), height);
        }
    }

    void UpdateLayout()
    {
        var bounds = PaintBounds;
        Label.Pivot = IsMultiline ? Pivot.TopLeft : Pivot.Left;
        Label.Overflow = IsMultiline ? Overflow.GrowVertically : Overflow.GrowHorizontally;
        if (IsMultiline)
            Label.Width = Math.Max(1, TextAreaSize.X);
        Label.At(bounds.Left + Padding, IsMultiline ? -bounds.Top - Padding : -bounds.MidY);
    }

    void UpdateLabel()
    {
        lastEditTime = Clock.UnscaledTime;
        Label.Text = IsEmpty ? Placeholder : text.Insert(caret, composed);
    }

    /// <summary>Scrolls the text by the smallest distance that makes the caret visible.</summary>
    void ScrollToCaret()
    {
        if (!IsFocused)
        {
            scrollOffset = Vector2.Zero;
            return;
        }
        var (top, height) = Label.GetCaret(DisplayedCaret);
        var corner = new Vector2(Label.PaintBounds.Left, Label.PaintBounds.Top);
        var caretStart = top - corner;
        var caretEnd = caretStart + new Vector2(CaretWidth + 1, height);
        var contentSize = new Vector2(Label.Width + CaretWidth + 1, Label.Height);
        var maxOffset = Vector2.Max(Vector2.Zero, contentSize - TextAreaSize);
        scrollOffset = Vector2.Clamp(
            scrollOffset,
            caretEnd - TextAreaSize,
            Vector2.Max(caretEnd - TextAreaSize, caretStart)
        );
        scrollOffset = Vector2.Max(Vector2.Min(scrollOffset, maxOffset), Vector2.Zero);
        if (!IsMultiline)
            scrollOffset.Y = 0;
    }

    /// <summary>Paints the text with the selection and the caret, clipped to the text field.</summary>
    sealed class InputLabel(TextInput input) : Label
    {
        protected internal override void Paint(SKCanvas canvas)
        {
            input.ScrollToCaret();
            var textColor = PaintColor;
            float top = input.IsMultiline ? 0 : -input.Height / 2;
            canvas.Save();
            canvas.ClipRect(SKRect.Create(0, top, input.TextAreaSize.X, input.TextAreaSize.Y));
            canvas.Translate(-input.scrollOffset.X, -input.scrollOffset.Y);

            var (start, end) = input.Selection;
            if (input.IsFocused && start < end)
                Highlight(canvas, start, end, input.SelectionColor ?? MultiplyAlpha(textColor, 0.25f));
            if (input.IsEmpty)
                PaintColor = GetPlaceholderColor();
            base.Paint(canvas);
            PaintColor = textColor;
            if (input.composed.Length > 0)
                Highlight(canvas, input.caret, input.caret + input.composed.Length, textColor, underline: 2);

            bool isInVisiblePhase = (Clock.UnscaledTime - input.lastEditTime) % (2 * BlinkSeconds) < BlinkSeconds;
            if (input.IsFocused && start == end && isInVisiblePhase)
            {
                var (position, height) = GetCaret(input.DisplayedCaret);
                paint.Color = input.CaretColor ?? textColor;
                canvas.DrawRect(position.X + 1, position.Y, CaretWidth, height, paint);
            }
            canvas.Restore();
        }

        /// <summary>Highlights a range of characters, or underlines it.</summary>
        /// <param name="underline">The thickness of the underline, or 0 to highlight the characters.</param>
        void Highlight(SKCanvas canvas, int start, int end, SKColor color, float underline = 0)
        {
            paint.Color = color;
            for (int index = start; index < end; index++)
            {
                var (from, height) = GetCaret(index);
                var (to, _) = GetCaret(index + 1);
                float right = to.Y == from.Y ? to.X : from.X;
                float top = underline > 0 ? from.Y + height - underline : from.Y;
                canvas.DrawRect(new SKRect(from.X, top, right, from.Y + height), paint);
            }
        }

        SKColor GetPlaceholderColor() =>
            input.PlaceholderColor is { } color
                ? MultiplyAlpha(color, PaintColor.Alpha / 255f)
                : MultiplyAlpha(PaintColor, 0.5f);

        static SKColor MultiplyAlpha(SKColor color, float factor) => color.WithAlpha((byte)(color.Alpha * factor));
    }
}
