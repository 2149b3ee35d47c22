using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>From the logo to the lobby.</summary>
public sealed class BootTests(BootedGame game) : IClassFixture<BootedGame>
{
    const string Refused = """{"error":{"code":"SVC.09999","message":"no"}}""";
    const string TooOld = """{"error":{"code":"SVC.00021","message":"old"}}""";
    const string Unreadable = "[[";
    const string Empty = """{"nothing":1}""";

    /// <summary>
    /// With each way to begin afresh the same account is there again. Without a touch the song's end leads on.
    /// </summary>
    [Fact]
    public void Every_start_leads_to_the_lobby_with_the_same_account()
    {
        game.Begin();
        game.AwaitLogin();
        game.Pass(9);
        game.Touch();
        game.Await(GameDefine.ENUM_SCENE_PROLOGUE);
        game.Await(static () =>
        {
            ScenarioDialog.Inst?.Skip();
            return BootedGame.Popups is [NickNamePopup];
        });
        BootedGame.Press("OK"); // without a name there is no way on
        BootedGame.Popups[0].Object.Below<TextInput>()!.Text = "Comet7";
        BootedGame.Press("OK");
        game.Await(static () => BootedGame.Popups.Length == 2);
        BootedGame.Press("That's me");
        game.Await(GameDefine.ENUM_SCENE_STORY_PLAYER);
        game.Await(static () => ScenarioPlayer.Inst?.MainQuestData?.MainQuestBase.MainQuestID == 1);

        BootedGame.ChangePlayer();
        int account = 0;
        foreach (var (data, login) in ((bool, bool)[])[(true, true), (false, false), (false, true), (true, false)])
        {
            VL2Util.RestartGame(data, login);
            game.AwaitLogin();
            game.Pass(data ? 9 : 300);
            if (data)
                game.Touch();
            game.Await(GameDefine.ENUM_SCENE_MAIN);
            if (account == 0)
                account = ClientAuthInfo.Instance.Guid;
            Assert.Equal(
                (account, "Lumi"),
                (ClientAuthInfo.Instance.Guid, VL2Util.userDataManager!.User.Asset.NickName)
            );
        }
        game.Pass(1);
        Keys.Press(Key.Escape);
        Keys.Release(Key.Escape);
        game.Pass(3);
        Assert.Equal(GameDefine.ENUM_SCENE_MAIN, SceneManager.CurrentSceneId); // no way back into the start
    }

    [Theory]
    [InlineData("kept", "getServiceInfo getInspectionStatus checkApiToken")]
    [InlineData("refused", "getServiceInfo getInspectionStatus checkApiToken authLogin")]
    [InlineData("missing", "getServiceInfo getInspectionStatus authLogin")]
    public void The_keys_of_the_last_login_serve_again(string keys, string asked)
    {
        if (keys == "missing")
            game.Begin();
        else
            game.BeginWithKeys();
        if (keys == "refused")
            game.Line.Answers["checkApiToken"] = """{"result":{"status":false}}""";
        game.Await(() => game.Line.Asked.Contains("getAbTestList"));
        Assert.True(LoginProcessor.Instance.IsTablePrepared); // the player's data come only now
        Assert.Equal($"{asked} getAbTestList", string.Join(' ', game.Line.Asked));
    }

    /// <summary>One message that waits for the player, and then one new try.</summary>
    [Theory]
    [InlineData("getServiceInfo", Refused)]
    [InlineData("getServiceInfo", Unreadable)]
    [InlineData("getServiceInfo", null)]
    [InlineData("getInspectionStatus", Refused)]
    [InlineData("getInspectionStatus", Empty)]
    [InlineData("checkApiToken", Refused)]
    [InlineData("checkApiToken", null)]
    [InlineData("authLogin", Refused)]
    [InlineData("authLogin", Unreadable)]
    [InlineData("getAbTestList", Refused)]
    [InlineData("getAbTestList", Unreadable)]
    public void Whatever_the_server_refuses_is_told_once(string command, string? answer)
    {
        if (command == "checkApiToken")
            game.BeginWithKeys();
        else
            game.Begin();
        game.Line.Answers[command] = answer;
        game.AwaitMessage();
        game.Line.Asked.Clear();
        game.Pass(20);
        Assert.Empty(game.Line.Asked);
        BootedGame.Message.OnClickedCenter();
        game.AwaitLogin();
        Assert.Single(game.Line.Asked, "getAbTestList");
        Assert.Empty(BootedGame.Popups);
    }

