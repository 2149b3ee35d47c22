using Orrik.Host;

namespace Velmora;

/// <summary>Shows the name of a cell's reward for a few seconds.</summary>
public sealed class MarbleRewardToolTip : Balloon
{
    const double ShownSeconds = 3;
    const double FadeSeconds = 0.1;

    readonly Label rewardLabel;

    public MarbleRewardToolTip()
        : this(new Label { Color = Theme.TextColor, Size = Theme.FontSizes.Input }) { }

    MarbleRewardToolTip(Label rewardLabel)
        : base(rewardLabel) => this.rewardLabel = rewardLabel;

    public void Show(string rewardName, Widget target)
    {
        ResetToolTip();
        if (rewardName == "")
            return;
        rewardLabel.Text = rewardName;
        Alpha = 1;
        ShowNextTo(target);
        Run(HideAfterDelay());
    }

    public void ResetToolTip() => Object.Active = false;

    IEnumerator<object?> HideAfterDelay()
    {
        yield return Wait.Seconds(ShownSeconds);
        yield return Object.GetOrAdd<AlphaTween>().Play(1, 0, FadeSeconds);
        ResetToolTip();
    }
}
