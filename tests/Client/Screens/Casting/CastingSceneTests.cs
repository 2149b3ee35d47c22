/*
 * Plays through the casting scene as a player would: it opens a page, clicks its buttons, confirms
 * the popups and then compares the stars, teachers, gems and tickets that the client holds. Each
 * test starts its own server and a game in the main scene, and OpenPage leads from there to the
 * page under test. Where a test needs another balance, it changes the account on the server and,
 * unless the client is meant to be outdated, requests the data again before it goes on. SkipResult
 * and CloseResult bring the presentation of stars to its end, so that the following checks see the
 * page without popups.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests the casting scene with the real game server and its sample account.</summary>
public sealed class CastingSceneTests : IDisposable
{
    /// <summary>
    /// The item IDs of the two tickets for teachers. Ten of the first are exchanged for one of the
    /// second.
    /// </summary>
    const int StaffTicket = 11;
    const int SuperStaffTicket = 12;

    readonly TestServer server = new(Repository.GeneratedContent);
    readonly StartedGame game;

    public CastingSceneTests() => game = new(server, GameDefine.ENUM_SCENE_MAIN);

    /// <summary>
    /// The game is closed before the server that it sends its requests to.
    /// </summary>
    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    /// <summary>
    /// These properties look up the current objects at each access, because a change of the scene
    /// replaces the scene, its popup track and its configuration.
    /// </summary>
    static VL2UserManager Player => VL2Util.userDataManager!;
    static SceneVL2 Scene => (SceneVL2)SceneManager.GetCurrentScene()!;
    static PopupTrack Track => Scene.ScenePopupTrack!;
    static CastingSceneConfig_N Config => BootedGame.GetConfig<CastingSceneConfig_N>();

    [Fact]
    public void The_free_casting_is_available_once_a_day()
    {
        OpenPage();
        int stars = Player.CharacterManager.GetCharacterCount();
        var free = Config.Object.FindInChildren<FreeCastingUI>()!;
        Assert.Equal("Free casting: Normal", free.Text);
        free.OnClickTrigger();
        game.Press("Cast");
        CloseResult();
        Assert.Equal(stars + 1, Player.CharacterManager.GetCharacterCount());
        Assert.Contains(Config.GetTexts(), static text => text.StartsWith("Free again in "));
        // Tries a second free casting in two ways: with the button, and with a direct call that
        // doesn't depend on the state of the button. Neither may open a popup, be it a
        // confirmation or a result.
        Config.Object.FindInChildren<FreeCastingUI>()!.OnClickTrigger();
        Config.PerformGacha(Player.GachaManager.CreateFreeStarCastingList()[0], 1, isFree: true);
        game.Advance(1);
        Assert.False(Track.Running);
    }

    [Fact]
    public void Ten_castings_cost_the_price_on_their_button()
    {
        OpenPage(CastingPageBase.PageType.Casting_Super);
        int gems = Player.User.Asset.PrismPoint;
        int stars = Player.CharacterManager.GetCharacterCount();
        // A single casting on this page costs 100, so the 900 include a discount of 10 %. The
        // button, the confirmation and the amount that is finally deducted must agree.
        FindButton("Cast 10", "900").OnClickTrigger();
        game.Advance(1);
        Assert.Contains("Cast 10 of grade 3 to 5?\nPrice: 900 gems", BootedGame.Popups[^1].GetTexts());
        game.Press("Cast");
        CloseResult();
        Assert.Equal(
            (gems - 900, stars + 10),
            (Player.User.Asset.PrismPoint, Player.CharacterManager.GetCharacterCount())
        );
        Assert.Equal(50, Player.User.Asset.SuperCastingBonus);
    }

    [Fact]
    public void A_full_bonus_gauge_pays_for_a_casting()
    {
        // This changes only the account on the server. The client learns of the full gauge from
        // the following request, which has to be complete before the page opens.
        server.UpdateAccounts(static player => player.Account.SuperGacha = 100);
        new WebRequest2().getGameAsset().Request();
        game.Settle();
        OpenPage();
        int stars = Player.CharacterManager.GetCharacterCount();
        Config
            .Object.FindAllInChildren<StarCastingBonusUI>()
            .Single(static gauge => gauge.IsTouchable)
            .Object.Get<Trigger>()!
            .Click();
        game.Press("Cast");
        CloseResult();
        Assert.Equal(
            (0, stars + 1),
            (Player.User.Asset.SuperCastingBonus, Player.CharacterManager.GetCharacterCount())
        );
    }

    [Fact]
    public void Players_without_enough_gems_can_visit_the_shop_and_return()
    {
        OpenPage(CastingPageBase.PageType.Casting_PickUp);
        FindButton("Cast 10", "1,350 bought gems").OnClickTrigger();
        game.Press("To the shop");
        game.Await(GameDefine.ENUM_SCENE_SHOP);
        // The shop was opened from the casting scene, so the back key has to lead there and not to
        // the main scene.
        game.PressBack();
        game.Await(GameDefine.ENUM_SCENE_STAR_CASTING);
    }

    /// <summary>
    /// The game shows more gems than the account on the server has. After the message, the page has to remain usable.
    /// </summary>
    [Fact]
    public void Rejected_castings_show_a_message()
    {
        OpenPage(CastingPageBase.PageType.Casting_Super);
        // The client isn't told about the loss. Its own price check still passes, the confirmation
        // appears, and only the server refuses the casting.
        server.UpdateAccounts(static player => player.Account.Cash = 0);
        FindButton("Cast 1", "100").OnClickTrigger();
        game.Press("Cast");
        Assert.Contains("Not bought", BootedGame.Popups[^1].GetTexts());
        game.Press("OK");
        // The same click now leads to the offer to visit the shop instead of a confirmation, so
        // the client must have taken over the real balance after the refusal.
        FindButton("Cast 1", "100").OnClickTrigger();
        game.Advance(1);
        Assert.Contains(BootedGame.Popups[^1].GetTexts(), static text => text.Contains("To the shop"));
    }

    /// <summary>The result popup has to close first, so that the message is visible.</summary>
    [Fact]
    public void Repeating_a_casting_without_enough_gems_shows_a_message()
    {
        OpenPage(CastingPageBase.PageType.Casting_Super);
        FindButton("Cast 1", "100").OnClickTrigger();
        game.Press("Cast");
        var result = SkipResult();
        // One gem less than the price of 100. The balance is changed while the result is still
        // open, because its own button for another casting is tested here.
        Player.User.SetCashInfo(new() { Cash = 99 });
        result.Object.FindAllInChildren<CastingButton>().Single().OnClickTrigger();
        game.Advance(1.5);
        Assert.False(result.IsAlive);
        Assert.Contains("To the shop", BootedGame.Popups.Single().GetTexts());
    }

    /// <summary>
    /// The cards keep their places until one of them disappears. Otherwise, the next click could scout another star.
    /// </summary>
    [Fact]
    public void Stars_are_scouted_with_their_pieces()
    {
        const int hazel = 8;
        Player.GachaManager.AddCharacterPiece(hazel, -1); // Leaves just enough for one scout.
        OpenPage(CastingPageBase.PageType.Scout);
        Assert.Equal(["Wren 62", "Hazel 30", "Rue 40", "Suni 24", "Milo 5"], GetStars());
        // Wren pays 50 of her 62 pieces. The remaining 12 are too few for another scout, yet her
        // card stays in the first place.
        Scout("Wren");
        Assert.Equal(["Wren 12", "Hazel 30", "Rue 40", "Suni 24", "Milo 5"], GetStars());
        Assert.Contains("12/50", FindSlot("Wren").GetTexts());
        // Hazel pays all of her 30 pieces, and her card disappears. Only now are the others
        // arranged anew, which moves Wren behind Rue.
        Scout("Hazel");
        Assert.Equal(["Rue 40", "Wren 12", "Suni 24", "Milo 5"], GetStars());

        void Scout(string star)
        {
            FindSlot(star).Object.FindInChildren<BuyButton>()!.OnClickTrigger();
            game.Settle();
            CloseResult();
        }

        // Reads the visible cards in their order, as names with the number of pieces. Inactive
        // slots are skipped, since they aren't part of what the player sees.
        static IEnumerable<string> GetStars() =>
            Config
                .Object.FindAllInChildren<StarScoutSlot>()
                .Where(static slot => slot.Object.Active)
                .Select(static slot => slot.GetData()!.Entry.Data)
                .OfType<CharacterPieceScoutData>()
                .Select(static scout => $"{scout.CharacterBase.Name} {scout.PieceCount}");
    }

    [Fact]
    public void Teachers_can_be_cast_and_their_tickets_exchanged()
    {
        // The tickets are given on the server, so the client has to request its items again before
        // it can offer the casting.
        server.UpdateAccounts(static player => player.Give(RewardType.RT_ITEM, StaffTicket, 20));
        new WebRequest2().getItemInvenList().Request();
        game.Settle();
        OpenPage(CastingPageBase.PageType.Staff);
        int before = Player.StaffManager.GetStaffCount();
        int tickets = Player.ItemManager.GetItem(StaffTicket).Count;
        FindButton("Cast 1", "1").OnClickTrigger();
        game.Press("Cast");
        Assert.True(Config.IsProcessingStarCasting);
        while (Config.IsProcessingStarCasting) // The back key first skips the curtain, and then closes the result.
        {
            game.PressBack();
            game.Advance(1);
        }
        Assert.Equal(before + 1, Player.StaffManager.GetStaffCount());
        // The back key was pressed several times, but none of the presses may have left the scene.
        Assert.Equal(GameDefine.ENUM_SCENE_STAR_CASTING, SceneManager.CurrentSceneId);

        Config.Object.FindInChildren<StaffTicketExchangeButton>()!.OnClickTrigger();
        // The count of exactly 1 for the other ticket below also relies on the account having had
        // none before.
        game.Press("Trade");
        // The casting costs one ticket, and the exchange ten.
        Assert.Equal(
            (tickets - 11, 1),
            (Player.ItemManager.GetItem(StaffTicket).Count, Player.ItemManager.GetItem(SuperStaffTicket).Count)
        );
    }

    /// <summary>Skipping the individual presentations leads to the overview of all teachers.</summary>
    [Fact]
    public void Ten_teachers_are_finally_shown_together()
    {
        server.UpdateAccounts(static player => player.Give(RewardType.RT_ITEM, StaffTicket, 10));
        new WebRequest2().getItemInvenList().Request();
        game.Settle();
        OpenPage(CastingPageBase.PageType.Staff);
        int before = Player.StaffManager.GetStaffCount();
        FindButton("Cast 10", "10").OnClickTrigger();
        game.Press("Cast");
        // Only the label that is visible together with its parents is touched. Single fails if
        // there is none or more than one.
        game.Touch(
            Config
                .Object.FindAllInChildren<IconLabel>()
                .Single(static label => label.Text == "CASTING_SKIP_ALL".UiLocalize() && label.Object.ActiveInHierarchy)
        );
        game.Advance(3);
        Assert.Equal(
            10,
            Config
                .Object.FindInChildren<CastingResult>()!
                .Object.FindAllInChildren<StarCard>()
                .Count(static card => card.Object.ActiveInHierarchy)
        );
        // The button of the overview has to end the casting itself, without a further click, and
        // all ten teachers must have arrived by then.
        game.Touch(Config.Object.FindInChildren<CastingResult>()!.FindButton("OK"));
        Assert.Equal((false, before + 10), (Config.IsProcessingStarCasting, Player.StaffManager.GetStaffCount()));
    }

    [Fact]
    public void Castings_that_do_not_fit_can_be_reached_by_scrolling()
    {
        OpenPage();
        // A page with five cards is added to the scene, as these are too many for the width of the
        // screen. The first check of the positions confirms that the last card starts outside.
        var page = new FullPage();
        Config.Object.With(page);
        page.Object.Active = false;
        page.Show();
        game.Advance(1);
        var slots = page.Object.FindAllInChildren<CastingSlot>();
        Assert.Equal((true, false), (IsInside(slots[0]), IsInside(slots[^1])));
        int finger = Touches.Press(new(300, 100));
        // Drags from 300 to 40 in steps of 20 with a frame after each, so that the page sees a
        // gradual movement instead of a jump. The time after the release lets the scrolling come
        // to rest.
        for (int x = 300; x > 20; x -= 20)
        {
            Touches.Move(finger, new(x, 100));
            game.Step();
        }
        Touches.Release(finger);
        game.Advance(2);
        Assert.Equal((false, true), (IsInside(slots[0]), IsInside(slots[^1])));

        // Positions are measured from the middle of the UI, so a card is inside if its center plus
        // half its width is at most 960 away from it. Only the horizontal position counts.
        static bool IsInside(CastingSlot slot) =>
            Math.Abs(GameHost.Current!.UiRoot.ToLocal(slot.Object.ToWorld(default)).X) + CastingSlot.CardWidth / 2
            <= 960;
    }

    /// <summary>
    /// Supplies a fixed number of castings, so that the test doesn't depend on how many a regular
    /// page offers. The slots are connected to the same actions of the base class.
    /// </summary>
    sealed class FullPage() : CastingListPage("")
    {
        protected override IEnumerable<GachaData> Castings =>
            Player.GachaManager.CreateStarCastingList(GachaGradeType.Max).Take(5);

        protected override CastingSlot CreateSlot() => new(PerformGacha, ShowProbabilityPopup);
    }

    /// <summary>
    /// The message and the return to the lobby must not interrupt a player on another page, or one who has a popup
    /// open.
    /// </summary>
    [Theory]
    [InlineData(CastingPageBase.PageType.Casting_PickUp)]
    [InlineData(CastingPageBase.PageType.Casting_Lobby)]
    [InlineData(CastingPageBase.PageType.Staff)]
    public void The_end_of_the_featured_casting_does_not_interrupt_the_player(CastingPageBase.PageType page)
    {
        OpenPage(page);
        // Lets the casting end one second later on the client. The waits of three seconds below
        // thus go past the end.
        Player.GachaManager.GetPickupGachaData().EndDateTime = ServerTimeHelper.GetTime().AddSeconds(1);
        if (page == CastingPageBase.PageType.Casting_PickUp)
        {
            var openPopup = NewCommonPopup.CreateOneEx("PURCHASE_REFUSED");
            Track.Show(openPopup);
            game.Advance(3);
            // The end has passed, but the popup that was already open must still be the only one.
            // The message comes after it is closed.
            Assert.Equal(openPopup, BootedGame.Popups.Single());
            openPopup.Close();
            game.Advance(1);
        }
        else
        {
            game.Advance(3);
            Assert.Empty(BootedGame.Popups);
            // For teachers, the test ends here: it is enough that no message appeared. From the
            // lobby page, the message has to come once the player opens the featured casting.
            if (page == CastingPageBase.PageType.Staff)
                return;
            game.Touch(Config.Object.FindInChildren<StarCastingPickUpButton>()!);
            game.Advance(2);
        }
        Assert.Contains("The curtain has fallen", BootedGame.Popups.Single().GetTexts());
        game.Press("OK");
        game.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    /// <summary>
    /// Finds a button by its caption and its price, since several buttons can share a caption. The
    /// price must equal a whole text of the button, so "1" doesn't match "10". Fails if there is no
    /// such button.
    /// </summary>
    static BuyButton FindButton(string caption, string price) =>
        Config
            .Object.FindAllInChildren<BuyButton>()
            .First(button => button.Text == caption && button.GetTexts().Contains(price));

    static StarScoutSlot FindSlot(string name) =>
        Config.Object.FindAllInChildren<StarScoutSlot>().First(slot => slot.GetTexts().Contains(name));

    /// <summary>Skips to the end of the result and closes it, together with the popups that follow.</summary>
    void CloseResult()
    {
        var result = SkipResult();
        if (result.Object.FindInChildren<CastingResult>() is { } overview)
            overview.OnClickComplete();
        else
            result.Close();
        game.Settle();
        while (Track.Running) // Announcements of unlocked songs.
        {
            Track.CloseCurrentPopup();
            game.Advance(1);
        }
    }

    /// <summary>Waits for the result of a casting, and skips to its end.</summary>
    NewCastingResultPopup SkipResult()
    {
        game.Await(static () => Track.Current is NewCastingResultPopup { IsOpen: true });
        var result = (NewCastingResultPopup)Track.Current!;
        game.Await(() =>
        {
            if (!result.IsOver)
                result.OnClickAllSkip();
            return result.IsOver;
        });
        game.Advance(2);
        return result;
    }

    /// <summary>
    /// Opens the casting scene on the given page, or on its lobby page by default. Changes to the
    /// account that the page should show must reach the client before this call.
    /// </summary>
    void OpenPage(CastingPageBase.PageType page = CastingPageBase.PageType.Casting_Lobby)
    {
        game.OpenScene(GameDefine.ENUM_SCENE_STAR_CASTING, new CastingSceneParam { InitialCastingPageType = page });
        Assert.False(InputLock.LockInputState); // The opening animation of the page has released its lock.
    }
}
