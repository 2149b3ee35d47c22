/*
 * Plays through the deck screen of a started game, from opening it to the loading screen of a
 * play, and checks what is asked, what the server hears and which stars stand in the deck. A test
 * sets up its case, calls Open, then uses Start, or the start button with Answer, and reads
 * Line.Asked, Stars, Messages or the popups. The helpers at the end fake a duel, send a star to
 * lessons, empty the deck and work the list of stars. All tests share one fixture, and so one game
 * and one account, so a change that Open doesn't undo has to be undone by the test itself.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The way from the deck into the play, and all that can come between.</summary>
public sealed class DeckScreenTests(DeckScreen screen) : IClassFixture<DeckScreen>
{
    /// <summary>
    /// Put into Line.Answers under the name of a command, this takes the place of the server's
    /// reply.
    /// </summary>
    const string Refused = """{"error":{"code":"SVC.01032","message":"no"}}""";
    const int Mira = 1;
    const int Noa = 2;
    const int Cosmo = 103;
    const int Wren = 107;
    const int Rue = 135;
    const int Ivy = 220;

    /// <summary>
    /// The deck of the sample account by place: first TapNote, then LongNote, and FlickNote last.
    /// </summary>
    static string First => $"{Mira} {Noa} {Ivy} {Rue}";

    [Theory]
    [InlineData(false, "setCharacterDeckInfo getJudgment quickPreview")]
    [InlineData(true, "setCharacterDeckInfo getJudgment getQuickUserPattern quickPreview")]
    public void A_quick_play_begins(bool isAuto, string asked)
    {
        screen.Open(stage: 11, isAuto: isAuto);
        screen.Start("quickPreview");
        screen.Await(GameDefine.ENUM_SCENE_INGAME_LOADING);
        // Start clears the list before it presses the button, so the requests made by Open don't
        // count here. Playing by itself adds getQuickUserPattern just before the preview.
        Assert.Equal(asked, string.Join(' ', screen.Line.Asked));
        // 0 is only the fallback for a missing entry, so the check needs a 1 that was really
        // stored.
        Assert.Equal(1, Machine.Preferences.GetInt("GOTOINGAME", 0));
    }

    /// <summary>
    /// Whatever was chosen on the box that is closed now. While it loads, both players show their decks.
    /// </summary>
    [Fact]
    public void A_duel_is_played_by_hand()
    {
        // ChooseDuel is an argument, so it runs before Open does anything: the duel is already
        // selected when the scene opens. The box is ticked for this very stage, yet the requests
        // below contain no getQuickUserPattern.
        screen.Open(StageModeType.GhostPvp, ChooseDuel(), isAuto: true);
        // This has to follow Open, which begins with a reset of the line. The duel was only handed
        // to the client's manager, so the reply to its preview is made up too.
        screen.Line.Answers["pvpPreview"] = """{"result":{}}""";
        screen.Start("pvpPreview");
        screen.Await(GameDefine.ENUM_SCENE_INGAME_LOADING);
        Assert.Equal("setCharacterDeckInfo getJudgment pvpPreview", string.Join(' ', screen.Line.Asked));
        // Lumi is the player of the account, Theo the nickname that ChooseDuel gives the opponent.
        // Finding both shows that a frame was filled for each side.
        string[] words =
        [
            .. WidgetScreen
                .Inst.CameraTrans.AllBelow<UserPVPDeckFrame>()
                .SelectMany(static deck => deck.Object.AllBelow<Label>())
                .Select(static label => label.Text),
        ];
        Assert.Contains("Lumi", words);
        Assert.Contains("Theo", words);
    }

    /// <summary>The player is still here, nothing is locked, and the next try leads on.</summary>
    [Theory]
    [InlineData("setCharacterDeckInfo")]
    [InlineData("getJudgment")]
    [InlineData("getQuickUserPattern")]
    [InlineData("quickPreview")]
    public void A_refused_request_ends_the_way(string refused)
    {
        // Only a play that runs by itself sends getQuickUserPattern; without isAuto that case
        // would wait for a request that never comes.
        screen.Open(stage: 11, isAuto: true);
        screen.Line.Answers[refused] = Refused;
        screen.Start(refused);
        // The refused request is the last one, so nothing later in the chain was sent after it.
        Assert.Equal(refused, screen.Line.Asked[^1]);
        screen.Answer();
        Assert.Equal(
            (GameDefine.ENUM_SCENE_STAR_DECK_SETTING, false),
            (SceneManager.CurrentSceneId, InputLock.LockInputState)
        );
        // The refusal isn't removed before this second try, so the test relies on a replaced
        // answer serving one request only.
        screen.Start("quickPreview");
        screen.Await(GameDefine.ENUM_SCENE_INGAME_LOADING);
    }

    [Fact]
    public void A_leader_without_a_skill_is_asked_about()
    {
        screen.Open();
        // The skill is changed on the live object that the game reads, which is why the old value
        // is kept and put back in the finally block.
        var skill = screen.Decks.GetDeckCharacter(StatType.TapNote)!.CharacterData!.SkillData!.SkillBase;
        var before = skill.LeaderSkillPossible;
        skill.LeaderSkillPossible = new(false);
        try
        {
            // Start would wait for a request, but here a question comes first and nothing is sent,
            // so the button is pressed directly.
            screen.Deck.EventGameStartButton();
            screen.Pass();
            screen.Answer(yes: false);
            // A no leaves the player on the deck screen with no request sent. Open emptied the
            // list at its end, so it holds only what came after.
            Assert.Equal(
                ("", GameDefine.ENUM_SCENE_STAR_DECK_SETTING),
                (string.Join(' ', screen.Line.Asked), SceneManager.CurrentSceneId)
            );
            screen.Deck.EventGameStartButton();
            screen.Pass();
            screen.Answer();
            screen.Await(GameDefine.ENUM_SCENE_INGAME_LOADING);
        }
        finally
        {
            skill.LeaderSkillPossible = before;
        }
    }

    /// <summary>Her skill is one for songs, and does less in duels.</summary>
    [Theory]
    [InlineData(StageModeType.Quick)]
    [InlineData(StageModeType.GhostPvp)]
    public void The_deck_tells_what_its_leader_does_in_this_play(StageModeType mode)
    {
        // A duel needs a selected opponent and the number of its stage, which ChooseDuel supplies.
        if (mode == StageModeType.GhostPvp)
            screen.Open(mode, ChooseDuel());
        else
            screen.Open();
        var leader = screen.Decks.GetDeckCharacter(StatType.TapNote)!.CharacterData!;
        // The expected number is calculated for the mode and the leader's level, so a screen that
        // showed the value of another mode would fail where the two differ.
        Assert.Contains(
            screen.Deck.Words(),
            words =>
                words.Contains($"score {leader.SkillData!.GetLeaderEffect(mode, leader.GetSkillLevel()).Value}% more")
        );
    }

    [Fact]
    public void An_empty_deck_is_filled_and_played()
    {
        screen.Open();
        Empty();
        screen.Deck.EventGameStartButton();
        screen.Pass();
        // One yes does both: it fills the four places and goes on to the play, without a second
        // press of the button.
        screen.Answer();
        screen.Await(GameDefine.ENUM_SCENE_INGAME_LOADING);
        Assert.Equal((true, StatType.TapNote), (screen.Decks.GetDeck().IsFull, screen.Decks.GetLeaderType()));
    }

    /// <summary>Whatever stood open closes, and its answer starts nothing any more.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_season_ends(bool isTraining)
    {
        // Two different boxes can be open when the season ends: the one about Mira's lessons,
        // which is there as soon as the screen opens, or the one that start brings up for an empty
        // deck.
        int duel = ChooseDuel();
        if (isTraining)
            TeachMira(until: "2036-01-01 00:00:00");
        try
        {
            screen.Open(StageModeType.GhostPvp, duel);
            if (!isTraining)
            {
                Empty();
                screen.Deck.EventGameStartButton();
                screen.Pass();
            }
            string before = screen.Stars;
            Assert.Single(BootedGame.Popups);
            // ChooseDuel gave the season a CalTime of 6000. With 2 it runs out during the 5
            // seconds that pass next.
            DeckScreen.Player.GhostPVPManager.ReceivePvpInfo(
                new()
                {
                    IsOpen = true,
                    CalTime = 2,
                    EndTime = 9000,
                }
            );
            screen.Pass(5);
            Assert.Equal("The duels are over", DeckScreen.Messages);
            // The replaced box must not act while it closes: no request is sent, the empty deck
            // isn't filled and Mira isn't taken out.
            Assert.Equal(("", before), (string.Join(' ', screen.Line.Asked), screen.Stars));
            screen.Answer();
            screen.Await(GameDefine.ENUM_SCENE_MAIN);
        }
        finally
        {
            // The account is shared, so lessons left running would bring up their box in other
            // tests.
            TeachMira(until: "0");
        }
    }

    [Fact]
    public void A_star_who_takes_lessons_leaves_the_deck()
    {
        TeachMira(until: "2036-01-01 00:00:00");
        screen.Open();
        // Mira is still in her place while the box is open; only the answer takes her out. The
        // lead then goes to LongNote, the next place with a star.
        Assert.Equal(First, screen.Stars);
        screen.Answer();
        Assert.Equal(
            (null, StatType.LongNote),
            (screen.Decks.GetDeckCharacter(StatType.TapNote), screen.Decks.GetLeaderType())
        );
        TeachMira(until: "0");
    }

    /// <summary>The server's deck may have a star where she isn't at her best.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_star_moves_to_her_own_place_if_the_player_says_so(bool yes)
    {
        screen.Open();
        var wren = screen
            .Deck.GetCharacterList()
            .First(static item => item.CharacterData!.UserCharacter.CharacterId == Wren);
        // Wren takes Noa's place here, so she is already in the deck when she is chosen for
        // TapNote.
        screen.Deck.SetDeckEditSlot(StatType.LongNote, wren);
        var popup = Choose(StatType.TapNote, Wren);
        Press(popup);
        screen.Answer(yes);
        // With yes she moves and leaves LongNote empty: 107 0 220 135. With no both stay where
        // they were: 1 107 220 135. The list closes only after a yes, hence 0 or 1 open popups.
        Assert.Equal(yes ? $"{Wren} 0 {Ivy} {Rue}" : $"{Mira} {Wren} {Ivy} {Rue}", screen.Stars);
        Assert.Equal(yes ? 0 : 1, BootedGame.Popups.Length);
    }

    [Fact]
    public void A_star_is_chosen_for_a_place()
    {
        screen.Open();
        Assert.Equal(First, screen.Stars);
        var popup = Choose(StatType.TapNote, Cosmo);
        Press(popup);
        Assert.Equal($"{Cosmo} {Noa} {Ivy} {Rue}", screen.Stars);
        // Nobody needs no press of Choose: the click alone empties the place and closes the list.
        popup = Choose(StatType.LongNote, 0);
        Assert.Equal(($"{Cosmo} 0 {Ivy} {Rue}", false), (screen.Stars, popup.Alive));
        Assert.Equal("", string.Join(' ', screen.Line.Asked)); // the server hears of it with the start
    }

    [Fact]
    public void Stars_of_the_song_s_element_come_first_or_last()
    {
        screen.Open();
        var popup = Choose(StatType.TapNote, Mira);
        var order = popup.Object.Below<DropDown>()!;
        order.Set(order.Items[2]);
        screen.Pass();
        // The entry for nobody stays in front in both directions; only the stars behind it are
        // turned round.
        Assert.Equal([0, Mira, Cosmo, Wren], Listed());
        popup
            .Object.AllBelow<Icon>()
            .Last(static icon => icon.Name == "down")
            .Object.Above<Trigger>()!
            .Clicked.Run(popup);
        screen.Pass();
        Assert.Equal([0, Wren, Cosmo, Mira], Listed());
        // The order is remembered for the player, so the first one is put back for the tests that
        // follow.
        order.Set(order.Items[0]);

        // Slots are sorted by their index because their place in the object tree needn't be their
        // place in the list.
        int[] Listed() =>
            [
                .. popup
                    .Object.AllBelow<ReuseCharacterSlot>()
                    .OrderBy(static slot => slot.Index)
                    .Take(4)
                    .Select(static slot => slot.GetData()!.CharacterData?.UserCharacter.CharacterId ?? 0),
            ];
    }

    /// <summary>After a reset, or with an account from another machine, somebody else plays on.</summary>
    [Fact]
    public void Each_player_has_an_order_of_her_own()
    {
        screen.Open();
        var order = Order();
        order.Set(order.Items[1]);
        // Switches the stored settings to another player's number. Her order is the first, 0,
        // although Lumi has just chosen 1; back under Lumi's own number the 1 is found again.
        UserPrefsWrap.InitUserPrefsWrap(7);
        int others = Order().Index;
        UserPrefsWrap.InitUserPrefsWrap(ClientAuthInfo.Instance.Guid);
        Assert.Equal((0, 1), (others, Order().Index));

        // Closes what is open and builds a new list, so the index comes from the stored setting
        // and not from a control that still remembers the choice.
        DropDown Order()
        {
            foreach (var popup in BootedGame.Popups)
                popup.Close();
            screen.Pass();
            return Choose(StatType.TapNote, Mira).Object.Below<DropDown>()!;
        }
    }

    [Fact]
    public void A_deck_is_put_aside_and_taken_again()
    {
        screen.Open();
        screen.Deck.OnClickPreset();
        screen.Pass();
        // Rows count from 0 and presets from 1, so this row belongs to preset 2.
        var row = Rows[1];
        row.Object.Below<TextInput>()!.Text = "Evening";
        Press(row, "Save");
        Assert.Equal(
            ("Evening", StatType.TapNote),
            (screen.Decks.GetPresetData(2)!.PresetName, screen.Decks.GetPresetData(2)!.LeaderType)
        );

        // Without Mira the deck differs from the saved one, so a refused save that still changed
        // the preset would show below.
        screen.Deck.SetDeckEditSlot(StatType.TapNote, null);
        screen.Line.Answers["setPreset"] = Refused;
        Press(row, "Save");
        screen.Answer();
        Assert.Equal(
            (Mira, "Evening"),
            (
                screen.Decks.GetPresetData(2)!.Deck[0]!.CharacterData!.UserCharacter.CharacterId,
                row.Object.Below<TextInput>()!.Text
            )
        );

        // Loading brings back Mira and her lead, though her place was empty a moment ago.
        Press(row, "Load");
        Assert.Equal((First, StatType.TapNote), (screen.Stars, screen.Decks.GetLeaderType()));
    }

    /// <summary>The number of its stage.</summary>
    static int ChooseDuel()
    {
        // Hands the client's manager an open season and a list with one duel, as if the server had
        // sent them, and selects that duel. The stage number is made from the normal type and 1,
        // the duel's sequence.
        var duels = DeckScreen.Player.GhostPVPManager;
        duels.ReceivePvpInfo(
            new()
            {
                IsOpen = true,
                CalTime = 6000,
                EndTime = 9000,
            }
        );
        var duel = new PvpMatchInfo
        {
            Sequence = 1,
            SongId = 1,
            Difficulty = StageDifficulty.SD_HARD,
            Nickname = "Theo",
        };
        duels.ReceivePvpMatchList(new() { MatchList = [duel] });
        duels.SelectMatchItem(duel);
        return VLUGhostPVPManager.MakeCid(VLUGhostPVPManager.PVPStageType.Normal, 1);
    }

    static void TeachMira(string until)
    {
        // The end of the lessons is set by inventory ID, so the star is looked up by her character
        // ID first. A date far ahead starts lessons, "0" ends them.
        var stars = DeckScreen.Player.CharacterManager;
        stars.SetTrainingEndDate(
            stars
                .GetCharacterList()
                .First(static star => star.UserCharacter.CharacterId == Mira)
                .UserCharacter.CharacterInvenId,
            until
        );
    }

    void Empty()
    {
        // MaxStatType is the bound and not a place. This changes the deck on the screen only; no
        // request goes out.
        for (var place = StatType.TapNote; place < StatType.MaxStatType; place++)
            screen.Deck.SetDeckEditSlot(place, null);
    }

    static StarDeckPresetSlot[] Rows => [.. WidgetScreen.Inst.CameraTrans.AllBelow<StarDeckPresetSlot>()];

    /// <summary>Clicks a star in the list for a place; 0 is nobody.</summary>
    StarDeckEditPopup2 Choose(StatType place, int star)
    {
        // Opens the list directly instead of clicking a place on the screen. The first pause lets
        // the slots fill before one is searched; a star who isn't listed makes First throw. The
        // choice of a star still needs Press.
        var popup = Popup.CreatePopup<StarDeckEditPopup2>();
        popup.Initialize(new StarDeckEditPopupParam { ParentSceneConfig = screen.Deck, NoteType = place });
        screen.Deck.ScenePopupTrack.Show(popup);
        screen.Pass();
        popup
            .Object.AllBelow<ReuseCharacterSlot>()
            .First(slot => (slot.GetData()?.CharacterData?.UserCharacter.CharacterId ?? 0) == star)
            .OnClick();
        screen.Pass();
        return popup;
    }

    void Press(Component on, string button = "Choose")
    {
        // Waits until no request is running, so a save has its reply, or its refusal, before the
        // test goes on.
        on.Button(button).OnClickTrigger();
        screen.Await(static () => !WebRequest2.webNetwork.IsActive);
        screen.Pass();
    }
}
