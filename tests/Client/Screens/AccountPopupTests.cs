using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Names and codes, as players type them.</summary>
public sealed class AccountPopupTests(PopupGame game) : IClassFixture<PopupGame>
{
    const string Refused = """{"result":{"status":false}}""";

    /// <param name="told">What is open then, and the title of the newest.</param>
    [Theory]
    [InlineData("", "L", "1 What shall we call you?")]
    [InlineData("", "Lu", "2 Is that you?")]
    [InlineData("", "sixteenletters16", "2 Is that you?")]
    [InlineData("", "seventeenletters17", "2 Is that you?")] // the last ones aren't taken
    [InlineData("", "星光", "2 Is that you?")]
    [InlineData("", "a !", "1 What shall we call you?")] // neither blank nor sign is taken
    [InlineData("Lumi", "Lumi", "2 That's your name already")]
    [InlineData("Lumi", "Lumi2", "2 Is that you?")]
    [InlineData("Lumi", "Lumi2", "2 A new name?", false)]
    public void A_name_is_checked_before_it_is_sent(string before, string name, string told, bool hasTicket = true)
    {
        var tickets = VL2Util.userDataManager!.ItemManager.GetItem(9);
        tickets.Count = hasTicket ? 3 : 0;
        game.Show(NickNamePopup.Create(new() { BeforeNickName = before }));
        game.Type(name);
        game.Press("OK");
        Assert.Equal(told, PopupGame.Told);
        Assert.Empty(game.Line.Asked);
    }

    [Theory]
    [InlineData(null, "", "2 Nice to meet you!")]
    [InlineData(Refused, "2 Not quite", "")]
    [InlineData("""{"error":{"code":"SVC.01032","message":"taken"}}""", "2 Already taken", "")]
    public void A_name_counts_once_the_server_has_it(string? answer, string refusal, string success)
    {
        string chosen = "";
        VL2Util.userDataManager!.ItemManager.GetItem(9).Count = 3;
        game.Show(
            NickNamePopup.Create(new() { BeforeNickName = "Lumi", OnSetNickNameComplete = name => chosen = name })
        );
        game.Type("Comet7");
        game.Press("OK");
        if (answer != null)
            game.Line.Answers["setUserNickname"] = answer;
        game.Press("That's me");
        Assert.Equal(refusal + success, PopupGame.Told);
        Assert.Equal(success == "" ? "" : "Comet7", chosen);
        game.Press("OK");
        Assert.Equal(success == "" ? 1 : 0, BootedGame.Popups.Length);
    }

    [Fact]
    public void A_coupon_is_typed_until_it_is_good()
    {
        game.Show(SettingPopup.Create());
        ServiceInfo.Instance.Coupon = true;
        game.PressRow("Coupon");
        foreach (
            var (code, told) in ((string, string)[])
                [(" ", "3 That code is unknown"), ("NOSUCHCODE", "3 That code is unknown"), ("SNOWMELT", "3 Too late")]
        )
        {
            game.Type(code);
            game.Press("OK");
            Assert.Equal(told, PopupGame.Told);
            game.Press("OK");
            Assert.IsType<CouponInputPopup>(BootedGame.Popups[^1]);
        }
        game.Type(" peak2026 ");
        game.Press("OK");
        Assert.Equal("2 It worked!", PopupGame.Told);
        game.Press("OK"); // unread it would come again
        Assert.DoesNotContain(
            game.Logged,
            static line => line.Contains("peak2026", StringComparison.OrdinalIgnoreCase)
        );
    }

    /// <summary>Each gift is shown, and only then the popup goes.</summary>
    [Fact]
    public void A_migration_code_shows_its_gifts()
    {
        game.Show(MigrationCodeInputPopup.Create());
        game.Press("OK");
        Assert.Equal("2 That code is unknown", PopupGame.Told);
        game.Press("OK");
        game.Type("OLDFRIEND");
        game.Press("OK");
        Assert.Equal("2 Welcome back!", PopupGame.Told);
        game.Press("OK");
        HashSet<Popup> gifts = [];
        for (int i = 0; i < 200 && BootedGame.Popups.Length > 0; i++)
        {
            if (BootedGame.Popups[^1] is NewCommonRewardPopup { IsOpen: true } gift)
                gifts.Add(gift);
            game.Pass(0.1);
        }
        Assert.Equal((3, 0), (gifts.Count, BootedGame.Popups.Length));
    }

    /// <summary>What this device keeps is only given up for an account that is really there.</summary>
    [Fact]
    public void A_refused_transfer_changes_nothing()
    {
        Machine.Preferences.SetInt("KEPT", 1);
        game.Show(
            GameDataPopup.Create(
                new GameAsset
                {
                    Guid = 7,
                    NickName = "[b]Noa",
                    Level = 3,
                },
                "K7WQ2M9XTB"
            )
        );
        foreach (var answer in (string?[])[Refused, """{"error":{"code":"SVC.01022","message":"no"}}"""])
        {
            game.Line.Answers["trasferUser"] = answer;
            game.Press("Yes");
            Assert.Equal(2, BootedGame.Popups.Length);
            BootedGame.Popups[^1].Close();
            game.Pass();
            Assert.IsType<GameDataPopup>(Assert.Single(BootedGame.Popups));
        }
        Assert.Equal(
            (1, GameDefine.ENUM_SCENE_MAIN),
            (Machine.Preferences.GetInt("KEPT"), SceneManager.CurrentSceneId)
        );
    }

    [Theory]
    [InlineData("a@example.com", true)]
    [InlineData("first.last-2@mail.example.org", true)]
    [InlineData("someone@192.168.0.1", true)]
    [InlineData("1@example.com", false)]
    [InlineData("someone@e.com", false)]
    [InlineData("someone@example.museum", false)]
    [InlineData("someone@example.com\n", false)]
    [InlineData("", false)]
    public void An_address_looks_like_one(string address, bool isGood) =>
        Assert.Equal(isGood, MigrationCodeViewPopup.IsValidEmail(address));
}
