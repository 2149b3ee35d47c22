using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class MainSceneView
{
    const float LeftPanelTop = 176;
    const float ChatBottom = 50;
    const float SmallButtonWidth = 150;
    const float SmallButtonHeight = 120;

    readonly Shape firstPaymentBadge = Badge();

    public MainSceneView(MainSceneConfig lobby, AutoRotateBanners banners)
    {
        Star = new(lobby.OnClickCenter_CharacterSpeechButton);
        MissionCard = new MissionCard().OnClick(lobby.OnClickTop_MissionButton);
        NoticeButton = CreateSmallButton("LOBBY_EVENT_PAGE", "news", lobby.OnClickTop_EventButton)
            .UnlockedBy("WEBVIEW");
        PlayEventButton = CreateSmallButton("LOBBY_PLAY_EVENT", "dice", lobby.OnClickTop_MarigoEventButton)
            .WithTickerBadge(DefineTicker.MAIN_INGAMEEVENT_NEW);
        FirstPaymentButton = CreateSmallButton("LOBBY_FIRST_PURCHASE", "gift", lobby.OnClickTop_FirstPaymentReward)
            .WithBadge(firstPaymentBadge, firstPaymentBadge.Width / 2 - 4);
        CenterMenu = new(lobby);
        LeftPanelTable = Column(
                Theme.Gap,
                MissionCard,
                banners,
                Row(Theme.Gap, NoticeButton, PlayEventButton, FirstPaymentButton)
            )
            .AlignStart();
        Object.With(
            Star,
            LeftPanelTable.Anchored(Theme.Margin, LeftPanelTop),
            new ChatPreviewComponent().OnClick(TopFrameComponent.OnClickChat).Anchored(Theme.Margin, bottom: ChatBottom)
        );
    }

    public LobbyStar Star { get; }
    public MissionCard MissionCard { get; }
    public CenterMenu CenterMenu { get; }

    /// <summary>The player's name and level. The top bar contains this widget.</summary>
    public PlayerPlate PlayerPlate { get; } = new();

    Column LeftPanelTable { get; }
    VL2ButtonDirection NoticeButton { get; }
    VL2ButtonDirection PlayEventButton { get; }
    VL2ButtonDirection FirstPaymentButton { get; }

    static VL2ButtonDirection CreateSmallButton(string key, string icon, Action clicked) =>
        TileButton(key.UiLocalize(), icon, SmallButtonWidth, SmallButtonHeight).OnClick(clicked);
}
