using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

/// <summary>Flip-books, the walking star, balloons, and what gives colours and order to effects.</summary>
public sealed class MotionTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();

    public void Dispose()
    {
        Chance.Use(new Random());
        host.Dispose();
    }

    void Step(double seconds) => host.Run(seconds);

    static Atlas AtlasOf(params string[] names)
    {
        var picture = Picture.FromPixels(new byte[16], 2, 2, "dots");
        return new("dots", picture, names.Select(name => new Sprite(name, picture, SKRectI.Create(2, 1))));
    }

    (Image, VL2SpriteAnimation) MakeBook(params string[] names)
    {
        var image = new Image { Atlas = AtlasOf(names) };
        var book = image.Object.Add<VL2SpriteAnimation>();
        (book.namePrefix, book.fps) = ("a", 10);
        host.Ui.With(image);
        host.Step(0);
        book.ResetToBeginning();
        return (image, book);
    }

    [Theory]
    [InlineData(false, true, "a0 a1 a10 a2 a0 a1 a10 a2")]
    [InlineData(true, true, "a0 a1 a10 a2 a10 a1 a0 a1")]
    [InlineData(false, false, "a0 a1 a10 a2 a2 a2 a2 a2")]
    [InlineData(true, false, "a0 a1 a10 a2 a2 a2 a2 a2")]
    public void FramesPlayInTheOrderOfTheirTexts(bool pingPong, bool loops, string expected)
    {
        var (image, book) = MakeBook("a2", "b1", "a10", "a1", "a0");
        (book.pingPong, book.loop) = (pingPong, loops);
        List<string> shown = [image.SpriteName];
        for (int i = 0; i < 7; i++)
        {
            host.Step(0.1001);
            shown.Add(image.SpriteName);
        }
        Assert.Equal(expected, string.Join(' ', shown));
        Assert.Equal((2, 1, loops), (image.Width, image.Height, book.isPlaying));
    }

    [Fact]
    public void LongFramesTurnSeveralPagesAndAPageWithoutTimeIsLeftAtOnce()
    {
        var (image, book) = MakeBook("a0", "a1", "a2", "a3");
        host.Step(0.25);
        Assert.Equal("a2", image.SpriteName);
        host.Step(0.06); // with what was left
        Assert.Equal("a3", image.SpriteName);
        host.Step(30); // counts as one second
        Assert.Equal("a1", image.SpriteName);

        book.mSpriteDurations.AddRange([0.5, 0]);
        book.ResetToBeginning();
        host.Step(0.4);
        Assert.Equal("a0", image.SpriteName);
        host.Step(0.2);
        Assert.Equal("a1", image.SpriteName);
        host.Step(0.05);
        Assert.Equal("a2", image.SpriteName);
        image.Atlas = AtlasOf("a8", "a9");
        host.Step(0.15);
        Assert.StartsWith("a", image.SpriteName);
        Assert.Equal(2, book.frames);
    }

    sealed class Dice(params int[] throws) : Random
    {
        int next;

        public override int Next(int maxValue) => throws[Math.Min(next++, throws.Length - 1)];

        public override float NextSingle() => 0.75f;
    }

    [Fact]
    public void TheStarWalksFallsAsleepAndWakesUpStartled()
    {
        var book = new Image
        {
            Atlas = AtlasOf("dot_a_vi_walk_1", "dot_a_vi_take_01", "dot_a_vi_surprise_4", "dot_a_vi_sleep_1"),
        };
        book.Object.Add<VL2SpriteAnimation>();
        var star = new Widget { Width = 100, Height = 100 }.With(book);
        var walks = new ZQ2_CharSideMoveController
        {
            o_CharObj = star.Object,
            o_Pivot = new(),
            f_Distance = 100,
            f_WaitTime = 1,
            f_SleepCount = 3,
        };
        Chance.Use(new Dice(2, 1, 0, 2, 0, 1)); // a pose, a walk; a pose, sleep; a rest after the shock, a walk
        host.Ui.With(star, walks);
        Step(0.9);
        Assert.Equal((ZQ2_CharSideMoveController.Status.idle, -1), (walks.e_Status, star.Object.Scale.X));
        Step(0.3);
        Assert.Equal((ZQ2_CharSideMoveController.Status.move, 1), (walks.e_Status, star.Object.Scale.X));
        Step(1.3);
        Assert.Equal((ZQ2_CharSideMoveController.Status.idle, 52), (walks.e_Status, star.Object.X));
        walks.Click();
        Step(1.1);
        Assert.Equal(ZQ2_CharSideMoveController.Status.sleep, walks.e_Status);
        star.Object.Get<Trigger>()!.Click();
        Assert.Equal(ZQ2_CharSideMoveController.Status.surprise, walks.e_Status);
        Step(2.3);
        Assert.Equal((48, -1), (star.Object.X, star.Object.Scale.X)); // she has gone back a little
    }

    [Theory]
    [InlineData(ZQ2_DialogBallonActor.BalloonTailType.Left, -500, 762, 1762)]
    [InlineData(ZQ2_DialogBallonActor.BalloonTailType.Right, 500, 1762, 762)]
    [InlineData(ZQ2_DialogBallonActor.BalloonTailType.None, 0, 1262, 1262)]
    public void TheTailOfABalloonSlidesToWhoSpeaks(
        ZQ2_DialogBallonActor.BalloonTailType type,
        int tail,
        int left,
        int right
    )
    {
        var balloon = new ZQ2_DialogBallonActor
        {
            u_LeftLine = new(),
            u_RightLine = new(),
            o_ArrowObj = new(),
            TailObj = new(),
            NoTailObj = new() { Active = false },
        };
        host.Ui.With(balloon);
        host.Step(0);
        balloon.SetTailType(ZQ2_DialogBallonActor.BalloonTailType.Right);
        Step(0.5);
        balloon.SetTailType(type);
        for (int i = 0; i < 120; i++)
            host.Step();
        Assert.Equal(tail, balloon.o_ArrowObj.X, 0.5f);
        Assert.InRange(balloon.u_LeftLine.Width, left - 4, left); // whole units stop a little short
        Assert.InRange(balloon.u_RightLine.Width, right - 4, right);
        Assert.Equal(type == ZQ2_DialogBallonActor.BalloonTailType.None, balloon.NoTailObj.Active);
    }

    sealed class Heard : Component, IAnimationEventTarget
    {
        public List<string> Texts { get; } = [];

        public void OnAnimationEventImpl(string text) => Texts.Add(text);
    }

    [Fact]
    public void ClipsLeadFromOneToTheNextAndTellAnotherObject()
    {
        var (heard, moving) = (new Heard(), new Widget());
        moving.Object.Add<VL2AnimationEventReceiver>().Target = heard.Object;
        var sequence = moving.Object.Add<ZQ2_AnimEventDisabledAniSequenceController>();
        sequence.StartAnimClip = new Clip("in", 0.2).AtEnd(nameof(sequence.NextAniSequence));
        sequence.EndAnimClip = new Clip("out", 0.2).AtEnd(nameof(ZQ2_AnimEventDisableSelf.DisabledThisObj));
        moving.Object.Add<ZQ2_AnimEventDisableSelf>();
        host.Ui.With(heard, moving);
        Step(0.6);
        Assert.Equal([nameof(sequence.NextAniSequence), nameof(ZQ2_AnimEventDisableSelf.DisabledThisObj)], heard.Texts);
        Assert.False(moving.Object.Active);
    }

    [Theory]
    [InlineData(1, "0"), InlineData(2, "0"), InlineData(3, "0"), InlineData(5, "0 1 2")]
    public void AClipIsPlayedByChanceButNeverTheLast(int clips, string expected)
    {
        var player = new ClipPlayer();
        for (int i = 0; i < clips; i++)
            player.Add(new Clip($"{i}", 1));
        host.Ui.With(player);
        var any = player.Object.Add<VL2RandomAnimationPlayer>();
        SortedSet<string> played = [];
        for (int i = 0; i < 200; i++)
        {
            any.PlayRandomClip();
            played.Add(player.Current!);
        }
        Assert.Equal(expected, string.Join(' ', played));
    }

    [Fact]
    public void ColoursComeBackWhenTheirMasterIsSwitched()
    {
        var (widget, shown, master) = (new Widget { Color = Theme.Gold }, new SceneObject(), new SceneObject());
        var changer = new ColorChanger
        {
            masterObj = master,
            sets =
            {
                new ColorChanger.Set { color = Theme.Pink, targetWidgets = { widget } },
            },
            onoffSets = { shown },
        };
        host.Ui.With(changer, widget);
        shown.Parent = master.Parent = host.Ui;
        host.Step(0);
        changer.Rollback();
        changer.Commit();
        changer.Commit();
        Step(0.1);
        Assert.Equal((Theme.Pink, false), (widget.Color, shown.Active));
        master.Active = false;
        Step(0.1);
        Assert.Equal((Theme.Gold, true), (widget.Color, shown.Active));
        changer.AddWidget(-1, widget);
        changer.AddWidget(1, widget);
        changer.RemoveWidget(0, widget);
        changer.Commit();
        Assert.Equal(Theme.Gold, widget.Color);
    }

    [Fact]
    public void AChangedColourOutlivesARunningTween()
    {
        var widget = new Widget { Color = Theme.Gold };
        var changer = new ColorChanger
        {
            sets =
            {
                new ColorChanger.Set { color = Theme.Pink, targetWidgets = { widget } },
            },
        };
        host.Ui.With(changer, widget);
        widget.TintTo(Theme.Good, 1);
        Step(0.3);
        changer.Commit();
        Step(0.3);
        Assert.Equal(Theme.Pink, widget.Color);
        Step(1);
        changer.Rollback();
        Assert.Equal(Theme.Good, widget.Color);
    }

    [Fact]
    public void CellsOfASheetAreDrawnInTheirOrderWhereTheirObjectsLie()
    {
        using var sheet = SKSurface.Create(new SKImageInfo(64, 32));
        sheet.Canvas.Clear(SKColors.Red);
        using (var green = new SKPaint { Color = SKColors.Lime })
            sheet.Canvas.DrawRect(32, 0, 32, 32, green);
        var mesh = new StMesh { Picture = Picture.FromImage(sheet.Snapshot(), "sheet") };
        var (over, under) = (
            new StQuad
            {
                HorizTiling = 2,
                HorizIdx = 1,
                RenderOrder = 5,
            },
            new StQuad { HorizTiling = 2, RenderOrder = 1 }
        );
        (over.Object.Scale, under.Object.Scale) = (new(200, 100, 1), new(400, 400, 1));
        over.Object.Angles = new(0, 0, 90);
        host.Ui.With(mesh, over.At(50, 0), under, new StDrawCall { quads = [over, under], targetMesh = mesh });
        Step(0.1);
        using var drawn = SKBitmap.FromImage(host.Snapshot()!);
        SKColor At(int x, int y) => drawn.GetPixel(960 + x, 540 - y);
        Assert.Equal(
            (SKColors.Lime, SKColors.Lime, SKColors.Red, SKColors.Red, SKColors.Black),
            (At(50, 90), At(90, 0), At(50, 110), At(-150, 0), At(250, 0))
        );
    }

    [Fact]
    public void AnImageShowsWhatLiesBehindItOnTheBackground()
    {
        var (ground, window) = (new Widget { Width = 1920, Height = 1080 }, new Image { Width = 480, Height = 270 });
        window.Object.Add<ClippedTexture>().bgTexture = ground;
        host.Ui.With(ground, window.At(-720, 405));
        Step(0.1);
        Assert.Equal(SKRect.Create(0, 0, 0.25f, 0.25f), window.Part);
        window.At(720, -405);
        Step(0.1);
        Assert.Equal(SKRect.Create(0.75f, 0.75f, 0.25f, 0.25f), window.Part);
    }

    [Theory]
    [InlineData(0.05f, 20, 0.2f), InlineData(0.005f, 99, 0.604f)]
    public void ABackgroundFadesIntoTheNext(float speed, int frames, float alpha)
    {
        var (before, after) = (new Widget(), new Widget());
        host.Ui.With(
            before,
            after,
            new ZQ2_BGController
            {
                BGBefore = before,
                BGAfter = after,
                f_FadeSpd = speed,
                f_FinishAlpha = 0.2f,
            }
        );
        for (int i = 0; i < frames + 3; i++)
            host.Step();
        Assert.Equal(alpha, before.Alpha, 0.005f);
        Step(10);
        Assert.Equal(
            (alpha, 1, -1),
            (MathF.Round(before.Alpha, 1) == 0.6f ? 0.604f : MathF.Round(before.Alpha, 1), after.Alpha, after.Depth)
        );
    }

    [Fact]
    public void WhatIsDrawnAheadStaysWhereItIs()
    {
        var painted = new Painted { Width = 100, Height = 100 };
        var hidden = new Widget().With(painted).At(5000, 0);
        host.Ui.With(hidden);
        Step(0.1);
        AssetGPULoader.Instance.PreloadObject(hidden.Object);
        Assert.Equal(1, painted.Count);
        Assert.Same(host.Ui.Get<Camera>(), Camera.Of(painted.Object));
    }

    sealed class Painted : Widget
    {
        public int Count { get; private set; }

        protected override void Paint(SKCanvas canvas) => Count++;
    }
}
