using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using Velmora.Server;

namespace Velmora.Tests;

/// <summary>Purchases in all shops of the started game, with a real server.</summary>
public sealed class ShopSceneTests : IDisposable
{
    readonly TestServer server = new(Repository.GeneratedContent);
    readonly StartedGame game;

    public ShopSceneTests() => game = new(server, GameDefine.ENUM_SCENE_MAIN);

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    static VL2UserManager Player => VL2Util.userDataManager!;
    static PopupTrack Track => BootedGame.Track;
    static Popup NewestPopup => BootedGame.Popups[^1];

    [Fact]
    public void A_snack_box_can_be_bought_three_times_a_day()
    {
        game.OpenScene(GameDefine.ENUM_SCENE_SHOP, ShopTabType.Stamina);
        int gold = Player.User.Asset.Gold;
        int stamina = Player.User.Stamina;
        for (int i = 1; i <= 3; i++)
        {
            PressBuyButton("Snack box");
            game.Press("Buy");
            Assert.Contains($"{i} of 3 today", FindCard("Snack box").GetTexts());
        }
        Assert.Equal((gold - 9000, stamina + 90), (Player.User.Asset.Gold, Player.User.Stamina));
        PressBuyButton("Snack box");
        Assert.Contains("Sold out for today", NewestPopup.GetTexts());
    }

    [Fact]
    public void Stamina_beyond_the_maximum_cannot_be_bought()
    {
        server.UpdateAccounts(static player => player.Account.Stamina.Value = 9950);
        game.OpenScene(GameDefine.ENUM_SCENE_SHOP, ShopTabType.Stamina);
        new WebRequest2().getStaminaInfo().Request();
        game.Advance(1.5).Settle();
        // The refill contains 100 stamina, and the snack box 30.
        Assert.Contains("No room for it", FindCard("Stamina refill").GetTexts());
        Assert.DoesNotContain("No room for it", FindCard("Snack box").GetTexts());
        PressBuyButton("Stamina refill");
        Assert.Contains("So much stamina!", NewestPopup.GetTexts());
        game.Press("OK");
        Player.User.UseStamina(51);
        game.Advance(1.5);
        Assert.DoesNotContain("No room for it", FindCard("Stamina refill").GetTexts());
    }

