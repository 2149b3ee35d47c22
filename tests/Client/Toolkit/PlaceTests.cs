/*
 * Checks where widgets end up when they hang on the window, a card or a corner of the field, by
 * comparing their edges after sizes or settings change. Coordinates start in the middle of the
 * window with y up, so a window 1920 wide reaches from -960 to 960. Tests for other window sizes
 * dispose the host and put a new one in its field before building widgets. Settings are static, so
 * they are restarted before and after each case.
 */
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Where things stand that no row places, whatever their size becomes.</summary>
public sealed class PlaceTests : IDisposable
{
    GameHost host = GameHost.ForTests();

    public PlaceTests()
    {
        // The host already exists here, since field initializers run before the constructor.
        // Settings restart only after the preferences are replaced, so that they are read from
        // memory.
        Machine.Preferences = new MemoryPreferences();
        GameSettingManager.Restart();
    }

    public void Dispose()
    {
        host.Dispose();
        GameSettingManager.Restart();
    }

    /// <summary>Left, top, right and bottom edge as the window's middle sees them, y up.</summary>
    static (float, float, float, float) EdgesOf(Widget widget)
    {
        // The box is relative to the widget's position and has y pointing down, so its top and
        // bottom are subtracted.
        var (place, box) = (widget.Object.WorldPosition, widget.Box);
        return (place.X + box.Left, place.Y - box.Top, place.X + box.Right, place.Y - box.Bottom);
    }

    [Theory]
    [InlineData(Pivot.Center)]
    [InlineData(Pivot.TopLeft)]
    [InlineData(Pivot.BottomRight)]
    public void ACornerOfTheFieldHoldsWhileTheWidgetGrows(Pivot pivot)
    {
        // 100 from the left edge is -960 + 100 = -860, and 40 below the top is 540 - 40 = 500.
        // That corner must stay put for each pivot, and without a frame in between, as none runs
        // before the check.
        var late = new Widget { Pivot = pivot }.From(100, 40);
        host.Ui.With(late);
        late.SetSize(300, 60);
        Assert.Equal((-860, 500, -560, 440), EdgesOf(late));
        Assert.Equal(pivot, late.Pivot);
    }

    [Theory]
    [InlineData(1920, 960)]
    [InlineData(2520, 1260)]
    public void WhatHangsOnTheWindowGoesWithItsEdges(int width, float side)
    {
        host.Dispose();
        host = GameHost.ForTests(width: width, height: 1080);
        Widget corner = new Widget().Hung(top: 28, right: 48);
        Widget bar = new Widget { Height = 12 }.Hung(left: 10, right: 20, bottom: 0);
        // The bar's parent stands away from the middle, yet the bar must measure from the window's
        // edges and not from its parent.
        host.Ui.With(corner, new Widget().At(300, -200).With(bar));
        corner.SetSize(80, 60);
        host.Step();
        Assert.Equal((side - 128, 512, side - 48, 452), EdgesOf(corner));
        Assert.Equal((10 - side, -528, side - 20, -540), EdgesOf(bar));
    }

    [Fact]
    public void InAHighWindowCardsStayInTheMiddleUnderABarAtTheTop()
    {
        host.Dispose();
        host = GameHost.ForTests(width: 960, height: 720);
        Widget bar = new Widget { Height = 80 }.Hung(0, top: 28, right: 0);
        Widget card = new Widget { Width = 100, Height = 600 }.Hung(left: 48, level: 200);
        host.Ui.With(bar, card);
        host.Step();
        // The field keeps its width of 1920 units, so this window is 1440 high and its top is at
        // 720; the bar starts at 720 - 28 = 692. The card's level counts from the top of the
        // middle 1080 units: 540 - 200 = 340.
        Assert.Equal((-960, 692, 960, 612), EdgesOf(bar));
        Assert.Equal((-912, 340, -812, -260), EdgesOf(card));
    }

    /// <summary>Who plays on a wide display can keep its sides free; backgrounds still reach them.</summary>
    [Theory]
    [InlineData(1920, 960)]
    [InlineData(2520, 1260 - 3 * 22)]
    public void WhatIsPressedKeepsClearOfTheRoomAtTheSides(int width, float side)
    {
        host.Dispose();
        host = GameHost.ForTests(width: width, height: 1080);
        Widget corner = new Widget().Hung(top: 28, right: 48);
        Widget ground = new Widget().Hung(0, 0, 0, 0);
        host.Ui.With(corner, ground);
        host.Step();
        GameSettingManager.Instance.ImportSetting(new() { UIPositionValue = 2 });
        // The corner was placed before the setting changed and has to be updated. The ground must
        // still span the full width afterwards.
        iPhoneXAnchorInsetUpdater.UpdateAnchor(corner.Object);
        host.Step();
        Assert.Equal((side - 48, width), (EdgesOf(corner).Item3, ground.Width));
    }

