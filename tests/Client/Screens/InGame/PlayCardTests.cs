/*
 * Plays through the cards that cover a song: pause, continue and the end of a play. Each test
 * gives the player stamina and gems, scripts the server's answer where one is needed, and begins a
 * play that it pauses or loses. Buttons are then pressed by their text, and the result is read
 * from State, from Told or from the current scene. The HTTP client and the response processor's
 * user are static, so the constructor installs this test's own and Dispose takes them away.
 */
using System.Text;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.Data.StageSubModeType;

namespace Velmora.Tests;

public sealed class PlayCardTests : IDisposable
{
    /// <summary>
    /// The game must ask the same amount, since the expected question and the balances are worked
    /// out from it.
    /// </summary>
    const int Price = 10;
    /// <summary>
    /// The outer braces and the ID are missing on purpose, because TheServerSays adds them around
    /// any answer.
    /// </summary>
    const string Refusal = "\"error\":{\"code\":\"SVC.07004\",\"message\":\"No.\"}";

    readonly InGameWorld world = new();
    readonly ScriptedHttp http = new();

    /// <summary>
    /// The world is created by its field initializer before this runs, so its player can be
    /// assigned here.
    /// </summary>
    public PlayCardTests() => (Machine.Http, WebResponseProcessor.vl2um) = (http, world.Player);

    public void Dispose()
    {
        (Machine.Http, WebResponseProcessor.vl2um) = (new ScriptedHttp(), null);
        world.Dispose();
    }

    /// <summary>
    /// The front's own list is returned, so clearing it here removes the earlier messages for later
    /// checks.
    /// </summary>
    List<string> Told => world.Front.Shown;
    string State => $"{world.Card} {world.Song.State}";

    /// <summary>
    /// Asset and stamina are both overwritten, so a call that names only one of them resets the
    /// other to its default.
    /// </summary>
    void Own(int stamina = 50, int gems = 0)
    {
        world.Player.User.SetUserAsset(
            new()
            {
                Level = 1,
                MaxStamina = 98,
                PrismPoint = gems,
            }
        );
        world.Player.User.SetUserStamina(
            new()
            {
                Stamina = stamina,
                StaminaMax = 98,
                RemainTime = 600,
            }
        );
    }

    /// <summary>
    /// The answer is put behind the command's ID, which gives {"id":N,"result":{"status":false}}
    /// for example. Refusals are sent with status 200 too, so the game has to find them in the
    /// body.
    /// </summary>
    void TheServerSays(WebProtocol command, string answer) =>
        http.Reply = _ => new HttpReply().Answer(200, Encoding.UTF8.GetBytes($"{{\"id\":{(int)command},{answer}}}"));

    /// <summary>Presses a button of the open card by its word.</summary>
    void Press(string button)
    {
        // This needs an open card. Half a second is enough for the click to act and too short for
        // a countdown to finish.
        world.Play.InGamePopup!.Button(button).OnClickTrigger();
        world.Pass(0.5);
    }

    void Pause(StageSubModeType mode)
    {
        world.Begin(mode);
        world.PressBack();
    }

    void LoseHP()
    {
        world.Begin(Quick_Normal);
        // Losing 1000 HP empties the bar at once, and the next second lets the card appear.
        world.Play.m_Program.AddHP(-1000);
        world.Pass();
    }

    [Fact]
    public void A_song_goes_on_after_three_ticks_in_the_chosen_speed()
    {
        Pause(Quick_Normal);
        float speed = world.Scene.LD!.m_SceneConfig.GetNoteSpeed();
        var card = world.Play.InGamePopup!;
        card.Object.AllBelow<VL2ButtonDirection>().Single(static one => one.IconName == "plus").OnClickTrigger();
        Press("Go on");
        // Half a second after the click the countdown is still running, so the card stays open and
        // the song stays paused.
        Assert.Equal("Pause Paused", State);
        Assert.Equal(speed + 0.5f, world.Scene.LD!.m_SceneConfig.GetNoteSpeed());
        // Together with Press and PressBack this makes 3.5 seconds, by which time the countdown is
        // over.
        world.Pass(2);
        world.PressBack(); // the key does nothing meanwhile
        Assert.Equal((" Playing", false), (State, card.Alive));
        Assert.False(InputLock.LockInputState);
    }

