using System.Numerics;
using System.Text;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// A field to type in. It draws the text, the caret and the selection; what stands around it belongs to the layout.
/// What the player writes comes through <see cref="SystemTextInput"/>.
/// </summary>
public sealed partial class TextInput : Widget
{
    static TextInput? focused;

    string text = "";
    (Vector2 Foot, float Height) reportedCaret;

    public TextInput()
    {
        Label = new InputLabel(this)
        {
            Align = TextAlign.Left,
            Pivot = Pivot.Left,
            Overflow = Overflow.GrowHorizontally,
            IsTouchable = false,
        };
        Label.Object.Parent = Object;
        Resized += UpdateLayout;
        var trigger = Object.Add<Trigger>();
        trigger.Pressed.Add(OnPressed);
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
            string accepted = FilterText(value, "", 0);
            caret = selectionAnchor = accepted.Length;
            SetText(accepted);
        }
    }

    /// <summary>Shown while nothing is typed.</summary>
    public string Placeholder
    {
        get;
        set
        {
            field = value;
            UpdateLabel();
        }
    } = "";

    /// <summary>Where they aren't set, they are shades of the label's colour.</summary>
    public SKColor? PlaceholderColor { get; set; }
    public SKColor? CaretColor { get; set; }
    public SKColor? SelectionColor { get; set; }

    /// <summary>The most characters that it takes; 0 for any number.</summary>
    public int MaxLength { get; set; }

    /// <summary>
    /// Asked for every character, with the text so far and its place: answers the one to take, or '\0' for none. Pasted
    /// text passes it too.
    /// </summary>
    public Func<string, int, char, char>? Filter { get; set; }

    /// <summary>Whether Enter begins a new line in place of submitting.</summary>
    public bool IsMultiline
    {
        get;
        set
        {
            field = value;
            UpdateLayout();
        }
    }

    /// <summary>Free room at the left and right; with many lines above and below too.</summary>
    public float Padding
    {
        get;
        set
        {
            field = value;
            UpdateLayout();
        }
    }

    /// <summary>What else stands at its right end, and stays free.</summary>
    public float EndMargin
    {
        get;
        set
        {
            field = value;
            UpdateLayout();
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
        lastEditTime = Clock.UnscaledTime;
        FocusChanged?.Invoke();
    }

    public void Unfocus()
    {
        if (focused != this)
            return;
        focused = null;
        reportedCaret = default;
        SystemTextInput.Stop();
        composed = "";
        selectionAnchor = caret;
        UpdateLabel();
        FocusChanged?.Invoke();
    }

    /// <summary>The same as Enter.</summary>
    public void Submit() => Submitted?.Invoke();

    /// <summary>Puts text in place of the selection, as far as filter and limit allow.</summary>
    public void Type(string typed)
    {
        composed = "";
        var (start, end) = Selection;
        string remainingText = text.Remove(start, end - start);
        string accepted = FilterText(typed, remainingText, start);
        if (accepted.Length == 0)
        {
            UpdateLabel();
            return;
        }
        caret = selectionAnchor = start + accepted.Length;
        SetText(remainingText.Insert(start, accepted));
    }

    /// <summary>
    /// Shows what an input method is putting together, with its own caret. It isn't part of the text yet.
    /// </summary>
    public void Compose(string unfinishedText, int unfinishedCaret)
    {
        if (unfinishedText.Length > 0 && caret != selectionAnchor)
            Delete(0);
        composed = unfinishedText;
        composedCaret = Math.Clamp(unfinishedCaret, 0, unfinishedText.Length);
        UpdateLabel();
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
        if (reportedCaret == CaretOnScreen)
            return;
        reportedCaret = CaretOnScreen;
        SystemTextInput.Start(reportedCaret.Foot, new(1, reportedCaret.Height));
    }

    protected override void Disabled() => Unfocus();

    string FilterText(string typed, string remainingText, int position)
    {
        var accepted = new StringBuilder();
        Span<char> characters = stackalloc char[2];
        foreach (var rune in typed.EnumerateRunes())
        {
            int count = NormalizeCharacter(rune).EncodeToUtf16(characters);
            bool isAccepted = characters[0] != '\0';
            for (int i = 0; i < count && isAccepted && Filter != null; i++)
            {
                characters[i] = Filter(
                    remainingText.Insert(position, accepted.ToString()),
                    position + accepted.Length + i,
                    characters[i]
                );
                isAccepted = characters[i] != '\0';
            }
            if (!isAccepted)
                continue;
            if (MaxLength > 0 && remainingText.Length + accepted.Length + count > MaxLength)
                break;
            accepted.Append(characters[..count]);
        }
        return accepted.ToString();
    }

    // A line break pasted into a single line is a blank; other signs without a shape are nothing.
    Rune NormalizeCharacter(Rune rune) =>
        rune.Value switch
        {
            '\n' => new(IsMultiline ? '\n' : ' '),
            '\t' => new(' '),
            _ => Rune.IsControl(rune) ? default : rune,
        };

    void SetText(string value)
    {
        bool isDifferent = text != value;
        text = value;
        UpdateLabel();
        if (isDifferent)
            Changed?.Invoke();
    }

    void OnPressed()
    {
        Focus();
        caret = selectionAnchor = TouchedCharacter;
        UpdateLabel();
    }

    int TouchedCharacter =>
        text.Length == 0
            ? 0
            : Math.Min(Label.FindCharacter(Label.ToPaintPoint(Touches.LastPosition) + scrollOffset), text.Length);
}
