using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>What lies behind a story: a picture that drifts, or a film. It changes under a cover of night.</summary>
[TemplatePath(Path)]
sealed class ScenarioBackground : Component
{
    public const string Path = "Prefabs/Scenario/ScenarioBackground";

    const double CoverSeconds = 0.4;
    const double TintSeconds = 0.6;
    const double DriftSeconds = 20;
    const float DriftWay = 0.02f * Screen.Width;
    const float White = 0.72f;

    readonly Image picture = new();
    readonly Image film = new();
    readonly Shape tint = Layer(SKColors.White);
    readonly Shape cover = Layer(Theme.Sky.Cover);
    VL2VideoController video = null!;

    /// <summary>Covers all, and shows a picture or a film in place of what was there.</summary>
    public IEnumerator<object?> SetBackGround(string type, string sourceUrl, bool loopingVideo)
    {
        yield return FadeOutBackground();
        bool isFilm = type == "video";
        bool isThere = isFilm;
        video.Close();
        film.SetActive(isFilm);
        picture.SetActive(!isFilm);
        if (isFilm)
        {
            video.SetLooping(loopingVideo);
            video.SetVideoClip(sourceUrl);
            video.Open();
        }
        else
            OnDemandTextureLoader.Instance.LoadTexture(sourceUrl, picture, () => isThere = true, instantLoad: true);
        while (!isThere)
            yield return null;
        yield return Fade(cover, 0, CoverSeconds);
    }

    /// <summary>The cover stays, until something else is to be shown.</summary>
    public Playback FadeOutBackground() => Fade(cover, 1, CoverSeconds);

    public Playback SetBGTintToWhite() => Fade(tint, White, TintSeconds);

    public Playback SetBGTintToDefault() => Fade(tint, 0, TintSeconds);

    protected override void Build()
    {
        Object.Add<Panel>().Depth = ScenarioLayer.Background;
        video = film.Object.Add<VL2VideoController>();
        video.autoOpen = false;
        video.applier = film.Object.Add<VL2VideoApplyToWidget>();
        ((VL2VideoApplyToWidget)video.applier).TargetTexture = film;

        var drifting = new Widget().With(picture.Covering(reach: DriftWay / 2));
        var clips = drifting.Object.Add<ClipPlayer>();
        clips.DefaultClip = "Drift";
        clips.Add(
            new Clip("Drift", 2 * DriftSeconds, Repeat.Loop).Move(
                drifting,
                new(-DriftWay / 2, 0, 0),
                new Vector3(DriftWay / 2, 0, 0),
                static share => Ease.InOutSine(1 - Math.Abs(2 * share - 1))
            )
        );

        cover.With(new Sparkles());
        cover.Object.Add<Trigger>(); // what lies behind the story can't be touched
        Object.With(drifting, film.Covering(), tint, cover);
    }

    static Shape Layer(Gradient fill)
    {
        var layer = new Shape(0, 0, fill) { Alpha = 0 };
        layer.Object.Add<Anchors>().To(GameHost.Current!.Ui);
        return layer;
    }

    /// <summary>From where it is now.</summary>
    static Playback Fade(Widget layer, float alpha, double seconds) =>
        layer.FadeTo(alpha, Math.Abs(alpha - layer.Alpha) * seconds);
}
