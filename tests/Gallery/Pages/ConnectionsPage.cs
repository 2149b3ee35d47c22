/*
 * Runs a scene that connects to the sample server and shows what the sessions, the chat and the
 * shop do. Build creates the cards, and OnStart subscribes to events, asks for the service info
 * and turns the network on when the answer arrives. Frame then polls the sessions, the gems and
 * the chat, so button handlers seldom touch the labels themselves. OnClose turns the network off,
 * removes the subscriptions and resumes the server if it was left off.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;
using Velmora.Data.Packets;

namespace Velmora.Gallery;

/// <summary>
/// The connections to the chat and duel servers, and the services of the publisher: the state of each connection, the
/// chat, purchases, and buttons that cause failures. The server is a real one.
/// </summary>
sealed class ConnectionsPage() : ScenePage(ConnectionsScene.Id);

/// <summary>
/// The attribute ties this scene to the id that ConnectionsPage opens. The content is in the config
/// class.
/// </summary>
[Scene(Id)]
sealed class ConnectionsScene : SceneVL2<ConnectionsSceneConfig>
{
    public const int Id = 1001;
}

sealed class ConnectionsSceneConfig : SceneVL2Config
{
    const int Package = 101;
    const int NoticeId = 500;
    /// <summary>
    /// The same guid and nickname as the whisper target of the chat pages.
    /// </summary>
    const int KnownPlayer = 1_000_000_001;
    const int UnknownPlayer = 1;
    const float TopHeight = 112;
    const float Height = 848;
    const float ChatWidth = 1080;
    const float ButtonWidth = 300;
    const int LineCount = 14;

    /// <summary>
    /// Holds functions instead of sessions, because a session can be null at first or be replaced
    /// later. Frame calls them anew each time. The order sets the order of the pills.
    /// </summary>
    readonly (string Icon, SKColor Color, Func<TcpSession?> Session)[] sessions =
    [
        ("key", Theme.Elements.Session, static () => Network.LoginSession),
        ("talk", Theme.Elements.Dance, static () => Network.FrontendSession),
        ("people", Theme.Elements.Support, static () => Network.LobbySession),
        ("swords", Theme.Elements.Vocal, static () => Network.PVPSession),
    ];
    readonly InputField input = Input(700, "Say something", 40);
    readonly Label[] lines =
    [
        .. Enumerable
            .Range(0, LineCount)
            .Select(static _ => new Label
            {
                Size = Theme.FontSizes.Tab,
                Color = Theme.TextColor,
                MaxWidth = ChatWidth - 2 * Theme.Cards.Padding,
            }),
    ];
    readonly Label channel = Text("No channel", Theme.FontSizes.Tab, Theme.SecondaryTextColor);
    readonly VL2ButtonDirection serverButton = Button("Server off", ButtonStyles.Secondary, ButtonWidth);

    /// <summary>
    /// Both are filled by Build, the pills with one entry for each entry of sessions, in the same
    /// order.
    /// </summary>
    IconLabel[] pills = [];
    IconLabel gems = null!;
    /// <summary>
    /// Says whether SwitchServer has suspended the server, so that OnClose knows if it must resume
    /// it.
    /// </summary>
    bool isServerOff;

    static NetworkManager Network => NetworkManager.Instance;
    static VL2UserManager Player => VL2Util.userDataManager!;
    static VLMShopManager Shops => VL2Util.tableDataManager!.ShopManager;

    protected override void Build()
    {
        pills = [.. sessions.Select(static session => Pill(session.Icon, session.Color, ""))];
        gems = Pill("gem", Theme.Gem, "");
        // The two lower cards and the gap between them add up to 1824, the width of the top card,
        // so the outer edges line up: 1080 + gap + (1824 - 1080 - gap).
        Object.With(
            new NightSky(),
            Card(1824, TopHeight, Row(Theme.Gap, [.. pills, gems])).AtTopLeft(48, 48),
            Card(
                    ChatWidth,
                    Height,
                    channel,
                    new Column { Gap = 10, MainAlign = Align.Start }
                        .With(lines)
                        .AlignStart()
                        .Sized(ChatWidth - 2 * Theme.Cards.Padding, 610),
                    Row(Theme.Gap, input, Button("Send", ButtonStyles.Primary, 220).OnClick(SendMessage))
                )
                .AtTopLeft(48, 48 + TopHeight + Theme.Gap),
            Card(
                    1824 - ChatWidth - Theme.Gap,
                    Height,
                    Grid(
                        2,
                        Theme.Gap,
                        Button("Whisper", width: ButtonWidth)
                            .OnClick(static () =>
                                Player.ChatManager.PrivateChat(KnownPlayer, "Juniper", "Are you there?")
                            ),
                        Button("To number 1", width: ButtonWidth)
                            .OnClick(static () => Player.ChatManager.PrivateChat(UnknownPlayer, "Nobody", "And you?")),
                        serverButton.OnClick(SwitchServer),
                        Button("Maintenance", ButtonStyles.Secondary, ButtonWidth)
                            .OnClick(static () => RestartServer(10)),
                        Button("Buy gems", ButtonStyles.Primary, ButtonWidth)
                            .OnClick(static () =>
                                PurchaseProcess.Purchase(
                                    Shops,
                                    Shops.GetPackageStoreBase(Package),
                                    Shops.GetShopUI(Package),
                                    ShopTabType.Prism
                                )
                            ),
                        Button("Notice in 10 s", width: ButtonWidth)
                            .OnClick(static () =>
                                LocalPushNotification.ReservePush(NoticeId, 10, "Your stars miss you.")
                            ),
                        Button("Crash report", width: ButtonWidth).OnClick(Crash)
                    )
                )
                .AtTopLeft(48 + ChatWidth + Theme.Gap, 48 + TopHeight + Theme.Gap)
        );
    }

    public override void OnStart()
    {
        // Only the local publisher has a confirmation to set. With another publisher this step is
        // skipped.
        if (Platform.Publisher is LocalPublisher shop)
            shop.Confirm = PaymentConfirmation.Confirm;
        // Set before the request for the service info goes out.
        ClientAuthInfo.Instance.RegNation = "CN";
        // The handlers are named methods, not lambdas, so that OnClose can remove the same ones.
        Network.MaintenanceAnnounced += ShowMaintenance;
        Player.ChatManager.RegisterChannelSubscriber(ShowChannel);
        // The network is turned on in the callback, so no connection is tried before the service
        // info has arrived.
        new WebRequest2().getServiceInfo().Request(static _ => Network.TurnOn());
        // Takes up a purchase that an earlier run may have left open.
        PurchaseProcess.RetryUnfinishedPurchase(Shops, 0);
    }

    protected override void Frame()
    {
        base.Frame();
        // Pairs pills and sessions by position. A session named "LobbySession" reads "lobby"
        // followed by its status in lower case, and a missing one reads "none".
        foreach (var (pill, (_, _, session)) in pills.Zip(sessions))
            pill.Text = session() is { } current
                ? $"{current.SessionName.Replace("Session", "")} {current.Status}".ToLowerInvariant()
                : "none";
        gems.Text = $"{Player.User.Asset.PrismPoint:N0}";
        // Takes the newest 14 lines, oldest first: of 20 lines, the 7th lands in the top label and
        // the 20th in the bottom one. With fewer lines, Zip stops early and the remaining labels
        // aren't touched.
        foreach (var (label, line) in lines.Zip(Player.ChatManager.DumpCurrentChat().TakeLast(LineCount)))
            label.Text = GetText(line);
    }

    public override void OnClose()
    {
        base.OnClose();
        Network.TurnOff();
        Network.MaintenanceAnnounced -= ShowMaintenance;
        Player.ChatManager.UnregisterChannelSubscriber(ShowChannel);
        // The server is a static object that outlives this scene, so a suspended one would stay
        // off for whoever uses it next.
        if (isServerOff)
            SampleGame.Server.Resume();
    }

    /// <summary>
    /// Turns a chat entry into one line of plain text by its type. Types without a case of their
    /// own fall back to their ToString.
    /// </summary>
    static string GetText(ChatContextBase line) =>
        line switch
        {
            ChattingContext message => $"{message.Nickname}: {message.Message}",
            ChattingMyContext message => $"{message.Nickname} (you): {message.Message}",
            ChattingPrivateSendContext whisper => $"To {whisper.Nickname}: {whisper.Message}",
            ChattingPrivateReceiveContext whisper => $"{whisper.Nickname} whispers: {whisper.Message}",
            ChattingConnectNotifyContext joined => $"Channel {joined.Nation} {joined.Channel}",
            ChattingNoticeContext notice => notice.Text,
            _ => $"{line}",
        };

    static void ShowMaintenance(Frontend.SC.InspectNotice notice) =>
        InspectionNotice.Instance.Show(notice.NoticeSubId, notice.ContentDict, notice.IsNotice);

    /// <summary>
    /// Number 0 stands for no channel, whatever the nation is.
    /// </summary>
    void ShowChannel(int nation, int number) =>
        channel.Text = number == 0 ? "No channel" : $"Channel {number} of nation {nation}";

    void SendMessage()
    {
        // The line isn't added to the labels here. Frame picks it up from the chat manager.
        Player.ChatManager.Chat(input.Text);
        input.Text = "";
    }

    void SwitchServer()
    {
        // Flips the state first, so the branch and the caption below both see the new one. The
        // caption names what the next press does.
        isServerOff = !isServerOff;
        if (isServerOff)
            SampleGame.Server.Suspend(ServiceInfo.Instance.ChatServerPort);
        else
            SampleGame.Server.Resume();
        serverButton.Text = isServerOff ? "Server on" : "Server off";
    }

    /// <summary>
    /// Suspends the chat port and resumes at once, this time with a maintenance time, which
    /// SwitchServer leaves out.
    /// </summary>
    static void RestartServer(double maintenanceSeconds)
    {
        SampleGame.Server.Suspend(ServiceInfo.Instance.ChatServerPort);
        SampleGame.Server.Resume(maintenanceSeconds);
    }

    void Crash()
    {
        // Write the report outside of the page's folder, which is deleted when the page closes.
        Platform.Resources = new FolderResources(
            Repository.GeneratedContent,
            Path.GetDirectoryName(Platform.Resources.PlayerFolder)!
        );
        // The reporter must run before the exception is logged, or there is nothing to pick it up.
        // The exception is only logged, not thrown, so the scene goes on.
        new CrashReporter(new(eCrashWriteType.EWRITEFILE, "Gallery")).StartCrashReporter(this);
        Debug.LogException(new InvalidOperationException("Somebody pressed the button."));
    }
}
