using SkiaSharp;

namespace Orrik.Host;

/// <summary>What a label does with a text that doesn't fit its size.</summary>
public enum Overflow
{
    Shrink,
    Truncate,
    GrowHorizontally,
    GrowVertically,
}

/// <summary>Where lines stand that are shorter than their label.</summary>
public enum TextAlign
{
    Left,
    Center,
    Right,
}

/// <summary>
/// Writes a text in one size, with markup where it is switched on.
/// A side that nobody gave a length follows the text. In a higher box the text stands where the pivot does: above, in
/// the middle or below.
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
                usesMarkupOnce = Markup = false;
            SetProperty(ref field, value);
        }
    } = "";

    /// <summary>The one that nobody sees larger; a line takes 1.2 times as much.</summary>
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

    /// <summary>Extra room between letters and between lines.</summary>
    public float LetterSpacing
    {
        get;
        set => SetProperty(ref field, value);
    }
    public float LineSpacing
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>0 for as many as fit.</summary>
    public int MaxLines
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>A width that follows the text goes no further than this; 0 for as far as it likes.</summary>
    public float MaxWidth
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>
    /// Breaks into lines of a like length, so that no word is left alone below. Centred texts do so anyway.
    /// </summary>
    public bool BalancesLines
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>A line goes through the words: they no longer hold.</summary>
    public bool IsStruckThrough
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>Whether [RRGGBB], [RRGGBBAA], [-], [u] and [url=...] are read; any other bracket is text.</summary>
    public bool Markup
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>A line around every letter, which stays inside the box too.</summary>
    public (SKColor Color, float Width)? Outline
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>A second line around the first.</summary>
    public (SKColor Color, float Width)? OuterOutline
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>Falls to the right and down, and may leave the box.</summary>
    public (SKColor Color, float X, float Y, float Blur)? Shadow { get; set; }

    /// <summary>Colours from top to bottom in place of one.</summary>
    public (SKColor Top, SKColor Bottom)? Gradient
    {
        get;
        set => SetProperty(ref field, value);
    }

    /// <summary>The size that the printed text takes.</summary>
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
    /// Writes one text with markup. The next one is plain again, unless the label reads markup anyway.
    /// </summary>
    public void SetMarkup(string text)
    {
        bool isOnlyForThisText = usesMarkupOnce || !Markup;
        (usesMarkupOnce, Markup, Text) = (false, true, text);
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
