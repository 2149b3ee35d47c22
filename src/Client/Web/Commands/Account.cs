using Velmora.Data;

namespace Velmora;

public sealed record ExchangeItemRequest([SortOrder(1)] int ItemExchangeId, [SortOrder(2)] int ExchangeCount)
    : PerUserRequest;

public sealed record SetUserNicknameRequest([SortOrder(1)] string Nickname, [SortOrder(2)] int RegionId)
    : PerUserRequest;

public sealed record SetRegionRequest([SortOrder(1)] int RegionId) : PerUserRequest;

// Commands for the balances and items of the account, and for the player's name and region.
partial class WebRequest2
{
    public WebRequest2 getGameAsset() => Add(WebProtocol.getGameAsset);

    public WebRequest2 getGameAssetCash() => Add(WebProtocol.getGameAssetCash);

    public WebRequest2 getStaminaInfo() => Add(WebProtocol.getStaminaInfo);

    public WebRequest2 getItemInvenList() => Add(WebProtocol.getItemInvenList);

    public WebRequest2 getCharacterPieceInvenList() => Add(WebProtocol.getCharacterPieceInvenList);

    public WebRequest2 exchangeItem(int exchangeItemId, int count) =>
        Add(WebProtocol.exchangeItem, new ExchangeItemRequest(exchangeItemId, count));

    public WebRequest2 setUserNickname(string nickname, int regionId) =>
        Add(WebProtocol.setUserNickname, new SetUserNicknameRequest(nickname, regionId));

    public WebRequest2 setRegion(int regionId) => Add(WebProtocol.setRegion, new SetRegionRequest(regionId));

    public WebRequest2 getRegionCountList() => Add(WebProtocol.getRegionCountList, new Request());
}

partial class WebResponseProcessor
{
    static void getGameAsset(GetGameAssetResponse reply)
    {
        Player.User.SetUserAsset(reply);
        SDKManager.GetInstance().SetGameInfo(Player);
        Player.UnlockManager.UpdateAllContentsState();
    }

    static void getGameAssetCash(GetGameAssetCashResponse reply)
    {
        if (reply.CurrentCashInfo is { } balance)
            Player.User.SetCashInfo(balance);
    }

    static void getStaminaInfo(StaminaInfo reply) => Player.User.SetUserStamina(reply);

    static void getItemInvenList(GetItemInvenListResponse reply) => Player.ItemManager.ItemList = reply.ItemList;

    static void getCharacterPieceInvenList(GetCharacterPieceInvenListResponse reply) =>
        Player.GachaManager.ApplyCharacterPieceInvenList(reply);

    static void getRegionCountList(GetRegionCountListResponse reply) =>
        Player.SectorManager.ApplySectorCount(reply.RegionList);

    static void exchangeItem(ExchangeItemRequest request, StatusResponse reply)
    {
        if (!reply.Status)
            return;
        int price = Player.ItemManager.ExchangeItem(request.ItemExchangeId, request.ExchangeCount);
        Player.User.ConsumeAsset(AssetType.Gold, price);
    }

    static void setUserNickname(SetUserNicknameRequest request, StatusResponse reply)
    {
        if (!reply.Status)
            return;
        if (request.Nickname.Length > 0)
            Player.User.SetNickName(request.Nickname);
        if (request.RegionId != 0) // 0 leaves the region unchanged.
            Player.User.SetRegionId(request.RegionId);
        // Connect to the chat again, because it identifies the player by name and region.
        NetworkManager.Instance.TurnOff();
        NetworkManager.Instance.TurnOn();
    }

    // The caller reloads the account in the same request.
    static void setRegion() { }
}
