using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Leads to what the player does alone: songs, tours, and lists of songs that open for a few hours.</summary>
[LoadingBlockDefinition(typeof(MainSceneContentsPopupLoadingBlock))]
public sealed class MainSceneContentsPopupSolo : MainSceneContentsPopupBase
{
    const float SongsWidthFraction = 0.58f;
    const float TourSummaryMargin = 26;
    const double RefreshSeconds = 1;

    readonly (string Kind, EventDungeonEnterPopupSlot Slot)[] channels;
    readonly StarTourSummaryComponent tourSummary = new();
    VL2ButtonDirection playEventButton = null!;

    public MainSceneContentsPopupSolo() =>
        channels = [.. ChannelTypes.All.Select(kind => (kind, CreateChannelSlot(kind)))];

    protected override string Title => "SOLO_TITLE";

    protected override IEnumerable<VL2ButtonDirection> CreateCards()
    {
        float songsWidth = BodyWidth * SongsWidthFraction;
        yield return CreateCard(
            "SOLO_SONGS",
            songsWidth,
            "Textures/Loading/loading_04",
            () => OpenScene(GameDefine.ENUM_SCENE_QUICK_PLAY)
        );
        yield return CreateCard(
                "SOLO_TOUR",
                BodyWidth - songsWidth - Theme.Gap,
                "Textures/Loading/loading_02",
                OnClick_StarTour
            )
            .WithTickerBadge("SOLOPLAY_TOUR_COMPLETE")
            .With(tourSummary.AnchoredInParent(left: TourSummaryMargin, top: TourSummaryMargin));
    }

    protected override IEnumerable<VL2ButtonDirection> CreateEntries()
    {
        var timetableButton = CreateEntry(
            "SOLO_TIMETABLE",
            "clock",
            Theme.Elements.Dance,
            static () => UI.OpenPopup("ChannelTimeTablePopup")
        );
        playEventButton = CreateEntry("LOBBY_PLAY_EVENT", "dice", Theme.Notes.Slide, OnClick_PlayEvent);
        return [timetableButton, playEventButton, .. channels.Select(static channel => channel.Slot.Button)];
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        tourSummary.Init(Data.Player.TourManager);
        var events = Data.Player.EventManager;
        playEventButton.Object.Active =
            events.OpenPlayEventType() == PlayEventType.INGAME && events.CanExposePlayEvent(PlayEventType.NONE);
        Run(CoUpdate());
    }

    void OnClick_StarTour() =>
        new WebRequest2().getTourInfo().LoadingRequest(_ => OpenScene(GameDefine.ENUM_SCENE_AWAKE_TOUR));

    void OnClick_PlayEvent()
    {
        var events = Data.Player.EventManager;
        if (
            events.OpenPlayEventType() != PlayEventType.INGAME
            || !PlayEventPopupOpenProcessor.Open(events, moveEventId: 0)
        )
            playEventButton.Object.Active = false;
    }

    EventDungeonEnterPopupSlot CreateChannelSlot(string kind)
    {
        var (icon, color) = ChannelTypes.GetIconAndColor(kind);
        var slot = new EventDungeonEnterPopupSlot(CreateEntry(kind, icon, color, static () => { }));
        slot.SetClickAction(
            (_, channel) =>
            {
                if (channel is { IsOpen: true, Dungeon.Id: > 0 and var id })
                    OpenScene(GameDefine.ENUM_SCENE_QUICK_PLAY, new QuickPlaySceneParam { StageCategoryId = id });
            }
        );
        return slot;
    }

    IEnumerator<object?> CoUpdate()
    {
        while (true)
        {
            var songLists = Data.Player.QuickPlayManager.GetQuickDungeonList();
            foreach (var (kind, slot) in channels)
                slot.UpdateData(EventDungeonEnterPopupSlot.FindNext(songLists, kind), immediate: true);
            yield return Wait.Seconds(RefreshSeconds);
        }
    }
}
