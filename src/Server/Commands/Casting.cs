using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// Castings, scouts and the lucky box. A refused casting answers status false, and nothing was taken.
/// </summary>
static class CastingCommands
{
    [Command("shop.performGacha")]
    static object PerformGacha(Player player, int castingId, int count, bool isFree, bool tellsPrice)
    {
        var casting = Find(player.Server, castingId);
        if (count != 1 && (isFree || count != 10 || !casting.IsGacha10))
            throw Refusal.Impossible($"Nobody casts {count} at once there.");
        var drawn = player.Cast(casting, count, isFree);
        return new
        {
            status = drawn != null,
            is_free = isFree,
            debug_use_asset = tellsPrice && drawn != null && !isFree ? Player.PriceOf(casting, count) : [],
            reward_list = drawn ?? [],
        };
    }

    [Command("shop.getGachaFreeStatus")]
    static object GetGachaFreeStatus(Player player) =>
        new
        {
            gacha_record_list = player
                .Server.World.Tables.GachaManager.GetGachaList()
                .Where(static casting => casting.FreeCycle > 0)
                .Select(player.FreeDraws)
                .Select(draws => new
                {
                    gacha_id = draws.CastingId,
                    count = draws.Left.Value,
                    remain_time = draws.Left.Remaining(player.Now),
                    cooltime = draws.Cooltime(player.Now),
                }),
        };

    /// <summary>The same for everybody, so no account is named.</summary>
    [Command("shop.getGachaProbList")]
    static object GetGachaProbList(Call call, int castingId)
    {
        var (castings, casting) = (call.Server.World.Castings, Find(call.Server, castingId));
        var kind = castings.BringsStaff(casting) ? "STAFF" : "CHARACTER";
        return new
        {
            gachaProbList = castings
                .ChancesOf(casting, call.Server.Now)
                .Select(chance => new
                {
                    product_type = kind,
                    product_grade = chance.Grade,
                    product_class = "",
                    prob = chance.Weight,
                }),
        };
    }

    [Command("shop.getGachaProbUpEvent")]
    static object GetGachaProbUpEvent(Call call)
    {
        var (start, end) = Castings.WeekendOf(call.Server.Now);
        return new
        {
            gachaIdList = call.Server.World.Castings.GoingUp.Select(casting => new
            {
                gacha_id = casting,
                start_date = start.ToDateDigits(),
                end_date = end.ToDateDigits(),
            }),
        };
    }

    [Command("shop.getPickupGachaList")]
    static object GetPickupGachaList(Call call)
    {
        var now = call.Player.PickUp;
        return new
        {
            event_id = now.Id,
            title = "",
            start_date = now.Start.ToDateDigits(),
            end_date = now.End.ToDateDigits(),
            pickupGachaList = now.Stars.Select(static (star, i) => new { sequence = i + 1, character_id = star }),
        };
    }

    [Command("shop.performScout")]
    static object PerformScout(Player player, int starId)
    {
        var star = player.Scout(starId);
        return new
        {
            status = star != null,
            reward_list = star == null
                ? []
                : new[]
                {
                    new
                    {
                        type = star.Type,
                        id = star.Id,
                        value = star.Value,
                        character_value = new { inven_id = star.CharacterValue!.InvenId[0] },
                    },
                },
        };
    }

    [Command("shop.getRouletteList")]
    static object GetRouletteList(Call call) =>
        new
        {
            roulette_list = call.Player.Server.World.LuckyBox.Select(
                static (gift, i) => new { sequence = i + 1, roulette_id = gift.Number }
            ),
            remain_time = call.Player.SecondsToTomorrow,
        };

    [Command("shop.getRouletteFreeStatus")]
    static object GetRouletteFreeStatus(Player player)
    {
        var boxes = player.Boxes();
        return new
        {
            count = boxes.Left.Value,
            remain_time = boxes.Left.Remaining(player.Now),
            cooltime = boxes.Cooltime(player.Now),
        };
    }

    [Command("shop.performRoulette")]
    static object PerformRoulette(Player player)
    {
        var (sequence, gift) = player.OpenBox();
        return new
        {
            sequence,
            roulette_id = gift.Number,
            cooltime = player.Boxes().Cooltime(player.Now),
            reward_list = new[] { player.Told(gift.Type, gift.Id, gift.Value) },
        };
    }

    static GachaBase Find(GameServer server, int id) =>
        server.World.Castings.Find(id) ?? throw Refusal.Impossible($"There is no casting {id}.");
}
