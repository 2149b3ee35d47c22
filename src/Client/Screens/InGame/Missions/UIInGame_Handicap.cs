using Orrik.Host;

namespace Velmora;

/// <summary>Shows the handicap of a stage, in the place where other modes show their mission.</summary>
public sealed class UIInGame_Handicap : Component, IHandicapUI
{
    const string EnableClip = "ani_ingameHandicap_enable";
    const string DisableClip = "ani_ingameHandicap_disable";

    readonly AnimationPlayer ani = new();
    readonly IconLabel banner = Pill("warn", Theme.ErrorColor, "");

    /// <summary>Shows or hides the handicap. Has no visible effect in modes that hide this component.</summary>
    public void Initialize(bool visible) => banner.Object.Active = visible;

    public void SetHandicapName(string name) => banner.Text = name;

    public void PlayIntroAnimation() => Play(EnableClip);

    public void PlayOutroAnimation() => Play(DisableClip);

    protected override void Build()
    {
        Object.With(banner.With(ani).AtTopLeft(1308, 120));
        ani.Add(new Clip(EnableClip, 0.5).Slide(banner, new(620, 0), default, Ease.OutBack));
        ani.Add(new Clip(DisableClip, 0.4).Slide(banner, default, new(620, 0), Ease.InCubic));
        banner.Object.Active = false;
    }

    void Play(string clip)
    {
        if (banner.Object.ActiveInHierarchy)
            ani.Play(clip);
    }
}
