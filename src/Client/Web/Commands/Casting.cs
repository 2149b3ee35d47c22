using Velmora.Data;

namespace Velmora;

public sealed record GetGachaProbListRequest([SortOrder(0)] int GachaId) : Request;

/// <summary>Draws from a casting.</summary>
/// <param name="GachaNum">The ID of the casting.</param>
/// <param name="GachaCount">The number of draws.</param>
/// <param name="ShowMeTheUseAsset">Whether the reply should contain the costs, for tests.</param>
public sealed record PerformGachaRequest(
    [SortOrder(1)] int GachaNum,
    [SortOrder(2)] int GachaCount,
    [SortOrder(3)] bool IsFree,
    [SortOrder(4)] bool ShowMeTheUseAsset
) : PerUserRequest;

public sealed record PerformScoutRequest([SortOrder(1)] int CharacterId) : PerUserRequest;

/// <summary>Redeems the bonus that the player has collected through castings.</summary>
/// <param name="Type">"NORMAL" or "SUPER".</param>
public sealed record GetGachaBonusRequest([SortOrder(1)] string Type) : PerUserRequest;

// Commands for drawing stars and teachers in castings, for scouting and for the lucky box.
partial class WebRequest2
{
    public WebRequest2 getGachaProbList(int gachaId) =>
        Add(WebProtocol.getGachaProbList, new GetGachaProbListRequest(gachaId));

    public WebRequest2 getGachaProbUpEvent() => Add(WebProtocol.getGachaProbUpEvent, new Request());

    public WebRequest2 getPickupGachaList() => Add(WebProtocol.getPickupGachaList, new Request());

    public WebRequest2 getGachaFreeStatus() => Add(WebProtocol.getGachaFreeStatus);

    public WebRequest2 performScout(int characterId) =>
        Add(WebProtocol.performScout, new PerformScoutRequest(characterId));

    public WebRequest2 getGachaBonus(string type) => Add(WebProtocol.getGachaBonus, new GetGachaBonusRequest(type));

    public WebRequest2 getRouletteList() => Add(WebProtocol.getRouletteList, new Request());

    public WebRequest2 getRouletteFreeStatus() => Add(WebProtocol.getRouletteFreeStatus);

    public WebRequest2 performRoulette() => Add(WebProtocol.performRoulette);

    public WebRequest2 performGacha(int gachaNum, int gachaCount, bool isFree, bool showMeTheUseAsset = false) =>
        Add(WebProtocol.performGacha, new PerformGachaRequest(gachaNum, gachaCount, isFree, showMeTheUseAsset));
}

partial class WebResponseProcessor
{
    static void getGachaProbList(GetGachaProbListRequest request, GetGachaProbListResponse reply) =>
        Player.GachaManager.ApplyGachaProbList(request.GachaId, reply.GachaProbList);

    static void getGachaProbUpEvent(GetGachaProbUpEventResponse reply) =>
        Player.GachaManager.ApplyGachaProbUpEvent(reply.GachaProbUpEventList);

    static void getPickupGachaList(GetPickupGachaListResponse reply) => Player.GachaManager.ApplyPickUpGachaList(reply);

    static void getGachaFreeStatus(GetGachaFreeStatusResponse reply) =>
        Player.GachaManager.ApplyGachaFreeStatusResponse(reply);

    static void getRouletteList(GetRouletteListResponse reply) => Player.RouletteManager.ReceiveRouletteList(reply);

    static void getRouletteFreeStatus(GetRouletteFreeStatusResponse reply) =>
        Player.RouletteManager.ReceiveRouletteFreeStatus(reply);

    static void performGacha(PerformGachaRequest request, PerformGachaResponse reply)
    {
        if (!reply.Status)
            return;
        foreach (var reward in reply.PerformGachaRewardList)
            AddDrawnReward(reward);
        if (reply.IsFree)
            Player.GachaManager.UpdateGachaFreeStatusAfterPerformGacha(request.GachaNum);
        else
            PayForDraw(request);
        Player.GachaManager.ApplyGachaCountHolder();
        Player.CharacterManager.EvaluateCharacterTicker();
    }

    static void performScout(PerformScoutRequest request, PerformScoutResponse reply)
    {
        if (!reply.Status)
            return;
        foreach (var cost in Player.GachaManager.GetScoutCost(request.CharacterId))
        {
            if (cost.Type == RewardType.RT_GOLD)
                Player.User.ConsumeAsset(AssetType.Gold, cost.Cost);
            else if (cost.Type == RewardType.RT_CHARACTER_PIECE)
                Player.GachaManager.AddCharacterPiece(request.CharacterId, -cost.Cost);
        }
        foreach (var reward in reply.PerformGachaRewardList)
        {
            if (reward.Type == RewardType.RT_CHARACTER)
                Player.CharacterManager.AddCharacter(reward.Id, reward.characterValue.InvenId, fromGacha: false);
        }
        Player.GachaManager.ApplyGachaCountHolder();
        Player.CharacterManager.EvaluateCharacterTicker();
    }

    static void getGachaBonus(GetGachaBonusRequest request, GetGachaBonusResponse reply)
    {
        if (!reply.Status)
            return;
        if (request.Type == "NORMAL")
            Player.User.ConsumeNormalCastingBonus();
        else if (request.Type == "SUPER")
            Player.User.ConsumeSuperCastingBonus();
        Player.GachaManager.EvaluateTicker();
    }

    /// <summary>
    /// Stores the drawn slot. The screen that shows the reward reloads the player's data, so it isn't changed here.
    /// </summary>
    static void performRoulette(PerformRouletteResponse reply)
    {
        var reward = Player.RouletteManager.ReceivePerformRoulette(reply);
        Player.QuestManager.CheckQuest(QuestEvents.LuckyBoxOpened(reward?.AssetBase?.Type));
    }

    static void AddDrawnReward(Reward reward)
    {
        if (reward.Type == RewardType.RT_CHARACTER)
            Player.CharacterManager.AddCharacterFromGacha(reward);
        else
            AddReward(reward);
    }

    static void PayForDraw(PerformGachaRequest request)
    {
        if (Player.GachaManager.GetGachaBase(request.GachaNum) is not { } casting)
            return;
        foreach (var (cost, amount) in casting.GetPrice(request.GachaCount))
            Pay(cost, amount);
    }

    static void Pay(GachaCost cost, int amount)
    {
        switch (cost.Type)
        {
            case RewardType.RT_ASSET:
                Player.User.ConsumeAsset(cost.Id, amount);
                break;
            case RewardType.RT_GOLD:
                Player.User.ConsumeAsset(AssetType.Gold, amount);
                break;
            case RewardType.RT_PRISMPOINT:
                Player.User.ConsumeAsset(AssetType.Cash, amount);
                break;
            case RewardType.RT_CHARGED_CASH:
                Player.User.ConsumeAsset(AssetType.ChargedCash, amount);
                break;
            case RewardType.RT_ITEM:
                Player.ItemManager.AddItem(cost.Id, -amount);
                break;
            case RewardType.RT_GACHA_ASSET_SUPER:
                Player.User.ConsumeSuperCastingBonus();
                break;
            case RewardType.RT_GACHA_ASSET_NORMAL:
                Player.User.ConsumeNormalCastingBonus();
                break;
        }
    }
}
