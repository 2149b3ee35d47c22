using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Lumi casts, with the real server.</summary>
public sealed class CastingSceneTests : IDisposable
{
    readonly TestServer server = new(Repository.Made);
    readonly StartedGame game;

    public CastingSceneTests() => game = new(server, GameDefine.ENUM_SCENE_MAIN);

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    static VL2UserManager Player => VL2Util.userDataManager!;
    static SceneVL2 Scene => (SceneVL2)SceneManager.GetCurrentScene()!;
    static PopupTrack Track => Scene.ScenePopupTrack!;
    static CastingSceneConfig_N Screen => BootedGame.Screen<CastingSceneConfig_N>();

    [Fact]
    public void A_free_star_comes_once_a_day()
    {
        Go();
        int stars = Player.CharacterManager.GetCharacterCount();
        var free = Screen.Object.Below<FreeCastingUI>()!;
        free.OnClickTrigger();
        game.Press("Cast");
        SeeAll();
        Assert.Equal(stars + 1, Player.CharacterManager.GetCharacterCount());
        Assert.Contains(Screen.Words(), static text => text.StartsWith("Free again in 23:59"));
        Screen.Object.Below<FreeCastingUI>()!.OnClickTrigger();
        Screen.PerformGacha(Player.GachaManager.CreateFreeStarCastingList()[0], 1, isFree: true);
        game.Pass(1);
        Assert.False(Track.Running);
    }

    [Fact]
    public void Ten_stars_cost_what_the_button_says()
    {
        Go(CastingPageBase.PageType.Casting_Super);
        var (gems, stars) = (Player.User.Asset.PrismPoint, Player.CharacterManager.GetCharacterCount());
        Button("Cast 10", "900").OnClickTrigger();
        game.Press("Cast");
        SeeAll();
        Assert.Equal(
            (gems - 900, stars + 10),
            (Player.User.Asset.PrismPoint, Player.CharacterManager.GetCharacterCount())
        );
        Assert.Equal(50, Player.User.Asset.SuperCastingBonus);
    }

    [Fact]
    public void A_full_gauge_pays_for_a_star()
    {
        server.Change(static player => player.Account.SuperGacha = 100);
        new WebRequest2().getGameAsset().Request();
        game.Settle();
        Go();
        int stars = Player.CharacterManager.GetCharacterCount();
        Screen
            .Object.AllBelow<StarCastingBonusUI>()
            .Single(static gauge => gauge.Touchable)
            .Object.Get<Trigger>()!
            .Click();
        game.Press("Cast");
        SeeAll();
        Assert.Equal(
            (0, stars + 1),
            (Player.User.Asset.SuperCastingBonus, Player.CharacterManager.GetCharacterCount())
        );
    }

    [Fact]
    public void Who_has_too_little_is_led_to_the_shop_and_back()
    {
        Go(CastingPageBase.PageType.Casting_PickUp);
        Button("Cast 10", "1,350 bought gems").OnClickTrigger();
        game.Press("To the shop");
        game.Await(GameDefine.ENUM_SCENE_SHOP);
        game.PressBack();
        game.Await(GameDefine.ENUM_SCENE_STAR_CASTING);
    }

    /// <summary>The server has another opinion of her money. The player reads it, and the page works on.</summary>
    [Fact]
    public void A_refused_casting_is_told()
    {
        Go(CastingPageBase.PageType.Casting_Super);
        server.Change(static player => player.Account.Cash = 0);
        Button("Cast 1", "100").OnClickTrigger();
        game.Press("Cast");
        Assert.Contains("Not bought", BootedGame.Popups[^1].Words());
        game.Press("OK");
        Button("Cast 1", "100").OnClickTrigger();
        game.Pass(1);
        Assert.Contains(BootedGame.Popups[^1].Words(), static text => text.Contains("To the shop"));
    }

    /// <summary>The result makes way first, so that she can read it.</summary>
    [Fact]
    public void Who_cannot_pay_once_more_is_told()
    {
        Go(CastingPageBase.PageType.Casting_Super);
        Button("Cast 1", "100").OnClickTrigger();
        game.Press("Cast");
        var result = Watch();
        Player.User.SetCashInfo(new() { Cash = 99 });
        result.Object.AllBelow<CastingButton>().Single().OnClickTrigger();
        game.Pass(1.5);
        Assert.False(result.Alive);
        Assert.Contains("To the shop", BootedGame.Popups.Single().Words());
    }

    [Fact]
    public void A_star_is_scouted_for_her_pieces()
    {
        Go(CastingPageBase.PageType.Scout);
        Slot("Wren").Object.Below<BuyButton>()!.OnClickTrigger();
        game.Settle();
        SeeAll();
        Assert.Contains("12/50", Slot("Wren").Words());
    }

    [Fact]
    public void A_teacher_comes_and_tickets_are_traded()
    {
        server.Change(static player => player.Give(RewardType.RT_ITEM, 11, 20));
        new WebRequest2().getItemInvenList().Request();
        game.Settle();
        Go(CastingPageBase.PageType.Staff);
        int before = Player.StaffManager.GetStaffCount();
        int tickets = Player.ItemManager.GetItem(11).Count;
        Button("Cast 1", "1").OnClickTrigger();
        game.Press("Cast");
        Assert.True(Screen.IsProcessingStarCasting);
        while (Screen.IsProcessingStarCasting) // to the end of the film, then out of it
        {
            game.PressBack();
            game.Pass(1);
        }
        Assert.Equal(before + 1, Player.StaffManager.GetStaffCount());
        Assert.Equal(GameDefine.ENUM_SCENE_STAR_CASTING, SceneManager.CurrentSceneId);

        Screen.Object.Below<StaffTicketExchangeButton>()!.OnClickTrigger();
        game.Press("Trade");
        Assert.Equal((tickets - 11, 1), (Player.ItemManager.GetItem(11).Count, Player.ItemManager.GetItem(12).Count));
    }

