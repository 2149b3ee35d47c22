using Orrik.Host;
using SkiaSharp;

namespace Velmora;

public sealed partial class UIInGame_SkillGauge : Component
{
    const float Size = 72;
    const float Foot = -112;
    const string LeaderBeat = "Beat";
    const string Glow = "Glow";
    const string Burst = "Burst";

    readonly CircleGauge charge = new(Size, SKColors.White, isAlone: false);
    readonly CircleGauge interval = new(Size, Theme.White(0xd0), isAlone: false);
    readonly Image icon = Sprite("", 46, 46);
    readonly Shape effectContinuous = new(Size, Size, Theme.Gold, Shape.Round)
    {
        Shadows = [new(0, 26, Theme.Gold) { Spread = 4 }],
    };
    readonly Shape effectOneTime = new Shape(Size, Size, null, Shape.Round).Ringed(new(7, Theme.Gold));
    readonly Shape leaderIndicator = new Shape(50, 50, Theme.Gold, Shape.Round)
        .Ringed(new(4, SKColors.White))
        .With(new Icon("crown", 28, Theme.Rgb(0x8a4b00)));
    readonly ClipPlayer effects = new();
    readonly ClipPlayer beat = new();
    Shape newSkillEffect;

    public UIInGame_SkillGauge() => newSkillEffect = effectContinuous;

    /// <summary>That of her element.</summary>
    public SKColor Color
    {
        get;
        set => charge.LineColor = field = value;
    } = SKColors.White;

    protected override void Build()
    {
        Object.With(
            effects,
            beat,
            new Widget()
                .With(
                    effectContinuous,
                    effectOneTime,
                    new Shape(Size, Size, Theme.Rgb(0x150c3a), Shape.Round),
                    new CircleGauge(Size, Theme.White(0x26), isAlone: false) { Value = 1 },
                    charge,
                    interval,
                    icon
                )
                .At(0, Foot),
            leaderIndicator.At(-77, 107)
        );
        effects.Add(new Clip(Glow, 0.8, Repeat.Loop).Fade(effectContinuous, 0.5f, 1, Ease.ThereAndBack));
        effects.Add(
            new Clip(Burst, 0.6).Scale(effectOneTime, 1, 2.1f, Ease.OutCubic).Fade(effectOneTime, 1, 0, Ease.InQuad)
        );
        beat.Add(new Clip(LeaderBeat, 0.5, Repeat.Loop).Scale(leaderIndicator, 1, 1.25f, Ease.ThereAndBack));
        effectContinuous.Object.Active = effectOneTime.Object.Active = leaderIndicator.Object.Active = false;
    }

    /// <summary>The crown beats while the leader's skill runs.</summary>
    public void Beat(bool on)
    {
        if (on)
            beat.Play(LeaderBeat);
        else if (beat.IsPlaying)
            beat.SnapToStart(LeaderBeat);
    }

    void ShowEffect(bool on)
    {
        isRunning = on;
        effectContinuous.Object.Active = on && newSkillEffect == effectContinuous;
        effectOneTime.Object.Active = on && newSkillEffect == effectOneTime;
        charge.LineColor = on ? Theme.Gold : Color;
        if (on)
            effects.Play(newSkillEffect == effectContinuous ? Glow : Burst);
        else
            effects.Stop();
    }
}
