/*
 * Checks the vector paths of the icons directly, without running a frame: their extent, their
 * holes and the lookup of an unknown name.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public class IconsTests
{
    [Fact]
    public void Every_icon_fills_its_box_without_leaving_it()
    {
        var box = SKRect.Create(Icons.Size, Icons.Size);
        foreach (string name in Icons.Names)
        {
            var bounds = Icons.Find(name)!.TightBounds;
            Assert.True(box.Contains(bounds), $"'{name}' leaves its box: {bounds}");
            // Only the longer side has to exceed half the box, so a flat or narrow icon passes
            // too.
            Assert.True(Math.Max(bounds.Width, bounds.Height) > Icons.Size / 2, $"'{name}' is too small: {bounds}");
        }
    }

    [Fact]
    public void Combined_parts_keep_their_holes()
    {
        var padlock = Icons.Find("lock")!;
        Assert.True(padlock.Contains(5, 15));
        Assert.False(padlock.Contains(12, 15), "the keyhole");
        Assert.False(padlock.Contains(12, 8), "inside the shackle");
        // Contains tests the filled area, so the shackle is only hit if its line was turned into
        // an outline.
        Assert.True(padlock.Contains(12, 2.7f), "the shackle, which is a line");
    }

    [Fact]
    public void An_unknown_name_gives_no_icon() => Assert.Null(Icons.Find("no such icon"));
}
