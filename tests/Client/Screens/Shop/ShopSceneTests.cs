using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Lumi goes shopping, with the real server.</summary>
public sealed class ShopSceneTests : IDisposable
{
    readonly TestServer server = new(Repository.Made);
    readonly StartedGame game;

    public ShopSceneTests() => game = new(server, GameDefine.ENUM_SCENE_MAIN);

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    static VL2UserManager Player => VL2Util.userDataManager!;
    static PopupTrack Track => BootedGame.Track;
    static Popup Newest => BootedGame.Popups[^1];

    [Fact]
    public void A_snack_can_be_had_three_times_a_day()
    {
        game.Go(GameDefine.ENUM_SCENE_SHOP, ShopTabType.Stamina);
        int gold = Player.User.Asset.Gold;
        int stamina = Player.User.Stamina;
        for (int i = 1; i <= 3; i++)
        {
            Buy("Snack box");
            game.Press("Buy");
            Assert.Contains($"{i} of 3 today", Card("Snack box").Words());
        }
        Assert.Equal((gold - 9000, stamina + 90), (Player.User.Asset.Gold, Player.User.Stamina));
        Buy("Snack box");
        Assert.Contains("Sold out for today", Newest.Words());
    }

    [Fact]
    public void Nobody_pays_for_stamina_that_has_no_room()
    {
        server.Change(static player => player.Account.Stamina.Value = 950);
        game.Go(GameDefine.ENUM_SCENE_SHOP, ShopTabType.Stamina);
        new WebRequest2().getStaminaInfo().Request();
        game.Pass(1.5).Settle();
        Assert.Equal(
            (true, false),
            (
                Card("Stamina refill").Words().Contains("No room for it"),
                Card("Snack box").Words().Contains("No room for it")
            )
        ); // 100 and 30
        Buy("Stamina refill");
        Assert.Contains("So much stamina!", Newest.Words());
        game.Press("OK");
        Player.User.UseStamina(51);
        game.Pass(1.5);
        Assert.DoesNotContain("No room for it", Card("Stamina refill").Words());
    }

