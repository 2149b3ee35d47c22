/*
 * Answers commands for visits, snacks and the lucky box, with anonymous objects whose property
 * names are the keys of the reply. Player makes the changes, and the handlers read its state
 * afterwards.
 */
namespace Velmora.Server;

/// <summary>Gifts for coming, and the lucky box.</summary>
static class LobbyCommands
{
    /// <summary>The player's own date doesn't matter.</summary>
    [Command("game.setUserAttend")]
    static object SetUserAttend(Player player, string day)
    {
        // Attend comes first, so that the count includes a visit it has just added.
        bool status = player.Attend();
        return new { status, count = player.DaysAttended };
    }

    /// <summary>
    /// The reward fields come from the result of Told, not directly from the attendance table.
    /// </summary>
    [Command("game.getAttendRewardList")]
    static object GetAttendRewardList(Call call) => new
    {
        attendRewardList = from day in call.Player.Server.World.Attendance
                           let gift = call.Player.Told(day.Type, day.Id, day.Value)
                           select new { attend_day = day.Day, reward_type = gift.Type, reward_id = gift.Id, reward_value = gift.Value, reward_special = day.IsSpecial ? 1 : 0 },
    };

    [Command("event.getAccessEventReward")]
    static object GetAccessEventReward(Player player, int window) => new { status = player.TakeSnack(window) };

    /// <summary>
    /// The sequence is the gift's position in LuckyBox counted from 1, so reordering that list
    /// changes the numbers.
    /// </summary>
    [Command("shop.getRouletteList")]
    static object GetRouletteList(Call call) => new
    {
        roulette_list = call.Player.Server.World.LuckyBox.Select(static (gift, i) => new { sequence = i + 1, roulette_id = gift.Number }),
        remain_time = call.Player.SecondsToTomorrow,
    };

    [Command("shop.getRouletteFreeStatus")]
    static object GetRouletteFreeStatus(Player player)
    {
        var boxes = player.Boxes();
        return new { count = boxes.Left.Value, remain_time = boxes.Left.Remaining(player.Now), cooltime = boxes.Cooltime(player.Now) };
    }

    [Command("shop.performRoulette")]
    static object PerformRoulette(Player player)
    {
        // The box is opened before Boxes is read again below, so that the cooltime in the reply is
        // the one after this opening.
        var (sequence, gift) = player.OpenBox();
        return new { sequence, roulette_id = gift.Number, cooltime = player.Boxes().Cooltime(player.Now), reward_list = new[] { player.Told(gift.Type, gift.Id, gift.Value) } };
    }
}
