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
    const int UsualSeed = 37;
    const int PressesOnScreen = 25;
    const int PressesBesideIt = 6;
    const int StudyBox = 414;
    const int Season = 1;

    /// <summary>Seconds of the game; no show lasts as long.</summary>
    const double LongestLock = 60;

    static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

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
        out int number
    )
        ? number
        : UsualSeed;
    readonly Random chance;
    readonly SettableClock clock = new();
    readonly TestServer server;
    readonly StartedGame game;
    readonly WatchedLine line;
    readonly Dictionary<string, int> pressed = [];
    readonly List<string> way = [];
    readonly ConcurrentQueue<string> errors = [];
    Dictionary<string, int> purse = [];
    int payments;

    public HurriedPlayerTests()
    {
        chance = new(seed);
        Chance.Seed(seed);
        server = new(Repository.Made, clock: clock);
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
        Machine.Http = line = new(Machine.Http);
        var log = Log.Sink!;
        Log.Sink = (level, text) =>
        {
            if (level >= LogLevel.Error)
                errors.Enqueue(text);
            log(level, text);
        };
    }

    /// <param name="Shines">It's a button that wants to be pressed: most of them cost something.</param>
    readonly record struct Place(string Name, Vector2 Point, bool Shines);

    static VL2UserManager Player => VL2Util.userDataManager!;

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
        Chance.Use(new());
    }

    [Fact]
    public void A_hurried_press_pays_once_and_breaks_nothing()
    {
        Learn();
        int[] road = [.. screens];
        chance.Shuffle(road);
        foreach (int screen in road)
        {
            Go(screen);
            Offer(screen);
            for (int i = 0, beside = 0; i < PressesOnScreen; i++)
            {
                DoSomething();
                Check();
                if (SceneManager.CurrentSceneId != screen && ++beside % PressesBesideIt == 0)
                    Go(screen);
            }
        }
        AssertIsKept();
    }

    /// <summary>
    /// By way of the lobby, as players do: no button leads from one adventure into another, and back into the first.
    /// </summary>
    void Go(int screen)
    {
        way.Add($"goes to {screen}");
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
    void Offer(int screen)
    {
        if (screen == GameDefine.ENUM_SCENE_ADVENTURE_MAIN)
            WebRequest2.Front.OpenPopup(
                nameof(AdventureChallengeResetPopup),
                new AdventureChallengeResetPopupParam { StageId = 4 }
            );
        else if (chance.Next(3) is var offer && offer == 0)
            WebRequest2.Front.OpenPopup(nameof(BuyStaminaPopup), new BuyStaminaPopupParam());
        else if (offer == 1)
            WebRequest2.Front.OpenPopup(nameof(PopUpStarSlotExtend));
        else
            WebRequest2.Front.OpenPopup(
                nameof(MultiPackagePopup),
                new MultiPackagePopupParam { PackageIdList = [StudyBox] }
            );
        Settle();
    }

    void DoSomething()
    {
        var places = Places();
        (payments, purse) = (0, Count());
        if (places.Count == 0 || chance.Next(10) == 0)
        {
            way.Add("presses back");
            Keys.Press(Key.Escape);
            Keys.Release(Key.Escape);
        }
        else
        {
            if (places.Exists(static place => place.Shines) && chance.Next(2) == 0)
                places.RemoveAll(static place => !place.Shines);
            int least = places.Min(place => pressed.GetValueOrDefault(place.Name)); // so she gets everywhere
            places.RemoveAll(place => pressed.GetValueOrDefault(place.Name) > least);
            var (name, point, _) = places[chance.Next(places.Count)];
            pressed[name] = least + 1;
            bool isHurried = chance.Next(2) == 0;
            way.Add($"presses {name}{(isHurried ? " twice" : "")} on {SceneManager.CurrentSceneId}");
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
            if (waited.Elapsed > patience)
                Fail("Nothing comes.");
            if (passed > LongestLock)
                Fail("A lock stays.");
            if (line.IsBusy || !Background.IsIdle || !OnDemandTextureLoader.Instance.IsIdle)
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
        var now = Count();
        if (purse.Any(thing => now.GetValueOrDefault(thing.Key) < thing.Value))
        {
            payments++;
            way.Add(
                $"    pays {string.Join(", ", purse.Where(thing => now.GetValueOrDefault(thing.Key) < thing.Value).Select(thing => $"{thing.Value - now.GetValueOrDefault(thing.Key)} {thing.Key}"))}"
            );
        }
        purse = now;
    }

    static Dictionary<string, int> Count()
    {
        var account = Player.User;
        var things = Player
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
            things[name] = count;
        return things;
    }

    void Check()
    {
        if (payments > 1)
            Fail("She paid twice.");
        if (!errors.IsEmpty)
            Fail(string.Join('\n', errors));
        var questions = WidgetScreen
            .Inst.CameraTrans.AllBelow<NewCommonPopup>(inactive: true)
            .Select(static popup =>
                string.Join(' ', popup.Object.AllBelow<Label>(inactive: true).Select(static label => label.Text))
            );
        if (questions.GroupBy(static words => words).FirstOrDefault(static same => same.Count() > 1) is { } same)
            Fail($"She is told twice: {same.Key}");
    }

    /// <summary>All that a finger reaches, by its words without their numbers.</summary>
    static List<Place> Places()
    {
        List<Place> found = [];
        foreach (var trigger in SceneObject.Root.AllBelow<Trigger>())
        {
            if (
                (trigger.Object.Get<Widget>() ?? trigger.Object.Below<Widget>()) is not { } widget
                || Camera.Of(widget.Object) is not { Target: null } camera
            )
                continue;
            var place = camera.ToScreen(widget.Object.ToWorld(new(widget.Area.Middle, 0)));
            Vector2 point = new(place.X, place.Y);
            if (point != Vector2.Clamp(point, Vector2.Zero, new(Screen.Width, Screen.Height)))
                continue;
            var uppermost = Camera.Hit(
                point,
                static widget => widget.Touchable && widget.Object.Above<Trigger>() is { IsOn: true } ? 0 : null
            );
            if (
                uppermost?.Object.Above<Trigger>() != trigger
                || NameOf(trigger) is var name && name.Contains("Log out")
            )
                continue; // she stays
            var look = trigger.Object.Get<VL2ButtonDirection>()?.Look;
            found.Add(new(name, point, look == Look.Go || look == Look.Cool));
        }
        return found;
    }

    static string NameOf(Trigger trigger)
    {
        var words = trigger
            .Object.AllBelow<Label>()
            .Select(static label => label.Text)
            .Where(static text => text != "")
            .Take(2);
        return Numbers()
            .Replace(
                $"{trigger.Object.Above<Popup>()?.GetType().Name} {trigger.Object.Name} \"{string.Join(' ', words)}\"",
                ""
            )
            .Trim();
    }

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Numbers();

    /// <summary>A new login tells what the game knew.</summary>
    void AssertIsKept()
    {
        Go(
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN
                ? GameDefine.ENUM_SCENE_SHOP
                : GameDefine.ENUM_SCENE_MAIN
        ); // an open question goes with its screen
        for (int i = 0; LoadingIndicator.IsOpen; i++) // what was bought for money takes a while
        {
            if (i == LongestLock)
                Fail("The busy mark stays.");
            Settle();
        }
        Learn();
        var (known, strength, before) = (State(), Strength, Player);
        VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: true);
        game.Await(() => Player != before && SceneManager.IsStarted && !InternalSceneTransition.IsFadeOut);
        Learn();
        var told = State();
        if (!known.SequenceEqual(told))
            Fail(
                $"The game knew:\n{string.Join('\n', known.Except(told))}\nThe server says:\n{string.Join('\n', told.Except(known))}"
            );
        Assert.InRange(Strength, strength - 1, int.MaxValue); // it grows meanwhile, and a moment earlier in the game
    }

    /// <summary>What the game asks for only where it is needed.</summary>
    void Learn()
    {
        Player.AdventureManager.SetCurrentSeason(Season);
        new WebRequest2().getCharacterDeckInfo("tour", 1).getAdventureInfo().getAdventureRecordList(Season).Request();
        Settle();
    }

    static int Strength => Player.User.Stamina + Player.User.PvpStamina + Player.User.ActionPoint;

    /// <summary>Without what changes by itself.</summary>
    static string[] State() => [.. AccountGame.StateOf(Player).Select(static line => Passing().Replace(line, ""))];

    [GeneratedRegex(
        """("(exp_booster_expire_time|day_remain_time|last_login)":"?|^stamina |, in contests |, in adventures )[0-9]+"""
    )]
    private static partial Regex Passing();

    void Fail(string fault) =>
        Assert.Fail(
            $"{fault}\nWith PRESS_SEED={seed}, after she\n{string.Join('\n', way.TakeLast(15))}\n\n{string.Join('\n', game.Logged.TakeLast(15))}"
        );

    /// <summary>Knows whether anything is on its way: a reply, a file, a picture.</summary>
    sealed class WatchedLine(IHttp line) : IHttp
    {
        readonly List<HttpReply> replies = [];

        public bool IsBusy => replies.Exists(static reply => !reply.Done);

        public HttpReply Send(HttpRequest request)
        {
            replies.RemoveAll(static reply => reply.Done);
            replies.Add(line.Send(request));
            return replies[^1];
        }
    }
}
