using Velmora.Data;

namespace Velmora;

/// <summary>Improves a star and uses up others for it.</summary>
/// <param name="MaterialCharacterList">The IDs of the stars that are used up.</param>
/// <param name="Cost">The price in gold. It isn't sent, but subtracted after the reply.</param>
public sealed record GrowCharacterRequest(
    [SortOrder(1)] int CharacterInvenId,
    [SortOrder(2)] IReadOnlyList<int> MaterialCharacterList,
    int Cost
) : PerUserRequest;

/// <summary>The parameters of a command that concerns one of the player's stars.</summary>
public sealed record CharacterRequest([SortOrder(1)] int CharacterInvenId) : PerUserRequest;

public sealed record SuperStatUpCharacterRequest(
    [SortOrder(1)] int CharacterInvenId,
    [SortOrder(2)] int MaterialCharacterInvenId
) : PerUserRequest;

/// <summary>Raises the skill level of a star and uses up others for it.</summary>
/// <param name="MaterialCharacterList">The IDs of the stars that are used up.</param>
/// <param name="Cost">The price in gold. It isn't sent, but subtracted after the reply.</param>
public sealed record SkillUpCharacterRequest(
    [SortOrder(1)] int CharacterInvenId,
    [SortOrder(2)] IReadOnlyList<int> MaterialCharacterList,
    int Cost
) : PerUserRequest;

/// <summary>Awakens a star.</summary>
/// <param name="Cost">The price in gold. It isn't sent, but subtracted after the reply.</param>
/// <param name="Materials">The items that are used up. They aren't sent, but subtracted after the reply.</param>
public sealed record AwakeUpCharacterRequest(
    [SortOrder(1)] int CharacterInvenId,
    int Cost,
    IReadOnlyList<(int ItemId, int Count)> Materials
) : PerUserRequest;

public sealed record SellCharacterRequest([SortOrder(1)] IReadOnlyList<int> SellCharacterList) : PerUserRequest;

/// <summary>Combines two stars into a new one.</summary>
/// <param name="Gold">The price in gold. It isn't sent, but subtracted after the reply.</param>
public sealed record CombineCharacterRequest(
    [SortOrder(1)] int CombineCharInvenId1,
    [SortOrder(2)] int CombineCharInvenId2,
    int Gold
) : PerUserRequest;

// Commands that improve, sell or combine stars.
partial class WebRequest2
{
    public WebRequest2 levelUpCharacter(int characterInvenId, IReadOnlyList<int> materialCharacterList, int cost) =>
        Add(WebProtocol.levelUpCharacter, new GrowCharacterRequest(characterInvenId, materialCharacterList, cost));

    public WebRequest2 statUpCharacter(int characterInvenId, IReadOnlyList<int> materialCharacterList, int cost) =>
        Add(WebProtocol.statUpCharacter, new GrowCharacterRequest(characterInvenId, materialCharacterList, cost));

    public WebRequest2 evolutionCharacter(int characterInvenId, IReadOnlyList<int> materialCharacterList, int cost) =>
        Add(WebProtocol.evolutionCharacter, new GrowCharacterRequest(characterInvenId, materialCharacterList, cost));

    /// <summary>Loads how many super boosts have been attempted on a star.</summary>
    public WebRequest2 getSuperStatUpCharacter(int invenId) =>
        Add(WebProtocol.getSuperStatUpCharacter, new CharacterRequest(invenId));

    public WebRequest2 superStatUpCharacter(int targetInvenId, int materialInvenId) =>
        Add(WebProtocol.superStatUpCharacter, new SuperStatUpCharacterRequest(targetInvenId, materialInvenId));

    public WebRequest2 awakeUpCharacter(int invenId, int cost, IReadOnlyList<(int ItemId, int Count)> materials) =>
        Add(WebProtocol.awakeUpCharacter, new AwakeUpCharacterRequest(invenId, cost, materials));

    public WebRequest2 sellCharacter(IReadOnlyList<int> sellCharacterList) =>
        Add(WebProtocol.sellCharacter, new SellCharacterRequest(sellCharacterList));

    public WebRequest2 skillUpCharacter(int characterInvenId, IReadOnlyList<int> materialCharacterList, int cost) =>
        Add(WebProtocol.skillUpCharacter, new SkillUpCharacterRequest(characterInvenId, materialCharacterList, cost));

    public WebRequest2 combineCharacter(int charInvenId1, int charInvenId2, int gold) =>
        Add(WebProtocol.combineCharacter, new CombineCharacterRequest(charInvenId1, charInvenId2, gold));
}

partial class WebResponseProcessor
{
    static void levelUpCharacter(GrowCharacterRequest request, LevelUpCharacterResponse reply)
    {
        Player.CharacterManager.LevelUpCharacter(request.CharacterInvenId, reply.Exp, request.MaterialCharacterList);
        PayForGrowth(request);
        Player.QuestManager.CheckQuest(QuestEvents.TrainingCompleted(request.MaterialCharacterList.Count));
        Player.CharacterManager.EvaluateCharacterTicker();
    }

