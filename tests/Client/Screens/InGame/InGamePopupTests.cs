/*
 * Drives the popups of a running play through their buttons and checks the song, the player's
 * balance and the requests sent. A test sets the balance and the scripted server reply first, then
 * starts a play and pauses it or drains its HP, and then presses buttons by their text. Most
 * outcomes are read from State, which joins the open popup and the song state, and from
 * ShownPopups, which records what the headless UI was asked to show. Countdowns and replies
 * progress only while the fixture steps the host.
 */
using System.Text;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.Data.StageSubModeType;

namespace Velmora.Tests;

public sealed class InGamePopupTests : IDisposable
{
    /// <summary>
    /// This has to equal the price that the game asks, because it appears in the expected
    /// confirmation text and in the gem balances.
    /// </summary>
    const int Price = 10;
    /// <summary>
    /// With two dollar signs, single braces are literal and double braces insert the code. The text
    /// is only a part of a JSON object, which SetReply completes.
    /// </summary>
    const string ErrorReply = $$""" "error":{"code":"{{ErrorCodes.NotAvailable}}","message":"No."} """;

    readonly InGameFixture fixture = new();
    readonly ScriptedHttp http = new();

    /// <summary>
    /// Field initializers run before this body, so the player already exists when it is handed to
    /// the response processor.
    /// </summary>
    public InGamePopupTests()
    {
        Platform.Http = http;
        WebResponseProcessor.vl2um = fixture.Player;
    }

    /// <summary>
    /// The static HTTP client and user are replaced first, so nothing refers to this test's objects
    /// once the fixture is gone.
    /// </summary>
    public void Dispose()
    {
        Platform.Http = new ScriptedHttp();
        WebResponseProcessor.vl2um = null;
        fixture.Dispose();
    }

    /// <summary>
    /// This is the list of the UI itself, so clearing it forgets the earlier popups and its last
    /// entry is the newest one.
    /// </summary>
    List<string> ShownPopups => fixture.UI.Shown;

    /// <summary>The name of the open popup, if any, and the state of the song, separated by a space.</summary>
    string State => $"{fixture.PopupName} {fixture.Song.State}";

    /// <summary>
    /// Both records are replaced as a whole, so an omitted argument sets its default: a call with
    /// only gems also sets stamina to 50.
    /// </summary>
    void SetBalance(int stamina = 50, int gems = 0)
    {
        fixture.Player.User.SetUserAsset(
            new()
            {
                Level = 1,
                MaxStamina = 98,
                PrismPoint = gems,
            }
        );
        fixture.Player.User.SetUserStamina(
            new()
            {
                Stamina = stamina,
                StaminaMax = 98,
                RemainTime = 600,
            }
        );
    }

    /// <summary>
    /// The same reply answers any request, with the ID of the given command in front:
    /// {"id":N,"result":{"status":true}}. The HTTP status is 200 even for an error, so a rejection
    /// is visible only in the body.
    /// </summary>
    void SetReply(WebProtocol command, string reply) =>
        http.Reply = _ =>
            new HttpResponse().Complete(200, Encoding.UTF8.GetBytes($"{{\"id\":{(int)command},{reply}}}"));

    /// <summary>Presses the button of the open popup that has this text.</summary>
    void Press(string button)
    {
        // A popup has to be open here. The half second afterwards lets the click take effect but
        // is shorter than the countdown.
        fixture.Play.InGamePopup!.FindButton(button).OnClickTrigger();
        fixture.Advance(0.5);
    }

    void StartAndPause(StageSubModeType mode)
    {
        fixture.Start(mode);
        fixture.PressBack();
    }

    void StartAndLoseHP()
    {
        fixture.Start(Quick_Normal);
        // The loss is far larger than the HP of a play, and the second that follows gives the
        // popup time to open.
        fixture.Play.m_Program.AddHP(-1000);
        fixture.Advance();
    }

