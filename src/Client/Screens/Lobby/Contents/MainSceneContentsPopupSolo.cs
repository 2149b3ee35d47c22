using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>What the player can do alone: songs, tours, and the lists of songs that open for some hours.</summary>
[LoadingBlockDefinition(typeof(MainSceneContentsPopupLoadingBlock))]
public sealed class MainSceneContentsPopupSolo : MainSceneContentsPopupBase
{
    const float SongsShare = 0.58f;
    const float TourInwards = 26;
    const double RefreshSeconds = 1;

    readonly (string Kind, EventDungeonEnterPopupSlot Slot)[] channels;
    readonly StarTourSummaryComponent tours = new();
    VL2ButtonDirection playEventButton = null!;

    public MainSceneContentsPopupSolo() => channels = [.. ChannelKinds.All.Select(kind => (kind, Channel(kind)))];

    protected override string Title => "SOLO_TITLE";

    protected override IEnumerable<VL2ButtonDirection> Cards()
    {
        float songs = WholeWidth * SongsShare;
        yield return Card(
            "SOLO_SONGS",
            songs,
            "Textures/Loading/loading_04",
            () => Go(GameDefine.ENUM_SCENE_QUICK_PLAY)
        );
        yield return Card("SOLO_TOUR", WholeWidth - songs - Theme.Gap, "Textures/Loading/loading_02", OnClick_StarTour)
            .Ticked("SOLOPLAY_TOUR_COMPLETE")
            .With(tours.Inside(left: TourInwards, top: TourInwards));
    }

    protected override IEnumerable<VL2ButtonDirection> Entries() =>
        [
            Entry(
                "SOLO_TIMETABLE",
                "clock",
                Theme.Elements.Dance,
                static () => Front.OpenPopup("ChannelTimeTablePopup")
            ),
            playEventButton = Entry("LOBBY_PLAY_EVENT", "dice", Theme.Notes.Slide, OnClick_PlayEvent),
            .. channels.Select(static channel => channel.Slot.Button),
        ];

    protected override void OnOpen()
    {
        base.OnOpen();
        tours.Init(Data.Player.TourManager);
        var events = Data.Player.EventManager;
        playEventButton.Object.Active =
            events.OpenPlayEventType() == PlayEventType.INGAME && events.CanExposePlayEvent(PlayEventType.NONE);
        Run(CoUpdate());
    }

    void OnClick_StarTour() =>
        new WebRequest2().getTourInfo().LoadingRequest(_ => Go(GameDefine.ENUM_SCENE_AWAKE_TOUR));

    void OnClick_PlayEvent()
    {
        var events = Data.Player.EventManager;
        if (events.OpenPlayEventType() != PlayEventType.INGAME || !PlayEventPopupOpenProcessor.Open(events, 0))
            playEventButton.Object.Active = false;
    }

    EventDungeonEnterPopupSlot Channel(string kind)
    {
        var (icon, color) = ChannelKinds.LookOf(kind);
        var slot = new EventDungeonEnterPopupSlot(Entry(kind, icon, color, static () => { }));
        slot.SetClickAction(
            (_, channel) =>
            {
                if (channel is { IsOpen: true, Dungeon.Id: > 0 and var id })
                    Go(GameDefine.ENUM_SCENE_QUICK_PLAY, new QuickPlaySceneParam { StageCategoryId = id });
            }
        );
        return slot;
    }

    IEnumerator<object?> CoUpdate()
    {
        for (; ; )
        {
            var all = Data.Player.QuickPlayManager.GetQuickDungeonList();
            foreach (var (kind, slot) in channels)
                slot.UpdateData(EventDungeonEnterPopupSlot.NextOf(all, kind), immediate: true);
            yield return Wait.Seconds(RefreshSeconds);
        }
    }
}
