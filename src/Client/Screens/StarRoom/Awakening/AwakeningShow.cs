using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The awakening itself: at night a star is an outline, then light comes from behind, and with a flash she opens her
/// wings.
/// </summary>
public sealed class AwakeningShow : Widget
{
    const string Awake = "Awake";
    const double Length = 4;
    const double Flash = 1.5;
    const float LightX = 960;
    const float LightY = 372;
    const float FigureWidth = 750;
    const float WordDown = 328;
    const float StarsDown = 456;
    const float GroundHeight = 440;
    const float GroundDepth = 1000;
    const float GradeSize = 78;
    const float RingSize = 872;
    const float RingStar = 36;
    const float RingLargeStar = 67;
    const int RingStars = 12;

    static readonly Gradient sky = new(
        0,
        (0, Theme.Rgb(0xfffdf0)),
        (0.16f, Theme.Rgb(0xffe9a0)),
        (0.36f, Theme.Rgb(0xff7fc0)),
        (0.64f, Theme.Rgb(0x8a34d6)),
        (1, Theme.Rgb(0x1b0a4a))
    )
    {
        Around = (LightX / Screen.Width, LightY / Screen.Height, 1250, 1250),
    };

    readonly Shape light = new Shape(Screen.Width, Screen.Height, sky).Covering();
    readonly Shape night = new Shape(Screen.Width, Screen.Height, Theme.Rgb(0x0d0628)).Covering();
    readonly Shape flash = new Shape(Screen.Width, Screen.Height, SKColors.White).Covering();
    readonly Image outline = Figure();
    readonly Image figure = Figure();
    readonly Wings wings = new();
    readonly GradeMark[] stars =
    [
        .. Enumerable.Range(0, GradeMark.Highest).Select(static _ => new GradeMark(GradeSize, 1, awakened: true)),
    ];
    readonly ClipPlayer clips = new();
    Action? ended;

    public AwakeningShow()
    {
        Object.Add<Anchors>().To(GameHost.Current!.Ui);
        Object.Add<Trigger>();
        Toast.WaitFor(this);
        var word = new Label("STARROOM_AWAKENED".UiLocalize())
        {
            Size = 132,
            Italic = true,
            LetterSpacing = 4,
            Gradient = (SKColors.White, Theme.Rgb(0xffc12e)),
            Outline = (Theme.Rgb(0xc2267a), 18),
            Shadow = (Theme.Rgb(0x3a0a52), 0, 12, 0),
        };
        var ground = new Shape(
            Screen.Width * 2,
            GroundDepth,
            new Gradient(180, (0, Theme.Rgb(0x2a0f6a, 0)), (GroundHeight / GroundDepth, Theme.Rgb(0x1b0a4a, 0xf0)))
        ); // deeper than any window
        var ring = Ring();
        outline.Color = SKColors.Black;
        var rays = new Spotlight(1300, Theme.Rgb(0xffd9f0));
        var skip = new Mark(
            Theme.Marks.PillSize,
            Theme.Marks.Pill,
            new Icon("skip", Theme.Buttons.Icon),
            Text("STARROOM_SKIP".UiLocalize(), color: SKColors.White)
        ).Then(Skip);
        this.With(
            light,
            rays.From(LightX - 1300, LightY - 1300),
            ring.From(LightX, LightY),
            wings.From(LightX - wings.Width / 2, 60),
            figure.From(LightX - FigureWidth / 2, 20),
            new Sparkles { Large = 30, Touchable = false },
            ground.At(0, GroundHeight - (GroundDepth + Screen.Height) / 2),
            word.At(0, -WordDown),
            Row(0, [.. stars]).At(0, -StarsDown),
            night,
            outline.From(LightX - FigureWidth / 2, 20),
            flash,
            skip.Hung(right: Theme.Margin, top: 40),
            clips
        );

        const double open = Flash + 0.1;
        var awake = new Clip(Awake, Length, Repeat.Hold)
            .Fade(night, 1, 0.2f, Ease.InQuad, (0.5, Flash))
            .Fade(night, 0, 0, during: (Flash, Flash))
            .Fade(outline, 0, 1, during: (0, 0.3))
            .Fade(outline, 0, 0, during: (Flash, Flash))
            .Fade(flash, 0, 1, Ease.InQuad, (Flash - 0.25, Flash))
            .Fade(flash, 1, 0, Ease.OutQuad, (Flash, Flash + 0.6))
            .Number(share => wings.Spread = share, 0, 1, Ease.OutBack, (open, open + 0.5))
            .Scale(ring, 0.5f, 1, Ease.OutBack, (open, open + 0.6))
            .Scale(word, 1.6f, 1, Ease.OutBack, (open + 0.4, open + 0.75))
            .Fade(word, 0, 1, during: (open + 0.4, open + 0.5));
        foreach (var (i, star) in stars.Index())
        {
            double comes = open + 0.8 + i * 0.12;
            awake
                .Scale(star, 2.4f, 1, Ease.OutBack, (comes, comes + 0.3))
                .Fade(star, 0, 1, during: (comes, comes + 0.1));
        }
        clips.Add(awake);
        Object.Active = false;
    }

    /// <param name="ended">Called once, however it ends.</param>
    public void Play(CharacterData star, Action ended)
    {
        this.ended = ended;
        CharacterDataExtension.ApplyFullImage(outline, star);
        CharacterDataExtension.ApplyFullImage(figure, star);
        foreach (var (i, mark) in stars.Index())
            mark.Object.Active = i < star.UserCharacter.Grade;
        Object.Active = true;
        clips.Play(Awake).Ended += _ => Skip();
    }

    public void Skip()
    {
        var told = ended;
        ended = null;
        if (told == null)
            return;
        told();
        if (Alive)
            Object.Active = false;
    }

    /// <summary>Two lines of light around her, with stars on the inner one.</summary>
    static Widget Ring()
    {
        var ring = new Widget { Touchable = false }.With(
            new Shape(RingSize + 68, RingSize + 68, null, Shape.Round).Ringed(new(3, Theme.White(0x80))),
            new Shape(RingSize, RingSize, null, Shape.Round).Ringed(new(10, Theme.White(0x8c)))
        );
        for (int i = 0; i < RingStars; i++)
        {
            float turn = i * MathF.Tau / RingStars;
            ring.With(
                new Icon("star", i % 3 == 0 ? RingLargeStar : RingStar, Theme.White(0xe6)).At(
                    MathF.Sin(turn) * RingSize / 2,
                    MathF.Cos(turn) * RingSize / 2
                )
            );
        }
        return ring;
    }

    static Image Figure() =>
        new()
        {
            Width = FigureWidth,
            Height = FigureWidth * 1278 / 568,
            Halo = new(0, 40, SKColors.White),
        };
}