    [Fact]
    public void The_song_continues_after_a_countdown_with_the_selected_note_speed()
    {
        StartAndPause(Quick_Normal);
        // The speed is read before the plus button is pressed, so the later comparison shows the
        // change made by a single press.
        float speed = fixture.Scene.LD!.m_SceneConfig.GetNoteSpeed();
        var popup = fixture.Play.InGamePopup!;
        popup
            .Object.FindAllInChildren<VL2ButtonDirection>()
            .Single(static button => button.IconName == "plus")
            .OnClickTrigger();
        Press("Go on");
        Assert.Equal("Pause Paused", State);
        Assert.Equal(speed + 0.25f, fixture.Scene.LD!.m_SceneConfig.GetNoteSpeed());
        // With the half second in Press and the second in PressBack, 3.5 seconds pass in all,
        // enough for the countdown to end.
        fixture.Advance(2);
        // The back key has no effect during the countdown.
        fixture.PressBack();
        // Without a popup the name is empty, so the state begins with a space. The old popup
        // object must be gone too, not just closing.
        Assert.Equal((" Playing", false), (State, popup.IsAlive));
        Assert.False(InputLock.LockInputState);
    }

    [Theory]
    [InlineData(Quick_Normal, "Again Give up Go on")]
    [InlineData(Rank_Normal, "Again Give up Go on")]
    [InlineData(GhostPvp_Normal, "Give up Go on")]
    [InlineData(MainQuest_Normal, "Give up Go on")]
    [InlineData(Adventure_Normal, "Give up Go on")]
    [InlineData(LivePvp_Normal, "Give up Go on")]
    public void The_pause_menu_offers_a_restart_only_in_some_modes(StageSubModeType mode, string buttons)
    {
        StartAndPause(mode);
        // Buttons without text, such as those with only an icon, are left out. Sorting makes the
        // result independent of the layout.
        var texts = fixture
            .Play.InGamePopup!.Object.FindAllInChildren<VL2ButtonDirection>()
            .Select(static button => button.Text)
            .Where(static text => text != "");
        Assert.Equal(buttons, string.Join(' ', texts.Order()));
    }

    /// <summary>
    /// A try costs 5 stamina. With 5 the player is asked to confirm, and with 4 a refill is offered
    /// if one of the two purchases is left. After two purchases, only the limit is reported.
    /// </summary>
    [Theory]
    [InlineData(5, 0, "INGAME_RETRY: This try costs 5 stamina.")]
    [InlineData(4, 1, "BuyStaminaPopup")]
    [InlineData(4, 2, "OVER_PURCHASE_LIMIT")]
    public void A_restart_costs_stamina(int stamina, int boughtCount, string popup)
    {
        const int staminaRefill = 201;
        SetBalance(stamina);
        fixture.Player.ShopManager.ApplyUserPackageCycleList([
            new()
            {
                PackageId = staminaRefill,
                LimitCount = 2,
                Count = boughtCount,
            },
        ]);
        StartAndPause(Quick_Normal);
        ShownPopups.Clear();
        Press("Again");
        Assert.Equal(popup, ShownPopups[^1]);
        Assert.Equal("Pause Paused", State);
    }

    [Fact]
    public void A_rank_play_cannot_be_restarted_after_its_day_has_ended()
    {
        // The ID stands for the day before the first one.
        fixture.Start(Rank_Normal, stage: new AdventureStageBase { StageId = -1, SongId = 1 });
        // StartAndPause takes no stage, so the play is started and paused in two steps here.
        fixture.PressBack();
        Press("Again");
        Assert.Equal("GRANPRIX_RANKING_NOMORE_RETRY", ShownPopups[^1]);
    }

    /// <summary>The request is rejected because the deck is empty.</summary>
    [Fact]
    public void The_pause_menu_stays_usable_after_a_rejected_restart()
    {
        SetBalance();
        StartAndPause(Quick_Normal);
        // The second attempt shows that the first one left neither a locked input nor a dead
        // button behind.
        for (int attempt = 0; attempt < 2; attempt++)
        {
            ShownPopups.Clear();
            Press("Again");
            fixture.UI.Accept();
            fixture.Advance();
            Assert.Equal(["INGAME_RETRY: This try costs 5 stamina.", "DECK_SETTING"], ShownPopups);
            Assert.Equal(("Pause Paused", false), (State, InputLock.LockInputState));
        }
    }

    [Fact]
    public void The_song_stays_paused_if_the_player_leaves_the_game_during_the_countdown()
    {
        SetReply(WebProtocol.continueIngame, "\"result\":{\"status\":true}");
        // The balance covers exactly one payment, so the request is accepted and the countdown
        // begins before the game is suspended.
        SetBalance(gems: Price);
        StartAndLoseHP();
        Press("Go on");
        fixture.UI.Accept();
        fixture.Advance();
        fixture.SuspendAndResume();
        // Four seconds are longer than the countdown, so a countdown that survived the suspension
        // would have restarted the song by now.
        fixture.Advance(4);
        Assert.Equal("Pause Paused", State);
    }

