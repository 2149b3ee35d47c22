using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A gift beside the gauge of a puzzle: it pulses while it can be taken.</summary>
public sealed class UIPuzzleRewardItem : Widget
{
    const float Size = 84;
    const float IconSize = 40;
    const float IconUp = 12;
    const float CountDown = 24;

    readonly Shape plate = new(Size, Size, SKColors.White, 22);
    readonly Icon sign = new("gift", IconSize);
    readonly Label progressCount = Text("", Theme.Text.Chip);
    readonly ClipPlayer btnIdleEff;

    public UIPuzzleRewardItem(int index, Action<int> clicked)
    {
        SetSize(Size, Size);
        this.With(plate.With(sign.At(0, IconUp), progressCount.At(0, -CountDown))).Then(() => clicked(index));
        Object.Get<VLButtonSoundEffect>()!.OnClickSoundType = eSoundList.SFX_Com_Ok;
        btnIdleEff = plate.Object.Add<ClipPlayer>();
        btnIdleEff.Add(new Clip("Pulse", 0.9, Repeat.Loop).Scale(plate, 1, 1.12f, Ease.ThereAndBack));
    }

    public void SetItem(int goal, bool openReward, bool received)
    {
        progressCount.Text = $"{goal}";
        bool isReady = openReward && !received;
        plate.Wear(
            received ? Theme.Missions.Done
            : isReady ? Theme.Missions.Ready
            : Theme.Missions.Open
        );
        (sign.Name, sign.Color) = received
            ? ("check", Theme.Good)
            : ("gift", isReady ? Theme.Pink : Theme.Controls.CheckLine);
        if (!isReady)
            btnIdleEff.SnapToStart("Pulse");
        else if (!btnIdleEff.IsPlaying && IsOn)
            btnIdleEff.Play();
    }
}
