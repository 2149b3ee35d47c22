/*
 * Plays the actions of the star room that use up stars, gold or stones, and checks what remains
 * after success, refusal and failure. OpenPageFor prepares an action up to its last click and
 * returns the page, the button and the command that the click should send. The tests then click,
 * answer messages through Answer, let the game settle and compare StarRoomGame.Resources with a
 * copy taken before the click. Failures are simulated by replies stored in the connection under
 * the name of the command, which must happen before the request is sent. The tests share one
 * StarRoomGame per instance, whose clock moves only when a test advances it or waits.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Improves, trades and dismisses stars on the pages of the star room, as players do.</summary>
public sealed class GrowthTests : IDisposable
{
    readonly StarRoomGame room = new();

    public void Dispose() => room.Dispose();

    /// <summary>
    /// Takes the last match if several buttons have the same text, and throws if there is none.
    /// </summary>
    static VL2ButtonDirection FindButton(Popup page, string text) =>
        page.Object.FindAllInChildren<VL2ButtonDirection>().Last(button => button.Text == text);

    /// <summary>
    /// Opens a page and selects what its button uses up, so that only the click on the button is missing.
    /// </summary>
    (Popup Page, VL2ButtonDirection Button, string Command) OpenPageFor(string action)
    {
        switch (action)
        {
            case "practice":
                var practice = room.OpenPage<StarRoomSceneStarUpgradePage>(StarRoomMode.Training, StarRoomGame.Cosmo);
                StarRoomGame.Check(practice, StarRoomGame.Pep, 2);
                StarRoomGame.Check(practice, StarRoomGame.Mira); // A rare star, which requires a confirmation.
                return (practice, FindButton(practice, "Practise"), "levelUpCharacter");
            case "boost":
                // The material for a boost is another copy of the same star, so Mira is both the
                // star of the page and the one that is checked.
                var boost = room.OpenPage<StarRoomSceneStarUpgradePage>(StarRoomMode.StatUp, StarRoomGame.Mira);
                StarRoomGame.Check(boost, StarRoomGame.Mira);
                return (boost, FindButton(boost, "Boost"), "statUpCharacter");
            case "super boost":
                var super = room.OpenPage<StarRoomSceneStarUpgradePage>(StarRoomMode.SuperStatUp, StarRoomGame.Suni);
                StarRoomGame.Check(super, StarRoomGame.Zap);
                return (super, FindButton(super, "STARROOM_DARE".UiLocalize()), "superStatUpCharacter");
            case "awakening":
                var awakening = room.OpenPage<StarRoomSceneStarAwakenPage>(StarRoomMode.Awaken, StarRoomGame.Cosmo);
                return (awakening, FindButton(awakening, "Awaken"), "awakeUpCharacter");
            case "trade":
                // The trade has no page of its own. It is reached from the list for awakening, and
                // it needs a chosen stone and a chosen item before its button is of use.
                FindButton(room.OpenList(StarRoomMode.Awaken), "Trade").OnClickTrigger();
                var trade = room.Await<AwakeMaterialExchagePopup>();
                trade.Object.FindAllInChildren<StoneTile>()[1].Object.Get<Trigger>()!.Click();
                // Only the buttons that offer an item to pay with contain a UserItemComponent,
                // which tells them apart from the "Trade" button.
                trade
                    .Object.FindAllInChildren<VL2ButtonDirection>()
                    .First(static button => button.Object.FindInChildren<UserItemComponent>() != null)
                    .OnClickTrigger();
                return (trade, FindButton(trade, "Trade"), "exchangeItem");
            case "sale":
                var list = room.OpenList(StarRoomMode.List);
                // This click comes before any star is checked. The button that finally sells the
                // stars is looked up again afterwards.
                FindButton(list, "Say goodbye").OnClickTrigger();
                StarRoomGame.Check(list, StarRoomGame.Pep, 3);
                return (list, list.FindButton("Say goodbye"), "sellCharacter");
            default:
                // A misspelled action in the test data fails here instead of testing nothing.
                throw new ArgumentException($"There is no action '{action}'.");
        }
    }

    /// <summary>
    /// If the player cancels or the request fails, nothing is used up, input is not locked, the selection stays, and
    /// the next attempt succeeds.
    /// </summary>
    [Theory]
    [InlineData("practice", "declined")]
    [InlineData("practice", "replaced")]
    [InlineData("practice", "error")]
    [InlineData("boost", "declined")]
    [InlineData("boost", "replaced")]
    [InlineData("boost", "error")]
    [InlineData("boost", "rejected")]
    [InlineData("super boost", "error")]
    [InlineData("awakening", "error")]
    [InlineData("awakening", "rejected")]
    [InlineData("trade", "error")]
    [InlineData("trade", "rejected")]
    [InlineData("sale", "declined")]
    [InlineData("sale", "replaced")]
    [InlineData("sale", "error")]
    [InlineData("sale", "rejected")]
    public void An_interrupted_action_uses_nothing_up_and_can_be_repeated(string action, string outcome)
    {
        var (page, button, command) = OpenPageFor(action);
        var before = StarRoomGame.Resources;
        // Copies the list, because the page may change its own list while the action runs.
        var checkedStars = GetChecked(page).ToList();
        // An error code makes the request itself fail, whereas "rejected" is a regular reply whose
        // status is false. Both must leave the player with the same resources.
        if (outcome == "error")
            room.Connection.Replies[command] = ErrorCodes.NotAvailable;
        if (outcome == "rejected")
            room.Connection.Replies[command] = """{"result":{"status":false}}""";

        button.OnClickTrigger();
        room.Game.Advance(0.5);
        // Another message opens while the confirmation is still unanswered, and this must count as
        // a refusal. Actions that ask for no confirmation skip both branches and have already sent
        // their request.
        if (outcome == "replaced")
            WebRequest2.UI.ShowMessage("DISCONNECT_NETWORK");
        else if (IsMessageOpen)
            Answer(yes: outcome != "declined");
        room.Settle();
        // Each answer closes the topmost message, and the loop ends when the top popup is no
        // message any more.
        while (IsMessageOpen)
            Answer(yes: false); // Closes the messages about the failure.

        Assert.Equal(before, StarRoomGame.Resources);
        Assert.False(InputLock.LockInputState);
        Assert.Equal(checkedStars, GetChecked(page));
        Assert.True(button.EnabledFlag);

        // The second attempt must not meet the prepared failure, and the command found below must
        // come from this attempt and not from the first one.
        room.Connection.Reset();
        button.OnClickTrigger();
        room.Game.Advance(0.5);
        if (IsMessageOpen)
            Answer(yes: true);
        room.Settle();
        Assert.Contains(command, room.Connection.SentCommands);
        Assert.NotEqual(before, StarRoomGame.Resources);
    }

    /// <summary>An open confirmation must not count as accepted when the scene changes.</summary>
    [Theory]
    [InlineData("practice")]
    [InlineData("boost")]
    [InlineData("sale")]
    public void Changing_the_scene_does_not_accept_an_open_confirmation(string action)
    {
        var (_, button, command) = OpenPageFor(action);
        var before = StarRoomGame.Resources;
        button.OnClickTrigger();
        room.Game.Advance(0.5);
        // Without an open confirmation the rest of the test would prove nothing.
        Assert.True(IsMessageOpen);
        // The scene changes while neither button of the message was clicked. The command must not
        // be sent even after everything has settled.
        WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_SHOP);
        room.Game.Await(GameDefine.ENUM_SCENE_SHOP);
        room.Settle();
        Assert.DoesNotContain(command, room.Connection.SentCommands);
        Assert.Equal(before, StarRoomGame.Resources);
        Assert.False(InputLock.LockInputState);
    }

    /// <summary>If the player doesn't open the shop, they can continue with other helpers.</summary>
    [Theory]
    [InlineData("practice", false)]
    [InlineData("practice", true)]
    [InlineData("boost", false)]
    [InlineData("super boost", false)]
    public void The_shop_is_offered_if_the_player_has_too_little_gold(string action, bool opensShop)
    {
        var (page, button, command) = OpenPageFor(action);
        // Spends exactly the gold that is left, so any price is too high.
        StarRoomGame.Player.User.UseGold(StarRoomGame.Resources.Gold);
        button.OnClickTrigger();
        room.Game.Advance(0.5);
        // A super boost asks for no confirmation here, so its first message is already the one
        // about the gold.
        if (action != "super boost")
            Answer(yes: true); // Confirms the use of a rare star.
        Assert.Contains("Not enough gold", MessageTexts);
        Answer(opensShop);
        // Holds for both answers: the lack of gold is noticed before a request is sent.
        Assert.DoesNotContain(command, room.Connection.SentCommands);
        if (opensShop)
            room.Game.Await(static () => SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_SHOP);
        else
        {
            Assert.True(button.EnabledFlag);
            // The selection survives the refusal, so the player can go on without checking the
            // stars again. The cast holds because practice and both boosts use the same upgrade
            // page.
            Assert.NotEmpty(((StarRoomScenePageBase)page).CheckedList);
            Assert.False(InputLock.LockInputState);
        }
    }

    /// <summary>
    /// A popup that is not a page with a list counts as having nothing checked, so comparing its
    /// selection before and after then says nothing.
    /// </summary>
    static IReadOnlyList<ReuseCharacterSlotData> GetChecked(Popup page) =>
        (page as StarRoomScenePageBase)?.CheckedList ?? [];

    /// <summary>
    /// Reads only the topmost popup, and at least one must be open.
    /// </summary>
    static IEnumerable<string> MessageTexts =>
        BootedGame.Popups[^1].Object.FindAllInChildren<Label>().Select(static label => label.Text);

    /// <summary>
    /// When a star has reached her highest level, the page closes, but only after the popups about the result.
    /// </summary>
    [Fact]
    public void The_practice_page_closes_after_all_unlocked_songs_were_shown()
    {
        var page = room.OpenPage<StarRoomSceneStarUpgradePage>(StarRoomMode.Training, StarRoomGame.Cosmo);
        StarRoomGame.Check(page, StarRoomGame.Pep, 10);
        Assert.True(page.CheckedList.Count < 10); // Fewer helpers are sufficient for the highest level.
        // Gives the toast time to appear.
        room.Game.Advance(0.2);
        Assert.Contains(
            SceneObject.Root.FindAllInChildren<Label>(),
            static label => label.Text == "That's enough. More wouldn't help."
        );
        int starsBefore = StarRoomGame.Resources.Stars;
        // Must be read before the click, because the helpers are used up by the practice.
        int helperCount = page.CheckedList.Count;
        // Queues two unlocked songs by hand, so that their popups have to follow the result.
        foreach (int song in (int[])[3, 4])
            UnlockSongIdsTempState.Instance.Add(song, Data.GoalType.GT_NONE);
        FindButton(page, "Practise").OnClickTrigger();
        room.Settle();
        room.Game.Await(() => page.NestedTrack.Current is StarGrowthResultPopup);
        Assert.Equal(starsBefore - helperCount, StarRoomGame.Resources.Stars);
        // Nothing closes the result popup by a click. After this time the first song must have
        // taken its place.
        room.Game.Advance(8);
        // The songs must come in this order. Going back closes one popup, and the next one must be
        // current at once.
        foreach (string song in (string[])["Tide of Gold", "Rooftop Signal"])
        {
            var popup = Assert.IsType<SongUnlockPopup>(page.NestedTrack.Current);
            Assert.Contains(song, popup.Object.FindAllInChildren<Label>().Select(static label => label.Text));
            room.Game.PressBack();
        }
        room.Game.Advance(1);
        Assert.False(page.IsAlive);
        Assert.NotNull(SceneObject.Root.FindInChildren<StarRoomSceneStarListPage>());
    }

    /// <summary>If the duet fails or is canceled, both stars stay selected.</summary>
    [Theory]
    [InlineData("error")]
    [InlineData("rejected")]
    [InlineData("declined")]
    [InlineData("accepted")]
    public void A_duet_replaces_both_stars_unless_it_fails(string outcome)
    {
        StarRoomGame.SceneConfig.OnClickModeButton(StarRoomMode.Combination);
        var popup = room.Await<StarRoomSceneStarCombinationPopup>();
        // Uses the IDs of the owned copies and not of the characters, so that the test can check
        // later that exactly these two are gone.
        int[] stars =
        [
            StarRoomGame.GetStar(StarRoomGame.Mira).UserCharacter.CharacterInvenId,
            StarRoomGame.GetStar(StarRoomGame.Noa).UserCharacter.CharacterInvenId,
        ];
        // The index is the place in the duet: Mira goes into slot 0 and Noa into slot 1. The slots
        // are looked up anew in each round.
        foreach (var (slot, star) in stars.Index())
        {
            popup.Object.FindAllInChildren<DuetSlot>()[slot].Object.Get<Trigger>()!.Click();
            var list = room.Await<StarListPopup>();
            // Relies on the cells having the same order as the rows. If the star is not in the
            // list, the index is -1 and the next line throws.
            int index = StarRoomGame.GetSlotData(list).FindIndex(row => row.InvenId == star);
            var cell = list.Object.FindAllInChildren<ReuseCharacterSlot>()[index];
            cell.Object.FindInChildren<Trigger>()!.Click();
            room.Game.Advance(0.2);
            FindButton(list, "Choose").OnClickTrigger();
            room.Game.Advance(1);
        }
        var before = StarRoomGame.Resources;
        if (outcome == "error")
            room.Connection.Replies["combineCharacter"] = ErrorCodes.NotAvailable;
        if (outcome == "rejected")
            room.Connection.Replies["combineCharacter"] = """{"result":{"status":false}}""";
        var button = FindButton(popup, "New duet");
        Assert.True(button.EnabledFlag);
        button.OnClickTrigger();
        room.Game.Advance(0.5);
        // A duet asks for confirmation in each of the four cases, so the answer needs no check for
        // an open message.
        Answer(yes: outcome != "declined");
        room.Settle();
        while (IsMessageOpen)
            Answer(yes: false);
        room.Game.Advance(3);

        if (outcome == "accepted")
        {
            room.Game.Await(() => popup.NestedTrack.Current is NewCastingResultPopup);
            // The duet costs 20,000 gold. It takes two stars and gives one, so the number of stars
            // falls by 1.
            Assert.Equal(before.Gold - 20_000, StarRoomGame.Resources.Gold);
            Assert.Equal(before.Stars - 1, StarRoomGame.Resources.Stars);
            Assert.All(
                stars,
                static star => Assert.Null(StarRoomGame.Player.CharacterManager.GetCharacterDataByInvenId(star))
            );
        }
        else
        {
            Assert.Equal(before, StarRoomGame.Resources);
            Assert.True(button.EnabledFlag);
        }
        Assert.False(InputLock.LockInputState);
    }

    /// <summary>
    /// True only if the topmost popup is a message. It is false if no popup is open or if another
    /// kind lies above the message.
    /// </summary>
    static bool IsMessageOpen => BootedGame.Popups is [.., NewCommonPopup];

    /// <summary>
    /// Expects a message on top, otherwise the cast throws. The right button accepts and the left
    /// one declines. The second that follows lets the message close and the next one open.
    /// </summary>
    void Answer(bool yes)
    {
        var message = (NewCommonPopup)BootedGame.Popups[^1];
        if (yes)
            message.OnClickedRight();
        else
            message.OnClickedLeft();
        room.Game.Advance(1);
    }
}
