using SkiaSharp;

namespace Orrik.Host;

/// <summary>What a label does with a text that doesn't fit its size.</summary>
public enum Overflow { Shrink, Cut, GrowSideways, GrowDown }

public enum TextAlign { Left, Center, Right }

/// <summary>Writes a text in one size, with markup where it is switched on.</summary>
public partial class Label : Widget
{
    public Label() { }
    public Label(string text) => Text = text;

    public string Text { get; set; } = "";
    public float Size { get; set; } = 28;
    public bool Bold { get; set; } = true;
    public Overflow Overflow { get; set; }
    public TextAlign Align { get; set; } = TextAlign.Center;

    /// <summary>Extra room between letters and between lines.</summary>
    public float LetterSpacing { get; set; }
    public float LineSpacing { get; set; }

    /// <summary>0 for as many as fit.</summary>
    public int MaxLines { get; set; }

    /// <summary>Whether [RRGGBB], [RRGGBBAA], [-], [u] and [url=...] are read; any other bracket is text.</summary>
    public bool Markup { get; set; }

    public (SKColor Color, float Width)? Outline { get; set; }
    public (SKColor Color, float X, float Y, float Blur)? Shadow { get; set; }

    /// <summary>Colours from top to bottom in place of one.</summary>
    public (SKColor Top, SKColor Bottom)? Gradient { get; set; }

    /// <summary>The size that the printed text takes.</summary>
    public SKSize PrintedSize => throw new NotImplementedException();

    public event Action? PrintedSizeChanged { add { } remove { } }
}
