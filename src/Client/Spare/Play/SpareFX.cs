using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Effects that no mode of the game uses at present. To use one, register its feature with the rules of a mode.

/// <summary>Shows an effect each time the combo reaches a multiple of 50.</summary>
public sealed class IngameComboFXFeature(VLProgram program) : FXFeature<IngameComboFX>(program)
{
    public override void OnComboChange(VLScorePlayer scorePlayer, IVLJudgement judgementInfo, uint newCombo) =>
        fx?.UpdateFX(newCombo);
}

public sealed class IngameComboFXRendererFeature(IngameComboFX effect)
    : FXRendererFeature<IngameComboFXFeature, IngameComboFX>(effect)
{
    public override void OnReset() => fx.UpdateFX(0);
}

public sealed class IngameComboFX : IngameSpriteFXBase
{
    const uint ComboInterval = 50;
    uint prevCombo;

    public void UpdateFX(uint combo)
    {
        if (combo != prevCombo && combo > 0 && combo % ComboInterval == 0)
            DoFX();
        prevCombo = combo;
    }

    protected override Clip CreateClip() => CreateEdgeLight(Theme.Elements.Dance, 0.8);
}

/// <summary>Flashes lights at the edges of the window at every second beat.</summary>
public sealed class IngameBeatLightFXFeature(VLProgram program) : FXFeature<IngameBeatLightFX>(program)
{
    public override void OnRun(VLScorePlayer scorePlayer) => fx?.SetTick(scorePlayer.Score.TPB, scorePlayer.CurTick);
}

public sealed class IngameBeatLightFXRendererFeature(IngameBeatLightFX effect)
    : FXRendererFeature<IngameBeatLightFXFeature, IngameBeatLightFX>(effect);

public sealed class IngameBeatLightFX : Component
{
    readonly StageEdgeLight light = new() { Color = Theme.Rgb(0x7b5bff), Alpha = 0 };
    AnimationPlayer lightAnimation = null!;
    uint beatCounter;

    public void SetTick(uint tpb, uint tick)
    {
        uint beat = tick / (2 * tpb);
        if (beat == beatCounter)
            return;
        beatCounter = beat;
        lightAnimation.Play();
    }

    protected override void Build()
    {
        Object.With(light);
        lightAnimation = Object.GetOrAdd<AnimationPlayer>();
        lightAnimation.Add(new Clip("Flash", 0.5).Fade(light, 0.5f, 0));
    }
}

/// <summary>Announces the victory as soon as the score reaches the rival's maximum score.</summary>
public sealed class IngameFGPVPWinSignFXFeature(VLProgram program) : FXFeature<IngameFGPVPWinSignFX>(program)
{
    bool scoreChangeFXActivated;

    public override void OnScoreChange(int newScore)
    {
        if (scoreChangeFXActivated || !IsContest || newScore < program.GetPVPRivalScoreMax())
            return;
        scoreChangeFXActivated = true;
        VL2AudioPlayer.Play(eSoundList.SFX_Game_Challenge_2);
        fx?.PlayAnimation();
    }
}

public sealed class IngameFGPVPWinSignFXRendererFeature(IngameFGPVPWinSignFX effect)
    : FXRendererFeature<IngameFGPVPWinSignFXFeature, IngameFGPVPWinSignFX>(effect);

public sealed class IngameFGPVPWinSignFX : IngameSpriteFXBase
{
    public void PlayAnimation() => DoFX();

    protected override Clip CreateClip() =>
        CreateText("YOU WIN!", 250, SkiaSharp.SKColors.White, Theme.Gold, Theme.Rgb(0x7a3a00));
}
