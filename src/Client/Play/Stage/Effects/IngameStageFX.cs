using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Controls how lively the audience and the lights are: from 0 to 4, and 5 while the audience cheers.
/// </summary>
public sealed class IngameAudienceFX(Crowd crowd, StageLights lights)
{
    const int MaxLevel = 4;
    const int CheerLevel = 5;
    const int ComboPerLevel = 50;
    const double CheerSeconds = 2.625;

    Routine? cheerRoutine;

    public int activeSelection { get; private set; }

    public void SelectFX(int selection)
    {
        if (selection != activeSelection)
            Debug.Log($"FX: SELECT_FX {selection}");
        activeSelection = selection;
        SetLevel(selection);
    }

    public void UpdateFX(uint combo)
    {
        if (cheerRoutine == null)
            SelectFX((int)Math.Min(MaxLevel, combo / ComboPerLevel));
    }

    public void UpdateFXGrade(ClassType grade) => SelectFX(grade < ClassType.ClassA ? 1 : MaxLevel);

    /// <summary>Makes the audience cheer for a moment. During that time, changes by the combo are ignored.</summary>
    public void OnGradeUp()
    {
        Debug.Log("FX: ON_GRADE_UP");
        cheerRoutine?.Stop();
        cheerRoutine = Routine.Start(Cheer());
    }

    void SetLevel(int level)
    {
        crowd.Level = level;
        lights.Level = level;
    }

    IEnumerator<object?> Cheer()
    {
        SetLevel(CheerLevel);
        yield return Wait.Seconds(CheerSeconds);
        cheerRoutine = null;
        SelectFX(activeSelection);
    }
}

/// <summary>
/// Switches between the backdrops of the stage. All of them exist from the start, so that none has to be drawn during
/// the song.
/// </summary>
public sealed class IngameBackgroundFX(params StageBackdrop[] backgroundTextures)
{
    public void ChangeTexture(int index)
    {
        if (index >= backgroundTextures.Length)
            return;
        for (int i = 0; i < backgroundTextures.Length; i++)
            backgroundTextures[i].Alpha = i == index ? 1 : 0;
    }
}

/// <summary>A flash of lightning over the stage.</summary>
public sealed class IngameBlackScreenFX : Component
{
    /// <summary>Larger than any window, and drawn behind the lanes.</summary>
    readonly Shape whiteScreen = new(5000, 5000, SKColors.White) { Depth = PlayDepth.Panels - 1, IsTouchable = false };

    AnimationPlayer whiteScreenAni = null!;

    /// <summary>Called when the lightning appears.</summary>
    public Action? LitUp { get; set; }

    public void DoFX(bool enable)
    {
        whiteScreen.Object.Active = enable;
        if (!enable)
            return;
        whiteScreenAni.Play();
        LitUp?.Invoke();
    }

    protected override void Build()
    {
        Object.With(whiteScreen);
        whiteScreenAni = Object.GetOrAdd<AnimationPlayer>();
        whiteScreenAni.Add(new Clip("Flash", 0.6).Fade(whiteScreen, 0.85f, 0, Ease.OutQuad).Hide(whiteScreen, 0.6));
        DoFX(false);
    }
}

/// <summary>The banner that is shown when no note of a song was missed.</summary>
public sealed class IngameAllComboFX : Component
{
    AnimationPlayer animation = null!;

    public void PlayAnimation()
    {
        Debug.Log("MAX COMBO");
        VL2AudioPlayer.Play(eSoundList.SFX_Game_AllCombo);
        Object.Active = true;
        animation.Play();
    }

    protected override void Build()
    {
        var label = new Label("ALL COMBO!")
        {
            Size = 150,
            Italic = true,
            Gradient = (SKColors.White, Theme.Gold),
            Outline = (Theme.Rgb(0xc2277f), 16),
            OuterOutline = (SKColors.White, 8),
            Depth = PlayDepth.Displays,
            IsTouchable = false,
        };
        var stars = new Sparkles { Depth = PlayDepth.Displays, IsTouchable = false };
        Object.With(stars, label.At(0, 110));
        animation = Object.GetOrAdd<AnimationPlayer>();
        animation.Add(
            new Clip("Show", 3.8)
                .Fade(label, 0, 1, during: (0, 0.12))
                .Scale(label, 2.2f, 1, Ease.OutBack, (0, 0.4))
                .Fade(label, 1, 0, during: (3.4, 3.8))
                .Fade(stars, 0, 1, during: (0.2, 0.5))
                .Fade(stars, 1, 0, during: (3.2, 3.8))
                .AtEnd(() => Object.Active = false)
        );
        Object.Active = false;
    }
}

/// <summary>
/// Moves the camera down to the playing field before a song, and away from it afterwards. The touch areas only match
/// the lanes while the camera is at its resting position.
/// </summary>
public sealed class IngameCameraFX : Component
{
    AnimationPlayer animation = null!;

    public void OnResetRenderer() => animation.Play("Ani_CamPrologue00");

    public void OnPlayIntroSequence() => animation.Play("Ani_CamPrologue01");

    public void OnPlayOutroSequence() => animation.Play("Ani_CamPrologue02");

    /// <summary>Creates the movements of a camera.</summary>
    public void Initialize(SceneObject camera)
    {
        var restingPosition = PlayField.CameraPosition;
        var raisedPosition = PlayField.CameraPosition + new Vector3(0, 1.6f, -2);
        animation = Object.GetOrAdd<AnimationPlayer>();
        animation.Add(new Clip("Ani_CamPrologue00").Move(camera, raisedPosition, raisedPosition));
        animation.Add(
            new Clip("Ani_CamPrologue01", 1.4).Move(camera, raisedPosition, restingPosition, Ease.InOutCubic)
        );
        animation.Add(new Clip("Ani_CamPrologue02", 1).Move(camera, restingPosition, raisedPosition, Ease.InOutCubic));
    }
}

/// <summary>Shows a new grade for a moment as a badge beside the score.</summary>
public sealed class IngameFGRankFX : Component
{
    static readonly string[] spriteNames = ["rank_on_c", "rank_on_b", "rank_on_a", "rank_on_s", "rank_on_s+"];

    AnimationPlayer animation = null!;

    /// <summary>The badge. The screen that shows it has to set its atlas.</summary>
    public Image rankSprite { get; } = new();

    public void PlayAnimation(ClassType grade)
    {
        Object.Active = true;
        if ((int)grade < spriteNames.Length)
            rankSprite.SpriteName = spriteNames[(int)grade];
        rankSprite.SetNativeSize();
        animation.Play();
    }

    protected override void Build()
    {
        Object.With(rankSprite);
        animation = Object.GetOrAdd<AnimationPlayer>();
        animation.Add(
            new Clip("Show", 0.6)
                .Fade(rankSprite, 0, 1, during: (0, 0.1))
                .Scale(rankSprite, 3, 1, Ease.OutBack, (0, 0.4))
                .Fade(rankSprite, 1, 0, during: (0.4, 0.6))
        );
    }
}
