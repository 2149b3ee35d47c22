using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>
/// Simulates a player in a hurry, who visits all screens and presses random buttons, half of them twice in quick
/// succession. The environment variable PRESS_SEED selects other buttons: the same number always leads to the same
/// ones. Only the random results of the server differ each time.
/// </summary>
public sealed partial class HurriedPlayerTests : IDisposable
{
    const int DefaultSeed = 37;

    /// <summary>Number of presses after each visit of a screen.</summary>
    const int PressesOnScreen = 25;

    /// <summary>Number of those presses on other screens after which the player returns.</summary>
    const int MaxPressesElsewhere = 6;

    /// <summary>ID of a package that is offered to the player.</summary>
    const int StudyBox = 414;
    const int Season = 1;

    /// <summary>
    /// Seconds of game time after which locked input counts as a failure. No animation lasts that long.
    /// </summary>
    const double MaxLockSeconds = 60;

    static readonly TimeSpan timeout = TimeSpan.FromSeconds(60);

    static readonly int[] screens =
    [
        GameDefine.ENUM_SCENE_MAIN,
        GameDefine.ENUM_SCENE_SHOP,
        GameDefine.ENUM_SCENE_MUSIC_SHOP,
        GameDefine.ENUM_SCENE_COSTUME_SHOP,
        GameDefine.ENUM_SCENE_PVP_SHOP,
        GameDefine.ENUM_SCENE_STAR_CASTING,
        GameDefine.ENUM_SCENE_STARROOM,
        GameDefine.ENUM_SCENE_CHARACTER_COLLECTION,
        GameDefine.ENUM_SCENE_LUCKYBOX,
        GameDefine.ENUM_SCENE_QUICK_PLAY,
        GameDefine.ENUM_SCENE_ADVENTURE_SELECT,
        GameDefine.ENUM_SCENE_ADVENTURE_MAIN,
        GameDefine.ENUM_SCENE_GP_RANK_PLAY,
        GameDefine.ENUM_SCENE_PVP,
        GameDefine.ENUM_SCENE_STAFF_TRAINING,
        GameDefine.ENUM_SCENE_TOTAL_SCHEDULE,
        GameDefine.ENUM_SCENE_AWAKE_TOUR,
        GameDefine.ENUM_SCENE_MAIN_QUEST,
    ];

    readonly int seed = int.TryParse(
        Environment.GetEnvironmentVariable("PRESS_SEED"),
        CultureInfo.InvariantCulture,
        out int value
    )
        ? value
        : DefaultSeed;
    readonly Random random;
    readonly SettableClock clock = new();
    readonly TestServer server;
    readonly StartedGame game;
    readonly WatchedHttpClient connection;

    /// <summary>How often each button was pressed.</summary>
    readonly Dictionary<string, int> pressCounts = [];

    /// <summary>What the player has done, for the message of a failure.</summary>
    readonly List<string> steps = [];
    readonly ConcurrentQueue<string> errors = [];

    /// <summary>The player's balances after the last frame.</summary>
    Dictionary<string, int> balances = [];

    /// <summary>Number of payments since the last press.</summary>
    int paymentCount;

    public HurriedPlayerTests()
    {
        random = new(seed);
        GameRandom.Seed(seed);
        server = new(Repository.GeneratedContent, clock: clock);
        server.AddAccount(
            SampleAccount.Login,
            static player =>
            {
                SampleAccount.Fill(player);
                player.Account.Gold = 50_000_000;
                player.Account.Cash = 200_000;
                player.Account.ChargedCash = 50_000;
                player.Account.PeakPoint = 50_000;
            }
        );
        game = new(server, GameDefine.ENUM_SCENE_MAIN);
        game.Time.UtcNow = clock.Time.UtcDateTime;
        Platform.Http = connection = new(Platform.Http);
        var log = Log.Sink!;
        Log.Sink = (level, text) =>
        {
            if (level >= LogLevel.Error)
                errors.Enqueue(text);
            log(level, text);
        };
    }

    /// <summary>Something that can be pressed.</summary>
    /// <param name="Name">Identifies it by its popup, its object and its texts.</param>
    /// <param name="IsHighlighted">Whether it is a colored button. Most of those cost something.</param>
    readonly record struct PressTarget(string Name, Vector2 Point, bool IsHighlighted);

