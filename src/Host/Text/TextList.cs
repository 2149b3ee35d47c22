namespace Orrik.Host;

/// <summary>Displays a growing list of text lines, such as a chat, of which a part is visible.</summary>
public sealed class TextList : Widget
{
    readonly Queue<string> lines = [];
    readonly Panel panel;

    public TextList()
    {
        panel = Object.Add<Panel>();
        panel.Clipping = Clipping.Hard;
        Label = new Label
        {
            Overflow = Overflow.GrowVertically,
            Align = TextAlign.Left,
            Pivot = Pivot.TopLeft,
            Markup = true,
        };
        Label.Object.Parent = Object;
        Label.Resized += UpdateLayout;
        Resized += UpdateLayout;
    }

    /// <summary>The label that displays the lines.</summary>
    public Label Label { get; }

    /// <summary>The maximum number of lines. When it is exceeded, the oldest ones are removed.</summary>
    public int MaxLines { get; set; } = 100;

    /// <summary>
    /// The scroll position, from 0 (oldest lines) to 1 (newest lines). At 1, the list scrolls to new lines; otherwise
    /// the visible lines stay in place.
    /// </summary>
    public float Scroll
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            UpdateLayout();
        }
    } = 1;

    /// <summary>The height of the text that doesn't fit into the list.</summary>
    float HiddenHeight => Math.Max(0, Label.Height - Height);

    public void Add(string line)
    {
        float offset = Scroll * HiddenHeight;
        bool staysAtEnd = Scroll == 1 || HiddenHeight == 0;
        lines.Enqueue(Markup.Close(line));
        while (lines.Count > MaxLines)
        {
            // The label doesn't contain the new line yet, so the difference is the height of the removed one.
            float oldHeight = Label.Height;
            lines.Dequeue();
            UpdateLabel(lines.SkipLast(1));
            offset -= oldHeight - Label.Height;
        }
        UpdateLabel(lines);
        Scroll = staysAtEnd || HiddenHeight == 0 ? 1 : offset / HiddenHeight;
    }

    public void Clear()
    {
        lines.Clear();
        UpdateLabel(lines);
        Scroll = 1;
    }

    void UpdateLabel(IEnumerable<string> visibleLines) => Label.Text = string.Join('\n', visibleLines);

    void UpdateLayout()
    {
        var bounds = PaintBounds;
        panel.RegionSize = new(Width, Height);
        panel.RegionCenter = new(bounds.MidX, -bounds.MidY);
        if (Label.Width != Width)
            Label.Width = Width;
        Label.At(bounds.Left, -bounds.Top + Scroll * HiddenHeight);
    }
}
