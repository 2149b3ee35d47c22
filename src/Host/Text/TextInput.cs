using System.Numerics;
using System.Text;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// A field to type in. It draws the text, the caret and the selection; what stands around it belongs to the layout.
/// What the player writes comes through <see cref="Typing"/>.
/// </summary>
public sealed partial class TextInput : Widget
{
    static TextInput? focused;

    string text = "";
    (Vector2 Foot, float Height) writesAt;

    public TextInput()
    {
        Label = new InputLabel(this)
        {
            Align = TextAlign.Left,
            Pivot = Pivot.Left,
            Overflow = Overflow.GrowSideways,
            Touchable = false,
        };
        Label.Object.Parent = Object;
        Resized += Place;
        var trigger = Object.Add<Trigger>();
        trigger.Pressed.Add(PressByTouch);
        trigger.Dragged.Add(() => caret = TouchedCharacter);
    }

    /// <summary>
    /// The one that is typed into. While there is one, the window takes typed text and sends keys to it alone.
    /// </summary>
    public static TextInput? Focused => focused is { IsOn: true } ? focused : null;

    /// <summary>What writes the text: its look is set there.</summary>
    public Label Label { get; }

    public string Text
    {
        get => text;
        set
        {
            string accepted = Accept(value, "", 0);
            caret = anchor = accepted.Length;
            Change(accepted);
        }
    }

    /// <summary>Shown while nothing is typed.</summary>
    public string DefaultText
    {
        get;
        set
        {
            field = value;
            Show();
        }
    } = "";

    /// <summary>Where they aren't set, they are shades of the label's colour.</summary>
    public SKColor? DefaultTextColor { get; set; }
    public SKColor? CaretColor { get; set; }
    public SKColor? SelectionColor { get; set; }

    /// <summary>The most characters that it takes; 0 for any number.</summary>
    public int Limit { get; set; }

    /// <summary>
    /// Asked for every character, with the text so far and its place: answers the one to take, or '\0' for none. Pasted
    /// text passes it too.
    /// </summary>
    public Func<string, int, char, char>? Filter { get; set; }

    /// <summary>Whether Enter begins a new line in place of submitting.</summary>
    public bool ManyLines
    {
        get;
        set
        {
            field = value;
            Place();
        }
    }

    /// <summary>Free room at the left and right; with many lines above and below too.</summary>
    public float Padding
    {
        get;
        set
        {
            field = value;
            Place();
        }
    }

    /// <summary>What else stands at its right end, and stays free.</summary>
    public float EndRoom
    {
        get;
        set
        {
            field = value;
            Place();
        }
    }

    public bool IsFocused => focused == this;

    public event Action? Changed;
    public event Action? Submitted;
    public event Action? FocusChanged;

    public void Focus()
    {
        if (IsFocused)
            return;
        focused?.Unfocus();
        focused = this;
        lastEdit = Clock.UnscaledTime;
        FocusChanged?.Invoke();
    }

    public void Unfocus()
    {
        if (focused != this)
            return;
        focused = null;
        writesAt = default;
        Typing.Stop();
        composed = "";
        anchor = caret;
        Show();
        FocusChanged?.Invoke();
    }

    /// <summary>The same as Enter.</summary>
    public void Submit() => Submitted?.Invoke();

    /// <summary>Puts text in place of the selection, as far as filter and limit allow.</summary>
    public void Type(string typed)
    {
        composed = "";
        var (start, end) = Selection;
        string rest = text.Remove(start, end - start);
        string accepted = Accept(typed, rest, start);
        if (accepted.Length == 0)
        {
            Show();
            return;
        }
        caret = anchor = start + accepted.Length;
        Change(rest.Insert(start, accepted));
    }

    /// <summary>
    /// Shows what an input method is putting together, with its own caret. It isn't part of the text yet.
    /// </summary>
    public void Compose(string unfinished, int caretInside)
    {
        if (unfinished.Length > 0 && caret != anchor)
            Delete(0);
        composed = unfinished;
        composedCaret = Math.Clamp(caretInside, 0, unfinished.Length);
        Show();
    }

    protected override void Frame()
    {
        if (!IsFocused)
            return;
        foreach (var touch in Touches.All)
            if (touch.Phase == TouchPhase.Began && touch.Pressed?.Object != Object)
            {
                Unfocus();
                return;
            }
        if (writesAt == CaretOnField)
            return;
        writesAt = CaretOnField;
        Typing.Start(writesAt.Foot, new(1, writesAt.Height));
    }

    protected override void Disabled() => Unfocus();

    string Accept(string typed, string rest, int at)
    {
        var accepted = new StringBuilder();
        Span<char> characters = stackalloc char[2];
        foreach (var rune in typed.EnumerateRunes())
        {
            int count = Clean(rune).EncodeToUtf16(characters);
            bool taken = characters[0] != '\0';
            for (int i = 0; i < count && taken && Filter != null; i++)
            {
                characters[i] = Filter(rest.Insert(at, accepted.ToString()), at + accepted.Length + i, characters[i]);
                taken = characters[i] != '\0';
            }
            if (!taken)
                continue;
            if (Limit > 0 && rest.Length + accepted.Length + count > Limit)
                break;
            accepted.Append(characters[..count]);
        }
        return accepted.ToString();
    }

    // A line break pasted into a single line is a blank; other signs without a shape are nothing.
    Rune Clean(Rune rune) =>
        rune.Value switch
        {
            '\n' => new(ManyLines ? '\n' : ' '),
            '\t' => new(' '),
            _ => Rune.IsControl(rune) ? default : rune,
        };

    void Change(string value)
    {
        bool differs = text != value;
        text = value;
        Show();
        if (differs)
            Changed?.Invoke();
    }

    void PressByTouch()
    {
        Focus();
        caret = anchor = TouchedCharacter;
        Show();
    }

    int TouchedCharacter =>
        text.Length == 0 ? 0 : Math.Min(Label.CharacterAt(Label.OnPlane(Touches.LastPosition) + scrolled), text.Length);
}
