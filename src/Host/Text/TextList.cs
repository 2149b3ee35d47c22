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
            Overflow = Overflow.GrowDown,
            Align = TextAlign.Left,
            Pivot = Pivot.TopLeft,
            Markup = true,
        };
        Label.Object.Parent = Object;
        Label.Resized += Place;
        Resized += Place;
    }

    /// <summary>What writes the lines: it knows their look and their links.</summary>
    public Label Label { get; }

    /// <summary>How many lines are kept; the oldest go first.</summary>
    public int Limit { get; set; } = 100;

    /// <summary>
    /// 0 shows the oldest lines, 1 the newest. At 1 it follows new lines, elsewhere it stays with what is read.
    /// </summary>
    public float Scroll
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            Place();
        }
    } = 1;

    float Hidden => Math.Max(0, Label.Height - Height);

    public void Add(string line)
    {
        float fromTop = Scroll * Hidden;
        bool follows = Scroll == 1 || Hidden == 0;
        lines.Enqueue(Markup.Close(line));
        while (lines.Count > Limit)
        {
            float before = Label.Height;
            lines.Dequeue();
            Write(lines.SkipLast(1));
            fromTop -= before - Label.Height;
        }
        Write(lines);
        Scroll = follows || Hidden == 0 ? 1 : fromTop / Hidden;
    }

    public void Clear()
    {
        lines.Clear();
        Write(lines);
        Scroll = 1;
    }

    void Write(IEnumerable<string> shown) => Label.Text = string.Join('\n', shown);

    void Place()
    {
        var box = Box;
        panel.RegionSize = new(Width, Height);
        panel.RegionCenter = new(box.MidX, -box.MidY);
        if (Label.Width != Width)
            Label.Width = Width;
        Label.At(box.Left, -box.Top + Scroll * Hidden);
    }
}
