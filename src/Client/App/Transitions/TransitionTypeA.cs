using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A transition cover in which bright bands sweep over the screen and reveal a night sky with the name of the next
/// scene.
/// </summary>
[TemplatePath("/Scenes/Common/TransitionTypeA")]
public sealed class TransitionTypeA : SceneTransition
{
    /// <summary>
    /// How far the upper ends of the bands' sides are shifted to the right, and the lower ends to the left.
    /// </summary>
    const float Slant = 170;

    /// <summary>Slightly more than a band needs to cover the virtual screen.</summary>
    const float BandHalfWidth = Screen.Width / 2f + Slant + 10;

    /// <summary>How far a band is from the center when it is outside the virtual screen.</summary>
    const float BandTravel = Screen.Width + 2 * Slant + 40;

    readonly Widget bands = new();
    readonly Widget title = new();
    AnimationPlayer? cameraClips;
    bool bandsAreGone; // The camera zoom still follows.

    public Label SceneNameLabel { get; } =
        new()
        {
            Size = 220,
            Gradient = (SKColors.White, Theme.Rgb(0xffb3d9)),
            Outline = (Theme.Rgb(0x5a23c4), 14),
            OuterOutline = (Theme.Rgb(0x1a0a45), 8),
            Shadow = (Theme.Rgb(0x1e1149), 0, 14, 0), // Opaque, because the shadows of adjacent letters overlap.
        };

    /// <param name="param">The key of the name in the UI strings.</param>
    public override void SetParameter(object? param) => SceneNameLabel.Text = (param as string)?.UiLocalize() ?? "";

    public override void OnBeginState(SceneTransitionState state)
    {
        switch (state)
        {
            case SceneTransitionState.Opening:
                Object.Active = true;
                title.Object.Active = SceneNameLabel.Text != "";
                Clips.Play("ani_change_screen_01");
                break;
            case SceneTransitionState.Closing:
                bandsAreGone = false;
                Clips.Play("ani_change_screen_02");
                break;
        }
    }

    public override bool OnUpdateState(SceneTransitionState state)
    {
        if (state != SceneTransitionState.Closing || bandsAreGone)
            return !Clips.IsPlaying && cameraClips is not { IsPlaying: true };
        if (Clips.IsPlaying)
            return false;
        bandsAreGone = true;
        Object.Active = false;
        cameraClips!.Play("ani_change_screen_03");
        return false;
    }

    protected override void Build()
    {
        base.Build();
        var first = CreateBand(Theme.SecondaryGradient);
        var second = CreateBand(Theme.PrimaryGradient);
        var sky = CreateBand(Theme.Sky.Cover).With(new Sparkles());
        var mountains = new Mountains();
        var line = new Shape(
            900,
            12,
            new Gradient(90, (0, Theme.Pink.WithAlpha(0)), (0.5f, Theme.Pink), (1, Theme.Pink.WithAlpha(0))),
            Shape.Round
        );
        var star = new Icon("star", 96, Theme.Gold);
        Object.With(
            bands.With(first, second, sky),
            mountains,
            title.With(SceneNameLabel.At(0, 90), line.At(0, -90), star.At(0, -90))
        );
        SceneNameLabel.SetSize(1680, 300);

        Clips.Add(
            new Clip("ani_change_screen_01", 0.75)
                .Move(first, Left, Center, Ease.InOutCubic, (0, 0.36))
                .Move(second, Left, Center, Ease.InOutCubic, (0.06, 0.42))
                .Move(sky, Left, Center, Ease.InOutCubic, (0.12, 0.48))
                // From now on, the sky covers both bands.
                .Hide(first, 0.48)
                .Hide(second, 0.48)
                .Fade(mountains, 0, 1, during: (0.38, 0.5))
                .Slide(mountains, new(0, -240), default, Ease.OutCubic, (0.36, 0.72))
                .Fade(title, 0, 1, during: (0.34, 0.46))
                .Slide(SceneNameLabel, new(-260, 0), default, Ease.OutBack, (0.34, 0.66))
                .Scale(SceneNameLabel, 0.8f, 1, Ease.OutBack, (0.34, 0.66))
                .Scale(star, 0, 1, Ease.OutBack, (0.46, 0.72))
                .Rotate(star, 200, 0, during: (0.46, 0.75))
                .Scale(line, 0, 1, during: (0.42, 0.7))
        );
        Clips.Add(
            new Clip("ani_change_screen_02", 0.5)
                .Slide(SceneNameLabel, default, new(420, 0), Ease.InCubic, (0, 0.18))
                .Fade(title, 1, 0, during: (0.04, 0.16))
                .Fade(mountains, 1, 0, during: (0, 0.12))
                .Slide(mountains, default, new(0, -160), Ease.InCubic, (0, 0.12))
                .Show(first)
                .Show(second)
                .Move(sky, Center, Right, Ease.InOutCubic, (0.04, 0.38))
                .Move(second, Center, Right, Ease.InOutCubic, (0.1, 0.44))
                .Move(first, Center, Right, Ease.InOutCubic, (0.16, 0.5))
        );
    }

    protected override void Created()
    {
        var ui = WidgetScreen.Inst.CameraTrans;
        var camera = ui.Get<Camera>()!;
        cameraClips = ui.Add<AnimationPlayer>();
        cameraClips.Add(
            new Clip("ani_change_screen_03", 0.3).Animate(
                zoom => camera.Viewport = SKRect.Create(-zoom, -zoom, 1 + 2 * zoom, 1 + 2 * zoom),
                0.02f,
                0,
                Ease.OutCubic
            )
        );
    }

    protected override void Destroyed()
    {
        if (cameraClips is not { IsAlive: true })
            return;
        cameraClips.SnapToEnd();
        cameraClips.Destroy();
    }

    /// <summary>Enlarges the bands if the window is wider or higher than the virtual screen.</summary>
    protected override void LateFrame() =>
        bands.Object.Scale = new(MathF.Max(Screen.VisibleWidth / Screen.Width, Screen.VisibleHeight / Screen.Height));

    static Vector3 Left => new(-BandTravel, 0, 0);
    static Vector3 Center => default;
    static Vector3 Right => new(BandTravel, 0, 0);

    /// <summary>Creates a band with slanted sides that is large enough to cover the virtual screen.</summary>
    static Shape CreateBand(Gradient fill)
    {
        const float halfHeight = Screen.Height / 2f + 2;
        using var builder = new SKPathBuilder();
        builder.AddPoly(
            [
                new(-BandHalfWidth + Slant, -halfHeight),
                new(BandHalfWidth + Slant, -halfHeight),
                new(BandHalfWidth - Slant, halfHeight),
                new(-BandHalfWidth - Slant, halfHeight),
            ],
            close: true
        );
        return new() { Fill = fill, Path = builder.Detach() };
    }
}
