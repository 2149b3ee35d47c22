/*
 * Builds the parts of the tour screen once in the constructor and places them in Build. The slots
 * report clicks to the selection code, which later fills them with data and tells the bus and the
 * view what to show.
 */
using Velmora.Data;

namespace Velmora;

partial class AwakeTourSceneConfig
{
    const int Days = 7;
    const float TourSlotsTop = 140;
    const float TourSlotGap = 17;
    const float PanelLeft = 1378;
    const float PanelTop = 318;

    readonly AwakeTourAreaSlot[] areaSlots = [.. Enumerable.Range(0, Days).Select(static _ => new AwakeTourAreaSlot())];
    readonly AwakeTourCharacterSlot[] characterSlots;
    readonly AwakeTourFriendSlot friendSlot;
    readonly TourBus bus;
    readonly AwakeTourSceneView view;

    public AwakeTourSceneConfig()
    {
        // The lambda keeps its own slotIndex, and passing null as the star empties that slot.
        characterSlots =
        [
            .. Enumerable
                .Range(0, TourRules.SlotCount)
                .Select(slotIndex => new AwakeTourCharacterSlot(_ => OnSelectCharacter(slotIndex, null))),
        ];
        // The second callback removes the friend by looking for ID 0, which leaves null if no
        // friend has it.
        friendSlot = new(OnClickSelectFriendSlot, () => OnSelectFriend(0));
        bus = new([.. characterSlots, friendSlot]);
        view = new(OnClickStartTourButton);
    }

    protected override void Build() =>
        Object.With(
            new TourLandscape(),
            bus,
            Row(TourSlotGap, areaSlots).AtTopLeft(Theme.Margin, TourSlotsTop),
            view.AtTopLeft(PanelLeft, PanelTop),
            new TopFrameComponent("SCENE_TOUR", TopBarItem.Stamina, TopBarItem.Gold, TopBarItem.Prism)
        );
}
