using Orrik.Host;

namespace Velmora;

/// <summary>Names what makes the stage harder. It stands where other plays have their mission.</summary>
public sealed class UIInGame_Handicap : Component, IHandicapUI
{
    const string Enable = "ani_ingameHandicap_enable";
    const string Disable = "ani_ingameHandicap_disable";

    readonly ClipPlayer ani = new();
    readonly Mark banner = Pill("warn", Theme.Bad, "");

    /// <summary>The mode may have no room for it in any case.</summary>
    public void Initialize(bool visible) => banner.Object.Active = visible;

    public void SetHandicapName(string name) => banner.Text = name;

    public void PlayIntroAnimation() => Play(Enable);

    public void PlayOutroAnimation() => Play(Disable);

    protected override void Build()
    {
        Object.With(banner.With(ani).From(1308, 120));
        ani.Add(new Clip(Enable, 0.5).Slide(banner, new(620, 0), default, Ease.OutBack));
        ani.Add(new Clip(Disable, 0.4).Slide(banner, default, new(620, 0), Ease.InCubic));
        banner.Object.Active = false;
    }

    void Play(string clip)
    {
        if (banner.Object.ActiveInTree)
            ani.Play(clip);
    }
}
