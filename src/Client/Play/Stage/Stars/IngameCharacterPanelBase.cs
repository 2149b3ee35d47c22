using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using static Velmora.VLDefine;

namespace Velmora;

/// <summary>Base class of the parts of a star's panel, which play the animations that the chart requests.</summary>
public abstract class IngameCharacterPanelBase : Widget
{
    const int kAnimationSubIndexCount = 4;

    /// <summary>Invalid numbers that were already logged. Charts repeat them with every beat.</summary>
    static readonly HashSet<int> loggedIndexes = [];

    AnimationPlayer animation = null!;
    int animationSubIndex;

    /// <summary>Slot of the star in the deck: 0 to 3, from left to right.</summary>
    public int Slot { get; init; }

    public void InitializeAnimation() => Play(CONST_CHARACTER_PANEL_ANIMATON_BLANK);

    public void PlayIntro()
    {
        Play(CONST_CHARACTER_PANEL_ANIMATON_INTRO);
        Queue(StarPanelAnimations.Idle);
    }

    public void PlayOutro()
    {
        Play(CONST_CHARACTER_PANEL_ANIMATON_OUTRO);
        Queue($"character_{CONST_CHARACTER_PANEL_ANIMATON_BLANK}");
    }

    /// <summary>
    /// Plays the animation with a number from 101 to 2000, and then the idle animation. Two of the numbers have four
    /// variants, which are played in turn.
    /// </summary>
    public void PlayAnimation(int index)
    {
        if (index is < CONST_CHARACTER_PANEL_ANIMATON_START or > CONST_CHARACTER_PANEL_ANIMATON_END)
        {
            if (loggedIndexes.Add(index))
                Debug.LogWarning($"Wrong animation index :\n{index}");
            return;
        }
        if (index is CONST_CHARACTER_PANEL_ANIMATON_CUT1 or CONST_CHARACTER_PANEL_ANIMATON_CUT2)
        {
            Play($"character_{index}_{animationSubIndex}");
            animationSubIndex = (animationSubIndex + 1) % kAnimationSubIndexCount;
        }
        else
            Play(index);
        Queue(StarPanelAnimations.Idle);
    }

    public void StopAnimation() => animation.Stop();

    public void PlayIdleAnimation() => Play(StarPanelAnimations.Idle);

    public void PauseAnimation() => animation.IsEnabled = false;

    public void ResumeAnimation() => animation.IsEnabled = true;

    protected override void Created() => animation = Object.GetOrAdd<AnimationPlayer>();

    void Play(int index) => Play($"character_{index}");

    void Play(string clip) => animation.Play(CreateIfMissing(clip));

    void Queue(string clip) => animation.Queue(CreateIfMissing(clip));

    /// <summary>Creates the animation if it does not exist yet, and returns its name.</summary>
    string CreateIfMissing(string clip)
    {
        if (!animation.Contains(clip))
            animation.Add(StarPanelAnimations.Create(clip, Object, this, Slot));
        return clip;
    }
}

/// <summary>The light behind a star's panel, which moves with it.</summary>
public sealed class LightPanel : IngameCharacterPanelBase
{
    public LightPanel()
    {
        Depth = PlayDepth.Panels;
        IsTouchable = false;
    }

    /// <summary>Color of the light while the star's skill is active, otherwise null.</summary>
    public SKColor? SkillColor { get; set; }

    protected override void Paint(SKCanvas canvas)
    {
        float brightness = SkillColor == null ? 0.16f + 0.2f * BeatPulse.Intensity : 0.7f + 0.3f * BeatPulse.Intensity;
        float alpha = PaintColor.Alpha / 255f * brightness;
        canvas.Scale(NoteAtlas.PixelsPerUnit);
        var box = new SKRect(-0.35f, -0.46f, 0.35f, 0.46f);
        NoteAtlas.DrawSoftBox(canvas, box, NotePaints.ForTint(SkillColor ?? Theme.Rgb(0x9d7bff), alpha, isLight: true));
    }
}
