/*
 * Checks how labels measure, break, shrink, truncate and paint text, and which fonts supply the
 * glyphs. Most tests set properties on a Label and read back Width, Height or TextSize, which must
 * follow each change without a frame being stepped. Tests of painted output draw on a TestSurface
 * and look at the painted bounds, while those of line breaking use Typesetting directly, first
 * Read, then BreakLines and, if wanted, BalanceLines. The expected sizes depend on the metrics of
 * the default font.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public sealed class LabelTests : IDisposable
{
    /// <summary>
    /// Mixes words with Chinese characters, so that lines have to break both at spaces and between
    /// characters.
    /// </summary>
    const string LongText = "This song needs 10 stamina and you have 4. 这首歌需要十点体力，你只有四点。";

    readonly GameHost host = GameHost.CreateForTests();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("jgÅ中한★ß|", 28, 300, 30, Overflow.Shrink)]
    [InlineData("jgÅ中한★ß|", 64, 90, 40, Overflow.Shrink)]
    [InlineData("Ế\nỆ", 40, 200, 80, Overflow.Shrink)]
    [InlineData(LongText, 28, 300, 90, Overflow.Shrink)]
    [InlineData(LongText, 28, 300, 90, Overflow.Truncate)]
    [InlineData(LongText, 28, 300, 0, Overflow.Truncate)]
    [InlineData(LongText, 22, 200, 0, Overflow.GrowVertically)]
    [InlineData("jgÅ中한★\n|ß", 104, 0, 0, Overflow.GrowHorizontally)]
    public void Text_stays_inside_its_label(string text, float size, float width, float height, Overflow overflow)
    {
        foreach (var pivot in Enum.GetValues<Pivot>())
        foreach (var align in Enum.GetValues<TextAlign>())
        {
            // The label is painted at the centre of the surface, which leaves room on each side
            // whatever the pivot. PaintBounds is relative to the label's position and needs the
            // same offset before the comparison.
            using var surface = new TestSurface(1000, 800);
            var label = new Label(text)
            {
                Size = size,
                Width = width,
                Height = height,
                Overflow = overflow,
                Pivot = pivot,
                Align = align,
                Outline = (SKColors.Red, 2),
            };
            var textBounds = surface.Paint(label, 500, 400).GetPaintedBounds();
            var box = label.PaintBounds;
            box.Offset(500, 400);
            Assert.True(SKRectI.Ceiling(box).Contains(textBounds), $"{pivot}, {align}: {textBounds} leaves {box}");
            // Guards the check above, which would say little about a label that painted nothing.
            Assert.True(textBounds.Width > 10, "nothing was written");
        }
    }

    [Fact]
    public void Each_overflow_mode_resizes_the_label_or_keeps_its_size()
    {
        Label CreateLabel(Overflow overflow) =>
            new(LongText)
            {
                Width = 300,
                Height = 90,
                Overflow = overflow,
            };

        Assert.Equal((300, 90), GetSize(CreateLabel(Overflow.Shrink)));
        Assert.Equal((300, 90), GetSize(CreateLabel(Overflow.Truncate)));

        // Reading the size back shows which side gave way: growing horizontally drops the set
        // width of 300 for one long line, and growing vertically keeps it but exceeds the height
        // of 90.
        var (width, height) = GetSize(CreateLabel(Overflow.GrowHorizontally));
        Assert.True(width > 900 && height < 40, "one line");

        (width, height) = GetSize(CreateLabel(Overflow.GrowVertically));
        Assert.True(width == 300 && height > 130, "more lines");

        static (float, float) GetSize(Label label) => (label.Width, label.Height);
    }

    [Fact]
    public void A_width_that_follows_the_text_is_limited_by_the_maximum()
    {
        var label = new Label("Noa") { MaxWidth = 120 };
        float free = label.Width;
        Assert.True(free < 120);
        label.Text = LongText;
        // The upper bound leaves one unit above the maximum of 120, and the lower one catches a
        // label that collapses. Returning to the short text must then restore the free width, so
        // the limit must not stick.
        Assert.InRange(label.Width, 60, 121);
        label.Text = "Noa";
        Assert.Equal(free, label.Width);
    }

    [Fact]
    public void Text_that_fits_is_not_shrunk()
    {
        var free = new Label("1,234").TextSize;
        Assert.Equal(free, new Label("1,234") { Width = 200, Height = 30 }.TextSize);
        Assert.True(
            new Label("1,234") { Width = free.Width / 2, Height = 30 }
                .TextSize
                .Width
                <= free.Width / 2
        );
    }

    /// <summary>The label breaks lines with this tolerance, so it must not truncate them without it.</summary>
    [Fact]
    public void Text_that_is_wider_by_a_rounding_error_is_not_truncated()
    {
        var free = new Label("1,234 points").TextSize;
        // If the missing 0.005 led to a break or a truncation, the text size would differ from the
        // free one.
        var label = new Label("1,234 points") { Width = free.Width - 0.005f, Overflow = Overflow.GrowVertically };
        Assert.Equal(free, label.TextSize);
    }

    [Theory]
    [InlineData(0), InlineData(30)]
    public void Long_text_is_truncated_before_it_becomes_unreadably_small(float height)
    {
        using var surface = new TestSurface(600, 100);
        // Sixty wide letters cannot fit into 300 by shrinking to a readable size, so the label has
        // to cut them. The height must stay at 12 or more, and the width of at least 250 shows
        // that no more was cut than needed.
        var label = new Label(new string('W', 60))
        {
            Size = 28,
            Width = 300,
            Height = height,
        };
        var textBounds = surface.Paint(label, 300, 50).GetPaintedBounds();
        Assert.InRange(textBounds.Height, 12, 20); // At size 28, capital letters are 20 high.
        Assert.InRange(label.TextSize.Width, 250, 300);
    }

    [Fact]
    public void Markup_that_is_set_once_does_not_affect_the_next_text()
    {
        var label = new Label();
        label.SetMarkup("[ff0000]Red[-]");
        label.SetMarkup("[ff0000]Red[-]");
        float red = label.TextSize.Width;
        // The string equals the one given to SetMarkup, but its tags now count as plain text. A
        // check for an unchanged string alone would keep the old, narrow layout.
        label.Text = "[ff0000]Red[-]";
        Assert.True(label.TextSize.Width > 2 * red);
        label.Markup = true; // If markup is always enabled, it stays enabled.
        label.SetMarkup("[ff0000]Red[-]");
        // Only the colour differs from the earlier markup, so the width must equal `red` if the
        // tags are still being read.
        label.Text = "[00ff00]Red[-]";
        Assert.Equal(red, label.TextSize.Width);
    }

    [Fact]
    public void A_width_that_is_not_set_follows_the_text()
    {
        var label = new Label("short");
        float before = label.Width;
        label.Text = "a longer text";
        Assert.True(label.Width > before);

        // From here on the width is fixed, and the shorter text must no longer change it.
        label.Width = 120;
        label.Text = "short";
        Assert.Equal(120, label.Width);
    }

    [Fact]
    public void A_label_that_grows_vertically_becomes_taller_when_it_is_narrower()
    {
        var label = new Label(LongText) { Width = 600, Overflow = Overflow.GrowVertically };
        float before = label.Height;
        label.Width = 300;
        // Half the width needs about twice as many lines; the factor 1.8 leaves room for a last
        // line that is only partly filled.
        Assert.True(label.Height > 1.8f * before);
    }

    [Theory]
    [InlineData("one two three", "one two|three")]
    [InlineData("one-two three", "one-two|three")]
    [InlineData("a  unbreakableword", "a|unbreaka|bleword")]
    [InlineData("这首歌需要十点", "这首歌需|要十点")]
    [InlineData("这首歌需，要十点", "这首歌|需，要十|点")]
    [InlineData("这首歌（需要", "这首歌|（需要")]
    [InlineData("한국어 노래를", "한국어|노래를")]
    [InlineData("one\n\ntwo\n", "one||two|")]
    public void Lines_break_between_words_and_between_Chinese_characters(string text, string lines)
    {
        var typesetting = new Typesetting();
        typesetting.Read(text, Font.Default.GetFaces(bold: false, italic: false), markup: false);
        // At size 20 a Chinese character takes 20 units, so four fit into 90 and a fifth does not.
        // A comma may not begin a line and takes the character before it along, while an opening
        // bracket may not end one and moves down. Spaces at a break are dropped, and a word too
        // long for a line is split.
        typesetting.BreakLines(20, 0, 0, 90);
        var found = new List<string>();
        foreach (var line in typesetting.Lines)
            found.Add(
                string.Concat(
                    typesetting
                        .Letters[line.Start..line.End]
                        .ToArray()
                        .Select(static letter => char.ConvertFromUtf32(letter.CodePoint))
                )
            );
        Assert.Equal(lines, string.Join('|', found));
    }

    [Fact]
    public void The_last_line_of_balanced_text_does_not_contain_a_single_word()
    {
        var typesetting = new Typesetting();
        typesetting.Read(
            "How many of these songs today?",
            Font.Default.GetFaces(bold: false, italic: false),
            markup: false
        );
        typesetting.BreakLines(20, 0, 0, 280);
        // Confirms the starting point: plain breaking leaves a short last line. Balancing must
        // then even out the two lines without adding a third.
        Assert.True(typesetting.Lines[1].Width < 80);
        typesetting.BalanceLines(0);
        Assert.Equal(2, typesetting.Lines.Length);
        Assert.InRange(typesetting.Lines[1].Width / typesetting.Lines[0].Width, 0.6f, 1.7f);
    }

    [Fact]
    public void The_default_font_contains_all_required_characters()
    {
        foreach (bool bold in new[] { false, true })
        {
            var faces = Font.Default.GetFaces(bold, italic: false);
            // Glyph 0 stands for a missing character in a font. The space is exempt because it has
            // nothing to draw.
            foreach (var letter in "Velmora Ñß 中文歌曲 한국어 ★…".EnumerateRunes())
                Assert.True(letter.Value == ' ' || faces.Find(letter.Value).Id != 0, $"'{letter}' is missing");
            Assert.Equal("Noto Sans", faces.Find('A').Face.Family);
            Assert.Equal("Noto Sans CJK SC", faces.Find('中').Face.Family);
        }
    }

    [Fact]
    public void Bold_text_uses_its_own_font_face() =>
        Assert.NotEqual(
            Font.Default.GetFaces(false, false).Find('A').Advance,
            Font.Default.GetFaces(true, false).Find('A').Advance
        );

    [Fact]
    public void Kerning_moves_pairs_of_letters_closer_together()
    {
        static float MeasureWidth(string text) =>
            new Label(text) { Size = 100 }
                .TextSize
                .Width;
        // Compares the pair with its letters measured alone; the large size makes the kerning
        // clearly exceed the margin of 2. The digits show the opposite case, where a pair is just
        // twice as wide as one.
        Assert.True(MeasureWidth("AV") < MeasureWidth("A") + MeasureWidth("V") - 2);
        Assert.Equal(MeasureWidth("1") * 2, MeasureWidth("11"), 0.1f);
    }

    [Fact]
    public void A_change_of_the_text_size_is_reported()
    {
        int changes = 0;
        var label = new Label("10") { Width = 300, Height = 60 };
        // Reading the size settles the first measurement before the handler is attached, so it
        // cannot count as a change.
        Assert.True(label.TextSize.Width > 0);
        label.TextSizeChanged += () => changes++;
        // The digits are equally wide, so "20" takes the same space as "10" and nothing is
        // reported, whereas "200" and the empty text each change the size.
        label.Text = "20";
        Assert.Equal(0, changes);
        label.Text = "200";
        Assert.Equal(1, changes);
        label.Text = "";
        Assert.Equal(2, changes);
        Assert.Equal(SKSize.Empty, label.TextSize);
    }

    [Fact]
    public void Changing_the_text_allocates_almost_no_memory()
    {
        // The strings are made in advance so that their own memory is not counted against the
        // label.
        var texts = Enumerable.Range(0, 2000).Select(static number => number.ToString("N0")).ToArray();
        var label = new Label("0")
        {
            Width = 300,
            Height = 60,
            Markup = true,
            Outline = (SKColors.Black, 2),
            Gradient = (SKColors.White, SKColors.Gold),
        };
        using var surface = new TestSurface();

        SetTexts(1000); // The glyphs of all digits are cached now.
        long before = GC.GetAllocatedBytesForCurrentThread();
        SetTexts(1000);
        long perText = (GC.GetAllocatedBytesForCurrentThread() - before) / 1000;
        Assert.True(perText <= 300, $"{perText} bytes for each text");

        // Measured anew because the message of the assert above is built even when it passes.
        // Repainting an unchanged label must then allocate nothing at all.
        before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 1000; i++)
            label.Paint(surface.Canvas);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void SetTexts(int count)
        {
            for (int i = 0; i < count; i++)
            {
                label.Text = texts[i];
                label.Paint(surface.Canvas);
            }
        }
    }

    [Fact]
    public void The_substitute_of_a_font_is_used_by_all_of_its_labels()
    {
        var font = new Font("Title");
        var label = new Label("Velmora") { Font = font };
        var before = label.TextSize;

        using var file = SKTypeface.FromFamilyName("Noto Serif").OpenStream();
        byte[] bytes = new byte[file.Length];
        file.Read(bytes, bytes.Length);
        // The label is not touched here, so its new size shows that it follows the font's
        // substitute by itself.
        font.Substitute = Font.FromBytes(bytes, "Serif");
        Assert.NotEqual(before, label.TextSize);
        Assert.True(
            new Label("中") { Font = font }
                .TextSize
                .Width > 0
        );

        // Making the font its own substitute brings back the original measurements.
        font.Substitute = font;
        Assert.Equal(before, label.TextSize);
    }

    [Fact]
    public void An_invalid_font_file_is_rejected()
    {
        // Bad data yields null instead of an exception, both for no bytes at all and for 5000
        // zeros.
        Assert.Null(Font.FromBytes([], "empty"));
        Assert.Null(Font.FromBytes(new byte[5000], "zeros"));
    }
}
