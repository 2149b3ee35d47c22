/*
 * Shows what labels, text lists and input fields can do, on four cards. Build places everything by
 * coordinates with y pointing up, through small helpers that all end in Add. It also records the
 * rectangles of the overflow samples in boxes, which Check later compares with the pixels of
 * boxTextColor. Frame keeps the score counting.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>
/// Latin, Chinese and Korean text in several sizes, all modes of overflow, markup, outlined text, a list of lines, and
/// input fields.
/// </summary>
public sealed class TextPage : Page
{
    const string LongText = "This song needs 10 stamina and you have 4. 这首歌需要十点体力，你只有四点。";

    /// <summary>The color of the texts in boxes. Nothing else on the page has it.</summary>
    static readonly SKColor boxTextColor = Theme.Rgb(0xd0006f);

    /// <summary>
    /// Filled by Build in the coordinates of the page, with the lower edge as the top of the
    /// rectangle, and read by Check.
    /// </summary>
    readonly List<SKRect> boxes = [];
    readonly Label score = new()
    {
        Size = 64,
        Color = Theme.TextColor,
        Shadow = (Theme.TextColor.WithAlpha(0x60), 0, 4, 8),
    };

    protected override void Build()
    {
        AddCard(-480, 270, 912, 492);
        // The top edge of the next label. It moves down by the height of the label just added and
        // 10 more, so larger sizes take more room.
        float y = 500;
        foreach (int size in (int[])[18, 22, 28, 36, 44, 64, 104])
        {
            var label = new Label("Tide of Gold 中文 한국어 ★ 1,234")
            {
                Size = size,
                Bold = size != 28,
                Overflow = Overflow.Truncate,
                Width = 860,
            };
            AddText(label, -910, y);
            y -= label.Height + 10;
        }

        AddCard(480, 270, 912, 492);
        float x = 52;
        // Every value of Overflow gets a sample. Boxes are 270 wide and start 292 apart, at 52,
        // 344 and so on. The one that grows sideways has no fixed width to rely on, so it gets a
        // short text and a row of its own and doesn't advance x.
        foreach (var overflow in Enum.GetValues<Overflow>())
        {
            bool isHorizontal = overflow == Overflow.GrowHorizontally;
            var label = new Label(isHorizontal ? "Grows 向旁边 sideways" : LongText)
            {
                Size = 26,
                Width = 270,
                Height = 100,
                Overflow = overflow,
                Color = boxTextColor,
            };
            AddText(label, isHorizontal ? 52 : x, isHorizontal ? 310 : 480);
            // Must follow AddText, which sets the position and the pivot at the top left. As y
            // points up, the rectangle starts at the lower edge: a box of height 100 at 480 covers
            // 380 to 480.
            boxes.Add(SKRect.Create(label.Object.X, label.Object.Y - label.Height, label.Width, label.Height));
            if (!isHorizontal)
                x += 292;
        }
        AddText(
            new Label("Song [EASY]  [ff4f9a]pink [6246ea]violet[-] pink[-]  [url=noa][u]a link[/u][/url]")
            {
                Markup = true,
            },
            52,
            240
        );
        AddOutlinedText("PERFECT", 48, Theme.Rgb(0xfff3b0), Theme.Rgb(0xff9420), Theme.Rgb(0x7d3a00), 190, 110);
        AddOutlinedText(
            "SS",
            104,
            Theme.Rgb(0xfff7c9),
            Theme.Rgb(0xff8a1f),
            Theme.Rgb(0x7d2f00),
            420,
            110,
            outerOutlineWidth: 4.5f
        );
        Add(score, 720, 110);

        AddCard(-480, -270, 912, 492);
        var lines = new TextList
        {
            Width = 860,
            Height = 440,
            Label =
            {
                Size = 26,
                Color = Theme.TextColor,
                LineSpacing = 10,
            },
        };
        Add(lines, -480, -270);
        for (int i = 1; i <= 30; i++)
            lines.Add(
                $"[8d84ad]{i:00}[-] [url=user|{i}][u]Noa[/u][/url]: {(i % 4 == 0 ? LongText : "See you on stage! 舞台上见！")}"
            );

        AddCard(480, -270, 912, 492);
        AddField("Your name", "", -110);
        // Focused, so that the style of a focused field is visible next to the normal ones.
        AddField("Your name", "Lumi 中文", -210).Focus();
        AddField("A few words", "Several lines of text\nfor a longer message", -370, 180, isMultiline: true);
    }

    /// <summary>
    /// The fraction is cut off before formatting: after 2 seconds, the score is 108642, shown with
    /// separators.
    /// </summary>
    protected override void Frame() => score.Text = ((long)(Clock.Time * 54321)).ToString("N0");

    /// <summary>Each text in a box is visible, and none of them leaves its box.</summary>
    protected internal override void Check(Pixels pixels)
    {
        // The search returns one rectangle around the texts of all boxes, so it is compared with
        // the union of the boxes, with a tolerance of 1 on each side. Aggregate has no start value
        // and needs at least one box from Build.
        var textBounds = pixels.FindBounds(color => color == boxTextColor);
        var all = boxes.Aggregate(SKRect.Union);
        Assert.True(SKRect.Inflate(all, 1, 1).Contains(textBounds), $"{textBounds} leaves {all}");
        foreach (var box in boxes)
            Assert.True(textBounds.IntersectsWith(box));
    }

    void AddCard(float x, float y, float width, float height) =>
        Add(new Shape(width, height, Theme.CardColor, Theme.Cards.Radius), x, y);

    void AddText(Label label, float x, float y)
    {
        // White counts as a color that wasn't chosen, so a label can't be white if it is added
        // here.
        if (label.Color == SKColors.White)
            label.Color = Theme.TextColor;
        label.Pivot = Pivot.TopLeft;
        label.Align = TextAlign.Left;
        // The color marks the labels that need a box. The box is added first, so that the text is
        // drawn over it.
        if (label.Color == boxTextColor)
            Add(new Shape(label.Width, label.Height, Theme.BoxColor) { Pivot = Pivot.TopLeft }, x, y);
        Add(label, x, y);
    }

    /// <summary>
    /// The outline grows with the text: size 48 gets 48 / 16 + 2 = 5, and size 104 gets 8.5. An
    /// outer width of 0 means no second outline.
    /// </summary>
    void AddOutlinedText(
        string text,
        float size,
        SKColor top,
        SKColor bottom,
        SKColor outlineColor,
        float x,
        float y,
        float outerOutlineWidth = 0
    ) =>
        Add(
            new Label(text)
            {
                Size = size,
                Italic = true,
                Gradient = (top, bottom),
                Outline = (outlineColor, size / 16 + 2),
                OuterOutline = outerOutlineWidth > 0 ? (SKColors.White, outerOutlineWidth) : null,
            },
            x,
            y
        );

    TextInput AddField(
        string hint,
        string text,
        float y,
        float height = Theme.Controls.InputHeight,
        bool isMultiline = false
    )
    {
        // Has no fill yet. Show sets the fill and border according to the focus.
        var background = new Shape(600, height, null, Theme.Controls.InputRadius);
        var input = new TextInput
        {
            Width = 600,
            Height = height,
            Padding = Theme.Controls.InputPadding,
            IsMultiline = isMultiline,
            Placeholder = hint,
            Label = { Size = Theme.FontSizes.Input, Color = Theme.TextColor },
            PlaceholderColor = Theme.SecondaryTextColor,
            CaretColor = Theme.Controls.InputFocused.Border.Fill.Stops[0].Color,
        };
        input.FocusChanged += Show;
        // The event reports later changes, so the first style has to be applied by hand.
        Show();
        Add(background, 480, y);
        Add(input, 480, y);
        input.Text = text;
        return input;

        // Takes the first stop of the style's fill as a plain color. Because it reads the current
        // focus, it serves for both gaining and losing it.
        void Show()
        {
            var style = input.IsFocused ? Theme.Controls.InputFocused : Theme.Controls.Input;
            background.Fill = style.Fill.Stops[0].Color;
            background.Stroke = style.Border;
        }
    }

    void Add(Widget widget, float x, float y) => Object.With(widget.At(x, y));
}
