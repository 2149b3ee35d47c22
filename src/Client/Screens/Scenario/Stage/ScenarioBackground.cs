using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The background of a story: a slowly moving image or a video. A cover hides it while it changes.</summary>
[TemplatePath(Path)]
sealed class ScenarioBackground : Component
{
    public const string Path = "Prefabs/Scenario/ScenarioBackground";

    const double CoverSeconds = 0.4;
    const double TintSeconds = 0.6;
    const double DriftSeconds = 20;
    const float DriftDistance = 0.02f * Screen.Width;
    const float WhiteTintAlpha = 0.72f;

    readonly Image image = new();
    readonly Image videoImage = new();
    readonly Shape tint = CreateLayer(SKColors.White);
    readonly Shape cover = CreateLayer(Theme.Sky.Cover);
    VL2VideoController video = null!;

    /// <summary>Covers the background, replaces it by an image or a video, and uncovers it.</summary>
    /// <param name="type">"texture" or "video".</param>
    public IEnumerator<object?> SetBackGround(string type, string sourceUrl, bool loopingVideo)
    {
        yield return FadeOutBackground();
        bool isVideo = type == "video";
        bool isLoaded = isVideo;
        video.Close();
        videoImage.SetActive(isVideo);
        image.SetActive(!isVideo);
        if (isVideo)
        {
            video.SetLooping(loopingVideo);
            video.SetVideoClip(sourceUrl);
            video.Open();
        }
        else
            OnDemandTextureLoader.Instance.LoadTexture(sourceUrl, image, () => isLoaded = true, instantLoad: true);
        while (!isLoaded)
            yield return null;
        yield return Fade(cover, 0, CoverSeconds);
    }

    /// <summary>Covers the background without an animation, for screens that look like the cover.</summary>
    public void CoverAtOnce() => cover.Alpha = 1;

    /// <summary>Covers the background. The cover stays until another background is shown.</summary>
    public Playback FadeOutBackground() => Fade(cover, 1, CoverSeconds);

    public Playback SetBGTintToWhite() => Fade(tint, WhiteTintAlpha, TintSeconds);

    public Playback SetBGTintToDefault() => Fade(tint, 0, TintSeconds);

    protected override void Build()
    {
        Object.Add<Panel>().Depth = ScenarioLayer.Background;
        video = videoImage.Object.Add<VL2VideoController>();
        video.autoOpen = false;
        var applier = videoImage.Object.Add<VL2VideoApplyToWidget>();
        applier.TargetTexture = videoImage;
        video.applier = applier;

        var driftingWidget = new Widget().With(image.CoveringWindow(maxOffset: DriftDistance / 2));
        var animations = driftingWidget.Object.Add<AnimationPlayer>();
        animations.DefaultClip = "Drift";
        animations.Add(
            new Clip("Drift", 2 * DriftSeconds, Repeat.Loop).Move(
                driftingWidget,
                new(-DriftDistance / 2, 0, 0),
                new Vector3(DriftDistance / 2, 0, 0),
                static time => Ease.InOutSine(1 - Math.Abs(2 * time - 1))
            )
        );

        cover.With(new Sparkles());
        // Blocks touches on the screen behind the story.
        cover.Object.Add<Trigger>();
        Object.With(driftingWidget, videoImage.CoveringWindow(), tint, cover);
    }

    static Shape CreateLayer(Gradient fill)
    {
        var layer = new Shape(0, 0, fill) { Alpha = 0 };
        layer.Object.Add<Anchors>().SetTarget(GameHost.Current!.UiRoot);
        return layer;
    }

    /// <summary>Fades a layer from its current opacity. A smaller change takes less time.</summary>
    static Playback Fade(Widget layer, float alpha, double seconds) =>
        layer.FadeTo(alpha, Math.Abs(alpha - layer.Alpha) * seconds);
}
