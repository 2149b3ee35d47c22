using SkiaSharp;

namespace Orrik.Host;

/// <summary>What a label does with text that doesn't fit into its size.</summary>
public enum Overflow
{
    Shrink,
    Truncate,
    GrowHorizontally,
    GrowVertically,
}

/// <summary>The alignment of lines that are shorter than the label.</summary>
public enum TextAlign
{
    Left,
    Center,
    Right,
}

/// <summary>
/// Displays text, optionally with markup. A width or height that is not set follows the text. If the label is taller
/// than its text, the vertical position of the text depends on the pivot: at the top, in the middle or at the bottom.
/// </summary>
public partial class Label : Widget
{
    bool usesMarkupOnce;

    public Label() => Resized += OnResized;

    public Label(string text)
        : this() => Text = text;

    public string Text
    {
        get;
        set
        {
            if (usesMarkupOnce)
            {
                Markup = false;
                usesMarkupOnce = false;
            }
            SetProperty(ref field, value);
        }
    } = "";

    /// <summary>The font size. The text may become smaller, but never larger. A line is 1.2 times as high.</summary>
    public float Size
    {
        get;
        set => SetProperty(ref field, value);
    } = 28;
    public bool Bold
    {
        get;
        set => SetProperty(ref field, value);
    } = true;
    public bool Italic
    {
        get;
        set => SetProperty(ref field, value);
    }
    public Font Font
    {
        get;
        set => SetProperty(ref field, value);
    } = Font.Default;
    public Overflow Overflow
    {
        get;
        set => SetProperty(ref field, value);
    }
    public TextAlign Align
    {
        get;
        set => SetProperty(ref field, value);
    } = TextAlign.Center;

    /// <summary>Additional space between letters.</summary>
    public float LetterSpacing
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>Additional space between lines.</summary>
    public float LineSpacing
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>The maximum number of lines, or 0 for as many as fit.</summary>
    public int MaxLines
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>The maximum width of a label whose width follows the text, or 0 for no limit.</summary>
    public float MaxWidth
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>
    /// Whether to break the text into lines of similar length, so that the last line doesn't contain a single word.
    /// Centered text always does this.
    /// </summary>
    public bool BalancesLines
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>Whether the text is crossed out.</summary>
    public bool IsStruckThrough
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>
    /// Whether the markup [RRGGBB], [RRGGBBAA], [-], [u] and [url=...] is interpreted. Other brackets are displayed as
    /// text.
    /// </summary>
    public bool Markup
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>The outline of the letters. It is taken into account when the text is fitted into the label.</summary>
    public (SKColor Color, float Width)? Outline
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>A second outline around the first one.</summary>
    public (SKColor Color, float Width)? OuterOutline
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>
    /// The shadow of the text, with its offset to the right and down. It may extend beyond the label.
    /// </summary>
    public (SKColor Color, float X, float Y, float Blur)? Shadow { get; set; }

    /// <summary>A vertical color gradient for each line, which replaces the color of the label.</summary>
    public (SKColor Top, SKColor Bottom)? Gradient
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>The size of the displayed text, which may be smaller than the label.</summary>
    public SKSize TextSize
    {
        get
        {
            UpdateLayout();
            return textSize;
        }
    }

    public event Action? TextSizeChanged;

    /// <summary>
    /// Displays a text with markup. Markup in the next <see cref="Text"/> is only interpreted if <see cref="Markup"/>
    /// was already set before.
    /// </summary>
    public void SetMarkup(string text)
    {
        bool isOnlyForThisText = usesMarkupOnce || !Markup;
        usesMarkupOnce = false;
        Markup = true;
        Text = text;
        usesMarkupOnce = isOnlyForThisText;
    }

    void SetProperty<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        textChanged = true;
        if (FitsToText || IsStretched || TextSizeChanged != null)
            UpdateLayout();
    }
}
