using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class MainSceneView
{
    const float LeftTop = 176;
    const float LeftBottom = 50;
    const float SmallWidth = 150;
    const float SmallHeight = 120;

    readonly Shape firstPaymentBadge = Badge();

    public MainSceneView(MainSceneConfig lobby, AutoRotateBanners banners)
    {
        Star = new(lobby.OnClickCenter_CharacterSpeechButton);
        Missions = new MissionCard().Then(lobby.OnClickTop_MissionButton);
        NoticeButton = Small("LOBBY_EVENT_PAGE", "news", lobby.OnClickTop_EventButton).Opens("WEBVIEW");
        PlayEventButton = Small("LOBBY_PLAY_EVENT", "dice", lobby.OnClickTop_MarigoEventButton)
            .Ticked(DefineTicker.MAIN_INGAMEEVENT_NEW);
        FirstPaymentButton = Small("LOBBY_FIRST_PURCHASE", "gift", lobby.OnClickTop_FirstPaymentReward)
            .Badged(firstPaymentBadge, firstPaymentBadge.Width / 2 - 4);
        CenterMenu = new(lobby);
        LeftPanelTable = Column(
                Theme.Gap,
                Missions,
                banners,
                Row(Theme.Gap, NoticeButton, PlayEventButton, FirstPaymentButton)
            )
            .AlignStart();
        Object.With(
            Star,
            LeftPanelTable.Hung(Theme.Margin, LeftTop),
            new ChatPreviewComponent().Then(TopFrameComponent.OnClickChat).Hung(Theme.Margin, bottom: LeftBottom)
        );
    }

    public LobbyStar Star { get; }
    public MissionCard Missions { get; }
    public CenterMenu CenterMenu { get; }

    /// <summary>Stands in the top bar.</summary>
    public PlayerPlate Player { get; } = new();

    Column LeftPanelTable { get; }
    VL2ButtonDirection NoticeButton { get; }
    VL2ButtonDirection PlayEventButton { get; }
    VL2ButtonDirection FirstPaymentButton { get; }

    static VL2ButtonDirection Small(string key, string icon, Action clicked) =>
        TileButton(key.UiLocalize(), icon, SmallWidth, SmallHeight).Then(clicked);
}
