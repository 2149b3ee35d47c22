using Velmora.Data;

namespace Velmora;

partial class AwakeTourSceneConfig
{
    const int Days = 7;
    const float StopsTop = 140;
    const float StopGap = 17;
    const float PanelLeft = 1378;
    const float PanelTop = 318;

    readonly AwakeTourAreaSlot[] areaSlots = [.. Enumerable.Range(0, Days).Select(static _ => new AwakeTourAreaSlot())];
    readonly AwakeTourCharacterSlot[] characterSlots;
    readonly AwakeTourFriendSlot friendSlot;
    readonly TourBus bus;
    readonly AwakeTourSceneView view;

    public AwakeTourSceneConfig()
    {
        characterSlots =
        [
            .. Enumerable
                .Range(0, TourRules.Places)
                .Select(place => new AwakeTourCharacterSlot(_ => OnSelectCharacter(place, null))),
        ];
        friendSlot = new(OnClickSelectFriendSlot, () => OnSelectFriend(0));
        bus = new([.. characterSlots, friendSlot]);
        view = new(OnClickStartTourButton);
    }

    protected override void Build() =>
        Object.With(
            new TourLand(),
            bus,
            Row(StopGap, areaSlots).From(Theme.Margin, StopsTop),
            view.From(PanelLeft, PanelTop),
            new TopFrameComponent("SCENE_TOUR", TopPart.Stamina, TopPart.Gold, TopPart.Prism)
        );
}
