using System.Numerics;
using System.Text;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// A text field. It displays the text, the caret and the selection; the layout adds a background. Typed text is
/// received through <see cref="SystemTextInput"/>.
/// </summary>
public sealed partial class TextInput : Widget
{
    static TextInput? focused;

    readonly Trigger trigger;
    string text = "";

    /// <summary>The position of the caret that was last reported to the input method.</summary>
    (Vector2 Bottom, float Height) reportedCaret;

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
        trigger = Object.Add<Trigger>();
        trigger.Pressed.Add(OnPressed);
        trigger.Dragged.Add(() => caret = TouchedCharacter);
    }

    /// <summary>
    /// The text field that has the focus, or null. While there is one, it alone receives typed text and keys.
    /// </summary>
    public static TextInput? Focused => focused is { IsOn: true } ? focused : null;

    /// <summary>The label that displays the text. Set its properties to change the appearance of the text.</summary>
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

    /// <summary>The text that is displayed while the field is empty.</summary>
    public string Placeholder
    {
        get;
        set
        {
            field = value;
            UpdateLabel();
        }
    } = "";

    /// <summary>The color of the placeholder. If it is null, it is a transparent version of the text color.</summary>
    public SKColor? PlaceholderColor { get; set; }

    /// <summary>The color of the caret. If it is null, it is the text color.</summary>
    public SKColor? CaretColor { get; set; }

    /// <summary>
    /// The background of selected text. If it is null, it is a transparent version of the text color.
    /// </summary>
    public SKColor? SelectionColor { get; set; }

    /// <summary>The maximum length of the text, or 0 for no limit.</summary>
    public int MaxLength { get; set; }

    /// <summary>
    /// Filters every character that is typed or pasted. The parameters are the text so far, the position of the
    /// character and the character itself. Returns the character to insert, or '\0' for none.
    /// </summary>
    public Func<string, int, char, char>? Filter { get; set; }

    /// <summary>
    /// Whether the text can have several lines. Enter then starts a new line instead of submitting the text.
    /// </summary>
    public bool IsMultiline
    {
        get;
        set
        {
            field = value;
            UpdateLayout();
        }
    }

    /// <summary>
    /// The space to the left and right of the text. If the text can have several lines, also above and below it.
    /// </summary>
    public float Padding
    {
        get;
        set
        {
            field = value;
            UpdateLayout();
        }
    }

    /// <summary>Additional space at the right end, for example for a button.</summary>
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

    /// <summary>Submits the text, as the Enter key does.</summary>
    public void Submit() => Submitted?.Invoke();

    /// <summary>
    /// Replaces the selection with text, as far as <see cref="Filter"/> and <see cref="MaxLength"/> allow.
    /// </summary>
    public void Type(string typed)
    {
        composed = "";
        var (start, end) = Selection;
        // Join letters with their accents, because filters and fonts expect one character.
        typed = typed.Normalize();
        if (typed.Length == 1 && start > 0 && char.IsLetter(text[start - 1]))
        {
            // Some keyboards, such as the Vietnamese one, send an accent after its letter.
            string joined = (text[start - 1] + typed).Normalize();
            if (joined.Length == 1)
            {
                typed = joined;
                start--;
            }
        }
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
    /// Shows unfinished text of an input method, with its own caret. It is not part of <see cref="Text"/> yet.
    /// </summary>
    public void Compose(string unfinishedText, int unfinishedCaret)
    {
        if (unfinishedText.Length > 0 && caret != selectionAnchor)
            Delete();
        composed = unfinishedText;
        composedCaret = Math.Clamp(unfinishedCaret, 0, unfinishedText.Length);
        UpdateLabel();
    }

    protected override void Frame()
    {
        if (!IsFocused)
            return;
        // The second touch of a double click presses nothing if the first one still holds the field.
        if (Touches.AnyBegan && !Touches.IsHeld(trigger))
        {
            Unfocus();
            return;
        }
        if (reportedCaret == CaretOnScreen)
            return;
        reportedCaret = CaretOnScreen;
        SystemTextInput.Start(reportedCaret.Bottom, new(1, reportedCaret.Height));
    }

    protected override void Disabled() => Unfocus();

    /// <summary>Returns the characters that the filter and the maximum length allow.</summary>
    /// <param name="remainingText">The text into which the characters will be inserted.</param>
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

    /// <summary>
    /// Replaces line breaks in single-line fields and tabs with spaces, and removes other control characters.
    /// </summary>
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

    /// <summary>The index of the character before which the last touch places the caret.</summary>
    int TouchedCharacter
    {
        get
        {
            // An empty field displays the placeholder, which the caret can't enter.
            if (text.Length == 0)
                return 0;
            var position = Label.ToPaintPoint(Touches.LastPosition) + scrollOffset;
            return Math.Min(Label.FindCharacter(position), text.Length);
        }
    }
}