    /// <summary>The player has spent the gold on another device, which only the server knows.</summary>
    [Fact]
    public void The_buy_button_still_works_after_a_rejected_purchase()
    {
        game.OpenScene(GameDefine.ENUM_SCENE_SHOP, ShopTabType.Stamina);
        server.UpdateAccounts(static player => player.Account.Gold = 0);
        PressBuyButton("Snack box");
        game.Press("Buy");
        Assert.Contains("Not bought", NewestPopup.GetTexts());
        game.Press("OK");
        PressBuyButton("Snack box"); // By now, the game knows the new balance.
        Assert.Contains("Not enough gold", NewestPopup.GetTexts());
        game.Press("To the shop");
        Assert.Contains("A purse of gold", Config.GetTexts());
        game.PressBack();
        game.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    /// <summary>The caller is notified exactly once when the popup closes, even if it has nothing to offer.</summary>
    [Theory]
    [InlineData(201, 100)]
    [InlineData(202, 5)] // Stamina for duels.
    [InlineData(203, 0)] // Costs gold.
    [InlineData(301, 0)] // Contains no stamina.
    [InlineData(9999, 0)] // Does not exist.
    public void The_stamina_popup_only_offers_stamina_for_gems(int package, int expectedStamina)
    {
        bool isOffered = expectedStamina > 0;
        game.OpenScene(GameDefine.ENUM_SCENE_MUSIC_SHOP);
        int callbacks = 0;
        int gems = Player.User.Asset.PrismPoint;
        int stamina = Player.User.Stamina + Player.User.PvpStamina;
        WebRequest2.UI.OpenPopup(
            nameof(BuyStaminaPopup),
            new BuyStaminaPopupParam { StaminaPackageId = package, ResultCallback = () => callbacks++ }
        );
        game.Advance(1);
        Assert.Equal((isOffered, isOffered ? 0 : 1), (Track.Current is BuyStaminaPopup, callbacks));
        if (!isOffered)
            return;
        NewestPopup.Object.FindInChildren<BuyButton>()!.OnClickTrigger();
        game.Settle();
        Assert.Equal((false, 1, gems - 50), (Track.Running, callbacks, Player.User.Asset.PrismPoint));
        // Another unit may have been refilled in the meantime.
        Assert.InRange(Player.User.Stamina + Player.User.PvpStamina - stamina, expectedStamina, expectedStamina + 1);
    }

    [Fact]
    public void A_popup_shows_a_package_before_it_is_bought()
    {
        game.OpenScene(GameDefine.ENUM_SCENE_SHOP, ShopTabType.Package);
        PressBuyButton("Casting box");
        var popup = Assert.IsType<MultiPackagePopup>(Track.Current);
        game.Await(() => popup.Object.FindAllInChildren<Image>().Any(static image => image.Texture is { Width: 1280 }));
        popup.Object.FindInChildren<BuyButton>()!.OnClickTrigger();
        game.Advance(1);
        game.Press("Buy");
        Assert.Contains("(1 / 2)", popup.GetTexts());
        game.PressBack();
        Assert.Contains("1 of 2 this month", FindCard("Casting box").GetTexts());
    }

    [Fact]
    public void A_popup_counts_from_the_start_when_the_limit_of_its_package_expires()
    {
        const int castingBox = 413;
        game.OpenScene(GameDefine.ENUM_SCENE_SHOP, ShopTabType.Package);
        Player.ShopManager.ApplyUserPackageCycleList([
            new()
            {
                PackageId = castingBox,
                LimitCount = 2,
                Count = 2,
                RemainTime = 5,
            },
        ]);
        Track.Show<MultiPackagePopup>(new MultiPackagePopupParam { PackageIdList = [castingBox] });
        game.Advance(2);
        Assert.Contains("(2 / 2)", NewestPopup.GetTexts());
        game.Advance(5);
        Assert.Contains("(0 / 2)", NewestPopup.GetTexts());
    }

    /// <summary>All received items are shown one after another.</summary>
    [Fact]
    public void Peak_Points_buy_a_package_and_all_its_rewards_are_shown()
    {
        game.OpenScene(GameDefine.ENUM_SCENE_PVP_SHOP);
        PressBuyButton("Crystals");
        game.Press("Buy");
        for (int i = 0; i < 3; i++)
        {
            Assert.IsType<NewCommonRewardPopup>(Track.Current).CloseWithSkipSound();
            game.Advance(1);
        }
        Assert.False(Track.Running);
        Assert.Equal(1350, Player.User.Asset.PeakPoint);
        Assert.Contains("1 of 5 this week", FindCard("Crystals").GetTexts());
    }

    [Fact]
    public void The_duel_shop_formats_prices_like_their_confirmation()
    {
        game.OpenScene(GameDefine.ENUM_SCENE_PVP_SHOP);
        string price = FindCard("Super casting ticket").Button.Payment.Text;
        PressBuyButton("Super casting ticket");
        Assert.Contains($"It costs {price} Peak Points.", NewestPopup.GetTexts());
    }

    [Fact]
    public void A_song_can_be_bought_once_and_is_then_unlocked()
    {
        OpenSongShop();
        FindRow("Turn Me Over").OnClick();
        game.Advance(1);
        var popup = Assert.IsType<MusicBuyPopup>(Track.Current);
        popup.Object.FindInChildren<BuyButton>()!.OnClickTrigger();
        game.Settle();
        Assert.IsType<SongUnlockPopup>(NewestPopup).Close();
        game.Advance(2);
        Assert.False(Track.Running);
        Assert.Contains("Yours", FindRow("Turn Me Over").GetTexts());
        FindRow("Turn Me Over").OnClick(); // The song can't be bought again.
        game.Advance(1);
        Assert.False(Track.Running);
        Assert.NotEqual(StageState.ST_LOCKED, Player.QuickPlayManager.GetUserSong(8)!.State);
    }

    /// <summary>The popup and the preview always belong to the same song.</summary>
    [Fact]
    public void Selecting_another_song_replaces_the_popup_and_the_preview()
    {
        OpenSongShop();
        foreach (var song in (string[])["Saturn Sugar", "Turn Me Over", "Turn Me Over"])
        {
            game.Touch(FindRow(song).Object.FindInChildren<Row>()!, new(-300, 0));
            game.Advance(1);
            game.Await(() => PlayingSong == song);
            Assert.Equal(song, Assert.IsType<MusicBuyPopup>(Assert.Single(BootedGame.Popups)).Song.Name);
        }
        PressPreviewButton("Saturn Sugar");
        game.Await(static () => PlayingSong == "Saturn Sugar");
        NewestPopup.Close();
        game.Advance(1);
        Assert.Equal((false, "Saturn Sugar"), (Track.Running, PlayingSong));
    }

    /// <summary>Only one preview plays at a time, and it stops when another tab is selected.</summary>
    [Fact]
    public void The_buttons_of_the_list_play_and_pause_previews()
    {
        OpenSongShop();
        PressPreviewButton("Turn Me Over");
        game.Await(static () => PlayingSong == "Turn Me Over");
        PressPreviewButton("Saturn Sugar");
        game.Await(static () => PlayingSong == "Saturn Sugar");
        PressPreviewButton("Saturn Sugar"); // Pauses the preview.
        game.Advance(0.2);
        Assert.Equal(
            ("", false, true),
            (PlayingSong, IsPlaying(VL2MusicChannelType.PreviewBgm), IsPlaying(VL2MusicChannelType.OutgameBgm1))
        );
        PressPreviewButton("Saturn Sugar");
        game.Advance(0.2);
        Assert.Equal(
            ("Saturn Sugar", true, false),
            (PlayingSong, IsPlaying(VL2MusicChannelType.PreviewBgm), IsPlaying(VL2MusicChannelType.OutgameBgm1))
        );
        VL2AudioPlayer.StopPreviewBGM(resumeOutGameBgm: false); // As other code does.
        game.Advance(0.2);
        Assert.Equal(("", true), (PlayingSong, IsPlaying(VL2MusicChannelType.OutgameBgm1)));

        PressPreviewButton("Tide of Gold");
        Config.Object.FindInChildren<TabBar>()!.SelectedIndex = 2; // While the preview is still loading.
        game.Await(static () => true); // Waits for images that are still loading.
        game.Advance(1);
        Assert.Equal(("", false), (PlayingSong, IsPlaying(VL2MusicChannelType.PreviewBgm)));
    }

    [Fact]
    public void A_costume_can_be_bought_and_put_on()
    {
        const int lantern = 101;
        game.OpenScene(GameDefine.ENUM_SCENE_COSTUME_SHOP);
        var mira = Player.CharacterManager.GetCharacterList().First(static star => star.UserCharacter.CharacterId == 1);
        int changedInventoryId = 0;
        Player.CharacterManager.CostumeChanged += inventoryId => changedInventoryId = inventoryId;
        WebRequest2.UI.OpenPopup(
            nameof(CostumeShopDetailPopup),
            new CostumeShopDetailPopupParam { TargetCharacterData = mira }
        );
        game.Await(static () => Track.Current is CostumeShopDetailPopup { IsOpen: true });
        game.Advance(1);
        CostumeItemSlot FindLantern() =>
            Track
                .Current!.Object.FindAllInChildren<CostumeItemSlot>()
                .Single(static slot => slot.GetData().CostumeBase.CostumeId == lantern);
        FindLantern().Object.FindInChildren<BuyButton>()!.OnClickTrigger();
        game.Advance(1);
        game.Press("Buy");
        FindLantern().Object.FindInChildren<BuyButton>()!.OnClickTrigger();
        game.Settle();
        Assert.Equal(
            (lantern, mira.UserCharacter.CharacterInvenId, CostumeButton.Wearing),
            (mira.UserCharacter.CostumeId, changedInventoryId, FindLantern().GetData().Button)
        );
    }

    /// <summary>Opens the song shop after taking its songs from the player, who has them already.</summary>
    void OpenSongShop()
    {
        foreach (int song in (int[])[2, 3, 8])
        {
            server.UpdateAccounts(player => player.Remove<OwnedSong>(song));
            Player.QuickPlayManager.GetUserSong(song)!.State = StageState.ST_LOCKED;
        }
        game.OpenScene(GameDefine.ENUM_SCENE_MUSIC_SHOP);
    }

    /// <summary>The name of the song whose button would pause its preview, or an empty string.</summary>
    static string PlayingSong =>
        string.Join(
            ' ',
            Config
                .Object.FindAllInChildren<MusicShopItemSlot>()
                .Where(static slot => slot.Object.FindAllInChildren<Icon>().Any(static icon => icon.Name == "pause"))
                .Select(static slot => slot.GetData()!.SongBase.Name)
        );

    static bool IsPlaying(VL2MusicChannelType channel) => VL2AudioPlayer.IsPlayingBGM(channel);

    static MusicShopItemSlot FindRow(string song) =>
        Config.Object.FindAllInChildren<MusicShopItemSlot>().Single(slot => slot.GetData()?.SongBase.Name == song);

    static void PressPreviewButton(string song) =>
        FindRow(song).Object.FindInChildren<RingBar>()!.Object.Parent!.GetOrAdd<Trigger>().Click();

    static SceneHostConfig Config => BootedGame.GetConfig<SceneHostConfig>();

    static ShopCard FindCard(string name) =>
        Config.Object.FindAllInChildren<ShopCard>().Single(card => card.GetTexts().Contains(name));

    void PressBuyButton(string name)
    {
        FindCard(name).Button.OnClickTrigger();
        game.Advance(1);
    }
}
