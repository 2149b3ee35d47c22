using Orrik.Host;

namespace Velmora.Tests;

public class MarkupTests
{
    [Theory]
    [InlineData("plain", "plain")]
    [InlineData("[ff0000]red[-]", "red")]
    [InlineData("[FF000080]half [00ff00]nested[-] red[-] plain", "half nested red plain")]
    [InlineData("[ff0000]unclosed", "unclosed")]
    [InlineData("Song [EASY]", "Song [EASY]")]
    [InlineData("a[-]b[/u]c", "abc")]
    [InlineData("[url=user|7|SGk=][u]Noa[/u][/url]: hi", "Noa: hi")]
    [InlineData("[url=never closed", "[url=never closed")]
    [InlineData("[[ff0000]x", "[x")]
    [InlineData("[[u]url=user|1|]x", "x")] // nobody hides a link in other markup
    [InlineData("[[[u]u]ff0000]x", "x")]
    [InlineData("[ff00][ ff0000][gg0000][]", "[ff00][ ff0000][gg0000][]")]
    public void StripLeavesWhatIsRead(string text, string plain) => Assert.Equal(plain, Markup.Strip(text));

    [Theory]
    [InlineData("[ff0000]x[-]")]
    [InlineData("[url=a][u]x[/u][/url]")]
    [InlineData("x[")]
    public void AnEscapedTextShowsItsBrackets(string text)
    {
        string escaped = Markup.Escape(text);
        Assert.Equal(text, Markup.Strip(escaped));
        Assert.Equal(text + "-]", Markup.Strip(escaped + "-]")); // what follows doesn't complete a bracket
        Assert.Equal(new Label(text) { Markup = false }.PrintedSize, new Label(escaped) { Markup = true }.PrintedSize);
    }

    [Fact]
    public void ColoursNestAndEnd()
    {
        var set = new Typesetting();
        set.Read("a[ff0000]b[00ff0080]c[-]d[-]e[-]f", Font.Default.Faces(true, false), markup: true);
        var colors = set.Letters.ToArray().Select(letter => set.StyleOf(letter).Color);
        Assert.Equal([null, new(255, 0, 0), new(0, 255, 0, 128), new(255, 0, 0), null, null], colors);
    }

    [Fact]
    public void MarkupColoursFadeWithTheirLabel()
    {
        using var paper = new Paper();
        var label = new Label("[ff0000]█[-]")
        {
            Size = 60,
            Markup = true,
            Alpha = 0.5f,
        };
        using var pixels = paper.Paint(label, 400, 200).Pixels();
        var color = pixels.GetPixel(400, 200);
        Assert.Equal((255, 0, 0), (color.Red, color.Green, color.Blue));
        Assert.InRange(color.Alpha, 125, 130);
    }

    [Fact]
    public void ATouchFindsTheLinkUnderIt()
    {
        using var host = GameHost.ForTests();
        var label = new Label("go [url=first][u]here[/u][/url] or\n[url=second]there[/url]")
        {
            Size = 40,
            Markup = true,
            Align = TextAlign.Left,
            Pivot = Pivot.TopLeft,
        }.At(100, 50);
        label.Object.Parent = host.Ui;

        Assert.Null(LinkUnder(20, -24));
        Assert.Equal("first", LinkUnder(100, -24));
        Assert.Null(LinkUnder(180, -24));
        Assert.Equal("second", LinkUnder(20, -72));
        Assert.Null(LinkUnder(20, -120));

        label.Markup = false;
        Assert.Null(LinkUnder(100, -24));

        string? LinkUnder(float x, float y)
        {
            Touches.Release(Touches.Press(new(960 + 100 + x, 540 + 50 + y)));
            host.Step();
            return label.TouchedLink;
        }
    }
}
