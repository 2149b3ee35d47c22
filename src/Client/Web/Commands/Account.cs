namespace Velmora;

// The account with its balances and items, and the regions.
partial class WebRequest2
{
    public WebRequest2 getGameAsset() => Add(WebProtocol.getGameAsset);
    public WebRequest2 getGameAssetCash() => Add(WebProtocol.getGameAssetCash);
    public WebRequest2 getStaminaInfo() => Add(WebProtocol.getStaminaInfo);
    public WebRequest2 getItemInvenList() => Add(WebProtocol.getItemInvenList);
    public WebRequest2 getCharacterPieceInvenList() => Add(WebProtocol.getCharacterPieceInvenList);
    public WebRequest2 getRegionCountList() => Add(WebProtocol.getRegionCountList, new Request());
}
