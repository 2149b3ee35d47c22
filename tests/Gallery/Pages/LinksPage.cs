using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;
using Velmora.Data.Packets;

namespace Velmora.Gallery;

/// <summary>
/// The lasting connections and the publisher, with the real server: who is connected, the chat, and all that can go
/// wrong with both.
/// </summary>
sealed class LinksPage() : ScenePage(LinksScene.Id);

[Scene(Id)]
sealed class LinksScene : SceneVL2<LinksConfig>
{
    public const int Id = 1001;
}

sealed class LinksConfig : SceneVL2Config
{
    const int Package = 101;
    const int NoticeId = 500;
    const int Somebody = 1_000_000_001;
    const int Nobody = 1;
    const float TopHeight = 112;
    const float Height = 848;
    const float ChatWidth = 1080;
    const float ButtonWidth = 300;
    const int Lines = 14;

    readonly (string Icon, SKColor Color, Func<TcpSession?> Session)[] sessions =
    [
        ("key", Theme.Elements.Session, static () => Network.LoginSession),
        ("talk", Theme.Elements.Dance, static () => Network.FrontendSession),
        ("people", Theme.Elements.Support, static () => Network.LobbySession),
        ("swords", Theme.Elements.Vocal, static () => Network.PVPSession),
    ];
    readonly InputField words = Input(700, "Say something", 40);
    readonly Label[] lines =
    [
        .. Enumerable
            .Range(0, Lines)
            .Select(static _ => new Label
            {
                Size = Theme.Text.Tab,
                Color = Theme.Ink,
                MaxWidth = ChatWidth - 2 * Theme.Cards.Padding,
            }),
    ];
    readonly Label channel = Text("No channel", Theme.Text.Tab, Theme.SoftInk);
    readonly VL2ButtonDirection power = Button("Server off", Look.Cool, ButtonWidth);

    Mark[] pills = [];
    Mark gems = null!;
    bool isOff;

    static NetworkManager Network => NetworkManager.Instance;
    static VL2UserManager Player => VL2Util.userDataManager!;
    static VLMShopManager Shops => VL2Util.tableDataManager!.ShopManager;

    protected override void Build()
    {
        pills = [.. sessions.Select(static session => Pill(session.Icon, session.Color, ""))];
        gems = Pill("gem", Theme.Gem, "");
        Object.With(
            new NightSky(),
            Card(1824, TopHeight, Row(Theme.Gap, [.. pills, gems])).From(48, 48),
            Card(
                    ChatWidth,
                    Height,
                    channel,
                    new Column { Gap = 10, Along = Align.Start }
                        .With(lines)
                        .AlignStart()
                        .Sized(ChatWidth - 2 * Theme.Cards.Padding, 610),
                    Row(Theme.Gap, words, Button("Send", Look.Go, 220).Then(Say))
                )
                .From(48, 48 + TopHeight + Theme.Gap),
            Card(
                    1824 - ChatWidth - Theme.Gap,
                    Height,
                    Grid(
                        2,
                        Theme.Gap,
                        Button("Whisper", width: ButtonWidth)
                            .Then(static () => Player.ChatManager.PrivateChat(Somebody, "Juniper", "Are you there?")),
                        Button("To number 1", width: ButtonWidth)
                            .Then(static () => Player.ChatManager.PrivateChat(Nobody, "Nobody", "And you?")),
                        power.Then(SwitchServer),
                        Button("Maintenance", Look.Cool, ButtonWidth).Then(static () => Restart(10)),
                        Button("Buy gems", Look.Go, ButtonWidth)
                            .Then(static () =>
                                PurchaseProcess.Purchase(
                                    Shops,
                                    Shops.GetPackageStoreBase(Package),
                                    Shops.GetShopUI(Package),
                                    ShopTabType.Prism
                                )
                            ),
                        Button("Notice in 10 s", width: ButtonWidth)
                            .Then(static () => LocalPushNotification.ReservePush(NoticeId, 10, "Your stars miss you.")),
                        Button("Crash report", width: ButtonWidth).Then(Crash)
                    )
                )
                .From(48 + ChatWidth + Theme.Gap, 48 + TopHeight + Theme.Gap)
        );
    }

    public override void OnStart()
    {
        if (Machine.Publisher is LocalPublisher shop)
            shop.Confirm = PaymentQuestion.Ask;
        ClientAuthInfo.Instance.RegNation = "CN";
        Network.Inspected += ShowInspection;
        Player.ChatManager.RegisterChannelSubscriber(ShowChannel);
        new WebRequest2().getServiceInfo().Request(static _ => Network.TurnOn());
        PurchaseProcess.RetryUnfinishedPurchase(Shops, 0);
    }

    protected override void Frame()
    {
        base.Frame();
        foreach (var (pill, (_, _, session)) in pills.Zip(sessions))
            pill.Text = session() is { } known
                ? $"{known.SessionName.Replace("Session", "")} {known.Status}".ToLowerInvariant()
                : "none";
        gems.Text = $"{Player.User.Asset.PrismPoint:N0}";
        foreach (var (label, line) in lines.Zip(Player.ChatManager.DumpCurrentChat().TakeLast(Lines)))
            label.Text = TextOf(line);
    }

    public override void OnClose()
    {
        base.OnClose();
        Network.TurnOff();
        Network.Inspected -= ShowInspection;
        Player.ChatManager.UnregisterChannelSubscriber(ShowChannel);
        if (isOff)
            SampleWorld.Server.Begin();
    }

    static string TextOf(ChatContextBase line) =>
        line switch
        {
            ChattingContext said => $"{said.Nickname}: {said.Message}",
            ChattingMyContext said => $"{said.Nickname} (you): {said.Message}",
            ChattingPrivateSendContext whisper => $"To {whisper.Nickname}: {whisper.Message}",
            ChattingPrivateReceiveContext whisper => $"{whisper.Nickname} whispers: {whisper.Message}",
            ChattingConnectNotifyContext place => $"Channel {place.Nation} {place.Channel}",
            ChattingNoticeContext notice => notice.Text,
            _ => $"{line}",
        };

    static void ShowInspection(Frontend.SC.InspectNotice notice) =>
        InspectionNotice.Instance.Show(notice.NoticeSubId, notice.ContentDict, notice.IsNotice);

    void ShowChannel(int nation, int number) =>
        channel.Text = number == 0 ? "No channel" : $"Channel {number} of nation {nation}";

    void Say()
    {
        Player.ChatManager.Chat(words.Text);
        words.Text = "";
    }

    void SwitchServer()
    {
        isOff = !isOff;
        if (isOff)
            SampleWorld.Server.End(ServiceInfo.Instance.ChatServerPort);
        else
            SampleWorld.Server.Begin();
        power.Text = isOff ? "Server on" : "Server off";
    }

    static void Restart(double maintenance)
    {
        SampleWorld.Server.End(ServiceInfo.Instance.ChatServerPort);
        SampleWorld.Server.Begin(maintenance);
    }

    void Crash()
    {
        Machine.Resources = new FolderResources(
            Repository.Made,
            Path.GetDirectoryName(Machine.Resources.PlayerFolder)!
        ); // the page's own folder goes with it
        new CrashReporter(new(eCrashWriteType.EWRITEFILE, "Gallery")).StartCrashReporter(this);
        Debug.LogException(new InvalidOperationException("Somebody pressed the button."));
    }
}