    [Theory]
    [InlineData(Quick_Normal, "Again Give up Go on")]
    [InlineData(Rank_Normal, "Again Give up Go on")]
    [InlineData(GhostPvp_Normal, "Give up Go on")]
    [InlineData(MainQuest_Normal, "Give up Go on")]
    [InlineData(Adventure_Normal, "Give up Go on")]
    [InlineData(LivePvp_Normal, "Give up Go on")]
    public void Only_some_plays_can_begin_again(StageSubModeType mode, string buttons)
    {
        Pause(mode);
        // Texts are sorted, so the order of the buttons on the card doesn't matter, and buttons
        // that show no text are skipped.
        Assert.Equal(
            buttons,
            string.Join(
                ' ',
                world
                    .Play.InGamePopup!.Object.AllBelow<VL2ButtonDirection>()
                    .Select(static one => one.Text)
                    .Where(static text => text != "")
                    .Order()
            )
        );
    }

    /// <summary>
    /// Five stamina pay for one try, so the first row reaches the question. Four are too few: a
    /// refill is offered after one of two purchases, and refused after both.
    /// </summary>
    [Theory]
    [InlineData(5, 0, "INGAME_RETRY: This try costs 5 stamina.")]
    [InlineData(4, 1, "BuyStaminaPopup")]
    [InlineData(4, 2, "OVER_PURCHASE_LIMIT")]
    public void To_begin_again_takes_stamina(int stamina, int bought, string told)
    {
        Own(stamina);
        // The package is limited to two purchases, and the count says how many of them are used.
        world.Player.ShopManager.ApplyUserPackageCycleList([
            new()
            {
                PackageId = 201,
                LimitCount = 2,
                Count = bought,
            },
        ]);
        Pause(Quick_Normal);
        Told.Clear();
        Press("Again");
        Assert.Equal(told, Told[^1]);
        Assert.Equal("Pause Paused", State);
    }

    [Fact]
    public void A_day_of_rank_play_that_is_over_can_t_begin_again()
    {
        // The stage's ID also becomes the ID in the stage key, which is how the play gets its day.
        world.Begin(Rank_Normal, stage: new AdventureStageBase { StageId = -1, SongId = 1 }); // the day before the first
        world.PressBack();
        Press("Again");
        Assert.Equal("GRANPRIX_RANKING_NOMORE_RETRY", Told[^1]);
    }

    /// <summary>Her deck is empty by now.</summary>
    [Fact]
    public void A_refused_new_try_leaves_the_card_as_it_was()
    {
        Own();
        Pause(Quick_Normal);
        Told.Clear();
        for (int i = 1; i < 3; i++)
        {
            Press("Again");
            world.Front.Press();
            world.Pass();
            // The list is cleared only before the loop, and each round adds the question about
            // stamina and the message about the deck. That makes 2 entries after the first round
            // and 4 after the second.
            Assert.Equal(
                (2 * i, "DECK_SETTING", "Pause Paused", false),
                (Told.Count, Told[^1], State, InputLock.LockInputState)
            );
        }
    }

    [Fact]
    public void Who_goes_away_during_the_countdown_finds_the_play_at_rest()
    {
        TheServerSays(WebProtocol.continueIngame, "\"result\":{\"status\":true}");
        // Exactly the price is enough to pay once, which starts the countdown that the next steps
        // interrupt.
        Own(gems: Price);
        LoseHP();
        Press("Go on");
        world.Front.Press();
        world.Pass();
        world.BeAway();
        // The wait is longer than the countdown, so the song would be playing by now if the
        // countdown had gone on.
        world.Pass(4);
        Assert.Equal("Pause Paused", State);
    }