    [Fact]
    public void The_song_pauses_while_the_window_has_no_focus()
    {
        fixture.Start(Quick_Normal);
        GameHost.Current!.NotifyFocused(false);
        fixture.Advance();
        Assert.Equal("Pause Paused", State);
        // The countdown ends while the window still has no focus.
        Press("Go on");
        fixture.Advance(4);
        Assert.Equal("Pause Paused", State);
        // Regaining the focus does not resume the song by itself, so the button has to be pressed
        // again.
        GameHost.Current.NotifyFocused(true);
        Press("Go on");
        fixture.Advance(4);
        Assert.Equal(" Playing", State);
    }

    [Fact]
    public void Automatic_plays_continue_while_the_window_has_no_focus()
    {
        // An automatic play needs no keys from the player, so losing the focus opens no popup.
        fixture.Start(Quick_Normal, auto: true);
        GameHost.Current!.NotifyFocused(false);
        fixture.Advance();
        Assert.Equal(" Playing", State);
    }

    [Theory]
    [InlineData(GhostPvp_Normal, "Gameover")]
    [InlineData(Adventure_Normal, "Gameover")]
    [InlineData(Quick_Normal, "QUICK_PLAY")]
    [InlineData(LivePvp_Normal, "MAIN")]
    [InlineData(MainQuest_Normal, "MAINQUEST_CONFIIRM_LEAVE")]
    public void Giving_up_has_a_different_result_in_each_mode(StageSubModeType mode, string expected)
    {
        StartAndPause(mode);
        ShownPopups.Clear();
        Press("Give up");
        fixture.Advance(1);
        // A change of scene counts first, then the last popup shown by the UI, and then the popup
        // of the play itself. Gameover is found only in the last way, because it is the name of a
        // popup class.
        string actual = SceneManager.CurrentSceneId switch
        {
            GameDefine.ENUM_SCENE_QUICK_PLAY => "QUICK_PLAY",
            GameDefine.ENUM_SCENE_MAIN => "MAIN",
            _ when ShownPopups.Count > 0 => ShownPopups[^1],
            _ => fixture.PopupName,
        };
        Assert.Equal(expected, actual);
        // Only the game-over popup would report a lost play.
        Assert.Empty(http.Sent);
    }

    /// <summary>The server rejects the request, reports a failure, or accepts the payment.</summary>
    [Theory]
    [InlineData(ErrorReply, 30, "Continue Paused")]
    [InlineData("\"result\":{\"status\":false}", 30, "Continue Paused")]
    [InlineData("\"result\":{\"status\":true}", 20, " Playing")]
    public void The_player_can_pay_gems_to_restore_HP(string reply, int remainingGems, string state)
    {
        // The player starts with 30 gems. Only the reply with a true status takes 10 of them and
        // leaves 20, and the two failures leave the balance as it was.
        SetReply(WebProtocol.continueIngame, reply);
        SetBalance(gems: 30);
        StartAndLoseHP();
        Press("Go on");
        Assert.Equal($"INGAME_CONTINUE: {Price} gems bring you back with full HP.", ShownPopups[^1]);
        fixture.UI.Accept();
        // Four seconds cover the reply and the countdown after it, so a successful payment ends
        // with a playing song.
        fixture.Advance(4);
        Assert.Equal((state, remainingGems), (State, fixture.Player.User.PrismPoint));
        // After a failure, the button still works.
        bool hasFailed = remainingGems == 30;
        if (hasFailed)
            Press("Go on");
        // The list isn't cleared in this test, so a working button adds a second confirmation
        // after a failure, while a success leaves one.
        int confirmations = ShownPopups.Count(static text => text.StartsWith("INGAME_CONTINUE"));
        Assert.Equal(hasFailed ? 2 : 1, confirmations);
    }

    [Fact]
    public void No_request_is_sent_if_the_player_has_too_few_gems()
    {
        // One gem below the price is the highest balance that must be turned down, so this checks
        // the limit itself.
        SetBalance(gems: Price - 1);
        StartAndLoseHP();
        Press("Go on");
        Assert.Equal(("NOT_ENOUGH_PRISMPOINT", 0), (ShownPopups[^1], http.Sent.Count));
        Assert.False(InputLock.LockInputState);
    }
}
