using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>
/// Somebody in a hurry goes through the whole game and presses what lies under her finger, half of it twice.
/// PRESS_SEED=1 leads her another way, each number its own. Only the server's luck is new every time.
/// </summary>
public sealed partial class HurriedPlayerTests : IDisposable
{
    const int DefaultSeed = 37;
    const int PressesOnScreen = 25;
    const int MaxPressesElsewhere = 6;
    const int StudyBox = 414;
    const int Season = 1;

    /// <summary>Seconds of the game; no show lasts as long.</summary>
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
    readonly Dictionary<string, int> pressCounts = [];
    readonly List<string> steps = [];
    readonly ConcurrentQueue<string> errors = [];
    Dictionary<string, int> balances = [];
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
                (player.Account.Gold, player.Account.Cash, player.Account.ChargedCash, player.Account.PeakPoint) = (
                    50_000_000,
                    200_000,
                    50_000,
                    50_000
                );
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

    /// <param name="IsHighlighted">It's a button that wants to be pressed: most of them cost something.</param>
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
    /// By way of the lobby, as players do: no button leads from one adventure into another, and back into the first.
    /// </summary>
    void OpenScreen(int screen)
    {
        steps.Add($"goes to {screen}");
        if (ScenarioPlayer.Inst is { } story)
        {
            story.CancelSequence(); // as its question does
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

    /// <summary>What comes up where something is missing, which she hardly ever lacks.</summary>
    void OpenOffer(int screen)
    {
        if (screen == GameDefine.ENUM_SCENE_ADVENTURE_MAIN)
            WebRequest2.UI.OpenPopup(
                nameof(AdventureChallengeResetPopup),
                new AdventureChallengeResetPopupParam { StageId = 4 }
            );
        else if (random.Next(3) is var offer && offer == 0)
            WebRequest2.UI.OpenPopup(nameof(BuyStaminaPopup), new BuyStaminaPopupParam());
        else if (offer == 1)
            WebRequest2.UI.OpenPopup(nameof(PopUpStarSlotExtend));
        else
            WebRequest2.UI.OpenPopup(
                nameof(MultiPackagePopup),
                new MultiPackagePopupParam { PackageIdList = [StudyBox] }
            );
        Settle();
    }

    void PressSomething()
    {
        var targets = FindTargets();
        (paymentCount, balances) = (0, GetBalances());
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
            int minPressCount = targets.Min(target => pressCounts.GetValueOrDefault(target.Name)); // so she gets everywhere
            targets.RemoveAll(target => pressCounts.GetValueOrDefault(target.Name) > minPressCount);
            var (name, point, _) = targets[random.Next(targets.Count)];
            pressCounts[name] = minPressCount + 1;
            bool isHurried = random.Next(2) == 0;
            steps.Add($"presses {name}{(isHurried ? " twice" : "")} on {SceneManager.CurrentSceneId}");
            Tap(point);
            if (isHurried)
            {
                while (WebRequest2.webNetwork.IsActive)
                    Wait(); // the fastest of servers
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

    /// <summary>Until she can press again.</summary>
    void Settle()
    {
        var waited = Stopwatch.StartNew();
        for (double passed = 0; passed < 0.7 || !IsFree; )
        {
            if (waited.Elapsed > timeout)
                Fail("Nothing comes.");
            if (passed > MaxLockSeconds)
                Fail("A lock stays.");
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

    /// <summary>Something real is on its way: the game's time stands still.</summary>
    void Wait()
    {
        Thread.Sleep(1);
        Step(0.0001);
    }

    /// <summary>Whatever is paid goes in one frame, when the server has answered.</summary>
    void Step(double seconds)
    {
        game.Host.Step(seconds);
        clock.Time = game.Time.UtcNow;
        var newBalances = GetBalances();
        if (balances.Any(before => newBalances.GetValueOrDefault(before.Key) < before.Value))
        {
            paymentCount++;
            steps.Add(
                $"    pays {string.Join(", ", balances.Where(thing => newBalances.GetValueOrDefault(thing.Key) < thing.Value).Select(cost => $"{cost.Value - newBalances.GetValueOrDefault(cost.Key)} {cost.Key}"))}"
            );
        }
        balances = newBalances;
    }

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

    void CheckResult()
    {
        if (paymentCount > 1)
            Fail("She paid twice.");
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
            Fail($"She is told twice: {same.Key}");
    }

    /// <summary>All that a finger reaches, by its words without their numbers.</summary>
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
            if (
                uppermost?.Object.FindInParents<Trigger>() != trigger
                || GetName(trigger) is var name && name.Contains("Log out")
            )
                continue; // she stays
            var style = trigger.Object.Get<VL2ButtonDirection>()?.Style;
            targets.Add(new(name, point, style == ButtonStyles.Primary || style == ButtonStyles.Secondary));
        }
        return targets;
    }

    static string GetName(Trigger trigger)
    {
        var texts = trigger
            .Object.FindAllInChildren<Label>()
            .Select(static label => label.Text)
            .Where(static text => text != "")
            .Take(2);
        return Numbers()
            .Replace(
                $"{trigger.Object.FindInParents<Popup>()?.GetType().Name} {trigger.Object.Name} \"{string.Join(' ', texts)}\"",
                ""
            )
            .Trim();
    }

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Numbers();

    /// <summary>A new login tells what the game knew.</summary>
    void AssertDataIsStored()
    {
        OpenScreen(
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN
                ? GameDefine.ENUM_SCENE_SHOP
                : GameDefine.ENUM_SCENE_MAIN
        ); // an open question goes with its screen
        for (int i = 0; LoadingIndicator.IsOpen; i++) // what was bought for money takes a while
        {
            if (i == MaxLockSeconds)
                Fail("The busy mark stays.");
            Settle();
        }
        LoadData();
        var (known, strength, stateBefore) = (GetState(), RefillingSum, Player);
        VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: true);
        game.Await(() => Player != stateBefore && SceneManager.IsStarted && !InternalSceneTransition.IsFadeOut);
        LoadData();
        var stateAfter = GetState();
        if (!known.SequenceEqual(stateAfter))
            Fail(
                $"The game knew:\n{string.Join('\n', known.Except(stateAfter))}\nThe server says:\n{string.Join('\n', stateAfter.Except(known))}"
            );
        Assert.InRange(RefillingSum, strength - 1, int.MaxValue); // it grows meanwhile, and a moment earlier in the game
    }

    /// <summary>What the game asks for only where it is needed.</summary>
    void LoadData()
    {
        Player.AdventureManager.SetCurrentSeason(Season);
        new WebRequest2().getCharacterDeckInfo("tour", 1).getAdventureInfo().getAdventureRecordList(Season).Request();
        Settle();
    }

    static int RefillingSum => Player.User.Stamina + Player.User.PvpStamina + Player.User.ActionPoint;

    /// <summary>Without what changes by itself.</summary>
    static string[] GetState() =>
        [.. AccountGame.StateOf(Player).Select(static line => ChangingValues().Replace(line, ""))];

    [GeneratedRegex(
        """("(exp_booster_expire_time|day_remain_time|last_login)":"?|^stamina |, in contests |, in adventures )[0-9]+"""
    )]
    private static partial Regex ChangingValues();

    void Fail(string problem) =>
        Assert.Fail(
            $"{problem}\nWith PRESS_SEED={seed}, after she\n{string.Join('\n', steps.TakeLast(15))}\n\n{string.Join('\n', game.Logged.TakeLast(15))}"
        );

    /// <summary>Knows whether anything is on its way: a reply, a file, a picture.</summary>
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
