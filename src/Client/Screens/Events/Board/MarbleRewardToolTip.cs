using Orrik.Host;

namespace Velmora;

/// <summary>The name of what a cell brings, for some seconds.</summary>
public sealed class MarbleRewardToolTip : Balloon
{
    const double Seconds = 3;
    const double FadeSeconds = 0.1;

    readonly Label rewardLabel;

    public MarbleRewardToolTip()
        : this(new Label { Color = Theme.Ink, Size = Theme.Text.Input }) { }

    MarbleRewardToolTip(Label rewardLabel)
        : base(rewardLabel) => this.rewardLabel = rewardLabel;

    public void Show(string rewardName, Widget over)
    {
        ResetToolTip();
        if (rewardName == "")
            return;
        rewardLabel.Text = rewardName;
        Alpha = 1;
        PointAt(over);
        Run(GoLater());
    }

    public void ResetToolTip() => Object.Active = false;

    IEnumerator<object?> GoLater()
    {
        yield return Wait.Seconds(Seconds);
        yield return Object.Need<AlphaTween>().Play(1, 0, FadeSeconds);
        ResetToolTip();
    }
}
