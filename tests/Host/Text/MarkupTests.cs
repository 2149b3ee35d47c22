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
    [InlineData("[[u]url=user|1|]x", "x")] // A link can't be hidden in other markup.
    [InlineData("[[[u]u]ff0000]x", "x")]
    [InlineData("[ff00][ ff0000][gg0000][]", "[ff00][ ff0000][gg0000][]")]
    public void Stripping_markup_leaves_the_visible_text(string text, string plain) =>
        Assert.Equal(plain, Markup.Strip(text));

    [Theory]
    [InlineData("[ff0000]x[-]")]
    [InlineData("[url=a][u]x[/u][/url]")]
    [InlineData("x[")]
    public void Escaped_text_displays_its_brackets(string text)
    {
        string escaped = Markup.Escape(text);
        Assert.Equal(text, Markup.Strip(escaped));
        Assert.Equal(text + "-]", Markup.Strip(escaped + "-]")); // The text after it doesn't complete a tag.
        Assert.Equal(new Label(text) { Markup = false }.TextSize, new Label(escaped) { Markup = true }.TextSize);
    }

    [Fact]
    public void Colors_can_be_nested_and_closed()
    {
        var typesetting = new Typesetting();
        typesetting.Read("a[ff0000]b[00ff0080]c[-]d[-]e[-]f", Font.Default.GetFaces(true, false), markup: true);
        var colors = typesetting.Letters.ToArray().Select(letter => typesetting.GetStyle(letter).Color);
        Assert.Equal([null, new(255, 0, 0), new(0, 255, 0, 128), new(255, 0, 0), null, null], colors);
    }

    [Fact]
    public void Markup_colors_fade_with_their_label()
    {
        using var surface = new TestSurface();
        var label = new Label("[ff0000]█[-]")
        {
            Size = 60,
            Markup = true,
            Alpha = 0.5f,
        };
        using var pixels = surface.Paint(label, 400, 200).GetPixels();
        var color = pixels.GetPixel(400, 200);
        Assert.Equal((255, 0, 0), (color.Red, color.Green, color.Blue));
        Assert.InRange(color.Alpha, 125, 130);
    }

    [Fact]
    public void A_touch_finds_the_link_under_it()
    {
        using var host = GameHost.CreateForTests();
        var label = new Label("go [url=first][u]here[/u][/url] or\n[url=second]there[/url]")
        {
            Size = 40,
            Markup = true,
            Align = TextAlign.Left,
            Pivot = Pivot.TopLeft,
        }.At(100, 50);
        label.Object.Parent = host.UiRoot;

        Assert.Null(FindLinkAt(20, -24));
        Assert.Equal("first", FindLinkAt(100, -24));
        Assert.Null(FindLinkAt(180, -24));
        Assert.Equal("second", FindLinkAt(20, -72));
        Assert.Null(FindLinkAt(20, -120));

        label.Markup = false;
        Assert.Null(FindLinkAt(100, -24));

        string? FindLinkAt(float x, float y)
        {
            Touches.Release(Touches.Press(new(960 + 100 + x, 540 + 50 + y)));
            host.Step();
            return label.TouchedLink;
        }
    }
}
