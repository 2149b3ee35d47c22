namespace Velmora;

/// <summary>The lobby, from which all parts of the game can be reached.</summary>
public sealed partial class MainSceneConfig : SceneVL2Config
{
    readonly AutoRotateBanners banners = new();

    public override IEnumerator<object?> OnStart_Async()
    {
        Run(CR_RequestCommonInfo());
        yield return null;
    }

    public override void OnFadeOutComplete() => actionForFadeOutComplete?.Invoke();

    protected override void Build() => Object.With(new NightSky(), banners);
}
