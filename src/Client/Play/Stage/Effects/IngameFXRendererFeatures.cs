namespace Velmora;

/// <summary>A new try finds a calm audience.</summary>
public sealed class IngameAudienceFXRendererFeature(IngameAudienceFX shown)
    : FXRendererFeature<IngameAudienceFXFeature, IngameAudienceFX>(shown)
{
    public override void OnReset() => fx.UpdateFX(1);
}

public sealed class IngameBackgroundFXRendererFeature(IngameBackgroundFX shown)
    : FXRendererFeature<IngameBackgroundFXFeature, IngameBackgroundFX>(shown)
{
    public override void OnReset() => fx.ChangeTexture(0);
}

public sealed class IngameBlackScreenFXRendererFeature(IngameBlackScreenFX shown)
    : FXRendererFeature<IngameBlackScreenFXFeature, IngameBlackScreenFX>(shown)
{
    public override void OnReset() => fx.DoFX(false);
}

/// <summary>The camera has no rules: it only follows the scene.</summary>
public sealed class IngameCameraFXRendererFeature(IngameCameraFX fx) : VLUIFeatureBase<IVLProgramFeature>
{
    public override void OnReset() => fx.OnResetRenderer();

    public override void OnIntro() => fx.OnPlayIntroSequence();

    public override void OnOutro() => fx.OnPlayOutroSequence();
}

public sealed class IngameMissFXRendererFeature(IngameMissFX shown)
    : FXRendererFeature<IngameMissFXFeature, IngameMissFX>(shown);

public sealed class IngameRankupFXRendererFeature(IngameRankupFX shown)
    : FXRendererFeature<IngameRankupFXFeature, IngameRankupFX>(shown);

public sealed class IngameHighscoreFXRendererFeature(IngameHighscoreFX shown)
    : FXRendererFeature<IngameHighscoreFXFeature, IngameHighscoreFX>(shown);

public sealed class IngameAllComboFXRendererFeature(IngameAllComboFX shown)
    : FXRendererFeature<IngameAllComboFXFeature, IngameAllComboFX>(shown);

public sealed class IngameFGRankFXRendererFeature(IngameFGRankFX shown)
    : FXRendererFeature<IngameFGRankFXFeature, IngameFGRankFX>(shown);
