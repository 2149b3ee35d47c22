/*
 * Keeps a pool of reward slots that grows but never shrinks: Show adds places until the gifts fit,
 * fills the first of them and hides the rest.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Gifts side by side, as many as there are.</summary>
public sealed class GiftLine : Row
{
    const float Room = 12;

    readonly List<(Widget Place, MissionRewardSlot Slot)> places = [];
    readonly float size;

    /// <param name="size">The width of one.</param>
    public GiftLine(float size = Theme.Marks.Gift) => (this.size, Gap) = (size, Room);

    /// <summary>What they stand on.</summary>
    public Gradient Plate { get; init; } = Theme.Box;

    public void Show(IEnumerable<RewardData> gifts)
    {
        // Empty rewards go before the counting, so they take no place between the others.
        RewardData[] shown = [.. gifts.Where(static gift => gift.RewardType != RewardType.RT_NONE)];
        while (places.Count < shown.Length)
            places.Add(Add());
        // After three gifts, a call with one fills place 0 and hides 1 and 2, which wait for a
        // later call.
        foreach (var (i, (place, slot)) in places.Index())
        {
            place.Object.Active = slot.Object.Active = i < shown.Length;
            if (i < shown.Length)
                slot.OnPropertyChanged(shown[i]);
        }
    }

    public void Show(IEnumerable<Reward>? gifts) => Show((gifts ?? []).Select(VL2Util.MakeRewardData));

    (Widget, MissionRewardSlot) Add()
    {
        // Slots are made on demand in Show, not in the constructor, where an initializer's Plate
        // would not be set yet.
        var slot = new MissionRewardSlot { Color = Plate };
        slot.Object.Scale = new(size / Theme.Marks.Gift);
        var place = new Widget().Sized(size, size).With(slot);
        this.With(place);
        return (place, slot);
    }
}
