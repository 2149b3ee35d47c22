using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests the popups where players enter names and codes.</summary>
public sealed class AccountPopupTests(PopupGame game) : IClassFixture<PopupGame>
{
    const int NameTicket = 9;
    const string Rejected = """{"result":{"status":false}}""";

    /// <param name="expected">The expected number of open popups, and the title of the topmost one.</param>
    [Theory]
    [InlineData("", "L", "1 What shall we call you?")]
    [InlineData("", "Lu", "2 Is that you?")]
    [InlineData("", "sixteenletters16", "2 Is that you?")]
    [InlineData("", "seventeenletters17", "2 Is that you?")] // The input field ignores letters beyond the maximum.
    [InlineData("", "星光", "2 Is that you?")]
    [InlineData("", "a !", "1 What shall we call you?")] // The input field ignores spaces and punctuation.
    [InlineData("Lumi", "Lumi", "2 That's your name already")]
    [InlineData("Lumi", "Lumi2", "2 Is that you?")]
    [InlineData("Lumi", "Lumi2", "2 A new name?", false)]
    public void A_name_is_checked_before_it_is_sent(
        string currentName,
        string name,
        string expected,
        bool hasTicket = true
    )
    {
        var tickets = VL2Util.userDataManager!.ItemManager.GetItem(NameTicket);
        tickets.Count = hasTicket ? 3 : 0;
        game.Show(NickNamePopup.Create(new() { BeforeNickName = currentName }));
        game.Type(name);
        game.Press("OK");
        Assert.Equal(expected, PopupGame.PopupSummary);
        Assert.Empty(game.Connection.SentCommands);
    }

    [Theory]
    [InlineData(null, "", "2 Nice to meet you!")]
    [InlineData(Rejected, "2 Not quite", "")]
    [InlineData(ErrorCodes.InvalidNickname, "2 Already taken", "")]
    public void A_new_name_applies_after_the_server_has_accepted_it(
        string? reply,
        string errorMessage,
        string successMessage
    )
    {
        string acceptedName = "";
        VL2Util.userDataManager!.ItemManager.GetItem(NameTicket).Count = 3;
        game.Show(
            NickNamePopup.Create(new() { BeforeNickName = "Lumi", OnSetNickNameComplete = name => acceptedName = name })
        );
        game.Type("Comet7");
        game.Press("OK");
        if (reply != null)
            game.Connection.Replies["setUserNickname"] = reply;
        game.Press("That's me");
        Assert.Equal(errorMessage + successMessage, PopupGame.PopupSummary);
        Assert.Equal(successMessage == "" ? "" : "Comet7", acceptedName);
        game.Press("OK");
        Assert.Equal(successMessage == "" ? 1 : 0, BootedGame.Popups.Length);
    }

    [Fact]
    public void The_coupon_popup_stays_open_until_a_coupon_is_accepted()
    {
        game.Show(SettingPopup.Create());
        ServiceInfo.Instance.Coupon = true;
        game.PressRow("Coupon");
        foreach (
            var (code, message) in ((string, string)[])
                [(" ", "3 That code is unknown"), ("NOSUCHCODE", "3 That code is unknown"), ("SNOWMELT", "3 Too late")]
        )
        {
            game.Type(code);
            game.Press("OK");
            Assert.Equal(message, PopupGame.PopupSummary);
            game.Press("OK");
            Assert.IsType<CouponInputPopup>(BootedGame.Popups[^1]);
        }
        game.Type(" peak2026 ");
        game.Press("OK");
        Assert.Equal("2 It worked!", PopupGame.PopupSummary);
        game.Press("OK"); // An unread message would open again in the next test.
        Assert.DoesNotContain(
            game.Logged,
            static line => line.Contains("peak2026", StringComparison.OrdinalIgnoreCase)
        );
    }

    /// <summary>The popup closes after the player has seen all rewards.</summary>
    [Fact]
    public void A_migration_code_shows_its_rewards()
    {
        game.Show(MigrationCodeInputPopup.Create());
        game.Press("OK");
        Assert.Equal("2 That code is unknown", PopupGame.PopupSummary);
        game.Press("OK");
        game.Type("OLDFRIEND");
        game.Press("OK");
        Assert.Equal("2 Welcome back!", PopupGame.PopupSummary);
        game.Press("OK");
        HashSet<Popup> rewardPopups = [];
        for (int i = 0; i < 200 && BootedGame.Popups.Length > 0; i++)
        {
            if (BootedGame.Popups[^1] is NewCommonRewardPopup { IsOpen: true } rewardPopup)
                rewardPopups.Add(rewardPopup);
            game.Advance(0.1);
        }
        Assert.Equal((3, 0), (rewardPopups.Count, BootedGame.Popups.Length));
    }

    /// <summary>Local data is only deleted after the server has confirmed the transfer.</summary>
    [Fact]
    public void A_rejected_transfer_changes_nothing()
    {
        Platform.Preferences.SetInt("KEPT", 1);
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
        foreach (var reply in (string?[])[Rejected, ErrorCodes.WrongTransferCode])
        {
            game.Connection.Replies["trasferUser"] = reply;
            game.Press("Yes");
            Assert.Equal(2, BootedGame.Popups.Length);
            BootedGame.Popups[^1].Close();
            game.Advance();
            Assert.IsType<GameDataPopup>(Assert.Single(BootedGame.Popups));
        }
        Assert.Equal(
            (1, GameDefine.ENUM_SCENE_MAIN),
            (Platform.Preferences.GetInt("KEPT"), SceneManager.CurrentSceneId)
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
    public void Email_addresses_are_validated(string address, bool isValid) =>
        Assert.Equal(isValid, MigrationCodeViewPopup.IsValidEmail(address));
}