    /// <summary>Also where edges lie on odd places, whose digits don't all fit.</summary>
    [Theory]
    [InlineData(0.3f)]
    [InlineData(300.3f)]
    [InlineData(912.3f)]
    public void ARowThatHangsStillFollowsWhatItHolds(float at)
    {
        var words = new Widget { Width = 33.3f, Height = 10.1f };
        var row = Row(7.7f, new Widget { Width = 61.9f, Height = 11.3f }, words).Hung(right: 48, top: 28);
        // Five frames at rest let the layout settle, so the growth that follows has to be noticed
        // by a row that had stopped changing. Its right edge must hold while it widens to the
        // left.
        host.Ui.With(new Widget().At(at, -at).With(row));
        for (int i = 0; i < 5; i++)
            host.Step();
        (words.Width, words.Height) = (200, 40);
        host.Step();
        Assert.Equal((61.9f + 7.7f + 200, 40), (row.Width, row.Height));
        Assert.Equal(Screen.Width / 2 - 48, EdgesOf(row).Item3, 0.01f);
    }

    [Fact]
    public void WhatHangsInsideFollowsItsCard()
    {
        var card = new Widget { Width = 400, Height = 200 }.At(100, 0);
        var price = new Widget { Width = 50, Height = 20 }.Inside(right: 10, bottom: 5);
        host.Ui.With(card.With(price));
        host.Step();
        // The card's right edge is at 100 + 200 = 300 and its bottom at -100, so the price ends at
        // 290 and -95. A card 300 high has its bottom at -150, which takes the price down to -145.
        Assert.Equal((240, -75, 290, -95), EdgesOf(price));
        price.Width = 90;
        card.Height = 300;
        host.Step();
        Assert.Equal((200, -125, 290, -145), EdgesOf(price));
    }

    /// <summary>It keeps its shape, and no edge shows however far the other one goes.</summary>
    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1440, 1080)]
    [InlineData(2520, 1080)]
    public void ABackgroundCoversTheWindowAndLagsBehind(int width, int height)
    {
        host.Dispose();
        host = GameHost.ForTests(width: width, height: height);
        var map = new Widget().At(500, 0);
        var sky = new Widget { Width = 400, Height = 200 }.Covering(map, share: 0.25f, reach: 50);
        host.Ui.With(sky, map);
        host.Step();
        Assert.Equal((0, 2), (sky.Object.X, sky.Width / sky.Height));
        // Each way is measured from the map's starting place at 500, not from the previous step.
        // The sky follows by a quarter, so 100 gives 25, while 4000 would give 1000 and is held at
        // the reach of 50.
        foreach (var (way, expected) in ((float, float)[])[(100, 25), (-100, -25), (4000, 50)])
        {
            map.At(500 + way, 0);
            host.Step();
            Assert.Equal(expected, sky.Object.X);
            var (left, top, right, bottom) = EdgesOf(sky);
            Assert.True(
                left <= -Screen.VisibleWidth / 2
                    && right >= Screen.VisibleWidth / 2
                    && top >= Screen.VisibleHeight / 2
                    && bottom <= -Screen.VisibleHeight / 2
            );
        }
    }

    /// <summary>A switch at a row's end takes its own clicks, and a drag lets the row go.</summary>
    [Fact]
    public void ARowIsPressedAndLetGo()
    {
        int clicks = 0;
        var toggle = Switch();
        var row = OptionRow(600, "bell", Theme.Pink, "Notices", toggle).Then(() => clicks++);
        host.Ui.With(row);
        host.Step();

        // The row is 600 wide around the middle of the window at 960, so this touch hits its body,
        // while 1200 lies near its right end, on the switch.
        int finger = Press(960);
        Assert.Equal(Theme.Lists.Held, row.Back!.Color);
        Touches.Release(finger);
        host.Step();
        Assert.Equal((SkiaSharp.SKColors.White, 1), (row.Back.Color, clicks));

        finger = Press(960);
        // Moving 100 units away lets the row go while the finger is still down. The release must
        // not count as a click, which the unchanged count of 1 at the end confirms.
        Touches.Move(finger, new(960, 640));
        host.Step();
        Assert.Equal(SkiaSharp.SKColors.White, row.Back.Color);
        Touches.Release(finger);
        host.Step();

        finger = Press(1200);
        Touches.Release(finger);
        host.Step();
        Assert.Equal((1, true), (clicks, toggle.CheckValue));

        int Press(float x)
        {
            int touch = Touches.Press(new(x, 540));
            // The press takes effect in a frame, so one has to run before the color is checked or
            // the finger moves on.
            host.Step();
            return touch;
        }
    }
}