    /// <summary>She may skip the films, and sees all of them together.</summary>
    [Fact]
    public void Ten_teachers_come_together()
    {
        server.Change(static player => player.Give(RewardType.RT_ITEM, 11, 10));
        new WebRequest2().getItemInvenList().Request();
        game.Settle();
        Go(CastingPageBase.PageType.Staff);
        int before = Player.StaffManager.GetStaffCount();
        Button("Cast 10", "10").OnClickTrigger();
        game.Press("Cast");
        game.Touch(
            Screen
                .Object.AllBelow<Mark>()
                .Single(static mark => mark.Text == "CASTING_SKIP_ALL".UiLocalize() && mark.Object.ActiveInTree)
        );
        game.Pass(3);
        Assert.Equal(
            10,
            Screen
                .Object.Below<CastingResult>()!
                .Object.AllBelow<StarCard>()
                .Count(static card => card.Object.ActiveInTree)
        );
        game.Touch(Screen.Object.Below<CastingResult>()!.Button("OK"));
        Assert.Equal((false, before + 10), (Screen.IsProcessingStarCasting, Player.StaffManager.GetStaffCount()));
    }

    [Fact]
    public void A_page_slides_to_castings_that_do_not_fit()
    {
        Go();
        var page = new FullPage();
        Screen.Object.With(page);
        page.Object.Active = false;
        page.Show();
        game.Pass(1);
        var slots = page.Object.AllBelow<CastingSlot>();
        Assert.Equal((true, false), (IsInside(slots[0]), IsInside(slots[^1])));
        int finger = Touches.Press(new(300, 100));
        for (int x = 300; x > 20; x -= 20)
        {
            Touches.Move(finger, new(x, 100));
            game.Host.Step();
        }
        Touches.Release(finger);
        game.Pass(2);
        Assert.Equal((false, true), (IsInside(slots[0]), IsInside(slots[^1])));

        static bool IsInside(CastingSlot slot) =>
            Math.Abs(GameHost.Current!.Ui.ToLocal(slot.Object.ToWorld(default)).X) + CastingSlot.CardWidth / 2 <= 960;
    }

    sealed class FullPage() : CastingListPage("")
    {
        protected override IEnumerable<GachaData> Castings =>
            Player.GachaManager.CreateStarCastingList(GachaGradeType.Max).Take(5);

        protected override CastingSlot MakeSlot() => new(PerformGacha, ShowProbabilityPopup);
    }

    /// <summary>
    /// Who looks at others isn't sent away. The message comes on their own page, when nothing else shows, and then the
    /// lobby.
    /// </summary>
    [Theory]
    [InlineData(CastingPageBase.PageType.Casting_PickUp)]
    [InlineData(CastingPageBase.PageType.Casting_Lobby)]
    [InlineData(CastingPageBase.PageType.Staff)]
    public void The_end_of_the_featured_stars_waits_for_its_moment(CastingPageBase.PageType page)
    {
        Go(page);
        Player.GachaManager.GetPickupGachaData().EndDateTime = ServerTimeHelper.GetTime().AddSeconds(1);
        if (page == CastingPageBase.PageType.Casting_PickUp)
        {
            var question = NewCommonPopup.CreateOneEx("PURCHASE_REFUSED");
            Track.Show(question);
            game.Pass(3);
            Assert.Equal(question, BootedGame.Popups.Single());
            question.Close();
            game.Pass(1);
        }
        else
        {
            game.Pass(3);
            Assert.Empty(BootedGame.Popups);
            if (page == CastingPageBase.PageType.Staff)
                return;
            game.Touch(Screen.Object.Below<StarCastingPickUpButton>()!);
            game.Pass(2);
        }
        Assert.Contains("The curtain has fallen", BootedGame.Popups.Single().Words());
        game.Press("OK");
        game.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    static BuyButton Button(string caption, string price) =>
        Screen.Object.AllBelow<BuyButton>().First(button => button.Text == caption && button.Words().Contains(price));

    static StarScoutSlot Slot(string name) =>
        Screen.Object.AllBelow<StarScoutSlot>().First(slot => slot.Words().Contains(name));

    /// <summary>Skips to the end, and closes it.</summary>
    void SeeAll()
    {
        var result = Watch();
        if (result.Object.Below<CastingResult>() is { } many)
            many.OnClickComplete();
        else
            result.Close();
        game.Settle();
        while (Track.Running) // songs that the castings have opened
        {
            Track.CloseCurrentPopup();
            game.Pass(1);
        }
    }

    /// <summary>Skips to the end.</summary>
    NewCastingResultPopup Watch()
    {
        game.Await(static () => Track.Current is NewCastingResultPopup { IsOpen: true });
        var result = (NewCastingResultPopup)Track.Current!;
        game.Await(() =>
        {
            if (!result.IsOver)
                result.OnClickAllSkip();
            return result.IsOver;
        });
        game.Pass(2);
        return result;
    }

    void Go(CastingPageBase.PageType page = CastingPageBase.PageType.Casting_Lobby)
    {
        game.Go(GameDefine.ENUM_SCENE_STAR_CASTING, new CastingSceneParam { InitialCastingPageType = page });
        Assert.False(InputLock.LockInputState); // whatever slid in
    }
}
