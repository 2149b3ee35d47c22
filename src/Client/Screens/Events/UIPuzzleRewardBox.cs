using Orrik.Host;

namespace Velmora;

/// <summary>
/// A balloon that shows the rewards for a widget that was clicked. Another click on the same widget hides it.
/// </summary>
public sealed class UIPuzzleRewardBox : Balloon
{
    const float RewardSize = 96;

    readonly RewardRow rewardRow;

    public UIPuzzleRewardBox()
        : this(new RewardRow(RewardSize)) { }

    UIPuzzleRewardBox(RewardRow rewardRow)
        : base(rewardRow)
    {
        this.rewardRow = rewardRow;
        this.OnClick(Close);
    }

    /// <summary>Index of the widget whose rewards were shown last, or -1.</summary>
    public int Index { get; private set; } = -1;

    public void Init(IEnumerable<RewardData> rewards) => rewardRow.Show(rewards);

    /// <summary>Shows the balloon next to a widget, or hides it if it is already open for this index.</summary>
    public void ToggleShow(int index, Widget target)
    {
        if (Object.Active && index == Index)
            Close();
        else
            ShowNextTo(target);
        Index = index;
    }

    public void Close() => Object.Active = false;
}
