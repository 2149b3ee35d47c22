using Velmora.Data;

namespace Velmora.Server;

/// <summary>Fills the account of a player who logs in for the first time.</summary>
public static class NewAccounts
{
    const int StarPlaces = 60;
    const int StaffPlaces = 30;

    public static void Fill(Player player)
    {
        var gameData = player.Server.GameData;
        player.Put(new AppliedRules());
        player.Put(
            new Account
            {
                StarPlaces = StarPlaces,
                StaffPlaces = StaffPlaces,
                ClockAhead = player.Server.ClockOffset,
            }
        );
        // Starts the timers of the balances that recharge over time.
        var account = player.GetRechargedAccount();
        account.Stamina.Max = gameData.Tables.UserLevelRewardLoader.GetUserLevelReward(account.Level)?.MaxStamia ?? 0;

        var deck = new Deck { Mode = DeckMode.Tour, Leader = 1 };
        foreach (var row in gameData.NewAccount)
        {
            var reward = player.Give(row.Type, row.Id, row.Value);
            if (row.DeckSlot > 0)
                deck.Stars[row.DeckSlot - 1] = reward.RewardCharacter!.InvenIds[0];
            if (row.IsLocked)
                Lock(player, reward.RewardCharacter!.InvenIds);
        }
        player.Put(deck);
        foreach (var mail in gameData.FirstMails)
            player.SendMail(mail, mail.Title, mail.Days);
        if (account.Level > 1)
            player.Report(QuestEvents.LevelUp(account.Level - 1));

        account.RepresentativeStar = deck.Stars[0];
        // No table limits these balances, so their initial values are the limits.
        account.PvpStamina.Max = account.PvpStamina.Value;
        account.ActionPoint.Max = account.ActionPoint.Value;
    }

    static void Lock(Player player, IEnumerable<int> starIds)
    {
        foreach (int id in starIds)
        {
            var star = player.Find<Star>(id)!;
            star.IsLocked = true;
            player.Put(star);
        }
    }
}
