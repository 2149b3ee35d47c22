/*
 * Checks the way from the first start to the lobby by running a simulated game and scripting what
 * the server, the publisher and the device answer. The tests share one BootedGame, so those that
 * run the game begin by restarting it, then set their replies, and only then let time pass,
 * because a reply must be in place before its command is sent. The results are read from the list
 * of sent commands, the open popups and the current scene.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The start of the game, from the first logo to the lobby.</summary>
public sealed class BootTests(BootedGame game) : IClassFixture<BootedGame>
{
    /// <summary>
    /// Replies holds either a JSON body or a bare error code like this one;
    /// ErrorCodes.UpdateRequired is passed in the same way.
    /// </summary>
    const string UnknownError = "SVC.09999";
    /// <summary>
    /// Two arrays are opened and not closed, so parsing this as JSON fails.
    /// </summary>
    const string UnreadableReply = "[[";
    /// <summary>
    /// This is valid JSON, but it lacks the "result" object that the successful replies carry.
    /// </summary>
    const string EmptyReply = """{"nothing":1}""";

    /// <summary>
    /// Every kind of restart logs in to the same account. Without a touch, the end of the title's song opens the next
    /// scene.
    /// </summary>
    [Fact]
    public void Every_restart_leads_to_the_lobby_with_the_same_account()
    {
        game.Restart();
        game.AwaitLogin();
        // The title ignores a touch that comes too early, even after the login, so some seconds
        // have to pass first.
        game.Advance(9);
        game.Touch();
        game.Await(GameDefine.ENUM_SCENE_PROLOGUE);
        // The condition also acts: whenever it is evaluated, it skips the dialog that is open at
        // that time, until the popup for the name is the only one.
        game.Await(static () =>
        {
            ScenarioDialog.Inst?.Skip();
            return BootedGame.Popups is [NickNamePopup];
        });
        // An empty name is not accepted.
        BootedGame.Press("OK");
        BootedGame.Popups[0].Object.FindInChildren<TextInput>()!.Text = "Comet7";
        BootedGame.Press("OK");
        // The popup for the name stays open below the confirmation, hence two popups. With the
        // empty name there was still one.
        game.Await(static () => BootedGame.Popups.Length == 2);
        BootedGame.Press("That's me");
        game.Await(GameDefine.ENUM_SCENE_STORY_PLAYER);
        // The scene can be current before its quest is loaded, so the quest is awaited separately.
        game.Await(static () => ScenarioPlayer.Inst?.MainQuestData?.MainQuestBase.MainQuestID == 1);

        // From here on, a restart leads to the lobby instead of the prologue, and the name is
        // "Lumi" instead of the one entered above.
        BootedGame.UseSampleAccount();
        // Zero means that no account is recorded yet. The first round stores the ID, and the three
        // later rounds are compared with it.
        int account = 0;
        (bool, bool)[] restarts = [(true, true), (false, false), (false, true), (true, false)];
        foreach (var (resetsData, clearsCache) in restarts)
        {
            VL2Util.RestartGame(resetsData, clearsCache);
            game.AwaitLogin();
            // 300 seconds outlast the song, so the rounds that keep the data need no touch.
            game.Advance(resetsData ? 9 : 300);
            if (resetsData)
                game.Touch();
            game.Await(GameDefine.ENUM_SCENE_MAIN);
            if (account == 0)
                account = ClientAuthInfo.Instance.Guid;
            Assert.Equal(
                (account, "Lumi"),
                (ClientAuthInfo.Instance.Guid, VL2Util.userDataManager!.User.Asset.NickName)
            );
        }
        game.Advance(1);
        Keys.Press(Key.Escape);
        Keys.Release(Key.Escape);
        // A scene change would need some time to show, so the scene is checked after a delay.
        game.Advance(3);
        // The player can't go back to the scenes of the start.
        Assert.Equal(GameDefine.ENUM_SCENE_MAIN, SceneManager.CurrentSceneId);
    }

    /// <summary>
    /// The whole sequence is compared, so an additional, missing or reordered command fails as
    /// well. With a valid token, authLogin must not appear.
    /// </summary>
    [Theory]
    [InlineData("valid", "getServiceInfo getInspectionStatus checkApiToken")]
    [InlineData("rejected", "getServiceInfo getInspectionStatus checkApiToken authLogin")]
    [InlineData("missing", "getServiceInfo getInspectionStatus authLogin")]
    public void The_login_uses_a_stored_token_that_is_still_valid(string token, string expectedCommands)
    {
        if (token == "missing")
            game.Restart();
        else
            game.RestartWithToken();
        // This is a proper answer that refuses the token, not an error. The login therefore goes
        // on with authLogin instead of showing a message.
        if (token == "rejected")
            game.Http.Replies["checkApiToken"] = """{"result":{"status":false}}""";
        game.Await(() => game.Http.SentCommands.Contains("getAbTestList"));
        // The player's data are only requested once the tables are loaded.
        Assert.True(LoginProcessor.Instance.IsTablePrepared);
        Assert.Equal($"{expectedCommands} getAbTestList", string.Join(' ', game.Http.SentCommands));
    }

    /// <summary>
    /// A single message is shown. Nothing is sent until the player closes it, and then the login is repeated once.
    /// </summary>
    [Theory]
    [InlineData("getServiceInfo", UnknownError)]
    [InlineData("getServiceInfo", UnreadableReply)]
    [InlineData("getServiceInfo", null)]
    [InlineData("getInspectionStatus", UnknownError)]
    [InlineData("getInspectionStatus", EmptyReply)]
    [InlineData("checkApiToken", UnknownError)]
    [InlineData("checkApiToken", null)]
    [InlineData("authLogin", UnknownError)]
    [InlineData("authLogin", UnreadableReply)]
    [InlineData("getAbTestList", UnknownError)]
    [InlineData("getAbTestList", UnreadableReply)]
    public void An_error_during_the_login_shows_one_message(string command, string? reply)
    {
        // checkApiToken is sent only if a token is stored, while authLogin needs a start without
        // one.
        if (command == "checkApiToken")
            game.RestartWithToken();
        else
            game.Restart();
        game.Http.Replies[command] = reply;
        game.AwaitMessage();
        // The list is emptied so that the checks below see nothing but what is sent after the
        // message has appeared.
        game.Http.SentCommands.Clear();
        game.Advance(20);
        Assert.Empty(game.Http.SentCommands);
        BootedGame.Message.OnClickedCenter();
        game.AwaitLogin();
        // Exactly one getAbTestList means one complete repetition. In the rows where this command
        // itself fails, the scripted reply must therefore be used up by the first request.
        Assert.Single(game.Http.SentCommands, "getAbTestList");
        Assert.Empty(BootedGame.Popups);
    }

    /// <summary>
    /// If the maintenance hasn't started yet, the login continues; otherwise, the button quits the game. A missing text
    /// is left out.
    /// </summary>
    [Theory]
    [InlineData("20991231090000", "MAINTENANCE_PLANNED", "from 09:00 to 11:30", true)]
    [InlineData("20200101090000", "MAINTENANCE_PLANNED", "from 09:00 to 11:30", false)]
    [InlineData("20991231090000", "NO_SUCH_TEXT", "", true)]
    public void A_maintenance_is_announced(string start, string textKey, string expectedText, bool continues)
    {
        game.Restart();
        // The end is on the day of the start: "20991231090000" gives "20991231" and so
        // "20991231113000". In this raw string, \\n is JSON for a backslash and an n, which the
        // game has to turn into a line break.
        game.Http.Replies["getInspectionStatus"] =
            $$$"""{"result":{"status":true,"start_date":"{{{start}}}","end_date":"{{{start[..8]}}}113000","ui_string_id":"{{{textKey}}}","description2":"New\\nlights","url_etc":"https://peak.example/"}}""";
        game.AwaitMessage();
        string[] texts = [.. BootedGame.Message.Object.FindAllInChildren<Label>().Select(static label => label.Text)];
        Assert.Contains("New\nlights", texts);
        Assert.Equal(expectedText != "", texts.Any(static text => text.Contains("We tune")));
        // Every string contains an empty one, so for the missing text it is the check above that
        // counts.
        Assert.Contains(texts, text => text.Contains(expectedText));
        Assert.Contains(texts, static text => text.Contains("[url=https://peak.example/]"));

        BootedGame.Message.OnClickedCenter();
        game.Advance(1);
        // Either outcome ends the wait: a start in 2099 leads to authLogin, and one in 2020 to
        // quitting.
        game.Await(() => game.Http.SentCommands.Contains("authLogin") || game.Device.HasQuit);
        Assert.Equal(continues, game.Http.SentCommands.Contains("authLogin"));
    }

    [Fact]
    public void The_player_learns_once_that_the_accounts_come_from_a_copy()
    {
        game.Restart();
        game.Http.Replies["getServiceInfo"] = CreateReply("20261229221000");
        game.AwaitMessage();
        Assert.Contains(
            BootedGame.Message.Object.FindAllInChildren<Label>(),
            static label => label.Text.Contains("2026/12/29, 22:10")
        );
        // The message comes between the two commands and holds back the second one until it is
        // closed.
        Assert.DoesNotContain("getInspectionStatus", game.Http.SentCommands);
        BootedGame.Message.OnClickedCenter();
        game.Await(() => game.Http.SentCommands.Contains("getInspectionStatus"));

        // Nobody closes a message in these rounds. Reaching getInspectionStatus thus shows that
        // neither the known date nor an empty one stops the login.
        foreach (string restoredFrom in (string[])["20261229221000", ""])
        {
            game.Restart();
            game.Http.Replies["getServiceInfo"] = CreateReply(restoredFrom);
            game.Await(() => game.Http.SentCommands.Contains("getInspectionStatus"));
        }

        static string CreateReply(string restoredFrom) => $$$"""{"result":{"restored_from":"{{{restoredFrom}}}"}}""";
    }

    [Fact]
    public void An_outdated_game_only_offers_the_update()
    {
        game.Restart();
        game.Http.Replies["authLogin"] = ErrorCodes.UpdateRequired;
        game.AwaitMessage();
        game.Advance(20);
        // Neither waiting nor the back key may close the popup or leave the boot screen.
        Keys.Press(Key.Escape);
        Keys.Release(Key.Escape);
        game.Advance(1);
        Assert.IsType<ForcedUpdatePopup>(Assert.Single(BootedGame.Popups));
        Assert.Equal(GameDefine.ENUM_SCENE_LOADING, SceneManager.CurrentSceneId);
    }

    /// <summary>The message is shown on the boot screen, and the title doesn't open.</summary>
    [Theory]
    [InlineData("T", "20240102030405", "Your account is paused until 2024/01/02, 11:04 (GMT+08:00).")]
    [InlineData("T", "99991231235959", "Your account is paused until 9999/12/31, 23:59 (GMT).")]
    [InlineData("T", "tomorrow", "It has broken the rules.")]
    [InlineData("t", "20240102030405", "It has broken the rules.")]
    [InlineData("P", "", "It has broken the rules.")]
    public void A_blocked_player_sees_the_reason_and_cannot_log_in(string blockType, string end, string expectedText)
    {
        game.Restart();
        // 03:04 becomes 11:04 at GMT+08:00. Adding eight hours to the last second of the year 9999
        // would exceed the range of DateTime, so that date is shown in GMT. An unreadable date, or
        // a type other than a capital T, leads to the general reason.
        game.Http.Replies["authLogin"] = $$$"""{"result":{"type":"{{{blockType}}}","end_date":"{{{end}}}"}}""";
        game.AwaitMessage();
        Assert.Contains(
            BootedGame.Message.Object.FindAllInChildren<Label>(),
            label => label.Text.StartsWith(expectedText)
        );
        game.Advance(5);
        Assert.Equal(GameDefine.ENUM_SCENE_LOADING, SceneManager.CurrentSceneId);
    }

    /// <summary>The publisher doesn't answer until the player presses the button.</summary>
    [Fact]
    public void Pressing_the_login_button_twice_starts_one_login()
    {
        game.Restart();
        Platform.Publisher = new ScriptedPublisher();
        game.Await(static () => Platform.Publisher.LoginListener != null);
        // The button must be absent half a second after the request and present a second later.
        game.Advance(0.5);
        Assert.Empty(Buttons);
        game.Advance(1);
        // The publisher is replaced before the press, so that the login started by the button is
        // answered.
        Platform.Publisher = new LocalPublisher();
        Assert.Single(Buttons).Clicked.Run(this);
        // No frame passes between the presses and the button is still there, so the second press
        // really reaches it.
        Assert.Single(Buttons).Clicked.Run(this);
        game.AwaitLogin();
        game.Advance(1);
        Assert.Equal(
            (1, 1),
            (
                game.Http.SentCommands.Count(static command => command == "authLogin"),
                game.Http.SentCommands.Count(static command => command == "getAbTestList")
            )
        );
    }

    [Fact]
    public void A_publisher_reply_without_a_valid_user_ends_the_login()
    {
        game.Restart();
        var publisher = new ScriptedPublisher();
        Platform.Publisher = publisher;
        game.Await(() => publisher.LoginListener != null);
        // The listener exists once the game has asked for a login, hence the wait above. The user
        // info here holds nothing but a number as its ID.
        publisher.LoginListener!("""{"result":"1","userinfo":{"id":7}}""");
        game.AwaitMessage();
        Assert.DoesNotContain("authLogin", game.Http.SentCommands);
    }

    /// <param name="loginTime">Seconds after the title opens at which the player's data arrive.</param>
    /// <param name="touchTime">Seconds after the title opens at which the player touches the screen.</param>
    /// <param name="opensNextScene">Whether the touch opens the next scene.</param>
    [Theory]
    [InlineData(2, 2.5, false)]
    [InlineData(2, 3.5, true)]
    [InlineData(12, 11, false)]
    [InlineData(12, 12.5, true)]
    public void The_title_waits_for_the_login_and_a_touch(double loginTime, double touchTime, bool opensNextScene)
    {
        bool isReplied = false;
        game.Restart();
        // The function reads the local variable, so setting isReplied to true in the loop below
        // releases the reply.
        game.Http.DelayedReplies["getAbTestList"] = () => isReplied;
        game.Await(GameDefine.ENUM_SCENE_TITLE);
        double start = Clock.Time;
        bool hasTouched = false;
        // The loop runs until half a second after the later of the two events, in steps of 0.05
        // seconds.
        while (Clock.Time < start + Math.Max(loginTime, touchTime) + 0.5)
        {
            isReplied |= Clock.Time >= start + loginTime;
            // The login is completed before a touch can follow in the same round. Otherwise, the
            // result would depend on how many frames the reply takes.
            if (isReplied)
                game.Await(static () => LoginProcessor.Instance.IsLoginCompleted);
            game.Advance(0.05);
            if (hasTouched || Clock.Time < start + touchTime)
                continue;
            hasTouched = true;
            game.Touch();
        }
        // The transition may still be running half a second after the touch, so a fade-out counts
        // as opening. With the login at 2 seconds, a touch at 2.5 is too early and one at 3.5
        // works; with the login at 12, a touch at 11 is lost.
        Assert.Equal(
            opensNextScene,
            InternalSceneTransition.IsFadeOut || SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_PROLOGUE
        );
    }

    /// <summary>Touches the screen in the frame in which the song ends.</summary>
    [Fact]
    public void The_title_opens_the_next_scene_only_once()
    {
        game.Restart();
        game.AwaitLogin();
        game.Advance(1);
        int coverId = InternalSceneTransition.CoverId;
        for (int i = 0; i < 2; i++)
            BootedGame.GetConfig<NewTitleSceneConfig>().OnClickTouchToStart();
        game.Await(GameDefine.ENUM_SCENE_PROLOGUE);
        game.Advance(3);
        // The ID grows by one with a transition, so a second one would give coverId + 2. The three
        // seconds above leave time for it to appear.
        Assert.Equal(coverId + 1, InternalSceneTransition.CoverId);
    }

    [Fact]
    public void An_idle_title_allocates_no_memory()
    {
        game.Restart();
        game.AwaitLogin();
        game.AwaitIdle();
        // The start-up work is over by now. The minimum is taken, so one round without any
        // allocation is enough.
        game.Advance(10);
        // There are several rounds, because a chat message may arrive in one of them.
        Assert.Equal(0, Enumerable.Range(0, 5).Min(_ => MeasureTenSeconds()));

        long MeasureTenSeconds()
        {
            // This counter covers the current thread and isn't lowered by a garbage collection, so
            // the difference is what was allocated in between.
            long before = GC.GetAllocatedBytesForCurrentThread();
            game.Advance(10);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    /// <summary>
    /// The unit is chosen before rounding: 1,048,575 bytes are just below 1 MB, and 1023.999 KB are
    /// rounded to "1024 KB".
    /// </summary>
    [Theory]
    [InlineData(1_023, "1023 Bytes")]
    [InlineData(1_536, "1.5 KB")]
    [InlineData(1_048_575, "1024 KB")]
    [InlineData(1_048_576, "1 MB")]
    public void Download_sizes_are_shown_in_a_suitable_unit(long bytes, string expected) =>
        Assert.Equal(expected, LoadingSceneConfig.FormatSize(bytes));

    /// <summary>The first denial restarts the game, and the second one quits it.</summary>
    [Fact]
    public void Permissions_are_requested_until_they_are_granted()
    {
        game.Restart();
        game.Device.PermissionAnswer = false;
        game.Device.DeniedPermissions.Add("android.permission.WRITE_EXTERNAL_STORAGE");
        game.Await(static () => Platform.Preferences.GetInt("PERMISSION_DENY_COUNT") == 1);
        // The scene may open before its popup, and the press below needs the popup.
        game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_PERMISSIONGUIDE && BootedGame.Popups.Length > 0
        );
        BootedGame.Message.OnClickedRight();
        game.Await(static () => Platform.Preferences.GetInt("PERMISSION_DENY_COUNT") == 2);
        game.Advance(1);
        // The only button quits the game.
        Assert.Single(BootedGame.Message.Object.FindAllInChildren<VL2ButtonDirection>());

        // The device isn't reset, so the game returns to the permission guide. Now the request is
        // granted, and the boot screen follows.
        game.Restart(resetsDevice: false);
        game.Device.PermissionAnswer = true;
        game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_PERMISSIONGUIDE && BootedGame.Popups.Length > 0
        );
        BootedGame.Message.OnClickedRight();
        game.Await(GameDefine.ENUM_SCENE_LOADING);
    }

    /// <summary>
    /// The scene is searched again at each use, so a check sees the buttons that exist at that
    /// moment.
    /// </summary>
    static IEnumerable<VL2ButtonDirection> Buttons =>
        BootedGame.GetConfig<LoadingSceneConfig>().Object.FindAllInChildren<VL2ButtonDirection>();
}
