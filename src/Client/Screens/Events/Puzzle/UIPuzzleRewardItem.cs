/*
 * Builds a clickable tile with an icon and a goal number, and passes its index to the callback on
 * a click in any state, so the callback must decide whether a claim is allowed. SetItem chooses
 * among three looks and starts or stops the looping pulse that the constructor prepared.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A reward next to the progress bar of a puzzle. It pulses while it can be claimed.</summary>
public sealed class UIPuzzleRewardItem : Widget
{
    public const float Size = 84;
    const float IconSize = 40;
    const float IconOffset = 12;
    const float CountOffset = 24;

    readonly Shape background = new(Size, Size, SKColors.White, 22);
    readonly Icon icon = new("gift", IconSize);
    readonly Label progressCount = Text("", Theme.FontSizes.Chip);
    readonly AnimationPlayer btnIdleEff;

    public UIPuzzleRewardItem(int index, Action<int> clicked)
    {
        SetSize(Size, Size);
        this.With(background.With(icon.At(0, IconOffset), progressCount.At(0, -CountOffset)))
            .OnClick(() => clicked(index));
        Object.Get<VLButtonSoundEffect>()!.OnClickSoundType = eSoundList.SFX_Com_Ok;
        btnIdleEff = background.Object.Add<AnimationPlayer>();
        btnIdleEff.Add(new Clip("Pulse", 0.9, Repeat.Loop).Scale(background, 1, 1.12f, Ease.ThereAndBack));
    }

    public void SetItem(int goal, bool openReward, bool received)
    {
        progressCount.Text = $"{goal}";
        bool isReady = openReward && !received;
        // A received reward wins over openReward: with both true, the check icon appears and
        // isReady is false, so the pulse stops.
        if (received)
            SetAppearance(Theme.Missions.Done, "check", Theme.SuccessColor);
        else if (isReady)
            SetAppearance(Theme.Missions.Ready, "gift", Theme.Pink);
        else
            SetAppearance(Theme.Missions.Open, "gift", Theme.Controls.CheckboxBorderColor);
        // A call while the pulse already plays leaves it running instead of restarting it. While
        // IsOn is false, the pulse is not started.
        if (!isReady)
            btnIdleEff.SnapToStart("Pulse");
        else if (!btnIdleEff.IsPlaying && IsOn)
            btnIdleEff.Play();
    }

    void SetAppearance(SurfaceStyle style, string iconName, SKColor iconColor)
    {
        background.ApplyStyle(style);
        icon.Name = iconName;
        icon.Color = iconColor;
    }
}
