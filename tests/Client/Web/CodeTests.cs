namespace Velmora.Tests;

/// <summary>Codes and accounts at the real server.</summary>
public sealed class CodeTests : IDisposable
{
    readonly OnlineGame game = new();
    int welcomes;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("NoSuchCode", "SVC.07001")]
    [InlineData("snowmelt", "SVC.07003")]
    [InlineData("OLDFRIEND", "SVC.07001")] // another kind
    public void A_bad_coupon_tells_why(string code, string refusal)
    {
        Enter();
        Assert.Equal([refusal], game.Ask(request => request.useCampaignCoupon(code)).Refused);
        Assert.Equal(0, Mails);
    }

    /// <summary>
    /// Each account can use it once, and all together as often as the table says, also those that have gone.
    /// </summary>
    [Fact]
    public void A_coupon_brings_its_gift_once()
    {
        Enter();
        Assert.Empty(game.Ask(static request => request.useCampaignCoupon(" onlyone ")).Refused);
        Assert.Equal(1, Mails);
        Assert.Equal(["SVC.07002"], game.Ask(static request => request.useCampaignCoupon("ONLYONE")).Refused);
        game.Ask(static request => request.signOutUser());
        game.Login("somebody");
        Assert.Equal(["SVC.07004"], game.Ask(static request => request.useCampaignCoupon("ONLYONE")).Refused);
    }

    [Fact]
    public void A_migration_code_brings_all_its_gifts_once()
    {
        Enter();
        Assert.Equal("invalid 0", Migrate("PEAK2026"));
        Assert.Equal("success 3", Migrate("OLDFRIEND"));
        Assert.Equal("fail 0", Migrate("OLDFRIEND"));
        Assert.Equal(3, Mails);
        string Own() =>
            game.Ask(static request => request.getMigrationCode())[WebProtocol.getMigrationCode]
                .GetProperty("migration_code")
                .GetString()!;
        Assert.Equal(Own(), Own());

        string Migrate(string code)
        {
            var reply = game.Ask(request => request.migrationUserReward(code))[WebProtocol.migrationUserReward];
            return $"{reply.GetProperty("flg")} {reply.GetProperty("reward_list").GetArrayLength()}";
        }
    }

    /// <summary>Nothing is refused without a word: the one can say so, and the other one's play ends.</summary>
    [Fact]
    public void What_has_no_rules_here_has_an_answer()
    {
        Enter();
        var reply = game.Ask(static request => request.sendEmail("a@b.example", "", "").tutorialResult());
        Assert.Equal((false, true), (Status(WebProtocol.sendEmail), Status(WebProtocol.tutorialResult)));

        bool Status(WebProtocol command) => reply[command].GetProperty("status").GetBoolean();
    }

    /// <summary>
    /// The second player's login opens the first one's account. The code is good for a week, and once.
    /// </summary>
    [Theory]
    [InlineData(6.9, true)]
    [InlineData(7.1, false)]
    public void A_transfer_code_opens_the_account(double days, bool isGood)
    {
        var (first, code) = Begin("Mira7");
        game.Clock.Time += TimeSpan.FromDays(days);
        game.Login("second device");
        int second = ClientAuthInfo.Instance.Guid;
        var found = game.Ask(request => request.getGameAssetByTransferCode(code.ToLowerInvariant()));
        if (!isGood)
        {
            Assert.Equal(["SVC.01022"], found.Refused);
            return;
        }
        Assert.Equal("Mira7", found[WebProtocol.getGameAssetByTransferCode].GetProperty("nickname").GetString());
        Assert.Empty(game.Ask(request => request.transferUser(code)).Refused);
        Assert.Equal(["AUTH.00001"], game.Ask(static request => request.getGameAsset()).Refused);

        game.Login("second device");
        Assert.Equal(first, ClientAuthInfo.Instance.Guid);
        Assert.True(
            game.Ask(request => request.mergeUser(first, second))[WebProtocol.mergeUser]
                .GetProperty("status")
                .GetBoolean()
        );
        game.Login("first device");
        Assert.NotEqual(first, ClientAuthInfo.Instance.Guid);
        Assert.Equal(["SVC.01022"], game.Ask(request => request.transferUser(code)).Refused);
        Assert.Equal(
            ["SVC.00005"],
            game.Ask(request => request.mergeUser(ClientAuthInfo.Instance.Guid, first)).Refused
        ); // somebody else's
    }

    /// <summary>Its first player moved on to another account, and somebody else has it by a code of hers.</summary>
    [Fact]
    public void Nobody_takes_back_what_she_gave_away()
    {
        var (given, code) = Begin("Mira7");
        string other = Begin("Noa8", "third device").Code;
        Take("first device", other);
        Take("second device", code);

        game.Login("first device");
        int own = ClientAuthInfo.Instance.Guid;
        foreach (var (kept, gone) in (ReadOnlySpan<(int, int)>)[(given, own), (own, given)])
            Assert.Equal(["SVC.00005"], game.Ask(request => request.mergeUser(kept, gone)).Refused);
        game.Login("second device");
        Assert.Equal(given, ClientAuthInfo.Instance.Guid);

        void Take(string device, string code)
        {
            game.Login(device);
            Assert.Empty(game.Ask(request => request.transferUser(code)).Refused);
        }
    }

    [Fact]
    public void An_account_that_is_given_up_is_gone()
    {
        var (first, _) = Begin("Mira7");
        var answer = game.Ask(static request => request.getGameAsset().signOutUser().getStaminaInfo());
        Assert.Equal(["AUTH.00001"], answer.Refused); // only what comes after it
        Assert.Equal(["AUTH.00001"], game.Ask(static request => request.getGameAsset()).Refused);
        game.Login("first device");
        Assert.NotEqual(first, ClientAuthInfo.Instance.Guid);
        Assert.True(
            game.Ask(static request => request.setUserNickname("Mira7", 0))[WebProtocol.setUserNickname]
                .GetProperty("status")
                .GetBoolean()
        ); // free again
    }

    void Enter()
    {
        game.Login("somebody");
        welcomes = AllMails;
    }

    /// <summary>Without those that every new player finds.</summary>
    int Mails => AllMails - welcomes;
    int AllMails =>
        game.Ask(static request => request.getMailCount())[WebProtocol.getMailCount].GetProperty("count").GetInt32();

    (int Guid, string Code) Begin(string name, string device = "first device")
    {
        game.Login(device);
        game.Ask(request => request.setUserNickname(name, 0).getTransferCode());
        return (ClientAuthInfo.Instance.Guid, ClientAuthInfo.Instance.TransferCode);
    }
}