    static void statUpCharacter(GrowCharacterRequest request, StatusResponse reply)
    {
        if (!reply.Status)
            return;
        Player.CharacterManager.StatUpCharacter(request.CharacterInvenId, request.MaterialCharacterList);
        PayForGrowth(request);
        Player.CharacterManager.EvaluateCharacterTicker();
        Player.CharacterManager.ApplyStatUpHolderCount();
    }

    static void evolutionCharacter(GrowCharacterRequest request, StatusResponse reply)
    {
        if (!reply.Status)
            return;
        Player.CharacterManager.evolutionCharacter(request.CharacterInvenId, request.MaterialCharacterList);
        Player.QuestManager.CheckQuest(QuestEvents.ClassUp);
        PayForGrowth(request);
        Player.CharacterManager.EvaluateCharacterTicker();
        Player.CharacterManager.ApplyClassUpHolderCount();
    }

    static void getSuperStatUpCharacter(CharacterRequest request, SuperStatUpCharacterResponse reply) =>
        Player.CharacterManager.UpdateSuperStatUpTryCount(
            request.CharacterInvenId,
            reply.CurrentTryCount,
            reply.MaxTryCount
        );

    /// <summary>Applies a super boost. If it has failed, the price and the second star are lost anyway.</summary>
    static void superStatUpCharacter(SuperStatUpCharacterRequest request, SuperStatUpCharacterResponse reply)
    {
        var stars = Player.CharacterManager;
        if (reply.Status)
            stars.SuperStatUpCharacter(request.CharacterInvenId, request.MaterialCharacterInvenId);
        else
            stars.RemoveCharacter(request.MaterialCharacterInvenId);
        stars.UpdateSuperStatUpTryCount(request.CharacterInvenId, reply.CurrentTryCount, reply.MaxTryCount);
        Player.User.ConsumeAsset(AssetType.Gold, reply.UseGold);
        stars.EvaluateCharacterTicker();
        stars.ApplySuperStatUpHolderCount();
    }

    static void awakeUpCharacter(AwakeUpCharacterRequest request, StatusResponse reply)
    {
        if (!reply.Status)
            return;
        Player.CharacterManager.awakeUpCharacter(request.CharacterInvenId);
        foreach (var (itemId, count) in request.Materials)
            Player.ItemManager.AddItem(itemId, -count);
        Player.User.ConsumeAsset(AssetType.Gold, request.Cost);
        Player.CharacterManager.EvaluateCharacterTicker();
        Player.CharacterManager.ApplyAwakeHolderCount();
    }

    static void skillUpCharacter(SkillUpCharacterRequest request, StatusResponse reply)
    {
        if (!reply.Status)
            return;
        Player.CharacterManager.skillUpCharacter(request.CharacterInvenId, request.MaterialCharacterList);
        Player.User.ConsumeAsset(AssetType.Gold, request.Cost);
    }

    static void sellCharacter(SellCharacterRequest request, StatusResponse reply)
    {
        if (!reply.Status)
            return;
        foreach (int invenId in request.SellCharacterList)
        {
            Player.User.AddGold(Player.CharacterManager.GetSellCharacterCost(invenId));
            Player.DeckManager.RemoveDeckCharacterIfExist(invenId);
            Player.CharacterManager.RemoveCharacter(invenId);
        }
        Player.CharacterManager.EvaluateCharacterTicker();
        Player.CharacterManager.ApplyAllHolderCount();
    }

    static void combineCharacter(CombineCharacterRequest request, CombineCharacterResponse reply)
    {
        if (reply is not { Status: true, CombineList: { } rewards })
            return;
        foreach (var reward in rewards)
        {
            if (reward is not { Type: RewardType.RT_CHARACTER, RewardCharacter: { } stars })
                continue;
            foreach (int invenId in stars.InvenIds)
                Player.CharacterManager.AddCharacter(reward.Id, invenId, fromGacha: false);
        }
        Player.CharacterManager.RemoveCharacter(request.CombineCharInvenId1);
        Player.CharacterManager.RemoveCharacter(request.CombineCharInvenId2);
        Player.User.AddGold(-request.Gold);
        Player.User.UpdateCharacterCount();
        Player.CharacterManager.EvaluateCharacterTicker();
    }

    /// <summary>Subtracts the price and removes the stars that were used up from all decks.</summary>
    static void PayForGrowth(GrowCharacterRequest request)
    {
        foreach (int invenId in request.MaterialCharacterList)
            Player.DeckManager.RemoveDeckCharacterIfExist(invenId);
        Player.User.ConsumeAsset(AssetType.Gold, request.Cost);
    }
}