    /// <summary>
    /// Before its start the player is let in, afterwards the button ends the game. What can't be put into words is left
    /// out.
    /// </summary>
    [Theory]
    [InlineData("20991231090000", "MAINTENANCE_PLANNED", "from 09:00 to 11:30", true)]
    [InlineData("20200101090000", "MAINTENANCE_PLANNED", "from 09:00 to 11:30", false)]
    [InlineData("20991231090000", "NO_SUCH_TEXT", "", true)]
    public void A_maintenance_is_announced(string start, string text, string told, bool goesOn)
    {
        game.Begin();
        game.Line.Answers["getInspectionStatus"] =
            $$$"""{"result":{"status":true,"start_date":"{{{start}}}","end_date":"{{{start[..8]}}}113000","ui_string_id":"{{{text}}}","description2":"New\\nlights","url_etc":"https://peak.example/"}}""";
        game.AwaitMessage();
        string[] words = [.. BootedGame.Message.Object.AllBelow<Label>().Select(static label => label.Text)];
        Assert.Contains("New\nlights", words);
        Assert.Equal(told != "", words.Any(static line => line.Contains("We tune")));
        Assert.Contains(words, line => line.Contains(told));
        Assert.Contains(words, static line => line.Contains("[url=https://peak.example/]"));

        BootedGame.Message.OnClickedCenter();
        game.Pass(1);
        game.Await(() => game.Line.Asked.Contains("authLogin") || game.Device.HasQuit);
        Assert.Equal(goesOn, game.Line.Asked.Contains("authLogin"));
    }

    [Fact]
    public void A_game_that_is_too_old_only_leads_to_the_new_one()
    {
        game.Begin();
        game.Line.Answers["authLogin"] = TooOld;
        game.AwaitMessage();
        game.Pass(20);
        Keys.Press(Key.Escape);
        Keys.Release(Key.Escape);
        game.Pass(1);
        Assert.IsType<ForcedUpdatePopup>(Assert.Single(BootedGame.Popups));
        Assert.Equal(GameDefine.ENUM_SCENE_LOADING, SceneManager.CurrentSceneId);
    }

    /// <summary>The login fails while files or tables are on their way, or while the title shows.</summary>
    [Theory]
    [InlineData("T", "20240102030405", "Your account is paused until 2024/01/02, 11:04 (GMT+08:00).")]
    [InlineData("T", "99991231235959", "Your account is paused until 9999/12/31, 23:59 (GMT).")]
    [InlineData("T", "tomorrow", "It has broken the rules.")]
    [InlineData("t", "20240102030405", "It has broken the rules.")]
    [InlineData("P", "", "It has broken the rules.")]
    public void A_blocked_player_hears_until_when_and_goes_no_further(string kind, string end, string told)
    {
        game.Begin();
        game.Line.Answers["authLogin"] = $$$"""{"result":{"type":"{{{kind}}}","end_date":"{{{end}}}"}}""";
        game.AwaitMessage();
        Assert.Contains(BootedGame.Message.Object.AllBelow<Label>(), label => label.Text.StartsWith(told));
        game.Pass(5);
        Assert.Equal(GameDefine.ENUM_SCENE_LOADING, SceneManager.CurrentSceneId);
    }

    /// <summary>A publisher that stays silent, until the player asks it herself.</summary>
    [Fact]
    public void The_login_button_begins_one_login_anew()
    {
        game.Begin();
        Machine.Publisher = new ScriptedPublisher();
        game.Await(static () => Machine.Publisher.LoginListener != null);
        game.Pass(0.5);
        Assert.Empty(Buttons);
        game.Pass(1);
        Machine.Publisher = new LocalPublisher();
        Assert.Single(Buttons).Clicked.Run(this);
        Assert.Single(Buttons).Clicked.Run(this);
        game.AwaitLogin();
        game.Pass(1);
        Assert.Equal(
            (1, 1),
            (
                game.Line.Asked.Count(static command => command == "authLogin"),
                game.Line.Asked.Count(static command => command == "getAbTestList")
            )
        );
    }

