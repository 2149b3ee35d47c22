namespace Velmora;

/// <summary>Owns the effect on the audience, which is calm again when the song restarts.</summary>
public sealed class IngameAudienceFXRendererFeature(IngameAudienceFX effect)
    : FXRendererFeature<IngameAudienceFXFeature, IngameAudienceFX>(effect)
{
    public override void OnReset() => fx.UpdateFX(combo: 1);
}

public sealed class IngameBackgroundFXRendererFeature(IngameBackgroundFX effect)
    : FXRendererFeature<IngameBackgroundFXFeature, IngameBackgroundFX>(effect)
{
    public override void OnReset() => fx.ChangeTexture(0);
}

public sealed class IngameBlackScreenFXRendererFeature(IngameBlackScreenFX effect)
    : FXRendererFeature<IngameBlackScreenFXFeature, IngameBlackScreenFX>(effect)
{
    public override void OnReset() => fx.DoFX(false);
}

/// <summary>Moves the camera at the start and the end of a song. It has no counterpart in the rules.</summary>
public sealed class IngameCameraFXRendererFeature(IngameCameraFX fx) : VLUIFeatureBase<IVLProgramFeature>
{
    public override void OnReset() => fx.OnResetRenderer();

    public override void OnIntro() => fx.OnPlayIntroSequence();

    public override void OnOutro() => fx.OnPlayOutroSequence();
}

public sealed class IngameMissFXRendererFeature(IngameMissFX effect)
    : FXRendererFeature<IngameMissFXFeature, IngameMissFX>(effect);

public sealed class IngameRankupFXRendererFeature(IngameRankupFX effect)
    : FXRendererFeature<IngameRankupFXFeature, IngameRankupFX>(effect);

public sealed class IngameHighscoreFXRendererFeature(IngameHighscoreFX effect)
    : FXRendererFeature<IngameHighscoreFXFeature, IngameHighscoreFX>(effect);

public sealed class IngameAllComboFXRendererFeature(IngameAllComboFX effect)
    : FXRendererFeature<IngameAllComboFXFeature, IngameAllComboFX>(effect);

public sealed class IngameFGRankFXRendererFeature(IngameFGRankFX effect)
    : FXRendererFeature<IngameFGRankFXFeature, IngameFGRankFX>(effect);
