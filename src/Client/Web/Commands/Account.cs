using Velmora.Data;

namespace Velmora;

public sealed record SkillUpCharacterRequest([SortOrder(1)] int CharacterInvenId, [SortOrder(2)] IReadOnlyList<int> MaterialCharacterList, int Cost) : PerUserRequest;
public sealed record ExchangeItemRequest([SortOrder(1)] int ItemExchangeId, [SortOrder(2)] int ExchangeCount) : PerUserRequest;
public sealed record UseCampaignCouponRequest([SortOrder(1), Secret] string Coupon) : PerUserRequest;
public sealed record SetRegionRequest([SortOrder(1)] int RegionId) : PerUserRequest;

// Whoever looks up another account doesn't say who she is.
public sealed record GetGameUserInfoRequest([SortOrder(0)] int TargetGuid) : Request;
public sealed record GetGameAssetByPuidRequest([SortOrder(0)] string Puid) : Request;
public sealed record GetGameAssetByTransferCodeRequest([SortOrder(0), Secret] string TransferCode) : Request;

// The account with its balances and items, and the regions.
partial class WebRequest2
{
    public WebRequest2 getGameAsset() => Add(WebProtocol.getGameAsset);
    public WebRequest2 getGameAssetCash() => Add(WebProtocol.getGameAssetCash);
    public WebRequest2 getStaminaInfo() => Add(WebProtocol.getStaminaInfo);
    public WebRequest2 getItemInvenList() => Add(WebProtocol.getItemInvenList);
    public WebRequest2 getCharacterPieceInvenList() => Add(WebProtocol.getCharacterPieceInvenList);
    public WebRequest2 exchangeItem(int exchangeItemId, int count) => Add(WebProtocol.exchangeItem, new ExchangeItemRequest(exchangeItemId, count));
    public WebRequest2 useCampaignCoupon(string coupon) => Add(WebProtocol.useCampaignCoupon, new UseCampaignCouponRequest(coupon));
    public WebRequest2 getGmEventReward() => Add(WebProtocol.getGmEventReward);
    public WebRequest2 getGameUserInfo(int targetGuid) => Add(WebProtocol.getGameUserInfo, new GetGameUserInfoRequest(targetGuid));
    public WebRequest2 getGameAssetByPuid(string memberId) => Add(WebProtocol.getGameAssetByPuid, new GetGameAssetByPuidRequest(memberId));
    public WebRequest2 setRegion(int regionId) => Add(WebProtocol.setRegion, new SetRegionRequest(regionId));
    public WebRequest2 getRegionCountList() => Add(WebProtocol.getRegionCountList, new Request());
    public WebRequest2 getUnpaidUserCpList() => Add(WebProtocol.getUnpaidUserCpList);

    public WebRequest2 getGameAssetByTransferCode(string transferCode) =>
        Add(WebProtocol.getGameAssetByTransferCode, new GetGameAssetByTransferCodeRequest(transferCode));

    public WebRequest2 skillUpCharacter(int characterInvenId, IReadOnlyList<int> materialCharacterList, int cost) =>
        Add(WebProtocol.skillUpCharacter, new SkillUpCharacterRequest(characterInvenId, materialCharacterList, cost));
}

partial class WebResponseProcessor
{
    static void getGameAsset(GetGameAssetResponse reply)
    {
        Player.User.SetUserAsset(reply);
        SDKManager.GetInstance().SetGameInfo(Player);
        Player.UnlockManager.UpdateAllContentsState();
    }

    static void getGameAssetCash(GetGameAssetCashResponse reply) => Player.User.SetCashInfo(reply.CurrentCashInfo);
    static void getStaminaInfo(StaminaInfo reply) => Player.User.SetUserStamina(reply);
    static void getItemInvenList(GetItemInvenListResponse reply) => Player.ItemManager.ItemList = reply.ItemList ?? [];
    static void getCharacterPieceInvenList(GetCharacterPieceInvenListResponse reply) => Player.GachaManager.ApplyCharacterPieceInvenList(reply);
    static void getRegionCountList(GetRegionCountListResponse reply) => Player.SectorManager.ApplySectorCount(reply.RegionList);

    static void exchangeItem(ExchangeItemRequest request, StatusResponse reply)
    {
        if (reply.Status) Player.User.ConsumeAsset(AssetType.Gold, Player.ItemManager.ExchangeItem(request.ItemExchangeId, request.ExchangeCount));
    }

    static void skillUpCharacter(SkillUpCharacterRequest request, StatusResponse reply)
    {
        if (!reply.Status) return;
        Player.CharacterManager.skillUpCharacter(request.CharacterInvenId, request.MaterialCharacterList);
        Player.User.ConsumeAsset(AssetType.Gold, request.Cost);
    }

    /// <summary>She is known by the number under which she was asked for, whatever the server calls her.</summary>
    static void getGameUserInfo(GetGameUserInfoRequest request, FriendInfo reply)
    {
        reply.Guid = request.TargetGuid;
        Player.SocialManager.AddGameUserInfoToCache(reply);
    }

    // Who asks these reads the answer, if there is anything to read.
    static void useCampaignCoupon() { }
    static void getGmEventReward() { }
    static void getGameAssetByPuid() { }
    static void getGameAssetByTransferCode() { }
    static void setRegion() { }
    static void getUnpaidUserCpList() { }
}
