using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Holds the handicap of the stage, which the features for stars and skills apply.</summary>
public sealed class HandicapFeature(VLProgram program) : VLProgramFeatureBase(program)
{
    public HandicapType HandicapType { get; set; }

    /// <summary>Shows the name of the handicap, or hides the banner if there is none.</summary>
    public void Initialize()
    {
        if ((uiFeature as HandicapRendererFeature)?.HandicapUI is not { } banner)
            return;
        banner.Initialize(HandicapType != HandicapType.NONE);
        if (HandicapType != HandicapType.NONE)
            banner.SetHandicapName($"INGAME_HANDICAP_{HandicapType}".UiLocalize());
    }
}

/// <summary>A banner that shows the name of the handicap.</summary>
public interface IHandicapUI
{
    void Initialize(bool visible);
    void SetHandicapName(string name);
    void PlayIntroAnimation();
    void PlayOutroAnimation();
}

/// <summary>Connects the handicap with the banner of the scene.</summary>
public sealed class HandicapRendererFeature(VLProgram program, IIngameScene scene) : VLUIFeatureBase<HandicapFeature>
{
    public IHandicapUI? HandicapUI { get; private set; }

    public override void OnReset()
    {
        HandicapUI = (scene as IRulesScene)?.m_handicapUI;
        HandicapUI?.Initialize(visible: false);
        program.GetFeature<HandicapFeature>()?.Initialize();
    }

    public override void OnIntro() => HandicapUI?.PlayIntroAnimation();

    public override void OnOutro() => HandicapUI?.PlayOutroAnimation();
}
