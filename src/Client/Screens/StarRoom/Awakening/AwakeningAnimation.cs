using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Full-screen animation of an awakening. At first, the star is a dark silhouette in front of a growing light. After a
/// flash, she is visible and opens her wings.
/// </summary>
public sealed class AwakeningAnimation : Widget
{
    const string ClipName = "Awake";
    const double DurationSeconds = 4;
    const double FlashTime = 1.5;
    const float LightX = 960;
    const float LightY = 372;
    const float FigureWidth = 750;
    const float TitleOffset = 328;
    const float GradeOffset = 456;
    const float GroundHeight = 440;
    const float GroundShapeHeight = 1000;
    const float GradeSize = 78;
    const float RaysRadius = 1300;
    const float RingSize = 872;
    const float RingIconSize = 36;
    const float RingLargeIconSize = 67;
    const int RingIconCount = 12;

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

    readonly Shape light = new Shape(Screen.Width, Screen.Height, sky).CoveringWindow();
    readonly Shape darkness = new Shape(Screen.Width, Screen.Height, Theme.Rgb(0x0d0628)).CoveringWindow();
    readonly Shape flash = new Shape(Screen.Width, Screen.Height, SKColors.White).CoveringWindow();
    readonly Image silhouette = CreateFigure();
    readonly Image figure = CreateFigure();
    readonly Wings wings = new();
    readonly GradeStars[] gradeIcons =
    [
        .. Enumerable.Range(0, GradeStars.MaxGrade).Select(static _ => new GradeStars(GradeSize, 1, awakened: true)),
    ];
    readonly AnimationPlayer animationPlayer = new();
    Action? pendingCallback;

    public AwakeningAnimation()
    {
        Object.Add<Anchors>().SetTarget(GameHost.Current!.UiRoot);
        Object.Add<Trigger>(); // Keeps touches from the page behind the animation.
        Toast.SuspendWhile(this);
        var title = new Label("STARROOM_AWAKENED".UiLocalize())
        {
            Size = 132,
            Italic = true,
            LetterSpacing = 4,
            Gradient = (SKColors.White, Theme.Rgb(0xffc12e)),
            Outline = (Theme.Rgb(0xc2267a), 18),
            Shadow = (Theme.Rgb(0x3a0a52), 0, 12, 0),
        };

        // Extends below the visible area of any window.
        var ground = new Shape(
            Screen.Width * 2,
            GroundShapeHeight,
            new Gradient(
                180,
                (0, Theme.Rgb(0x2a0f6a, 0)),
                (GroundHeight / GroundShapeHeight, Theme.Rgb(0x1b0a4a, 0xf0))
            )
        );
        var ring = CreateRing();
        silhouette.Color = SKColors.Black;
        var rays = new Spotlight(RaysRadius, Theme.Rgb(0xffd9f0));
        var skip = new IconLabel(
            Theme.BadgeStyles.PillSize,
            Theme.BadgeStyles.PillColor,
            new Icon("skip", Theme.Buttons.IconSize),
            Text("STARROOM_SKIP".UiLocalize(), color: SKColors.White)
        ).OnClick(Skip);
        this.With(
            light,
            rays.AtTopLeft(LightX - RaysRadius, LightY - RaysRadius),
            ring.AtTopLeft(LightX, LightY),
            wings.AtTopLeft(LightX - wings.Width / 2, 60),
            figure.AtTopLeft(LightX - FigureWidth / 2, 20),
            new Sparkles { LargeCount = 30, IsTouchable = false },
            ground.At(0, GroundHeight - (GroundShapeHeight + Screen.Height) / 2),
            title.At(0, -TitleOffset),
            Row(0, [.. gradeIcons]).At(0, -GradeOffset),
            darkness,
            silhouette.AtTopLeft(LightX - FigureWidth / 2, 20),
            flash,
            skip.Anchored(right: Theme.Margin, top: 40),
            animationPlayer
        );

        const double wingsOpen = FlashTime + 0.1;
        var clip = new Clip(ClipName, DurationSeconds, Repeat.Hold)
            .Fade(darkness, 1, 0.2f, Ease.InQuad, (0.5, FlashTime))
            .Fade(darkness, 0, 0, during: (FlashTime, FlashTime))
            .Fade(silhouette, 0, 1, during: (0, 0.3))
            .Fade(silhouette, 0, 0, during: (FlashTime, FlashTime))
            .Fade(flash, 0, 1, Ease.InQuad, (FlashTime - 0.25, FlashTime))
            .Fade(flash, 1, 0, Ease.OutQuad, (FlashTime, FlashTime + 0.6))
            .Animate(fraction => wings.Spread = fraction, 0, 1, Ease.OutBack, (wingsOpen, wingsOpen + 0.5))
            .Scale(ring, 0.5f, 1, Ease.OutBack, (wingsOpen, wingsOpen + 0.6))
            .Scale(title, 1.6f, 1, Ease.OutBack, (wingsOpen + 0.4, wingsOpen + 0.75))
            .Fade(title, 0, 1, during: (wingsOpen + 0.4, wingsOpen + 0.5));
        foreach (var (index, gradeIcon) in gradeIcons.Index())
        {
            double start = wingsOpen + 0.8 + index * 0.12;
            clip.Scale(gradeIcon, 2.4f, 1, Ease.OutBack, (start, start + 0.3))
                .Fade(gradeIcon, 0, 1, during: (start, start + 0.1));
        }
        animationPlayer.Add(clip);
        Object.Active = false;
    }

    /// <summary>Plays the animation for a star.</summary>
    /// <param name="ended">Called once at the end, even if the player skips the animation.</param>
    public void Play(CharacterData star, Action ended)
    {
        pendingCallback = ended;
        CharacterDataExtension.ApplyFullImage(silhouette, star);
        CharacterDataExtension.ApplyFullImage(figure, star);
        foreach (var (index, gradeIcon) in gradeIcons.Index())
            gradeIcon.Object.Active = index < star.UserCharacter.Grade;
        Object.Active = true;
        animationPlayer.Play(ClipName).Ended += _ => Skip();
    }

    /// <summary>Ends the animation. Does nothing if it is not playing.</summary>
    public void Skip()
    {
        var callback = pendingCallback;
        pendingCallback = null;
        if (callback == null)
            return;
        callback();
        if (IsAlive)
            Object.Active = false;
    }

    /// <summary>Creates two concentric circles around the star, with small star icons on the inner one.</summary>
    static Widget CreateRing()
    {
        var ring = new Widget { IsTouchable = false }.With(
            new Shape(RingSize + 68, RingSize + 68, null, Shape.Round).WithBorder(new(3, Theme.White(0x80))),
            new Shape(RingSize, RingSize, null, Shape.Round).WithBorder(new(10, Theme.White(0x8c)))
        );
        for (int i = 0; i < RingIconCount; i++)
        {
            float turn = i * MathF.Tau / RingIconCount;
            ring.With(
                new Icon("star", i % 3 == 0 ? RingLargeIconSize : RingIconSize, Theme.White(0xe6)).At(
                    MathF.Sin(turn) * RingSize / 2,
                    MathF.Cos(turn) * RingSize / 2
                )
            );
        }
        return ring;
    }

    static Image CreateFigure() =>
        new()
        {
            Width = FigureWidth,
            Height = FigureWidth * StarPortrait.HeightToWidth,
            Halo = new(0, 40, SKColors.White),
        };
}
