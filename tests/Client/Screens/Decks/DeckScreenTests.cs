/*
 * Drives the deck screen of a running game from its opening to the loading screen of a play, and
 * checks the commands sent, the stars in the slots and the popups on the way. The tests open the
 * screen through the fixture, act on the deck scene, and let game time pass before they look at a
 * result. xUnit hands the same fixture to all tests of the class, so training dates and skill data
 * changed by a test are set back within it. Duels need an opponent, which has to be selected
 * before the screen opens.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests the deck screen and the start of a play.</summary>
public sealed class DeckScreenTests(DeckScreenFixture screen) : IClassFixture<DeckScreenFixture>
{
    /// <summary>An error for which the game shows a message, after which the player can continue.</summary>
    const string ErrorWithMessage = ErrorCodes.InvalidNickname;

    // IDs of stars of the sample account.
    const int Mira = 1;
    const int Noa = 2;
    /// <summary>
    /// Cosmo and Wren are not in the initial deck, so a test can put them into a slot without
    /// taking them from another one.
    /// </summary>
    const int Cosmo = 103;
    const int Wren = 107;
    const int Rue = 135;
    const int Ivy = 220;

    /// <summary>
    /// The order is that of the slots: Mira for tap notes, Noa for long notes, Ivy for slide notes,
    /// then Rue. An empty slot appears as 0 in such a text.
    /// </summary>
    static string InitialStars => $"{Mira} {Noa} {Ivy} {Rue}";

    /// <summary>
    /// Automatic play needs one more command, which has to come before the preview. The commands
    /// are compared as one joined text, so a missing, additional or misplaced command fails the
    /// test.
    /// </summary>
    [Theory]
    [InlineData(false, "setCharacterDeckInfo getJudgment quickPreview")]
    [InlineData(true, "setCharacterDeckInfo getJudgment getQuickUserPattern quickPreview")]
    public void The_start_button_starts_a_quick_play(bool isAuto, string commands)
    {
        screen.Open(stage: 11, isAuto: isAuto);
        screen.Start("quickPreview");
        screen.AwaitLoadingScreen();
        Assert.Equal(commands, string.Join(' ', screen.Connection.SentCommands));
        // The default of 0 makes the check fail if the start has not stored the value at all.
        Assert.Equal(1, Platform.Preferences.GetInt("GOTOINGAME", 0));
    }

    /// <summary>
    /// The setting for automatic play has no effect in duels. The loading screen shows the decks of both players.
    /// </summary>
    [Fact]
    public void A_duel_is_never_played_automatically()
    {
        // The argument is evaluated before the call, so the opponent is already selected when the
        // screen opens.
        screen.Open(StageModeType.GhostPvp, SelectDuel(), isAuto: true);
        // The result is empty, so the names that are checked below cannot come from this answer.
        // "Theo" is the nickname that SelectDuel gives to the opponent.
        screen.Connection.Replies["pvpPreview"] = """{"result":{}}""";
        screen.Start("pvpPreview");
        screen.AwaitLoadingScreen();
        Assert.Equal("setCharacterDeckInfo getJudgment pvpPreview", string.Join(' ', screen.Connection.SentCommands));
        // The labels of all deck frames end up in one list. The checks therefore show that both
        // names are visible, but not in which frame.
        string[] texts =
        [
            .. WidgetScreen
                .Inst.CameraTrans.FindAllInChildren<UserPVPDeckFrame>()
                .SelectMany(static deck => deck.Object.FindAllInChildren<Label>())
                .Select(static label => label.Text),
        ];
        Assert.Contains("Lumi", texts);
        Assert.Contains("Theo", texts);
    }

    /// <summary>The player stays on the deck screen, input is not locked, and the next attempt succeeds.</summary>
    [Theory]
    [InlineData("setCharacterDeckInfo")]
    [InlineData("getJudgment")]
    [InlineData("getQuickUserPattern")]
    [InlineData("quickPreview")]
    public void A_rejected_request_stops_the_start_of_a_play(string command)
    {
        // Automatic play is on because getQuickUserPattern, one of the tested commands, is not
        // sent without it.
        screen.Open(stage: 11, isAuto: true);
        // A replaced reply serves a single request. It is not removed here, and yet the second
        // start below gets through the same command.
        screen.Connection.Replies[command] = ErrorWithMessage;
        screen.Start(command);
        // The rejected command must be the last one, which proves that the sequence stopped there
        // and did not go on to the next request.
        Assert.Equal(command, screen.Connection.SentCommands[^1]);
        screen.Answer();
        Assert.Equal(
            (GameDefine.ENUM_SCENE_STAR_DECK_SETTING, false),
            (SceneManager.CurrentSceneId, InputLock.LockInputState)
        );
        screen.Start("quickPreview");
        screen.AwaitLoadingScreen();
    }

    /// <summary>
    /// The start is attempted twice: a "no" must leave everything as it was, and a "yes" must lead
    /// to the loading screen.
    /// </summary>
    [Fact]
    public void A_leader_without_a_leader_skill_has_to_be_confirmed()
    {
        screen.Open();
        // The star in the slot for tap notes leads the initial deck, so it is her skill that
        // decides whether the question appears.
        var skill = screen.Decks.GetDeckCharacter(StatType.TapNote)!.CharacterData!.SkillData!.SkillBase;
        var previousValue = skill.LeaderSkillPossible;
        skill.LeaderSkillPossible = new(false);
        try
        {
            // The button is pressed directly, because the start is expected to stop at a question
            // before any command is sent.
            screen.Deck.EventGameStartButton();
            screen.Advance();
            screen.Answer(yes: false);
            // The empty text stands for no commands at all: after a "no", not even
            // setCharacterDeckInfo may have been sent.
            Assert.Equal(
                ("", GameDefine.ENUM_SCENE_STAR_DECK_SETTING),
                (string.Join(' ', screen.Connection.SentCommands), SceneManager.CurrentSceneId)
            );
            screen.Deck.EventGameStartButton();
            screen.Advance();
            screen.Answer();
            screen.AwaitLoadingScreen();
        }
        finally
        {
            // This also runs after a failed check, so that later tests find the skill unchanged.
            skill.LeaderSkillPossible = previousValue;
        }
    }

    /// <summary>The leader skill of this star has a larger effect in quick plays than in duels.</summary>
    [Theory]
    [InlineData(StageModeType.Quick)]
    [InlineData(StageModeType.GhostPvp)]
    public void The_leader_skill_is_described_with_its_effect_in_the_current_mode(StageModeType mode)
    {
        if (mode == StageModeType.GhostPvp)
            screen.Open(mode, SelectDuel());
        else
            screen.Open();
        var leader = screen.Decks.GetDeckCharacter(StatType.TapNote)!.CharacterData!;
        // The number is computed for the mode and the level of the star, so the test does not
        // depend on fixed game data. The words around it prevent partial matches: an effect of 5
        // is not found in "score 15% more".
        Assert.Contains(
            screen.Deck.GetTexts(),
            text =>
                text.Contains($"score {leader.SkillData!.GetLeaderEffect(mode, leader.GetSkillLevel()).Value}% more")
        );
    }

    [Fact]
    public void An_empty_deck_is_filled_automatically_before_the_play()
    {
        // With all slots empty, the start button asks a question first. Confirming it fills the
        // deck and continues with the start, so the button is not pressed again.
        screen.Open();
        ClearDeck();
        screen.Deck.EventGameStartButton();
        screen.Advance();
        screen.Answer();
        screen.AwaitLoadingScreen();
        Assert.Equal((true, StatType.TapNote), (screen.Decks.GetDeck().IsFull, screen.Decks.GetLeaderType()));
    }

    /// <summary>The open popup closes, and its callback has no effect any more.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_end_of_a_contest_closes_the_deck_screen(bool isTraining)
    {
        // Each case has its own popup open when the contest ends. With training, it is the message
        // that appears on opening because Mira is away. Otherwise it is the question about the
        // empty deck, which the start button brings up.
        int duel = SelectDuel();
        if (isTraining)
            SetTrainingEnd(until: "2036-01-01 00:00:00", Mira);
        try
        {
            screen.Open(StageModeType.GhostPvp, duel);
            if (!isTraining)
            {
                ClearDeck();
                screen.Deck.EventGameStartButton();
                screen.Advance();
            }
            // The stars are noted while the popup is still open. Its callback would change them,
            // by removing Mira in one case and by filling the empty slots in the other.
            string starsBefore = screen.Stars;
            Assert.Single(BootedGame.Popups);
            // The contest is still open in this answer, but CalTime is only 2, compared to 6000 in
            // SelectDuel. Advancing by 5 goes past it, so the contest ends while the popup is
            // open.
            DeckScreenFixture.Player.GhostPVPManager.ReceivePvpInfo(
                new()
                {
                    IsOpen = true,
                    CalTime = 2,
                    EndTime = 9000,
                }
            );
            screen.Advance(5);
            Assert.Equal("The duels are over", DeckScreenFixture.Messages);
            // Unchanged stars and an empty list of commands show that the callback of the closed
            // popup did not run.
            Assert.Equal(("", starsBefore), (string.Join(' ', screen.Connection.SentCommands), screen.Stars));
            screen.Answer();
            screen.Await(GameDefine.ENUM_SCENE_MAIN);
        }
        finally
        {
            // Mira has to be back for the other tests. In the case without training, this changes
            // nothing for them.
            SetTrainingEnd(until: "0", Mira);
        }
    }

    /// <summary>Mira leads the deck. While she is away, the next star takes over.</summary>
    [Fact]
    public void Stars_in_training_are_removed_from_the_deck_until_they_are_back()
    {
        SetTrainingEnd(until: "2036-01-01 00:00:00", Mira, Noa);
        screen.Open();
        // The deck is still complete while the message is open. The stars are removed when it is
        // answered.
        Assert.Equal(InitialStars, screen.Stars);
        screen.Answer();
        // The slots of Mira and Noa are now 0, so the lead goes to the next filled slot, that of
        // Ivy for slide notes.
        Assert.Equal(($"0 0 {Ivy} {Rue}", StatType.SlideNote), (screen.Stars, screen.Decks.GetLeaderType()));
        SetTrainingEnd(until: "0", Noa);
        Reopen();
        // Noa returns to her old slot without being selected again, so removing her did not
        // overwrite the stored deck. She leads because her slot comes before Ivy's and Mira's is
        // still empty.
        Assert.Equal(($"0 {Noa} {Ivy} {Rue}", StatType.LongNote), (screen.Stars, screen.Decks.GetLeaderType()));
        SetTrainingEnd(until: "0", Mira);
        Reopen();
        Assert.Equal((InitialStars, StatType.TapNote), (screen.Stars, screen.Decks.GetLeaderType()));

        // Leaves the deck screen and enters it again, since the training dates are applied to the
        // deck on opening. The stage key is read first, while the deck screen is still the current
        // scene.
        void Reopen()
        {
            var stage = new StarDeckSettingSceneParam { StageKey = screen.Deck.InitData.StageKey };
            screen.OpenScene(GameDefine.ENUM_SCENE_MAIN);
            screen.OpenScene(GameDefine.ENUM_SCENE_STAR_DECK_SETTING, stage);
            screen.Advance();
        }
    }

    /// <summary>A deck of the server can contain a star in a slot that does not match her kind of notes.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_star_moves_to_another_slot_if_the_player_confirms_it(bool confirms)
    {
        screen.Open();
        var wren = screen
            .Deck.GetCharacterList()
            .First(static item => item.CharacterData!.UserCharacter.CharacterId == Wren);
        // Writing the slot directly bypasses the star selection, which brings about the mismatch
        // that a deck of the server can have.
        screen.Deck.SetDeckEditSlot(StatType.LongNote, wren);
        var popup = SelectStar(StatType.TapNote, Wren);
        Press(popup);
        screen.Answer(confirms);
        // After a "yes", Wren replaces Mira and leaves her own slot empty: "107 0 220 135". After
        // a "no", the deck stays "1 107 220 135".
        Assert.Equal(confirms ? $"{Wren} 0 {Ivy} {Rue}" : $"{Mira} {Wren} {Ivy} {Rue}", screen.Stars);
        // A "no" closes only the question, and the star selection stays open for another choice.
        Assert.Equal(confirms ? 0 : 1, BootedGame.Popups.Length);
    }

    [Fact]
    public void A_star_can_be_selected_for_a_slot()
    {
        screen.Open();
        Assert.Equal(InitialStars, screen.Stars);
        var popup = SelectStar(StatType.TapNote, Cosmo);
        Press(popup);
        Assert.Equal($"{Cosmo} {Noa} {Ivy} {Rue}", screen.Stars);
        // The entry that empties a slot takes effect with the click. The popup closes by itself,
        // without the button that a star needs.
        popup = SelectStar(StatType.LongNote, 0);
        Assert.Equal(($"{Cosmo} 0 {Ivy} {Rue}", false), (screen.Stars, popup.IsAlive));
        // The deck is only sent when the play starts.
        Assert.Equal("", string.Join(' ', screen.Connection.SentCommands));
    }

    [Fact]
    public void Stars_with_the_element_of_the_song_are_sorted_first_or_last()
    {
        screen.Open();
        var popup = SelectStar(StatType.TapNote, Mira);
        var sortOrder = popup.Object.FindInChildren<DropDown>()!;
        sortOrder.Set(sortOrder.Items[2]);
        screen.Advance();
        // The 0 is the entry that empties the slot. It stays in front when the direction changes,
        // and only the stars are reversed.
        Assert.Equal([0, Mira, Cosmo, Wren], GetListedStars());
        popup
            .Object.FindAllInChildren<Icon>()
            .Last(static icon => icon.Name == "down")
            .Object.FindInParents<Trigger>()!
            .Clicked.Run(popup);
        screen.Advance();
        Assert.Equal([0, Wren, Cosmo, Mira], GetListedStars());
        sortOrder.Set(sortOrder.Items[0]);

        // The list reuses its slots, so their position among the children says nothing about the
        // order on the screen. They are sorted by index first.
        int[] GetListedStars() =>
            [
                .. popup
                    .Object.FindAllInChildren<ReuseCharacterSlot>()
                    .OrderBy(static slot => slot.Index)
                    .Take(4)
                    .Select(static slot => slot.GetData()!.CharacterData?.UserCharacter.CharacterId ?? 0),
            ];
    }

    /// <summary>Another account may use the same device, for example after a reset.</summary>
    [Fact]
    public void Each_account_has_its_own_sort_order()
    {
        screen.Open();
        var sortOrder = OpenSortOrder();
        sortOrder.Set(sortOrder.Items[1]);
        // Switches to the settings of another account. The selection has to be opened anew after
        // each switch, because the sort order is read on opening.
        UserPrefsWrap.InitUserPrefsWrap(7);
        int indexOfOtherAccount = OpenSortOrder().Index;
        UserPrefsWrap.InitUserPrefsWrap(ClientAuthInfo.Instance.Guid);
        Assert.Equal((0, 1), (indexOfOtherAccount, OpenSortOrder().Index));

        // Closes the popups that are left from an earlier call, so that the returned sort order
        // belongs to a newly opened selection.
        DropDown OpenSortOrder()
        {
            foreach (var popup in BootedGame.Popups)
                popup.Close();
            screen.Advance();
            return SelectStar(StatType.TapNote, Mira).Object.FindInChildren<DropDown>()!;
        }
    }

    [Fact]
    public void A_deck_can_be_saved_and_loaded()
    {
        screen.Open();
        screen.Deck.OnClickPreset();
        screen.Advance();
        // Rows are counted from 0 and presets from 1, so the second row belongs to preset 2.
        var row = PresetRows[1];
        row.Object.FindInChildren<TextInput>()!.Text = "Evening";
        Press(row, "Save");
        Assert.Equal(
            ("Evening", StatType.TapNote),
            (screen.Decks.GetPresetData(2)!.PresetName, screen.Decks.GetPresetData(2)!.LeaderType)
        );

        // The deck now differs from the stored preset. If the rejected save changed the preset
        // anyway, Mira would be missing from its first slot.
        screen.Deck.SetDeckEditSlot(StatType.TapNote, null);
        screen.Connection.Replies["setPreset"] = ErrorWithMessage;
        Press(row, "Save");
        screen.Answer();
        Assert.Equal(
            (Mira, "Evening"),
            (
                screen.Decks.GetPresetData(2)!.Deck[0]!.CharacterData!.UserCharacter.CharacterId,
                row.Object.FindInChildren<TextInput>()!.Text
            )
        );

        // The slot for tap notes is still empty on the screen, so Mira can only come back from the
        // preset.
        Press(row, "Load");
        Assert.Equal((InitialStars, StatType.TapNote), (screen.Stars, screen.Decks.GetLeaderType()));
    }

    /// <summary>Selects an opponent and returns the ID of the stage of the duel.</summary>
    static int SelectDuel()
    {
        // CalTime is long enough here that the contest does not end during a test. The opponent is
        // added to the list of matches before it is selected.
        var duels = DeckScreenFixture.Player.GhostPVPManager;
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

    /// <summary>
    /// Sets the end of the training for the stars with the given IDs, either to a date or to "0"
    /// for stars that are back. The stars are found by character ID but changed by inventory ID.
    /// IDs that the account does not have are skipped.
    /// </summary>
    static void SetTrainingEnd(string until, params int[] characterIds)
    {
        var stars = DeckScreenFixture.Player.CharacterManager;
        foreach (var star in stars.GetCharacterList().Select(static star => star.UserCharacter))
            if (characterIds.Contains(star.CharacterId))
                stars.SetTrainingEndDate(star.CharacterInvenId, until);
    }

    void ClearDeck()
    {
        // MaxStatType is the upper bound and not a slot, so it is excluded.
        for (var slot = StatType.TapNote; slot < StatType.MaxStatType; slot++)
            screen.Deck.SetDeckEditSlot(slot, null);
    }

    /// <summary>
    /// The rows are searched anew at each access and exist only while the preset popup is open.
    /// </summary>
    static StarDeckPresetSlot[] PresetRows =>
        [.. WidgetScreen.Inst.CameraTrans.FindAllInChildren<StarDeckPresetSlot>()];

    /// <summary>
    /// Opens the star selection for a slot and clicks a star, or the entry that empties the slot for 0.
    /// </summary>
    StarDeckEditPopup2 SelectStar(StatType deckSlot, int starId)
    {
        // The click alone does not put a star into the slot; Press has to follow. An entry without
        // a star counts as 0, and an ID that is not listed makes First throw.
        var popup = Popup.CreatePopup<StarDeckEditPopup2>();
        popup.Initialize(new StarDeckEditPopupParam { ParentSceneConfig = screen.Deck, NoteType = deckSlot });
        screen.Deck.ScenePopupTrack.Show(popup);
        screen.Advance();
        popup
            .Object.FindAllInChildren<ReuseCharacterSlot>()
            .First(slot => (slot.GetData()?.CharacterData?.UserCharacter.CharacterId ?? 0) == starId)
            .OnClick();
        screen.Advance();
        return popup;
    }

    void Press(Component parent, string button = "Choose")
    {
        parent.FindButton(button).OnClickTrigger();
        // Some buttons send a request, so its answer has to arrive before a test can check the
        // outcome.
        screen.Await(static () => !WebRequest2.webNetwork.IsActive);
        screen.Advance();
    }
}
