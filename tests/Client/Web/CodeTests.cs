using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Redeems coupons and moves accounts to other devices, with the real game server.</summary>
public sealed class CodeTests : IDisposable
{
    readonly OnlineGame game = new();

    /// <summary>Number of mails that a new account starts with.</summary>
    int initialMailCount;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("NoSuchCode", ErrorCodes.UnknownCoupon)]
    [InlineData("snowmelt", ErrorCodes.ExpiredCoupon)]
    [InlineData("OLDFRIEND", ErrorCodes.UnknownCoupon)] // A migration code.
    public void An_invalid_coupon_is_rejected_with_the_reason(string code, string errorCode)
    {
        Login();
        Assert.Equal([errorCode], game.Send(request => request.useCampaignCoupon(code)).ErrorCodes);
        Assert.Equal(0, NewMailCount);
    }

    /// <summary>
    /// An account can use a coupon only once. The table limits how often it can be used in total. Deleted accounts
    /// count towards that limit.
    /// </summary>
    [Fact]
    public void A_coupon_gives_its_reward_once()
    {
        Login();
        Assert.Empty(game.Send(static request => request.useCampaignCoupon(" onlyone ")).ErrorCodes);
        Assert.Equal(1, NewMailCount);
        Assert.Equal(
            [ErrorCodes.UsedCoupon],
            game.Send(static request => request.useCampaignCoupon("ONLYONE")).ErrorCodes
        );
        game.Send(static request => request.signOutUser());
        game.Login("somebody");
        Assert.Equal(
            [ErrorCodes.ExhaustedCoupon],
            game.Send(static request => request.useCampaignCoupon("ONLYONE")).ErrorCodes
        );
    }

    [Fact]
    public void A_migration_code_gives_all_its_rewards_once()
    {
        Login();
        Assert.Equal("invalid 0", Migrate("PEAK2026"));
        Assert.Equal("success 3", Migrate("OLDFRIEND"));
        Assert.Equal("fail 0", Migrate("OLDFRIEND"));
        Assert.Equal(3, NewMailCount);
        string GetOwnCode() =>
            game.Send(static request => request.getMigrationCode())[WebProtocol.getMigrationCode]
                .GetProperty("migration_code")
                .GetString()!;
        Assert.Equal(GetOwnCode(), GetOwnCode());

        string Migrate(string code)
        {
            var reply = game.Send(request => request.migrationUserReward(code))[WebProtocol.migrationUserReward];
            return $"{reply.GetProperty("flg")} {reply.GetProperty("reward_list").GetArrayLength()}";
        }
    }

    /// <summary>
    /// Because of the status, the screen for e-mails can show that sending has failed, and a play of the tutorial can
    /// end.
    /// </summary>
    [Fact]
    public void Commands_without_an_implementation_return_a_status()
    {
        Login();
        var reply = game.Send(static request => request.sendEmail("a@b.example", "", "").tutorialResult());
        Assert.Equal((false, true), (GetStatus(WebProtocol.sendEmail), GetStatus(WebProtocol.tutorialResult)));

        bool GetStatus(WebProtocol command) => reply[command].GetProperty("status").GetBoolean();
    }

    /// <summary>
    /// Afterwards, the login of the second device opens the account of the first one. A code is valid for one week, and
    /// can only be used once.
    /// </summary>
    [Theory]
    [InlineData(6.9, true)]
    [InlineData(7.1, false)]
    public void A_transfer_code_moves_an_account_to_another_device(double days, bool isValid)
    {
        var (first, code) = CreateAccount("Mira7");
        game.Clock.Time += TimeSpan.FromDays(days);
        game.Login("second device");
        int second = ClientAuthInfo.Instance.Guid;
        var account = game.Send(request => request.getGameAssetByTransferCode(code.ToLowerInvariant()));
        if (!isValid)
        {
            Assert.Equal([ErrorCodes.WrongTransferCode], account.ErrorCodes);
            return;
        }
        Assert.Equal("Mira7", account[WebProtocol.getGameAssetByTransferCode].GetProperty("nickname").GetString());
        Assert.Empty(game.Send(request => request.transferUser(code)).ErrorCodes);
        Assert.Equal([ErrorCodes.LoginRequired], game.Send(static request => request.getGameAsset()).ErrorCodes);

        game.Login("second device");
        Assert.Equal(first, ClientAuthInfo.Instance.Guid);
        Assert.True(
            game.Send(request => request.mergeUser(first, second))[WebProtocol.mergeUser]
                .GetProperty("status")
                .GetBoolean()
        );
        game.Login("first device");
        Assert.NotEqual(first, ClientAuthInfo.Instance.Guid);
        Assert.Equal([ErrorCodes.WrongTransferCode], game.Send(request => request.transferUser(code)).ErrorCodes);
        // The account belongs to the second device now.
        Assert.Equal(
            [ErrorCodes.InvalidValues],
            game.Send(request => request.mergeUser(ClientAuthInfo.Instance.Guid, first)).ErrorCodes
        );
    }

    /// <summary>
    /// The first device has taken over another account, and the second device has taken over that of the first one.
    /// </summary>
    [Fact]
    public void A_transferred_account_cannot_be_taken_back()
    {
        var (transferredGuid, code) = CreateAccount("Mira7");
        string otherCode = CreateAccount("Noa8", "third device").Code;
        TakeOver("first device", otherCode);
        TakeOver("second device", code);

        game.Login("first device");
        int currentGuid = ClientAuthInfo.Instance.Guid;
        foreach (
            var (selectedGuid, discardedGuid) in (ReadOnlySpan<(int, int)>)
                [(transferredGuid, currentGuid), (currentGuid, transferredGuid)]
        )
            Assert.Equal(
                [ErrorCodes.InvalidValues],
                game.Send(request => request.mergeUser(selectedGuid, discardedGuid)).ErrorCodes
            );
        game.Login("second device");
        Assert.Equal(transferredGuid, ClientAuthInfo.Instance.Guid);

        void TakeOver(string device, string code)
        {
            game.Login(device);
            Assert.Empty(game.Send(request => request.transferUser(code)).ErrorCodes);
        }
    }

    [Fact]
    public void A_deleted_account_cannot_be_opened_again()
    {
        var (first, _) = CreateAccount("Mira7");
        var results = game.Send(static request => request.getGameAsset().signOutUser().getStaminaInfo());
        Assert.Equal([ErrorCodes.LoginRequired], results.ErrorCodes); // Only the command after the deletion fails.
        Assert.Equal([ErrorCodes.LoginRequired], game.Send(static request => request.getGameAsset()).ErrorCodes);
        game.Login("first device");
        Assert.NotEqual(first, ClientAuthInfo.Instance.Guid);
        // The name is free again.
        Assert.True(
            game.Send(static request => request.setUserNickname("Mira7", 0))[WebProtocol.setUserNickname]
                .GetProperty("status")
                .GetBoolean()
        );
    }

    /// <summary>Logs in with a new account.</summary>
    void Login()
    {
        game.Login("somebody");
        initialMailCount = TotalMailCount;
    }

    /// <summary>Number of mails that have arrived since the start of the test.</summary>
    int NewMailCount => TotalMailCount - initialMailCount;
    int TotalMailCount =>
        game.Send(static request => request.getMailCount())[WebProtocol.getMailCount].GetProperty("count").GetInt32();

    /// <summary>Creates an account on a device. Returns its ID and its transfer code.</summary>
    (int Guid, string Code) CreateAccount(string name, string device = "first device")
    {
        game.Login(device);
        game.Send(request => request.setUserNickname(name, 0).getTransferCode());
        return (ClientAuthInfo.Instance.Guid, ClientAuthInfo.Instance.TransferCode);
    }
}
