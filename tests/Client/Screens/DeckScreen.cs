using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Lumi before a play, with the real server. A test can change what the server says.</summary>
public sealed class DeckScreen : IDisposable
{
    readonly TestServer server;
    readonly StartedGame game;

    public DeckScreen()
        : this(contests: null) { }

    /// <param name="contests">She is in the middle of a week of duels and rank play, and this is the time.</param>
    internal DeckScreen(TimeProvider? contests)
    {
        server = new(Repository.Made, clock: contests);
        if (contests != null)
            server.AddAccount(
                SampleAccount.Login,
                static player =>
                {
                    SampleAccount.Fill(player);
                    SampleContests.Fill(player);
                }
            );
        game = new(server, GameDefine.ENUM_SCENE_MAIN);
        Machine.Http = Line;
    }

    internal TestServer Server => server;
    internal StartedGame Game => game;

    public MeddledLine Line { get; } = new();
    public StarDeckSettingSceneConfig Deck => BootedGame.Screen<StarDeckSettingSceneConfig>();
    public VLUDeckManager Decks => Player.DeckManager;
    public string Stars =>
        string.Join(' ', Decks.GetDeck().Select(static item => item?.CharacterData?.UserCharacter.CharacterId ?? 0));

    public static VL2UserManager Player => VL2Util.userDataManager!;
    public static string Messages =>
        string.Join(", ", BootedGame.Popups.Select(static popup => popup.Object.AllBelow<Label>().First().Text));

    /// <summary>As a list of songs opens it: with the deck that the server knows.</summary>
    public void Open(StageModeType mode = StageModeType.Quick, int stage = 12, bool isAuto = false)
    {
        Line.Reset();
        Line.Answers["getSuddenMission"] = """{"result":{"sudden_mission_id":0}}"""; // no rival stands in the way
        var key = new StageKey
        {
            StageMode = mode,
            StageSubMode =
                mode == StageModeType.GhostPvp ? StageSubModeType.GhostPvp_Normal : StageSubModeType.Quick_Normal,
            StageId = stage,
        };
        new UserPrefsWrapBool(
            StarDeckSettingSceneConfig.AutoPlayKey(
                key,
                VL2Util.tableDataManager!.QuickPlayManager.GetQuickPlayStageBaseByStageId(12)!
            )
        ).Set(isAuto);
        bool isKnown = false;
        new WebRequest2().getCharacterDeckInfo("tour", 1).Request(_ => isKnown = true);
        Await(() => isKnown);
        Go(GameDefine.ENUM_SCENE_MAIN);
        Go(GameDefine.ENUM_SCENE_STAR_DECK_SETTING, new StarDeckSettingSceneParam { StageKey = key });
        game.Pass(1);
        Line.Asked.Clear();
    }

    /// <summary>Presses START. Where the stars play by themselves the game asks how often, and is told.</summary>
    public void Start(string until)
    {
        Line.Asked.Clear();
        if (!IsAskedHowOften)
            Deck.EventGameStartButton();
        Await(() => IsAskedHowOften || Line.Asked.Contains(until));
        if (IsAskedHowOften)
            BootedGame.Press("Start");
        Await(() => Line.Asked.Contains(until));
        Await(static () => !WebRequest2.webNetwork.IsActive);
        game.Pass(2);
    }

    static bool IsAskedHowOften => BootedGame.Popups is [.., AutoLoopPopup];

    public void Await(Func<bool> isSo) => game.Await(isSo);

    public void Await(int scene) => game.Await(scene);

    public void Pass(double seconds = 1) => game.Pass(seconds);

    public void Settle() => game.Settle();

    public void Go(int scene, params object?[] param)
    {
        if (SceneManager.CurrentSceneId != scene)
            game.Go(scene, param);
    }

    /// <summary>Presses a button of the newest message.</summary>
    public void Answer(bool yes = true)
    {
        var message = (NewCommonPopup)BootedGame.Popups[^1];
        if (yes)
            message.OnClickedRight();
        else
            message.OnClickedLeft();
        Pass();
    }

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }
}
