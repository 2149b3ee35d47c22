namespace Velmora;

// The shops.
partial class WebRequest2
{
    public WebRequest2 getPackageCycleStatus() => Add(WebProtocol.getPackageCycleStatus);
    public WebRequest2 getFlatRateReward() => Add(WebProtocol.getFlatRateReward);
    public WebRequest2 getFlatRateRecord() => Add(WebProtocol.getFlatRateRecord);
    public WebRequest2 getCategoryList() => Add(WebProtocol.getCategoryList);
}
