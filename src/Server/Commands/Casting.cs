using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// Commands for castings, scouting and the lucky box. If a casting isn't possible, the status of the reply is false,
/// and the player hasn't paid anything.
/// </summary>
static class CastingCommands
{
    [Command("shop.performGacha")]
    static object PerformGacha(Player player, int castingId, int count, bool isFree, bool includesPrice)
    {
        var casting = FindCasting(player.Server, castingId);
        bool canDrawTen = casting.IsGacha10 && !isFree;
        bool isValidCount = count == 1 || count == 10 && canDrawTen;
        if (!isValidCount)
            throw CommandException.InvalidRequest($"The casting {castingId} can't draw {count} at once.");
        var drawn = player.Cast(casting, count, isFree);
        return new
        {
            status = drawn != null,
            is_free = isFree,
            debug_use_asset = includesPrice && drawn != null && !isFree ? Player.GetPrice(casting, count) : [],
            reward_list = drawn ?? [],
        };
    }

    [Command("shop.getGachaFreeStatus")]
    static object GetGachaFreeStatus(Player player) =>
        new
        {
            gacha_record_list = player
                .Server.GameData.Tables.GachaManager.GetGachaList()
                .Where(static casting => casting.FreeCycle > 0)
                .Select(player.GetFreeDraws)
                .Select(draws => new
                {
                    gacha_id = draws.CastingId,
                    count = draws.Left.Value,
                    remain_time = draws.Left.GetSecondsToNextCharge(player.Now),
                    cooltime = draws.GetCooldownSeconds(player.Now),
                }),
        };

    /// <summary>
    /// Returns the weight of each grade, from which the game calculates the probabilities. The weights are the same for
    /// all players, so the command contains no account ID.
    /// </summary>
    [Command("shop.getGachaProbList")]
    static object GetGachaProbList(Call call, int castingId)
    {
        var castings = call.Server.GameData.Castings;
        var casting = FindCasting(call.Server, castingId);
        var productType = castings.ContainsTeachers(casting) ? "STAFF" : "CHARACTER";
        return new
        {
            gachaProbList = castings
                .GetWeights(casting, call.Server.Now)
                .Select(chance => new
                {
                    product_type = productType,
                    product_grade = chance.Grade,
                    product_class = "",
                    prob = chance.Weight,
                }),
        };
    }

    [Command("shop.getGachaProbUpEvent")]
    static object GetGachaProbUpEvent(Call call)
    {
        var (start, end) = Castings.GetWeekend(call.Server.Now);
        return new
        {
            gachaIdList = call.Server.GameData.Castings.WeekendCastings.Select(castingId => new
            {
                gacha_id = castingId,
                start_date = start.FormatDateTime(),
                end_date = end.FormatDateTime(),
            }),
        };
    }

    [Command("shop.getPickupGachaList")]
    static object GetPickupGachaList(Call call)
    {
        var pickUp = call.Player.PickUp;
        return new
        {
            event_id = pickUp.Id,
            title = "",
            start_date = pickUp.Start.FormatDateTime(),
            end_date = pickUp.End.FormatDateTime(),
            pickupGachaList = pickUp.Stars.Select(
                static (star, index) => new { sequence = index + 1, character_id = star }
            ),
        };
    }

    [Command("shop.performScout")]
    static object PerformScout(Player player, int characterId)
    {
        var reward = player.Scout(characterId);
        return new
        {
            status = reward != null,
            reward_list = reward == null
                ? []
                : new[]
                {
                    new
                    {
                        type = reward.Type,
                        id = reward.Id,
                        value = reward.Value,
                        character_value = new { inven_id = reward.CharacterValue!.InvenId[0] },
                    },
                },
        };
    }

    [Command("shop.getRouletteList")]
    static object GetRouletteList(Call call) =>
        new
        {
            roulette_list = call.Player.Server.GameData.LuckyBox.Select(
                static (gift, index) => new { sequence = index + 1, roulette_id = gift.Number }
            ),
            remain_time = call.Player.SecondsToMidnight,
        };

    [Command("shop.getRouletteFreeStatus")]
    static object GetRouletteFreeStatus(Player player)
    {
        var boxes = player.GetLuckyBoxes();
        return new
        {
            count = boxes.Left.Value,
            remain_time = boxes.Left.GetSecondsToNextCharge(player.Now),
            cooltime = boxes.GetCooldownSeconds(player.Now),
        };
    }

    [Command("shop.performRoulette")]
    static object PerformRoulette(Player player)
    {
        var (sequence, gift) = player.OpenLuckyBox();
        return new
        {
            sequence,
            roulette_id = gift.Number,
            cooltime = player.GetLuckyBoxes().GetCooldownSeconds(player.Now),
            reward_list = new[] { player.CreateReward(gift.Type, gift.Id, gift.Value) },
        };
    }

    static GachaBase FindCasting(GameServer server, int id) =>
        server.GameData.Castings.Find(id) ?? throw CommandException.InvalidRequest($"The casting {id} doesn't exist.");
}
