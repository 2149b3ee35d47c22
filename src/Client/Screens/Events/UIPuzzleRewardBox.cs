using Orrik.Host;

namespace Velmora;

/// <summary>Shows what something will bring that was tapped. Another tap on the same thing hides it.</summary>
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

    /// <summary>Of what it showed the gifts last; -1 before.</summary>
    public int Index { get; private set; } = -1;

    public void Init(IEnumerable<RewardData> rewards) => rewardRow.Show(rewards);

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
