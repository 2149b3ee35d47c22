using Orrik.Host;

namespace Velmora.Tests;

public sealed class TextListTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();
    readonly TextList list = new()
    {
        Width = 400,
        Height = 100,
        Limit = 20,
    };

    public TextListTests() => list.Object.Parent = host.Ui;

    public void Dispose() => host.Dispose();

    /// <summary>How far the first line stands above the upper edge.</summary>
    float Above => list.Label.Object.Y - list.Height / 2;

    [Fact]
    public void ItFollowsNewLinesOnlyAtItsEnd()
    {
        for (int i = 0; i < 10; i++)
            list.Add($"line {i}");
        Assert.Equal(1, list.Scroll);
        Assert.Equal(list.Label.Height - 100, Above, 0.1f);

        list.Scroll = 0.25f;
        float place = Above;
        list.Add("another");
        Assert.Equal(place, Above, 0.1f);

        list.Scroll = 7;
        Assert.Equal(1, list.Scroll);
    }

    [Fact]
    public void TheOldestLinesGoWhileTheReaderStaysWhereHeIs()
    {
        for (int i = 0; i < 20; i++)
            list.Add($"line {i}");
        float line = list.Label.Height / 20;
        list.Scroll = 0.5f;
        float place = Above;

        list.Add("line 20");
        Assert.StartsWith("line 1\n", list.Label.Text);
        Assert.EndsWith("line 20", list.Label.Text);
        Assert.Equal(place - line, Above, 1f);
    }

    [Fact]
    public void AnUnclosedColourEndsWithItsLine()
    {
        list.Add("[ff0000][u]red");
        list.Add("plain");
        Assert.Equal("[ff0000][u]red[/u][-]\nplain", list.Label.Text);
    }

    [Fact]
    public void ALongLineWrapsInsideTheBoxAndAnEmptyListIsEmpty()
    {
        list.Add(new string('x', 200));
        Assert.Equal(400, list.Label.Width);
        Assert.True(list.Label.PrintedSize.Width <= 400);
        list.Clear();
        Assert.Equal("", list.Label.Text);
    }
}