    [Fact]
    public void A_publisher_that_names_nobody_ends_the_login()
    {
        game.Begin();
        var publisher = new ScriptedPublisher();
        Machine.Publisher = publisher;
        game.Await(() => publisher.LoginListener != null);
        publisher.LoginListener!("""{"result":"1","userinfo":{"id":7}}""");
        game.AwaitMessage();
        Assert.DoesNotContain("authLogin", game.Line.Asked);
    }

    /// <param name="login">The second of the title at which the player's data are there.</param>
    /// <param name="touch">And at which she touches the screen.</param>
    /// <param name="leaves">Whether that leads on.</param>
    [Theory]
    [InlineData(2, 2.5, false)]
    [InlineData(2, 3.5, true)]
    [InlineData(12, 11, false)]
    [InlineData(12, 12.5, true)]
    public void The_title_waits_for_login_and_touch(double login, double touch, bool leaves)
    {
        bool isFree = false;
        game.Begin();
        game.Line.Held["getAbTestList"] = () => isFree;
        game.Await(GameDefine.ENUM_SCENE_TITLE);
        double start = Clock.Time;
        bool hasTouched = false;
        while (Clock.Time < start + Math.Max(login, touch) + 0.5)
        {
            isFree |= Clock.Time >= start + login;
            if (isFree)
                game.Await(static () => LoginProcessor.Instance.IsLoginCompleted);
            game.Pass(0.05);
            if (hasTouched || Clock.Time < start + touch)
                continue;
            hasTouched = true;
            game.Touch();
        }
        Assert.Equal(
            leaves,
            InternalSceneTransition.IsFadeOut || SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_PROLOGUE
        );
    }

    /// <summary>A touch in the very frame in which the song ends.</summary>
    [Fact]
    public void The_title_is_left_once()
    {
        game.Begin();
        game.AwaitLogin();
        game.Pass(1);
        int covers = InternalSceneTransition.CoverNumber;
        for (int i = 0; i < 2; i++)
            BootedGame.Screen<NewTitleSceneConfig>().OnClickTouchToStart();
        game.Await(GameDefine.ENUM_SCENE_PROLOGUE);
        game.Pass(3);
        Assert.Equal(covers + 1, InternalSceneTransition.CoverNumber);
    }

    [Fact]
    public void An_idle_title_makes_no_garbage()
    {
        game.Begin();
        game.AwaitLogin();
        game.AwaitSilence();
        game.Pass(10);
        long before = GC.GetAllocatedBytesForCurrentThread();
        game.Pass(10);
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / 200, 0, 0);
    }

    [Theory]
    [InlineData(1_023, "1023 Bytes")]
    [InlineData(1_536, "1.5 KB")]
    [InlineData(1_048_575, "1024 KB")]
    [InlineData(1_048_576, "1 MB")]
    public void A_download_tells_its_size(long bytes, string told) =>
        Assert.Equal(told, LoadingSceneConfig.SizeOf(bytes));

    /// <summary>The first refusal begins the game again, the second one ends it.</summary>
    [Fact]
    public void Permissions_are_asked_for_until_they_are_given()
    {
        game.Begin();
        game.Device.Allows = false;
        game.Device.Refused.Add("android.permission.WRITE_EXTERNAL_STORAGE");
        game.Await(static () => Machine.Preferences.GetInt("PERMISSION_DENY_COUNT") == 1);
        game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_PERMISSIONGUIDE && BootedGame.Popups.Length > 0
        );
        BootedGame.Message.OnClickedRight();
        game.Await(static () => Machine.Preferences.GetInt("PERMISSION_DENY_COUNT") == 2);
        game.Pass(1);
        Assert.Single(BootedGame.Message.Object.AllBelow<VL2ButtonDirection>()); // nothing is left but to leave

        game.Begin(forgetsAll: false);
        game.Device.Allows = true;
        game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_PERMISSIONGUIDE && BootedGame.Popups.Length > 0
        );
        BootedGame.Message.OnClickedRight();
        game.Await(GameDefine.ENUM_SCENE_LOADING);
    }

    static IEnumerable<VL2ButtonDirection> Buttons =>
        BootedGame.Screen<LoadingSceneConfig>().Object.AllBelow<VL2ButtonDirection>();
}
