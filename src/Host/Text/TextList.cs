namespace Orrik.Host;

/// <summary>Lines of text that come in at the end, in a box that shows a part of them.</summary>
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

    /// <summary>What writes the lines: it knows their look and their links.</summary>
    public Label Label { get; }

    /// <summary>How many lines are kept; the oldest go first.</summary>
    public int MaxLines { get; set; } = 100;

    /// <summary>
    /// 0 shows the oldest lines, 1 the newest. At 1 it follows new lines, elsewhere it stays with what is read.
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

    float HiddenHeight => Math.Max(0, Label.Height - Height);

    public void Add(string line)
    {
        float offset = Scroll * HiddenHeight;
        bool staysAtEnd = Scroll == 1 || HiddenHeight == 0;
        lines.Enqueue(Markup.Close(line));
        while (lines.Count > MaxLines)
        {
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
