using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

// The text and the caret in the field.
partial class TextInput
{
    const float CaretWidth = 3;
    const double Blink = 0.53;

    static readonly SKPaint pen = new() { IsAntialias = true };

    string composed = "";
    int composedCaret;
    Vector2 scrolled; // how far the text has moved left and up to show the caret
    double lastEdit;

    bool IsEmpty => text.Length == 0 && composed.Length == 0;
    int ShownCaret => IsEmpty ? 0 : caret + (composed.Length > 0 ? composedCaret : 0);
    Vector2 Room => new(Width - 2 * Padding - EndRoom, ManyLines ? Height - 2 * Padding : Height);

    /// <summary>
    /// The caret's lower end on the field (origin bottom left, y up) and its height: there an input method shows its
    /// candidates.
    /// </summary>
    public (Vector2 Foot, float Height) CaretOnField
    {
        get
        {
            ScrollToCaret();
            var (top, height) = Label.CaretAt(ShownCaret);
            var foot = top - scrolled + new Vector2(0, height);
            var place = Camera.Of(Object)?.ToScreen(Label.Object.ToWorld(new(foot.X, -foot.Y, 0))) ?? default;
            return (new(place.X, place.Y), height);
        }
    }

    void Place()
    {
        var box = Box;
        Label.Pivot = ManyLines ? Pivot.TopLeft : Pivot.Left;
        Label.Overflow = ManyLines ? Overflow.GrowDown : Overflow.GrowSideways;
        if (ManyLines)
            Label.Width = Math.Max(1, Room.X);
        Label.At(box.Left + Padding, ManyLines ? -box.Top - Padding : -box.MidY);
    }

    void Show()
    {
        lastEdit = Clock.UnscaledTime;
        Label.Text = IsEmpty ? DefaultText : text.Insert(caret, composed);
    }

    /// <summary>Moves the text as little as the caret needs.</summary>
    void ScrollToCaret()
    {
        if (!IsFocused)
        {
            scrolled = Vector2.Zero;
            return;
        }
        var (top, height) = Label.CaretAt(ShownCaret);
        var corner = new Vector2(Label.Box.Left, Label.Box.Top);
        var caretEnd = top - corner + new Vector2(CaretWidth + 1, height);
        var most = Vector2.Max(Vector2.Zero, new Vector2(Label.Width + CaretWidth + 1, Label.Height) - Room);
        scrolled = Vector2.Min(
            Vector2.Clamp(scrolled, caretEnd - Room, Vector2.Max(caretEnd - Room, top - corner)),
            most
        );
        scrolled = Vector2.Max(scrolled, Vector2.Zero);
        if (!ManyLines)
            scrolled.Y = 0;
    }

    /// <summary>The text with all that typing adds to it, cut at the field's edges.</summary>
    sealed class InputLabel(TextInput input) : Label
    {
        protected internal override void Paint(SKCanvas canvas)
        {
            input.ScrollToCaret();
            var plain = Shade;
            float top = input.ManyLines ? 0 : -input.Height / 2;
            canvas.Save();
            canvas.ClipRect(SKRect.Create(0, top, input.Room.X, input.Room.Y));
            canvas.Translate(-input.scrolled.X, -input.scrolled.Y);

            var (start, end) = input.Selection;
            if (input.IsFocused && start < end)
                Mark(canvas, start, end, input.SelectionColor ?? Faded(plain, 0.25f));
            if (input.IsEmpty)
                Shade = input.DefaultTextColor is { } color ? Faded(color, plain.Alpha / 255f) : Faded(plain, 0.5f);
            base.Paint(canvas);
            Shade = plain;
            if (input.composed.Length > 0)
                Mark(canvas, input.caret, input.caret + input.composed.Length, plain, line: 2);

            if (input.IsFocused && start == end && (Clock.UnscaledTime - input.lastEdit) % (2 * Blink) < Blink)
            {
                var (place, height) = CaretAt(input.ShownCaret);
                pen.Color = input.CaretColor ?? plain;
                canvas.DrawRect(place.X + 1, place.Y, CaretWidth, height, pen);
            }
            canvas.Restore();
        }

        /// <summary>Colours the room of some characters, or draws a line below them.</summary>
        void Mark(SKCanvas canvas, int start, int end, SKColor color, float line = 0)
        {
            pen.Color = color;
            for (int at = start; at < end; at++)
            {
                var (from, height) = CaretAt(at);
                var (to, _) = CaretAt(at + 1);
                float right = to.Y == from.Y ? to.X : from.X;
                float top = line > 0 ? from.Y + height - line : from.Y;
                canvas.DrawRect(new SKRect(from.X, top, right, from.Y + height), pen);
            }
        }

        static SKColor Faded(SKColor color, float share) => color.WithAlpha((byte)(color.Alpha * share));
    }
}