    /// <summary>She spent her gold on another device meanwhile: the server knows.</summary>
    [Fact]
    public void A_refused_purchase_leaves_a_button_that_works()
    {
        game.Go(GameDefine.ENUM_SCENE_SHOP, ShopTabType.Stamina);
        server.Change(static player => player.Account.Gold = 0);
        Buy("Snack box");
        game.Press("Buy");
        Assert.Contains("Not bought", Newest.Words());
        game.Press("OK");
        Buy("Snack box"); // now she knows it, too
        Assert.Contains("Not enough gold", Newest.Words());
        game.Press("To the shop");
        Assert.Contains("A purse of gold", Screen.Words());
        game.PressBack();
        game.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    /// <summary>Whoever opened it looks again once it is gone, whatever came of it.</summary>
    [Theory]
    [InlineData(201, true)]
    [InlineData(202, true)]
    [InlineData(203, false)] // costs gold
    [InlineData(301, false)] // is no stamina
    [InlineData(9999, false)]
    public void Stamina_for_gems_is_offered_where_it_is_missing(int package, bool isOffered)
    {
        game.Go(GameDefine.ENUM_SCENE_MUSIC_SHOP);
        int told = 0;
        int gems = Player.User.Asset.PrismPoint;
        int stamina = Player.User.Stamina + Player.User.PvpStamina;
        WebRequest2.Front.OpenPopup(
            nameof(BuyStaminaPopup),
            new BuyStaminaPopupParam { StaminaPackageId = package, ResultCallback = () => told++ }
        );
        game.Pass(1);
        Assert.Equal((isOffered, isOffered ? 0 : 1), (Track.Current is BuyStaminaPopup, told));
        if (!isOffered)
            return;
        Newest.Object.Below<BuyButton>()!.OnClickTrigger();
        game.Settle();
        Assert.Equal((false, 1, gems - 50), (Track.Running, told, Player.User.Asset.PrismPoint));
        Assert.InRange(Player.User.Stamina + Player.User.PvpStamina - stamina, package == 201 ? 100 : 5, 101);
    }

    [Fact]
    public void A_package_is_shown_before_it_is_bought()
    {
        game.Go(GameDefine.ENUM_SCENE_SHOP, ShopTabType.Package);
        Buy("Casting box");
        var popup = Assert.IsType<MultiPackagePopup>(Track.Current);
        game.Await(() => popup.Object.AllBelow<Image>().Any(static image => image.Picture is { Width: 1280 }));
        popup.Object.Below<BuyButton>()!.OnClickTrigger();
        game.Pass(1);
        game.Press("Buy");
        Assert.Contains("(1 / 2)", popup.Words());
        game.PressBack();
        Assert.Contains("1 of 2 this month", Card("Casting box").Words());
    }

    /// <summary>Whatever she gets is shown, one after another.</summary>
    [Fact]
    public void Peak_Points_buy_things_and_a_mission_counts_them()
    {
        game.Go(GameDefine.ENUM_SCENE_PVP_SHOP);
        Buy("Crystals");
        game.Press("Buy");
        for (int i = 0; i < 3; i++)
        {
            Assert.IsType<NewCommonRewardPopup>(Track.Current).CloseWithSkipSound();
            game.Pass(1);
        }
        Assert.False(Track.Running);
        Assert.Equal(1350, Player.User.Asset.PeakPoint);
        Assert.Contains("1 of 5 this week", Card("Crystals").Words());
    }

    [Fact]
    public void The_duel_shop_writes_a_price_like_its_question()
    {
        game.Go(GameDefine.ENUM_SCENE_PVP_SHOP);
        string price = Card("Super casting ticket").Button.Payment.Text;
        Buy("Super casting ticket");
        Assert.Contains($"It costs {price} Peak Points.", Newest.Words());
    }

    [Fact]
    public void A_song_is_heard_then_bought_then_played()
    {
        game.Go(GameDefine.ENUM_SCENE_MUSIC_SHOP);
        Row("Oblivion").OnClick();
        game.Pass(1);
        var popup = Assert.IsType<MusicBuyPopup>(Track.Current);
        popup.Object.Below<BuyButton>()!.OnClickTrigger();
        game.Settle();
        Assert.IsType<SongUnlockPopup>(Newest).Close();
        game.Pass(2);
        Assert.False(Track.Running);
        Assert.Contains("Yours", Row("Oblivion").Words());
        Row("Oblivion").OnClick(); // there is nothing more to buy
        game.Pass(1);
        Assert.False(Track.Running);
        Assert.NotEqual(StageState.ST_LOCKED, Player.QuickPlayManager.GetUserSong(5)!.State);
    }

    /// <summary>What she reads and hears is what she buys.</summary>
    [Fact]
    public void Another_song_takes_the_place_of_the_open_one()
    {
        game.Go(GameDefine.ENUM_SCENE_MUSIC_SHOP);
        foreach (var song in (string[])["Glass Weather", "Oblivion", "Oblivion"])
        {
            game.Touch(Row(song).Object.Below<Row>()!, new(-300, 0));
            game.Pass(1);
            game.Await(() => Playing == song);
            Assert.Equal(song, Assert.IsType<MusicBuyPopup>(Assert.Single(BootedGame.Popups)).Song.Name);
        }
        Listen("Glass Weather");
        game.Await(static () => Playing == "Glass Weather");
        Newest.Close();
        game.Pass(1);
        Assert.Equal((false, "Glass Weather"), (Track.Running, Playing));
    }

    /// <summary>One at a time, and only as long as somebody wants it.</summary>
    [Fact]
    public void Previews_follow_the_buttons_of_the_list()
    {
        game.Go(GameDefine.ENUM_SCENE_MUSIC_SHOP);
        Listen("Oblivion");
        game.Await(static () => Playing == "Oblivion");
        Listen("Glass Weather");
        game.Await(static () => Playing == "Glass Weather");
        Listen("Glass Weather"); // pause
        game.Pass(0.2);
        Assert.Equal(
            ("", false, true),
            (Playing, Hears(VL2MusicChannelType.PreviewBgm), Hears(VL2MusicChannelType.OutgameBgm1))
        );
        Listen("Glass Weather");
        game.Pass(0.2);
        Assert.Equal(
            ("Glass Weather", true, false),
            (Playing, Hears(VL2MusicChannelType.PreviewBgm), Hears(VL2MusicChannelType.OutgameBgm1))
        );
        VL2AudioPlayer.StopPreviewBGM(resumeOutGameBgm: false); // somebody else
        game.Pass(0.2);
        Assert.Equal(("", true), (Playing, Hears(VL2MusicChannelType.OutgameBgm1)));

        Listen("Rooftop Signal");
        Screen.Object.Below<TabBar>()!.Chosen = 2; // before it is there
        game.Await(static () => true);
        game.Pass(1);
        Assert.Equal(("", false), (Playing, Hears(VL2MusicChannelType.PreviewBgm)));
    }

    [Fact]
    public void A_costume_is_bought_and_put_on()
    {
        game.Go(GameDefine.ENUM_SCENE_COSTUME_SHOP);
        var mira = Player.CharacterManager.GetCharacterList().First(static star => star.UserCharacter.CharacterId == 1);
        int changed = 0;
        Player.CharacterManager.CostumeChanged += number => changed = number;
        WebRequest2.Front.OpenPopup(
            nameof(CostumeShopDetailPopup),
            new CostumeShopDetailPopupParam { TargetCharacterData = mira }
        );
        game.Await(static () => Track.Current is CostumeShopDetailPopup { IsOpen: true });
        game.Pass(1);
        CostumeItemSlot Lantern() =>
            Track
                .Current!.Object.AllBelow<CostumeItemSlot>()
                .Single(static slot => slot.GetData().CostumeBase.CostumeId == 101);
        Lantern().Object.Below<BuyButton>()!.OnClickTrigger();
        game.Pass(1);
        game.Press("Buy");
        Lantern().Object.Below<BuyButton>()!.OnClickTrigger();
        game.Settle();
        Assert.Equal(
            (101, mira.UserCharacter.CharacterInvenId, CostumeButton.Wearing),
            (mira.UserCharacter.CostumeId, changed, Lantern().GetData().Button)
        );
    }

    /// <summary>The song whose button would let it pause.</summary>
    static string Playing =>
        string.Join(
            ' ',
            Screen
                .Object.AllBelow<MusicShopItemSlot>()
                .Where(static slot => slot.Object.AllBelow<Icon>().Any(static icon => icon.Name == "pause"))
                .Select(static slot => slot.GetData()!.SongBase.Name)
        );

    static bool Hears(VL2MusicChannelType channel) => VL2AudioPlayer.IsPlayingBGM(channel);

    static MusicShopItemSlot Row(string song) =>
        Screen.Object.AllBelow<MusicShopItemSlot>().Single(slot => slot.GetData()?.SongBase.Name == song);

    static void Listen(string song) => Row(song).Object.Below<CircleGauge>()!.Object.Parent!.Need<Trigger>().Click();

    static SceneHostConfig Screen => BootedGame.Screen<SceneHostConfig>();

    static ShopCard Card(string name) => Screen.Object.AllBelow<ShopCard>().Single(card => card.Words().Contains(name));

    void Buy(string name)
    {
        Card(name).Button.OnClickTrigger();
        game.Pass(1);
    }
}
