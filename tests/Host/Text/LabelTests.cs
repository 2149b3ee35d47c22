using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public sealed class LabelTests : IDisposable
{
    const string Long = "This song needs 10 stamina and you have 4. 这首歌需要十点体力，你只有四点。";

    readonly GameHost host = GameHost.ForTests();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("jgÅ中한★ß|", 28, 300, 30, Overflow.Shrink)]
    [InlineData("jgÅ中한★ß|", 64, 90, 40, Overflow.Shrink)]
    [InlineData("Ế\nỆ", 40, 200, 80, Overflow.Shrink)]
    [InlineData(Long, 28, 300, 90, Overflow.Shrink)]
    [InlineData(Long, 28, 300, 90, Overflow.Cut)]
    [InlineData(Long, 28, 300, 0, Overflow.Cut)]
    [InlineData(Long, 22, 200, 0, Overflow.GrowDown)]
    [InlineData("jgÅ中한★\n|ß", 104, 0, 0, Overflow.GrowSideways)]
    public void TheInkLiesInsideTheBox(string text, float size, float width, float height, Overflow overflow)
    {
        foreach (var pivot in Enum.GetValues<Pivot>())
        foreach (var align in Enum.GetValues<TextAlign>())
        {
            using var paper = new Paper(1000, 800);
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
            var ink = paper.Paint(label, 500, 400).Ink();
            var box = label.Box;
            box.Offset(500, 400);
            Assert.True(SKRectI.Ceiling(box).Contains(ink), $"{pivot}, {align}: {ink} leaves {box}");
            Assert.True(ink.Width > 10, "nothing was written");
        }
    }

    [Fact]
    public void EachOverflowKeepsItsPromise()
    {
        Label Make(Overflow overflow) =>
            new(Long)
            {
                Width = 300,
                Height = 90,
                Overflow = overflow,
            };

        Assert.Equal((300, 90), SizeOf(Make(Overflow.Shrink)));
        Assert.Equal((300, 90), SizeOf(Make(Overflow.Cut)));

        var (width, height) = SizeOf(Make(Overflow.GrowSideways));
        Assert.True(width > 900 && height < 40, "one line");

        (width, height) = SizeOf(Make(Overflow.GrowDown));
        Assert.True(width == 300 && height > 130, "more lines");

        static (float, float) SizeOf(Label label) => (label.Width, label.Height);
    }

    [Fact]
    public void AWidthThatFollowsTheTextEndsAtTheMost()
    {
        var label = new Label("Noa") { MaxWidth = 120 };
        float free = label.Width;
        Assert.True(free < 120);
        label.Text = Long;
        Assert.InRange(label.Width, 60, 121);
        label.Text = "Noa";
        Assert.Equal(free, label.Width);
    }

    [Fact]
    public void ATextThatFitsIsNotShrunk()
    {
        var free = new Label("1,234").PrintedSize;
        Assert.Equal(free, new Label("1,234") { Width = 200, Height = 30 }.PrintedSize);
        Assert.True(
            new Label("1,234") { Width = free.Width / 2, Height = 30 }
                .PrintedSize
                .Width
                <= free.Width / 2
        );
    }

    [Theory]
    [InlineData(0), InlineData(30)]
    public void ALongTextEndsInDotsBeforeItGetsTooSmallToRead(float height)
    {
        using var paper = new Paper(600, 100);
        var label = new Label(new string('W', 60))
        {
            Size = 28,
            Width = 300,
            Height = height,
        };
        var ink = paper.Paint(label, 300, 50).Ink();
        Assert.InRange(ink.Height, 12, 20); // a capital of 28 has 20
        Assert.InRange(label.PrintedSize.Width, 250, 300);
    }

    [Fact]
    public void ATextAfterMarkupIsPlainAgain()
    {
        var label = new Label();
        label.WriteMarkup("[ff0000]Red[-]");
        label.WriteMarkup("[ff0000]Red[-]");
        float red = label.PrintedSize.Width;
        label.Text = "[ff0000]Red[-]";
        Assert.True(label.PrintedSize.Width > 2 * red);
        label.Markup = true; // as a layout wants it
        label.WriteMarkup("[ff0000]Red[-]");
        label.Text = "[00ff00]Red[-]";
        Assert.Equal(red, label.PrintedSize.Width);
    }

    [Fact]
    public void ASideThatNobodyGaveALengthFollowsTheText()
    {
        var label = new Label("short");
        float before = label.Width;
        label.Text = "a longer text";
        Assert.True(label.Width > before);

        label.Width = 120;
        label.Text = "short";
        Assert.Equal(120, label.Width);
    }

    [Fact]
    public void ANarrowerBoxMakesAGrowingLabelLonger()
    {
        var label = new Label(Long) { Width = 600, Overflow = Overflow.GrowDown };
        float before = label.Height;
        label.Width = 300;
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
    public void LinesEndBetweenWordsAndBetweenChineseCharacters(string text, string lines)
    {
        var set = new Typesetting();
        set.Read(text, Font.Default.Faces(bold: false, italic: false), markup: false);
        set.Break(20, 0, 0, 90);
        var found = new List<string>();
        foreach (var line in set.Lines)
            found.Add(
                string.Concat(
                    set.Letters[line.Start..line.End]
                        .ToArray()
                        .Select(static letter => char.ConvertFromUtf32(letter.Char))
                )
            );
        Assert.Equal(lines, string.Join('|', found));
    }

    [Fact]
    public void NoWordStandsAloneUnderACentredText()
    {
        var set = new Typesetting();
        set.Read("How many of these songs today?", Font.Default.Faces(bold: false, italic: false), markup: false);
        set.Break(20, 0, 0, 280);
        Assert.True(set.Lines[1].Width < 80);
        set.Balance(0);
        Assert.Equal(2, set.Lines.Length);
        Assert.InRange(set.Lines[1].Width / set.Lines[0].Width, 0.6f, 1.7f);
    }

    [Fact]
    public void NoLetterIsMissing()
    {
        foreach (bool bold in new[] { false, true })
        {
            var faces = Font.Default.Faces(bold, italic: false);
            foreach (var letter in "Velmora Ñß 中文歌曲 한국어 ★…".EnumerateRunes())
                Assert.True(letter.Value == ' ' || faces.Find(letter.Value).Id != 0, $"'{letter}' is missing");
            Assert.Equal("Noto Sans", faces.Find('A').Face.Family);
            Assert.Equal("Noto Sans CJK SC", faces.Find('中').Face.Family);
        }
    }

    [Fact]
    public void BoldIsAFaceOfItsOwn() =>
        Assert.NotEqual(
            Font.Default.Faces(false, false).Find('A').Advance,
            Font.Default.Faces(true, false).Find('A').Advance
        );

    [Fact]
    public void PairsOfLettersMoveTogether()
    {
        static float Width(string text) =>
            new Label(text) { Size = 100 }
                .PrintedSize
                .Width;
        Assert.True(Width("AV") < Width("A") + Width("V") - 2);
        Assert.Equal(Width("1") * 2, Width("11"), 0.1f);
    }

    [Fact]
    public void ThePrintedSizeIsToldWhenItChanges()
    {
        int told = 0;
        var label = new Label("10") { Width = 300, Height = 60 };
        Assert.True(label.PrintedSize.Width > 0);
        label.PrintedSizeChanged += () => told++;
        label.Text = "20";
        Assert.Equal(0, told);
        label.Text = "200";
        Assert.Equal(1, told);
        label.Text = "";
        Assert.Equal(2, told);
        Assert.Equal(SKSize.Empty, label.PrintedSize);
    }

    [Fact]
    public void TheNextTextTakesNoNewMemory()
    {
        var texts = Enumerable.Range(0, 2000).Select(static number => number.ToString("N0")).ToArray();
        var label = new Label("0")
        {
            Width = 300,
            Height = 60,
            Markup = true,
            Outline = (SKColors.Black, 2),
            Gradient = (SKColors.White, SKColors.Gold),
        };
        using var paper = new Paper();

        Write(1000); // all digits are known now
        long before = GC.GetAllocatedBytesForCurrentThread();
        Write(1000);
        long perText = (GC.GetAllocatedBytesForCurrentThread() - before) / 1000;
        Assert.True(perText <= 300, $"{perText} bytes for each text");

        before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 1000; i++)
            label.Paint(paper.Canvas);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void Write(int count)
        {
            for (int i = 0; i < count; i++)
            {
                label.Text = texts[i];
                label.Paint(paper.Canvas);
            }
        }
    }

    [Fact]
    public void ASubstituteWritesAllLabelsOfItsMaster()
    {
        var master = new Font("Title");
        var label = new Label("Velmora") { Font = master };
        var before = label.PrintedSize;

        using var file = SKTypeface.FromFamilyName("Noto Serif").OpenStream();
        byte[] bytes = new byte[file.Length];
        file.Read(bytes, bytes.Length);
        master.Substitute = Font.FromBytes(bytes, "Serif");
        Assert.NotEqual(before, label.PrintedSize);
        Assert.True(
            new Label("中") { Font = master }
                .PrintedSize
                .Width > 0
        );

        master.Substitute = master;
        Assert.Equal(before, label.PrintedSize);
    }

    [Fact]
    public void AFileThatIsNoFontGivesNone()
    {
        Assert.Null(Font.FromBytes([], "empty"));
        Assert.Null(Font.FromBytes(new byte[5000], "zeros"));
    }
}
