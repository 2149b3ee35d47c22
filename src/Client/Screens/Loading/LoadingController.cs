using Orrik.Host;

namespace Velmora;

/// <summary>Covers the screen with a night over the mountains, in which a star hops until the next scene stands.</summary>
public sealed partial class LoadingController : Component
{
    readonly StarIris iris = new();
    readonly Widget scene = new();
    readonly Shape star = new(230, 230, new(180, (0, Theme.Rgb(0xfff6c2)), (0.9f, Theme.Rgb(0xffb52e))))
    {
        Path = Icons.Find("star"), PathBox = SkiaSharp.SKRect.Create(Icons.Size, Icons.Size), Stroke = new(14, SkiaSharp.SKColors.White),
        Shadows = [new(0, 0, Theme.Rgb(0x5a23c4)) { Spread = 18 }, new(0, 120, Theme.Pink) { Spread = 30 }],
    };
    ClipPlayer clips = null!, hops = null!;

    /// <summary>The cover stands.</summary>
    public bool OpenCompleted { get; private set; }

    /// <summary>It is gone.</summary>
    public bool CloseCompleted { get; private set; }

    public void Play()
    {
        OpenCompleted = CloseCompleted = false;
        Object.Active = true;
        clips.Play("Open").Ended += _ => OpenCompleted = true;
        hops.Play("Hop");
    }

    public void Resume() => clips.Play("Close").Ended += _ => CloseCompleted = true;

    protected override void Build()
    {
        var ground = new Mountains();
        Object.With(iris, scene.With(new Sparkles(), ground, star));
        clips = Object.Add<ClipPlayer>();
        clips.Add(new Clip("Open", 0.8)
            .Number(SetHole, 1, 0, Ease.OutCubic, (0, 0.45))
            .Fade(scene, 0, 1, during: (0.4, 0.6)).Slide(ground, new(0, -260), default, Ease.OutCubic, (0.4, 0.8)).Scale(star, 0, 1, Ease.OutBack, (0.42, 0.75)));
        clips.Add(new Clip("Close", 0.6)
            .Fade(scene, 1, 0, during: (0, 0.18)).Scale(star, 1, 1.8f, Ease.InCubic, (0, 0.2))
            .Number(SetHole, 0, 1, Ease.InCubic, (0.12, 0.6)));
        hops = star.Object.Add<ClipPlayer>();
        hops.Add(new Clip("Hop", 0.9, Repeat.Loop)
            .Slide(star, default, new(0, 130), Ease.OutQuad, (0, 0.4)).Slide(star, new(0, 130), default, Ease.InQuad, (0.4, 0.8))
            .Turn(star, 0, -72, Ease.InOutSine, (0, 0.8)));
    }

    void SetHole(float share)
    {
        iris.Hole = share * StarIris.WholeWindow;
        iris.Turn = share * 50;
    }
}
