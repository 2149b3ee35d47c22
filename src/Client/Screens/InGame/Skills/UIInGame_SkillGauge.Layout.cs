using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class UIInGame_SkillGauge
{
    const float Size = 72;
    const float GaugeY = -112;
    const string PulseClip = "Beat";
    const string GlowClip = "Glow";
    const string BurstClip = "Burst";

    readonly RingBar charge = new(Size, SKColors.White, isStandalone: false);
    readonly RingBar interval = new(Size, Theme.White(0xd0), isStandalone: false);
    readonly Image icon = Sprite("", 46, 46);
    readonly Shape effectContinuous = new(Size, Size, Theme.Gold, Shape.Round)
    {
        Shadows = [new(0, 26, Theme.Gold) { Spread = 4 }],
    };
    readonly Shape effectOneTime = new Shape(Size, Size, null, Shape.Round).WithBorder(new(7, Theme.Gold));
    readonly Shape leaderIndicator = new Shape(50, 50, Theme.Gold, Shape.Round)
        .WithBorder(new(4, SKColors.White))
        .With(new Icon("crown", 28, Theme.Rgb(0x8a4b00)));
    readonly AnimationPlayer effects = new();
    readonly AnimationPlayer leaderPulse = new();
    Shape skillEffect;

    public UIInGame_SkillGauge() => skillEffect = effectContinuous;

    /// <summary>Color of the ring while the skill charges, usually that of the star's element.</summary>
    public SKColor Color
    {
        get;
        set
        {
            field = value;
            charge.LineColor = value;
        }
    } = SKColors.White;

    protected override void Build()
    {
        Object.With(
            effects,
            leaderPulse,
            new Widget()
                .With(
                    effectContinuous,
                    effectOneTime,
                    new Shape(Size, Size, Theme.Rgb(0x150c3a), Shape.Round),
                    new RingBar(Size, Theme.White(0x26), isStandalone: false) { Value = 1 },
                    charge,
                    interval,
                    icon
                )
                .At(0, GaugeY),
            leaderIndicator.At(-77, 107)
        );
        effects.Add(new Clip(GlowClip, 0.8, Repeat.Loop).Fade(effectContinuous, 0.5f, 1, Ease.ThereAndBack));
        effects.Add(
            new Clip(BurstClip, 0.6).Scale(effectOneTime, 1, 2.1f, Ease.OutCubic).Fade(effectOneTime, 1, 0, Ease.InQuad)
        );
        leaderPulse.Add(new Clip(PulseClip, 0.5, Repeat.Loop).Scale(leaderIndicator, 1, 1.25f, Ease.ThereAndBack));
        effectContinuous.Object.Active = false;
        effectOneTime.Object.Active = false;
        leaderIndicator.Object.Active = false;
    }

    /// <summary>Starts or stops the pulsing of the leader's crown, which shows that her skill is active.</summary>
    public void SetLeaderPulsing(bool on)
    {
        if (on)
            leaderPulse.Play(PulseClip);
        else if (leaderPulse.IsPlaying)
            leaderPulse.SnapToStart(PulseClip);
    }

    void ShowEffect(bool on)
    {
        isRunning = on;
        effectContinuous.Object.Active = on && skillEffect == effectContinuous;
        effectOneTime.Object.Active = on && skillEffect == effectOneTime;
        charge.LineColor = on ? Theme.Gold : Color;
        if (on)
            effects.Play(skillEffect == effectContinuous ? GlowClip : BurstClip);
        else
            effects.Stop();
    }
}
