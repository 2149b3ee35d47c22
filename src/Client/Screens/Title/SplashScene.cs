using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>The first screen of every start.</summary>
[Scene(GameDefine.ENUM_SCENE_SPLASH)]
public sealed class SplashScene : SceneVL2<SplashSceneConfig>;

/// <summary>Shows one logo after another.</summary>
public sealed class SplashSceneConfig : SceneVL2Config
{
    public IReadOnlyList<SplashInfo> splashList { get; set; } = [new(new(typeof(SplashLogo)), 1.5)];
    public int nextSceneId { get; set; } = GameDefine.ENUM_SCENE_PERMISSIONGUIDE;

    /// <param name="Time">Seconds for which the logo is shown.</param>
    public sealed record SplashInfo(Template SplashTemplate, double Time);

    public override void OnStart()
    {
        VariableFrameController.Current?.OverrideFrameRate(true);
        ResourcesLoader.PreloadIconAtlas();
        Run(SplashDirection());
    }

    protected override void Created()
    {
        base.Created();
        BackBtnEnabled = false;
    }

    protected override void Build() => Object.With(new NightSky(), new Mountains());

    IEnumerator<object?> SplashDirection()
    {
        foreach (var (index, logo) in splashList.Index())
        {
            if (index == 0)
                logo.SplashTemplate.Create(Object);
            else
                yield return ReplaceLogo(logo.SplashTemplate);
            yield return Wait.Seconds(logo.Time);
        }
        SceneManager.OpenScene(nextSceneId, isUpdateGC: true);
    }

    /// <summary>Shows the next logo while the scene is faded out.</summary>
    IEnumerator<object?> ReplaceLogo(Template next)
    {
        bool isShown = false;
        m_Scene!.FadeOut(() =>
        {
            next.Create(Object);
            m_Scene.FadeIn();
            isShown = true;
        });
        while (!isShown)
            yield return null;
    }
}
