/*
 * Checks moving and changing visuals by building small scenes on a test GameHost, advancing its
 * time with Step and Run, and reading back sprite names, positions, colors or pixels. xUnit
 * creates a new instance of the class for each test case, so a host belongs to one case and
 * Dispose ends it. The random source in GameRandom outlives a case, so Dispose replaces that too.
 * Asserted moments depend on the durations passed to the host, so changing a time in a setup
 * usually means changing the steps after it.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

/// <summary>Frame animations, the walking star, speech balloons, colors and effects.</summary>
public sealed class MotionTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();

    public void Dispose()
    {
        // GameRandom keeps its source beyond a single test. Without this reset, a FakeRandom would
        // go on answering later tests with its last value.
        GameRandom.SetSource(new Random());
        host.Dispose();
    }

    static Atlas CreateAtlas(params string[] names)
    {
        // Two by two pixels of four bytes each make up the 16 bytes. The sprites share one 2 × 1
        // area, so only their names tell them apart, and an image that adopts its sprite's size
        // becomes 2 wide and 1 high.
        var picture = Texture.FromPixels(new byte[16], 2, 2, "dots");
        return new("dots", picture, names.Select(name => new Sprite(name, picture, SKRectI.Create(2, 1))));
    }

    (Image, VL2SpriteAnimation) CreateAnimation(params string[] names)
    {
        var image = new Image { Atlas = CreateAtlas(names) };
        var animation = image.Object.Add<VL2SpriteAnimation>();
        animation.namePrefix = "a";
        animation.fps = 10;
        host.UiRoot.With(image);
        // A frame of zero seconds lets the scene take up the new image without using any time. The
        // reset then makes each test begin at the first sprite, and at 10 fps a sprite lasts 0.1
        // s.
        host.Step(0);
        animation.ResetToBeginning();
        return (image, animation);
    }

    /// <summary>
    /// Names are ordered as text, so a10 comes before a2, and b1 drops out because it lacks the
    /// prefix. Ping-pong turns around at a2 without repeating it (a10 a2 a10). Without a loop both
    /// modes stay on a2.
    /// </summary>
    [Theory]
    [InlineData(false, true, "a0 a1 a10 a2 a0 a1 a10 a2")]
    [InlineData(true, true, "a0 a1 a10 a2 a10 a1 a0 a1")]
    [InlineData(false, false, "a0 a1 a10 a2 a2 a2 a2 a2")]
    [InlineData(true, false, "a0 a1 a10 a2 a2 a2 a2 a2")]
    public void Frames_are_played_in_the_alphabetical_order_of_their_names(
        bool pingPong,
        bool isLooping,
        string expected
    )
    {
        var (image, animation) = CreateAnimation("a2", "b1", "a10", "a1", "a0");
        animation.pingPong = pingPong;
        animation.loop = isLooping;
        List<string> shown = [image.SpriteName];
        for (int i = 0; i < 7; i++)
        {
            // Slightly longer than the 0.1 s of a sprite, so rounding can't hold a change back.
            // Seven steps add a surplus of only 0.0007 s, too little to skip a sprite.
            host.Step(0.1001);
            shown.Add(image.SpriteName);
        }
        Assert.Equal(expected, string.Join(' ', shown));
        Assert.Equal((2, 1, isLooping), (image.Width, image.Height, animation.isPlaying));
    }

    [Fact]
    public void A_slow_frame_skips_sprites_and_a_sprite_without_a_duration_is_skipped_at_once()
    {
        var (image, animation) = CreateAnimation("a0", "a1", "a2", "a3");
        // 0.25 s covers two sprites and leaves 0.05 s, hence a2. With 0.06 s more, 0.11 s are
        // enough for a3. The long step, cut to one second, advances ten sprites: index 3 becomes
        // 13, and 13 modulo 4 is 1, hence a1.
        host.Step(0.25);
        Assert.Equal("a2", image.SpriteName);
        host.Step(0.06); // Includes the remaining time of the previous frame.
        Assert.Equal("a3", image.SpriteName);
        host.Step(30); // Counts as one second.
        Assert.Equal("a1", image.SpriteName);

        // The durations follow the sorted order: 0.5 s for a0 and none for a1. After 0.4 s a0
        // still shows, at 0.6 s a1 is reached, and the next bit of time moves on to a2.
        animation.mSpriteDurations.AddRange([0.5, 0]);
        animation.ResetToBeginning();
        host.Step(0.4);
        Assert.Equal("a0", image.SpriteName);
        host.Step(0.2);
        Assert.Equal("a1", image.SpriteName);
        host.Step(0.05);
        Assert.Equal("a2", image.SpriteName);
        // The animation has to notice the new atlas by itself and collect its frames again. Which
        // of the two sprites shows by then is left open.
        image.Atlas = CreateAtlas("a8", "a9");
        host.Step(0.15);
        Assert.Contains(image.SpriteName, (string[])["a8", "a9"]);
        Assert.Equal(2, animation.frames);
    }

    /// <summary>
    /// Makes random choices predictable: Next ignores its limit and hands out the values in order,
    /// then repeats the last one. At least one value is needed, and each must be below the limit
    /// that its caller passes, because nothing reduces it.
    /// </summary>
    sealed class FakeRandom(params int[] values) : Random
    {
        int next;

        public override int Next(int maxValue) => values[Math.Min(next++, values.Length - 1)];

        public override float NextSingle() => 0.75f;
    }

    [Fact]
    public void The_star_walks_falls_asleep_and_is_startled_by_a_click()
    {
        var figure = new Image
        {
            Atlas = CreateAtlas("dot_a_vi_walk_1", "dot_a_vi_take_01", "dot_a_vi_surprise_4", "dot_a_vi_sleep_1"),
        };
        figure.Object.Add<VL2SpriteAnimation>();
        var star = new Widget { Width = 100, Height = 100 }.With(figure);
        var walks = new ZQ2_CharSideMoveController
        {
            o_CharObj = star.Object,
            o_Pivot = new(),
            f_Distance = 100,
            f_WaitTime = 1,
            f_SleepCount = 3,
        };
        // These values select a pose and a walk, then a pose and sleep, then a rest after the shock and a walk.
        GameRandom.SetSource(new FakeRandom(2, 1, 0, 2, 0, 1));
        host.UiRoot.With(star, walks);
        // The wait lasts 1 s, so 0.9 s is just before its end and 1.2 s just after it. The scale's
        // sign shows which way the star faces: 1 on this walk, -1 on the way back.
        host.Run(0.9);
        Assert.Equal((ZQ2_CharSideMoveController.Status.idle, -1), (walks.e_Status, star.Object.Scale.X));
        host.Run(0.3);
        Assert.Equal((ZQ2_CharSideMoveController.Status.move, 1), (walks.e_Status, star.Object.Scale.X));
        host.Run(1.3);
        Assert.Equal((ZQ2_CharSideMoveController.Status.idle, 52), (walks.e_Status, star.Object.X));
        // A click while she is idle must not startle her or keep her from falling asleep. Only the
        // click on the sleeping star below leads to the surprise.
        walks.Click();
        host.Run(1.1);
        Assert.Equal(ZQ2_CharSideMoveController.Status.sleep, walks.e_Status);
        star.Object.Get<Trigger>()!.Click();
        Assert.Equal(ZQ2_CharSideMoveController.Status.surprise, walks.e_Status);
        host.Run(2.3);
        Assert.Equal((48, -1), (star.Object.X, star.Object.Scale.X)); // She has walked back a little.
    }

    /// <summary>
    /// The two lines share 2524 units, and the tail's offset moves the point where they meet. For
    /// -500 the left one gets 1262 - 500 = 762 and the right one 1262 + 500 = 1762; without a tail
    /// both get 1262.
    /// </summary>
    [Theory]
    [InlineData(ZQ2_DialogBallonActor.BalloonTailType.Left, -500, 762, 1762)]
    [InlineData(ZQ2_DialogBallonActor.BalloonTailType.Right, 500, 1762, 762)]
    [InlineData(ZQ2_DialogBallonActor.BalloonTailType.None, 0, 1262, 1262)]
    public void The_tail_of_a_balloon_slides_to_the_speaker(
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
        host.UiRoot.With(balloon);
        host.Step(0);
        // Starting from the right makes the other cases travel: the left tail has to cross from
        // 500 to -500. Only the final state is checked, after 120 more frames.
        balloon.SetTailType(ZQ2_DialogBallonActor.BalloonTailType.Right);
        host.Run(0.5);
        balloon.SetTailType(type);
        for (int i = 0; i < 120; i++)
            host.Step();
        Assert.Equal(tail, balloon.o_ArrowObj.X, 0.5f);
        Assert.InRange(balloon.u_LeftLine.Width, left - 4, left); // Rounding to whole units stops it a little earlier.
        Assert.InRange(balloon.u_RightLine.Width, right - 4, right);
        Assert.Equal(type == ZQ2_DialogBallonActor.BalloonTailType.None, balloon.NoTailObj.Active);
    }

    sealed class RecordingTarget : Component, IAnimationEventTarget
    {
        public List<string> Texts { get; } = [];

        public void OnAnimationEventImpl(string text) => Texts.Add(text);
    }

    [Fact]
    public void A_clip_starts_the_next_one_and_events_reach_another_object()
    {
        var target = new RecordingTarget();
        var animated = new Widget();
        animated.Object.Add<VL2AnimationEventReceiver>().Target = target.Object;
        var sequence = animated.Object.Add<ZQ2_AnimEventDisabledAniSequenceController>();
        // Events are found by method name, so nameof keeps clips and methods in step. The first
        // clip ends by starting the second, which ends by deactivating the animated object. Both
        // take 0.4 s together, well within the 0.6 s below, and the receiver also passes each text
        // on to the target.
        sequence.StartAnimClip = new Clip("in", 0.2).AtEnd(nameof(sequence.NextAniSequence));
        sequence.EndAnimClip = new Clip("out", 0.2).AtEnd(nameof(ZQ2_AnimEventDisableSelf.DisabledThisObj));
        animated.Object.Add<ZQ2_AnimEventDisableSelf>();
        host.UiRoot.With(target, animated);
        host.Run(0.6);
        Assert.Equal(
            [nameof(sequence.NextAniSequence), nameof(ZQ2_AnimEventDisableSelf.DisabledThisObj)],
            target.Texts
        );
        Assert.False(animated.Object.Active);
    }

    /// <summary>
    /// "Last two" refers to the order in which clips were added, not to those played recently. Five
    /// clips leave 0, 1 and 2 to choose from; with three or fewer, clip 0 is the only choice. The
    /// 200 draws make it practically impossible to miss one of three evenly drawn clips.
    /// </summary>
    [Theory]
    [InlineData(1, "0"), InlineData(2, "0"), InlineData(3, "0"), InlineData(5, "0 1 2")]
    public void A_random_clip_is_played_but_none_of_the_last_two(int clips, string expected)
    {
        var player = new AnimationPlayer();
        for (int i = 0; i < clips; i++)
            player.Add(new Clip($"{i}", 1));
        host.UiRoot.With(player);
        var randomPlayer = player.Object.Add<VL2RandomAnimationPlayer>();
        SortedSet<string> played = [];
        for (int i = 0; i < 200; i++)
        {
            randomPlayer.PlayRandomClip();
            played.Add(player.Current!);
        }
        Assert.Equal(expected, string.Join(' ', played));
    }

    [Fact]
    public void Colors_are_restored_when_the_master_object_is_hidden()
    {
        var widget = new Widget { Color = Theme.Gold };
        var shown = new SceneObject();
        var master = new SceneObject();
        var changer = new ColorChanger
        {
            masterObj = master,
            sets =
            {
                new ColorChanger.Set { color = Theme.Pink, targetWidgets = { widget } },
            },
            onoffSets = { shown },
        };
        host.UiRoot.With(changer, widget);
        shown.Parent = master.Parent = host.UiRoot;
        host.Step(0);
        // A rollback with nothing committed must change nothing. The second commit must not
        // remember pink as the original color, or gold could not come back once the master is
        // hidden.
        changer.Rollback();
        changer.Commit();
        changer.Commit();
        host.Run(0.1);
        Assert.Equal((Theme.Pink, false), (widget.Color, shown.Active));
        master.Active = false;
        host.Run(0.1);
        Assert.Equal((Theme.Gold, true), (widget.Color, shown.Active));
        // Only set 0 exists, so -1 and 1 must be ignored rather than throw. Once the widget has
        // left set 0, a commit no longer touches it.
        changer.AddWidget(-1, widget);
        changer.AddWidget(1, widget);
        changer.RemoveWidget(0, widget);
        changer.Commit();
        Assert.Equal(Theme.Gold, widget.Color);
    }

    [Fact]
    public void A_changed_color_survives_a_running_tween()
    {
        var widget = new Widget { Color = Theme.Gold };
        var changer = new ColorChanger
        {
            sets =
            {
                new ColorChanger.Set { color = Theme.Pink, targetWidgets = { widget } },
            },
        };
        host.UiRoot.With(changer, widget);
        // The commit comes 0.3 s into a tween of 1 s, and the widget must stay pink while the
        // tween runs on. The rollback then yields the tween's final color, not the gold from
        // before it.
        widget.TintTo(Theme.SuccessColor, 1);
        host.Run(0.3);
        changer.Commit();
        host.Run(0.3);
        Assert.Equal(Theme.Pink, widget.Color);
        host.Run(1);
        changer.Rollback();
        Assert.Equal(Theme.SuccessColor, widget.Color);
    }

    [Fact]
    public void Cells_of_a_sprite_sheet_are_drawn_in_order_at_the_positions_of_their_objects()
    {
        using var sheet = SKSurface.Create(new SKImageInfo(64, 32));
        sheet.Canvas.Clear(SKColors.Red);
        using (var green = new SKPaint { Color = SKColors.Lime })
            sheet.Canvas.DrawRect(32, 0, 32, 32, green);
        var mesh = new StMesh { Texture = Texture.FromImage(sheet.Snapshot(), "sheet") };
        // This quad shows the right, green cell. Scaled to 200 × 100 and turned by 90 degrees, it
        // covers 0 to 100 across and -100 to 100 upwards, over a red square that reaches 200 each
        // way. It comes first in the list, so only its higher RenderOrder can put it on top.
        var upperQuad = new StQuad
        {
            HorizTiling = 2,
            HorizIdx = 1,
            RenderOrder = 5,
        };
        var lowerQuad = new StQuad { HorizTiling = 2, RenderOrder = 1 };
        upperQuad.Object.Scale = new(200, 100, 1);
        lowerQuad.Object.Scale = new(400, 400, 1);
        upperQuad.Object.EulerAngles = new(0, 0, 90);
        host.UiRoot.With(
            mesh,
            upperQuad.At(50, 0),
            lowerQuad,
            new StDrawCall { quads = [upperQuad, lowerQuad], targetMesh = mesh }
        );
        host.Run(0.1);
        using var drawn = SKBitmap.FromImage(host.Snapshot()!);
        // Converts from scene units, with the origin in the middle and y up, to bitmap pixels
        // counted from the top left corner.
        SKColor GetPixel(int x, int y) => drawn.GetPixel(960 + x, 540 - y);
        Assert.Equal(
            (SKColors.Lime, SKColors.Lime, SKColors.Red, SKColors.Red, SKColors.Black),
            (GetPixel(50, 90), GetPixel(90, 0), GetPixel(50, 110), GetPixel(-150, 0), GetPixel(250, 0))
        );
    }

    [Fact]
    public void An_image_shows_the_part_of_the_background_behind_it()
    {
        var background = new Widget { Width = 1920, Height = 1080 };
        var window = new Image { Width = 480, Height = 270 };
        window.Object.Add<ClippedTexture>().bgTexture = background;
        // The window is a quarter as wide and high as the background. At -720 its left edge is
        // -960, the background's own edge, which gives 0. At 720 the edge is 480, and (480 + 960)
        // / 1920 = 0.75.
        host.UiRoot.With(background, window.At(-720, 405));
        host.Run(0.1);
        Assert.Equal(SKRect.Create(0, 0, 0.25f, 0.25f), window.SourceRect);
        window.At(720, -405);
        host.Run(0.1);
        Assert.Equal(SKRect.Create(0.75f, 0.75f, 0.25f, 0.25f), window.SourceRect);
    }

    /// <summary>
    /// A frame takes away the speed times the distance to f_FinishAlpha, here 0.8. At 0.05 that
    /// reaches 0.2 after 20 frames. At 0.005 the fade ends after 99 frames, at 1 - 99 × 0.004 =
    /// 0.604, and the ten seconds that follow don't lower it further.
    /// </summary>
    [Theory]
    [InlineData(0.05f, 20, 0.2f), InlineData(0.005f, 99, 0.604f)]
    public void A_background_fades_into_the_next_one(float speed, int frames, float alpha)
    {
        var before = new Widget();
        var after = new Widget();
        host.UiRoot.With(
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
        host.Run(10);
        Assert.Equal((MathF.Round(alpha, 1), 1, -1), (MathF.Round(before.Alpha, 1), after.Alpha, after.Depth));
    }

    [Fact]
    public void An_object_that_is_drawn_in_advance_stays_in_its_place()
    {
        var painted = new PaintCounter { Width = 100, Height = 100 };
        // Being 5000 units to the side keeps the widget out of the normal frames, so the single
        // paint counted below comes from the preloading. Finding the same camera afterwards shows
        // that the object still belongs to its old tree.
        var hidden = new Widget().With(painted).At(5000, 0);
        host.UiRoot.With(hidden);
        host.Run(0.1);
        AssetGPULoader.Instance.PreloadObject(hidden.Object);
        Assert.Equal(1, painted.Count);
        Assert.Same(host.UiRoot.Get<Camera>(), Camera.FindFor(painted.Object));
    }

    sealed class PaintCounter : Widget
    {
        public int Count { get; private set; }

        protected override void Paint(SKCanvas canvas) => Count++;
    }
}
