using Orrik.Host;

namespace Velmora.Tests;

public sealed class TextListTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    readonly TextList list = new()
    {
        Width = 400,
        Height = 100,
        MaxLines = 20,
    };

    public TextListTests() => list.Object.Parent = host.UiRoot;

    public void Dispose() => host.Dispose();

    /// <summary>The distance of the first line above the top edge of the list.</summary>
    float HiddenAbove => list.Label.Object.Y - list.Height / 2;

    [Fact]
    public void The_list_only_scrolls_to_new_lines_if_it_was_at_the_end()
    {
        for (int i = 0; i < 10; i++)
            list.Add($"line {i}");
        Assert.Equal(1, list.Scroll);
        Assert.Equal(list.Label.Height - 100, HiddenAbove, 0.1f);

        list.Scroll = 0.25f;
        float distance = HiddenAbove;
        list.Add("another");
        Assert.Equal(distance, HiddenAbove, 0.1f);

        list.Scroll = 7;
        Assert.Equal(1, list.Scroll);
    }

    [Fact]
    public void Removing_old_lines_keeps_the_visible_lines_in_place()
    {
        for (int i = 0; i < 20; i++)
            list.Add($"line {i}");
        float lineHeight = list.Label.Height / 20;
        list.Scroll = 0.5f;
        float distance = HiddenAbove;

        list.Add("line 20");
        Assert.StartsWith("line 1\n", list.Label.Text);
        Assert.EndsWith("line 20", list.Label.Text);
        Assert.Equal(distance - lineHeight, HiddenAbove, 1f);
    }

    [Fact]
    public void Unclosed_markup_ends_with_its_line()
    {
        list.Add("[ff0000][u]red");
        list.Add("plain");
        Assert.Equal("[ff0000][u]red[/u][-]\nplain", list.Label.Text);
    }

    [Fact]
    public void Long_lines_are_wrapped_and_a_cleared_list_is_empty()
    {
        list.Add(new string('x', 200));
        Assert.Equal(400, list.Label.Width);
        Assert.True(list.Label.TextSize.Width <= 400);
        list.Clear();
        Assert.Equal("", list.Label.Text);
    }
}
