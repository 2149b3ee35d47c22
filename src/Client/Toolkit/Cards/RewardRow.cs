/*
 * Shows rewards in a row of reusable slots: Show drops empty rewards, adds slots until there are
 * enough, fills them in order and hides those left over.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Gifts side by side, as many as there are.</summary>
public sealed class RewardRow : Row
{
    const float SlotGap = 12;

    readonly List<(Widget Place, MissionRewardSlot Slot)> slots = [];
    readonly float size;

    /// <param name="size">The width of one.</param>
    public RewardRow(float size = Theme.BadgeStyles.RewardSize) => (this.size, Gap) = (size, SlotGap);

    /// <summary>What they stand on.</summary>
    public Gradient TileFill { get; init; } = Theme.BoxColor;

    public void Show(IEnumerable<RewardData> rewards)
    {
        // Copied into an array because the count is needed before the filling, and so the sequence
        // is run through only once.
        RewardData[] shownRewards = [.. rewards.Where(static reward => reward.RewardType != RewardType.RT_NONE)];
        while (slots.Count < shownRewards.Length)
            slots.Add(AddSlot());
        // Runs over all slots, not just the rewards, since those from a longer earlier call must
        // be hidden: with five slots and two rewards, 2 to 4 go.
        foreach (var (index, (frame, slot)) in slots.Index())
        {
            frame.Object.Active = slot.Object.Active = index < shownRewards.Length;
            if (index < shownRewards.Length)
                slot.OnPropertyChanged(shownRewards[index]);
        }
    }

    /// <summary>
    /// Null counts as no rewards and hides every slot.
    /// </summary>
    public void Show(IEnumerable<Reward>? rewards) => Show((rewards ?? []).Select(VL2Util.MakeRewardData));

    (Widget, MissionRewardSlot) AddSlot()
    {
        var slot = new MissionRewardSlot { Color = TileFill };
        // The slot is scaled as a whole, while its frame takes the real size in the row; the
        // default size gives a scale of 1.
        slot.Object.Scale = new(size / Theme.BadgeStyles.RewardSize);
        var frame = new Widget().Sized(size, size).With(slot);
        this.With(frame);
        return (frame, slot);
    }
}
