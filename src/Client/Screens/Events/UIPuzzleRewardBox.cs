using Orrik.Host;

namespace Velmora;

/// <summary>Shows what something will bring that was tapped. Another tap on the same thing hides it.</summary>
public sealed class UIPuzzleRewardBox : Balloon
{
    const float GiftSize = 96;

    readonly GiftLine gifts;

    public UIPuzzleRewardBox()
        : this(new GiftLine(GiftSize)) { }

    UIPuzzleRewardBox(GiftLine gifts)
        : base(gifts)
    {
        this.gifts = gifts;
        this.Then(Close);
    }

    /// <summary>Of what it showed the gifts last; -1 before.</summary>
    public int Index { get; private set; } = -1;

    public void Init(IEnumerable<RewardData> rewards) => gifts.Show(rewards);

    public void ToggleShow(int index, Widget over)
    {
        if (Object.Active && index == Index)
            Close();
        else
            PointAt(over);
        Index = index;
    }

    public void Close() => Object.Active = false;
}