    static VL2UserManager Player => VL2Util.userDataManager!;

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
        GameRandom.SetSource(new());
    }

    [Fact]
    public void A_hurried_press_pays_once_and_breaks_nothing()
    {
        LoadData();
        int[] shuffledScreens = [.. screens];
        random.Shuffle(shuffledScreens);
        foreach (int screen in shuffledScreens)
        {
            OpenScreen(screen);
            OpenOffer(screen);
            for (int i = 0, pressesElsewhere = 0; i < PressesOnScreen; i++)
            {
                PressSomething();
                CheckResult();
                if (SceneManager.CurrentSceneId != screen && ++pressesElsewhere % MaxPressesElsewhere == 0)
                    OpenScreen(screen);
            }
        }
        AssertDataIsStored();
    }

    /// <summary>
    /// Opens a screen from the lobby, like a player. Screens can't be opened in any order: no button leads from one
    /// adventure directly into another one, for example.
    /// </summary>
    void OpenScreen(int screen)
    {
        steps.Add($"goes to {screen}");
        if (ScenarioPlayer.Inst is { } story)
        {
            story.CancelSequence(); // Like the button that skips the story.
            Settle();
        }
        Player.AdventureManager.SetCurrentSeason(Season);
        if (SceneManager.CurrentSceneId != screen && SceneManager.CurrentSceneId != GameDefine.ENUM_SCENE_MAIN)
            TopFrameComponent.OnClickHome();
        Settle();
        if (SceneManager.CurrentSceneId != screen)
            ((SceneHost)SceneManager.GetCurrentScene()!).OpenScene(screen);
        Settle();
    }

    /// <summary>
    /// Opens an offer that normally only appears if the player lacks something, which rarely happens with this account.
    /// </summary>
    void OpenOffer(int screen)
    {
        if (screen == GameDefine.ENUM_SCENE_ADVENTURE_MAIN)
            WebRequest2.UI.OpenPopup(
                nameof(AdventureChallengeResetPopup),
                new AdventureChallengeResetPopupParam { StageId = 4 }
            );
        else
            OpenRandomOffer();
        Settle();
    }

    void OpenRandomOffer()
    {
        switch (random.Next(3))
        {
            case 0:
                WebRequest2.UI.OpenPopup(nameof(BuyStaminaPopup), new BuyStaminaPopupParam());
                break;
            case 1:
                WebRequest2.UI.OpenPopup(nameof(PopUpStarSlotExtend));
                break;
            default:
                WebRequest2.UI.OpenPopup(
                    nameof(MultiPackagePopup),
                    new MultiPackagePopupParam { PackageIdList = [StudyBox] }
                );
                break;
        }
    }

    /// <summary>Presses a random button or the back key.</summary>
    void PressSomething()
    {
        var targets = FindTargets();
        paymentCount = 0;
        balances = GetBalances();
        if (targets.Count == 0 || random.Next(10) == 0)
        {
            steps.Add("presses back");
            Keys.Press(Key.Escape);
            Keys.Release(Key.Escape);
        }
        else
        {
            if (targets.Exists(static target => target.IsHighlighted) && random.Next(2) == 0)
                targets.RemoveAll(static target => !target.IsHighlighted);
            // Prefers what was pressed least, so that everything gets its turn.
            int minPressCount = targets.Min(target => pressCounts.GetValueOrDefault(target.Name));
            targets.RemoveAll(target => pressCounts.GetValueOrDefault(target.Name) > minPressCount);
            var (name, point, _) = targets[random.Next(targets.Count)];
            pressCounts[name] = minPressCount + 1;
            bool isHurried = random.Next(2) == 0;
            steps.Add($"presses {name}{(isHurried ? " twice" : "")} on {SceneManager.CurrentSceneId}");
            Tap(point);
            if (isHurried)
            {
                // The server replies before the second press.
                while (WebRequest2.webNetwork.IsActive)
                    Wait();
                Step(0.04);
                Tap(point);
            }
        }
        Settle();
    }

    void Tap(Vector2 point)
    {
        int finger = Touches.Press(point);
        Step(0.02);
        Touches.Release(finger);
        Step(0.02);
    }

    /// <summary>Runs frames for at least 0.7 seconds, and until the player can press something again.</summary>
    void Settle()
    {
        var waited = Stopwatch.StartNew();
        for (double passed = 0; passed < 0.7 || !IsFree; )
        {
            if (waited.Elapsed > timeout)
                Fail("The game is still waiting for a response or a texture.");
            if (passed > MaxLockSeconds)
                Fail("The input is still locked.");
            if (connection.IsBusy || !Background.IsIdle || !OnDemandTextureLoader.Instance.IsIdle)
            {
                Wait();
                continue;
            }
            Step(0.05);
            passed += 0.05;
        }
    }

    static bool IsFree =>
        SceneManager.IsStarted
        && !SceneManager.IsChanging
        && !InternalSceneTransition.IsFadeOut
        && !InputLock.LockInputState
        && !WebRequest2.webNetwork.IsActive;

    /// <summary>Waits for a reply or a file, while almost no game time passes.</summary>
    void Wait()
    {
        Thread.Sleep(1);
        Step(0.0001);
    }

    /// <summary>
    /// Runs a frame, and counts it as a payment if a balance has decreased. The game deducts all costs of an action in
    /// the same frame.
    /// </summary>
    void Step(double seconds)
    {
        game.Host.Step(seconds);
        clock.Time = game.Time.UtcNow;
        var newBalances = GetBalances();
        var costs = balances
            .Select(before => (Name: before.Key, Amount: before.Value - newBalances.GetValueOrDefault(before.Key)))
            .Where(static cost => cost.Amount > 0)
            .ToList();
        if (costs.Count > 0)
        {
            paymentCount++;
            steps.Add($"    pays {string.Join(", ", costs.Select(static cost => $"{cost.Amount} {cost.Name}"))}");
        }
        balances = newBalances;
    }

    /// <summary>Returns the balances of all currencies and items.</summary>
    static Dictionary<string, int> GetBalances()
    {
        var account = Player.User;
        var result = Player
            .ItemManager.GetItemDataList()
            .ToDictionary(static item => $"of item {item.UserItem.Id}", static item => item.UserItem.Count);
        foreach (
            var (name, count) in ((string, int)[])
                [
                    ("gold", account.Asset.Gold),
                    ("gems", account.Asset.PrismPoint),
                    ("peak points", account.Asset.PeakPoint),
                    ("stamina", account.Stamina),
                    ("stamina for contests", account.PvpStamina),
                    ("steps", account.ActionPoint),
                ]
        )
            result[name] = count;
        return result;
    }

    /// <summary>Fails if the last press was paid twice, has caused an error, or shows the same message twice.</summary>
    void CheckResult()
    {
        if (paymentCount > 1)
            Fail("The player has paid twice.");
        if (!errors.IsEmpty)
            Fail(string.Join('\n', errors));
        var messages = WidgetScreen
            .Inst.CameraTrans.FindAllInChildren<NewCommonPopup>(includeInactive: true)
            .Select(static popup =>
                string.Join(
                    ' ',
                    popup.Object.FindAllInChildren<Label>(includeInactive: true).Select(static label => label.Text)
                )
            );
        if (messages.GroupBy(static message => message).FirstOrDefault(static same => same.Count() > 1) is { } same)
            Fail($"The same message is open twice: {same.Key}");
    }

    /// <summary>Returns everything on the screen that can be pressed.</summary>
    static List<PressTarget> FindTargets()
    {
        List<PressTarget> targets = [];
        foreach (var trigger in SceneObject.Root.FindAllInChildren<Trigger>())
        {
            if (
                (trigger.Object.Get<Widget>() ?? trigger.Object.FindInChildren<Widget>()) is not { } widget
                || Camera.FindFor(widget.Object) is not { Target: null } camera
            )
                continue;
            var screenPosition = camera.ToScreen(widget.Object.ToWorld(new(widget.Area.Center, 0)));
            Vector2 point = new(screenPosition.X, screenPosition.Y);
            if (point != Vector2.Clamp(point, Vector2.Zero, new(Screen.Width, Screen.Height)))
                continue;
            var uppermost = Camera.FindWidget(
                point,
                static widget =>
                    widget.IsTouchable && widget.Object.FindInParents<Trigger>() is { IsOn: true } ? 0 : null
            );
            if (uppermost?.Object.FindInParents<Trigger>() != trigger)
                continue;
            string name = GetName(trigger);
            if (name.Contains("Log out"))
                continue; // It would end the test.
            var style = trigger.Object.Get<VL2ButtonDirection>()?.Style;
            targets.Add(new(name, point, style == ButtonStyles.Primary || style == ButtonStyles.Secondary));
        }
        return targets;
    }

    /// <summary>Returns a name that stays the same if only numbers in the texts change.</summary>
    static string GetName(Trigger trigger)
    {
        var texts = trigger
            .Object.FindAllInChildren<Label>()
            .Select(static label => label.Text)
            .Where(static text => text != "")
            .Take(2);
        string? popup = trigger.Object.FindInParents<Popup>()?.GetType().Name;
        string name = $"{popup} {trigger.Object.Name} \"{string.Join(' ', texts)}\"";
        return Numbers().Replace(name, "").Trim();
    }

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Numbers();

    /// <summary>Checks that the game has the same data after a new login as before.</summary>
    void AssertDataIsStored()
    {
        // Leaving the screen also closes its popups.
        OpenScreen(
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN
                ? GameDefine.ENUM_SCENE_SHOP
                : GameDefine.ENUM_SCENE_MAIN
        );
        // The delivery of a package for real money takes a while.
        double start = Clock.Time;
        while (LoadingIndicator.IsOpen)
        {
            if (Clock.Time > start + MaxLockSeconds)
                Fail("The busy indicator is still open.");
            Settle();
        }
        LoadData();
        var stateBefore = GetState();
        int refillingSumBefore = RefillingSum;
        var playerBefore = Player;
        VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: true);
        game.Await(() => Player != playerBefore && SceneManager.IsStarted && !InternalSceneTransition.IsFadeOut);
        LoadData();
        var stateAfter = GetState();
        if (!stateBefore.SequenceEqual(stateAfter))
            Fail(
                $"Only before the login:\n{string.Join('\n', stateBefore.Except(stateAfter))}\nOnly after it:\n{string.Join('\n', stateAfter.Except(stateBefore))}"
            );
        // These values increase over time, and the game may do so slightly earlier than the server.
        Assert.InRange(RefillingSum, refillingSumBefore - 1, int.MaxValue);
    }

    /// <summary>Loads the data that the game otherwise only loads on certain screens.</summary>
    void LoadData()
    {
        Player.AdventureManager.SetCurrentSeason(Season);
        new WebRequest2().getCharacterDeckInfo("tour", 1).getAdventureInfo().getAdventureRecordList(Season).Request();
        Settle();
    }

    /// <summary>The sum of the values that increase over time.</summary>
    static int RefillingSum => Player.User.Stamina + Player.User.PvpStamina + Player.User.ActionPoint;

    /// <summary>Returns the player's data without values that change over time.</summary>
    static string[] GetState() =>
        [.. AccountGame.GetState(Player).Select(static line => ChangingValues().Replace(line, ""))];

    [GeneratedRegex(
        """("(exp_booster_expire_time|day_remain_time|last_login)":"?|^stamina |, in contests |, in adventures )[0-9]+"""
    )]
    private static partial Regex ChangingValues();

    void Fail(string problem)
    {
        string lastSteps = string.Join('\n', steps.TakeLast(15));
        string lastLines = string.Join('\n', game.Logged.TakeLast(15));
        Assert.Fail($"{problem}\nWith PRESS_SEED={seed}, after the player\n{lastSteps}\n\n{lastLines}");
    }

    /// <summary>Sends requests, and knows whether a response is still missing.</summary>
    sealed class WatchedHttpClient(IHttpClient client) : IHttpClient
    {
        readonly List<HttpResponse> replies = [];

        public bool IsBusy => replies.Exists(static reply => !reply.IsDone);

        public HttpResponse Send(HttpRequest request)
        {
            replies.RemoveAll(static reply => reply.IsDone);
            replies.Add(client.Send(request));
            return replies[^1];
        }
    }
}