    /// <summary>Her keys go to another window.</summary>
    [Fact]
    public void A_song_waits_for_a_player_who_types_elsewhere()
    {
        world.Begin(Quick_Normal);
        GameHost.Current!.TellFocused(false);
        world.Pass();
        Assert.Equal("Pause Paused", State);
        Press("Go on"); // the countdown ends without her
        world.Pass(4);
        Assert.Equal("Pause Paused", State);
        // The focus alone doesn't start the song again. The button has to be pressed once more
        // while the window has it.
        GameHost.Current.TellFocused(true);
        Press("Go on");
        world.Pass(4);
        Assert.Equal(" Playing", State);
    }

    [Fact]
    public void A_song_that_plays_itself_needs_no_keys()
    {
        // The same loss of focus pauses a normal play, so only the auto argument makes the
        // difference here.
        world.Begin(Quick_Normal, auto: true);
        GameHost.Current!.TellFocused(false);
        world.Pass();
        Assert.Equal(" Playing", State);
    }

    [Theory]
    [InlineData(GhostPvp_Normal, "Gameover")]
    [InlineData(Adventure_Normal, "Gameover")]
    [InlineData(Quick_Normal, "QUICK_PLAY")]
    [InlineData(LivePvp_Normal, "MAIN")]
    [InlineData(MainQuest_Normal, "MAINQUEST_CONFIIRM_LEAVE")]
    public void Giving_up_leads_elsewhere_in_each_mode(StageSubModeType mode, string end)
    {
        Pause(mode);
        Told.Clear();
        Press("Give up");
        world.Pass(1);
        // An empty string stands for a play that is still on its own screen. The check below then
        // takes the last message, or the card if there is none.
        string scene = SceneManager.CurrentSceneId switch
        {
            GameDefine.ENUM_SCENE_QUICK_PLAY => "QUICK_PLAY",
            GameDefine.ENUM_SCENE_MAIN => "MAIN",
            _ => "",
        };
        Assert.Equal(
            end,
            scene != "" ? scene
                : Told.Count > 0 ? Told[^1]
                : world.Card
        );
        Assert.Empty(http.Sent); // no song is lost by a word
    }

    /// <summary>Refused, lost in the reply, and paid.</summary>
    [Theory]
    [InlineData(Refusal, 30, "Continue Paused")]
    [InlineData("\"result\":{\"status\":false}", 30, "Continue Paused")]
    [InlineData("\"result\":{\"status\":true}", 20, " Playing")]
    public void HP_come_back_for_gems(string answer, int left, string state)
    {
        TheServerSays(WebProtocol.continueIngame, answer);
        // A successful payment takes 10 of the 30 gems and leaves 20. After a refusal or a false
        // status, all 30 are still there.
        Own(gems: 30);
        LoseHP();
        Press("Go on");
        Assert.Equal($"INGAME_CONTINUE: {Price} gems bring you back with full HP.", Told[^1]);
        world.Front.Press();
        // The wait spans both the server's answer and the countdown, so the paid play is running
        // again when it is checked.
        world.Pass(4);
        Assert.Equal((state, left), (State, world.Player.User.PrismPoint));
        if (left == 30)
            Press("Go on"); // the button still works
        // Told keeps both questions, so after a failure the second press must bring the count to
        // 2. A paid play asks once.
        Assert.Equal(left == 30 ? 2 : 1, Told.Count(static text => text.StartsWith("INGAME_CONTINUE")));
    }

    [Fact]
    public void Without_gems_nothing_is_sent()
    {
        // Nine gems are one short of the price, so the button must answer with a message before
        // any request is made.
        Own(gems: Price - 1);
        LoseHP();
        Press("Go on");
        Assert.Equal(("NOT_ENOUGH_PRISMPOINT", 0), (Told[^1], http.Sent.Count));
        Assert.False(InputLock.LockInputState);
    }
}
