using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Fixture for tests of the deck screen: the started game with the sample account "Lumi" and a real server, whose
/// replies tests can replace.
/// </summary>
public sealed class DeckScreenFixture : IDisposable
{
    readonly TestServer server;
    readonly StartedGame game;

    public DeckScreenFixture()
        : this(contestClock: null) { }

    /// <param name="contestClock">
    /// Clock of the server, or null for the current time. With a clock, the account also has ghost PVP and rank play
    /// data.
    /// </param>
    internal DeckScreenFixture(TimeProvider? contestClock)
    {
        server = new(Repository.GeneratedContent, clock: contestClock);
        if (contestClock != null)
            server.AddAccount(
                SampleAccount.Login,
                static player =>
                {
                    SampleAccount.Fill(player);
                    SampleContests.Fill(player);
                }
            );
        game = new(server, GameDefine.ENUM_SCENE_MAIN);
        Platform.Http = Connection;
    }

    internal TestServer Server => server;
    internal StartedGame Game => game;

    public InterceptingHttpClient Connection { get; } = new();
    public StarDeckSettingSceneConfig Deck => BootedGame.GetConfig<StarDeckSettingSceneConfig>();
    public VLUDeckManager Decks => Player.DeckManager;

    /// <summary>IDs of the stars in the deck by slot, with 0 for an empty slot.</summary>
    public string Stars =>
        string.Join(' ', Decks.GetDeck().Select(static item => item?.CharacterData?.UserCharacter.CharacterId ?? 0));

    public static VL2UserManager Player => VL2Util.userDataManager!;

    /// <summary>First text of each open popup.</summary>
    public static string Messages =>
        string.Join(
            ", ",
            BootedGame.Popups.Select(static popup => popup.Object.FindAllInChildren<Label>().First().Text)
        );

    /// <summary>Opens the deck screen like the song list does, with the deck that the server has stored.</summary>
    public void Open(StageModeType mode = StageModeType.Quick, int stage = 12, bool isAuto = false)
    {
        Connection.Reset();
        // Otherwise a popup might open.
        Connection.Replies["getSuddenMission"] = """{"result":{"sudden_mission_id":0}}""";
        var key = new StageKey
        {
            StageMode = mode,
            StageSubMode =
                mode == StageModeType.GhostPvp ? StageSubModeType.GhostPvp_Normal : StageSubModeType.Quick_Normal,
            StageId = stage,
        };
        new UserPrefsWrapBool(
            // The second argument only matters in rank play and in adventures.
            StarDeckSettingSceneConfig.GetAutoPlayKey(
                key,
                VL2Util.tableDataManager!.QuickPlayManager.GetQuickPlayStageBaseByStageId(12)!
            )
        ).Set(isAuto);
        bool hasReply = false;
        new WebRequest2().getCharacterDeckInfo("tour", 1).Request(_ => hasReply = true);
        Await(() => hasReply);
        OpenScene(GameDefine.ENUM_SCENE_MAIN);
        OpenScene(GameDefine.ENUM_SCENE_STAR_DECK_SETTING, new StarDeckSettingSceneParam { StageKey = key });
        game.Advance(1);
        Connection.SentCommands.Clear();
    }

    /// <summary>
    /// Clicks the start button and waits until a command has been sent. If the game asks how often to repeat an
    /// automatic play, confirms that.
    /// </summary>
    public void Start(string lastCommand)
    {
        Connection.SentCommands.Clear();
        if (!IsAutoLoopPopupOpen)
            Deck.EventGameStartButton();
        Await(() => IsAutoLoopPopupOpen || Connection.SentCommands.Contains(lastCommand));
        if (IsAutoLoopPopupOpen)
            BootedGame.Press("Start");
        Await(() => Connection.SentCommands.Contains(lastCommand));
        Await(static () => !WebRequest2.webNetwork.IsActive);
        game.Advance(1);
    }

    static bool IsAutoLoopPopupOpen => BootedGame.Popups is [.., AutoLoopPopup];

    public void Await(Func<bool> condition) => game.Await(condition);

    public void Await(int scene) => game.Await(scene);

    /// <summary>
    /// Runs frames until the loading screen of a play is open. It begins to load the song a second later.
    /// </summary>
    public void AwaitLoadingScreen() =>
        game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_INGAME_LOADING && SceneManager.IsStarted
        );

    public void Advance(double seconds = 1) => game.Advance(seconds);

    public void Settle() => game.Settle();

    public void OpenScene(int scene, params object?[] param)
    {
        if (SceneManager.CurrentSceneId != scene)
            game.OpenScene(scene, param);
    }

    /// <summary>Clicks a button of the newest message box.</summary>
    public void Answer(bool yes = true)
    {
        var message = (NewCommonPopup)BootedGame.Popups[^1];
        if (yes)
            message.OnClickedRight();
        else
            message.OnClickedLeft();
        Advance();
    }

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }
}
