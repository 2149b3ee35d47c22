using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows any number of rewards side by side.</summary>
public sealed class RewardRow : Row
{
    const float SlotGap = 12;

    readonly List<(Widget Frame, MissionRewardSlot Slot)> slots = [];
    readonly float size;

    /// <param name="size">Width and height of a reward.</param>
    public RewardRow(float size = Theme.BadgeStyles.RewardSize)
    {
        this.size = size;
        Gap = SlotGap;
    }

    /// <summary>Background of each reward.</summary>
    public Gradient TileFill { get; init; } = Theme.BoxColor;

    public void Show(IEnumerable<RewardData> rewards)
    {
        RewardData[] shownRewards = [.. rewards.Where(static reward => reward.RewardType != RewardType.RT_NONE)];
        while (slots.Count < shownRewards.Length)
            AddSlot();
        foreach (var (index, (frame, slot)) in slots.Index())
        {
            bool isUsed = index < shownRewards.Length;
            slot.Object.Active = isUsed;
            frame.Object.Active = isUsed;
            if (isUsed)
                slot.OnPropertyChanged(shownRewards[index]);
        }
    }

    public void Show(IEnumerable<Reward>? rewards) => Show((rewards ?? []).Select(VL2Util.MakeRewardData));

    void AddSlot()
    {
        var slot = new MissionRewardSlot { Color = TileFill, Scale = size / Theme.BadgeStyles.RewardSize };
        var frame = new Widget().Sized(size, size).With(slot);
        this.With(frame);
        slots.Add((frame, slot));
    }
}
