using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// Commands for castings, scouting and the lucky box. If a casting isn't possible, the status of the reply is false,
/// and the player hasn't paid anything.
/// </summary>
static class CastingCommands
{
    [Command("shop.performGacha")]
    static PerformGachaResponse PerformGacha(Player player, int castingId, int count, bool isFree, bool includesPrice)
    {
        var casting = FindCasting(player.Server, castingId);
        bool canDrawTen = casting.IsGacha10 && !isFree;
        bool isValidCount = count == 1 || count == 10 && canDrawTen;
        if (!isValidCount)
            throw CommandException.InvalidRequest($"The casting {castingId} can't draw {count} at once.");
        var drawn = player.Cast(casting, count, isFree);
        return new()
        {
            Status = drawn != null,
            IsFree = isFree,
            UseAsset = includesPrice && drawn != null && !isFree ? [.. Player.GetPrice(casting, count)] : [],
            PerformGachaRewardList = drawn ?? [],
        };
    }

    [Command("shop.getGachaFreeStatus")]
    static GetGachaFreeStatusResponse GetGachaFreeStatus(Player player) =>
        new()
        {
            GachaFreeStatusList =
            [
                .. from casting in player.Server.GameData.Tables.GachaManager.GetGachaList()
                where casting.FreeCycle > 0
                let draws = player.GetFreeDraws(casting)
                select new UserGachaFreeStatus
                {
                    GachaId = draws.CastingId,
                    Count = draws.Left.Value,
                    RemainTime = draws.Left.GetSecondsToNextCharge(player.Now),
                    CoolTime = draws.GetCooldownSeconds(player.Now),
                },
            ],
        };

    /// <summary>
    /// Returns the weight of each grade, from which the game calculates the probabilities. The weights are the same for
    /// all players, so the command contains no account ID.
    /// </summary>
    [Command("shop.getGachaProbList")]
    static GetGachaProbListResponse GetGachaProbList(Call call, int castingId)
    {
        var castings = call.Server.GameData.Castings;
        var casting = FindCasting(call.Server, castingId);
        var productType = castings.ContainsTeachers(casting) ? "STAFF" : "CHARACTER";
        return new()
        {
            GachaProbList =
            [
                .. castings
                    .GetWeights(casting, call.Server.Now)
                    .Select(chance => new GachaProb
                    {
                        ProductType = productType,
                        productGrade = chance.Grade,
                        Prob = chance.Weight,
                    }),
            ],
        };
    }

    [Command("shop.getGachaProbUpEvent")]
    static GetGachaProbUpEventResponse GetGachaProbUpEvent(Call call)
    {
        var (start, end) = Castings.GetWeekend(call.Server.Now);
        return new()
        {
            GachaProbUpEventList =
            [
                .. call.Server.GameData.Castings.WeekendCastings.Select(castingId => new GachaProbUpEvent
                {
                    GachaId = castingId,
                    StartDate = start,
                    EndDate = end,
                }),
            ],
        };
    }

    [Command("shop.getPickupGachaList")]
    static GetPickupGachaListResponse GetPickupGachaList(Call call)
    {
        var pickUp = call.Player.PickUp;
        return new()
        {
            EventId = pickUp.Id,
            StartDateTime = pickUp.Start,
            EndDateTime = pickUp.End,
            PickUpGachaList =
            [
                .. pickUp.Stars.Select(
                    static (star, index) => new PickupGachaCharId { Sequence = index + 1, CharacterId = star }
                ),
            ],
        };
    }

    [Command("shop.performScout")]
    static PerformScoutResponse PerformScout(Player player, int characterId)
    {
        if (player.Scout(characterId) is not { } reward)
            return new();
        return new()
        {
            Status = true,
            PerformGachaRewardList =
            [
                new()
                {
                    Type = reward.Type,
                    Id = reward.Id,
                    Value = reward.Value,
                    characterValue = new() { InvenId = reward.RewardCharacter!.InvenIds[0] },
                },
            ],
        };
    }

    [Command("shop.getRouletteList")]
    static GetRouletteListResponse GetRouletteList(Call call) =>
        new()
        {
            RouletteList =
            [
                .. call.Player.Server.GameData.LuckyBox.Select(
                    static (gift, index) => new RouletteList { Sequence = index + 1, RouletteId = gift.Number }
                ),
            ],
            RemainingTime = call.Player.SecondsToMidnight,
        };

    [Command("shop.getRouletteFreeStatus")]
    static GetRouletteFreeStatusResponse GetRouletteFreeStatus(Player player)
    {
        var boxes = player.GetLuckyBoxes();
        return new()
        {
            Count = boxes.Left.Value,
            RemainingTime = boxes.Left.GetSecondsToNextCharge(player.Now),
            Cooltime = boxes.GetCooldownSeconds(player.Now),
        };
    }

    [Command("shop.performRoulette")]
    static PerformRouletteResponse PerformRoulette(Player player)
    {
        var (sequence, gift) = player.OpenLuckyBox();
        return new()
        {
            Sequence = sequence,
            RouletteId = gift.Number,
            Cooltime = player.GetLuckyBoxes().GetCooldownSeconds(player.Now),
            RewardList = [player.CreateReward(gift.Type, gift.Id, gift.Value)],
        };
    }

    static GachaBase FindCasting(GameServer server, int id) =>
        server.GameData.Castings.Find(id) ?? throw CommandException.InvalidRequest($"The casting {id} doesn't exist.");
}
