using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>What the player can do alone: songs, tours, and the lists of songs that open for some hours.</summary>
[LoadingBlockDefinition(typeof(MainSceneContentsPopupLoadingBlock))]
public sealed class MainSceneContentsPopupSolo : MainSceneContentsPopupBase
{
    const float SongsShare = 0.58f;
    const double RefreshSeconds = 1;

    readonly Dungeon[] slots;
    VL2ButtonDirection playEventButton = null!;

    public MainSceneContentsPopupSolo() => slots = [new("QUICK_GOLD", "bag", Theme.Gold, Enter), new("QUICK_PEMI", "gem", Theme.Gem, Enter), new("QUICK_PIECE", "piece", Theme.Good, Enter)];

    protected override string Title => "SOLO_TITLE";

    protected override IEnumerable<VL2ButtonDirection> Cards()
    {
        float songs = WholeWidth * SongsShare;
        yield return Card("SOLO_SONGS", songs, "Textures/Loading/loading_04", () => Go(GameDefine.ENUM_SCENE_QUICK_PLAY));
        yield return Card("SOLO_TOUR", WholeWidth - songs - Theme.Gap, "Textures/Loading/loading_02", OnClick_StarTour).Ticked("SOLOPLAY_TOUR_COMPLETE");
    }

    protected override IEnumerable<VL2ButtonDirection> Entries() =>
    [
        Entry("SOLO_TIMETABLE", "clock", Theme.Elements.Dance, static () => Front.OpenPopup("ChannelTimeTablePopup")),
        playEventButton = Entry("LOBBY_PLAY_EVENT", "dice", Theme.Notes.Slide, OnClick_PlayEvent),
        .. slots.Select(static slot => slot.Button),
    ];

    protected override void OnOpen()
    {
        base.OnOpen();
        var events = Data.Player.EventManager;
        playEventButton.Object.Active = events.OpenPlayEventType() == PlayEventType.INGAME && events.CanExposePlayEvent(PlayEventType.NONE);
        Run(CoUpdate());
    }

    void OnClick_StarTour() => new WebRequest2().getTourInfo().LoadingRequest(_ => Go(GameDefine.ENUM_SCENE_AWAKE_TOUR));

    void OnClick_PlayEvent()
    {
        var events = Data.Player.EventManager;
        if (events.OpenPlayEventType() != PlayEventType.INGAME || !PlayEventPopupOpenProcessor.Open(events, 0)) playEventButton.Object.Active = false;
    }

    void Enter(int dungeon)
    {
        if (dungeon > 0) Go(GameDefine.ENUM_SCENE_QUICK_PLAY, new QuickPlaySceneParam { StageCategoryId = dungeon });
    }

    IEnumerator<object?> CoUpdate()
    {
        for (; ; )
        {
            var all = Data.Player.QuickPlayManager.GetQuickDungeonList();
            foreach (var slot in slots) slot.Show(all);
            yield return Wait.Seconds(RefreshSeconds);
        }
    }

    /// <summary>Of the lists of one kind, the one that opens next.</summary>
    sealed class Dungeon
    {
        readonly string kind;
        QuickDungeonCtx? next;

        public Dungeon(string kind, string icon, SKColor color, Action<int> enter)
        {
            this.kind = kind;
            Button = Entry(kind, icon, color, () =>
            {
                if (next is { IsOpen: true }) enter(next.Dungeon.Id);
            });
        }

        public VL2ButtonDirection Button { get; }

        public void Show(IReadOnlyList<QuickDungeonCtx> all)
        {
            next = all.Where(one => one.Dungeon.Type == kind).MinBy(static one => one.CalcNextOpenTime(ServerTimeHelper.GetTime()) ?? DateTime.MaxValue);
            Button.Object.Active = next != null;
            if (next != null && Button.EnabledFlag != next.IsOpen) Button.SetEnabled(next.IsOpen);
        }
    }
}
