namespace Velmora;

// What runs where, notices, and notes on how the game is used.
partial class WebRequest2
{
    public WebRequest2 getAbTestList() => Add(WebProtocol.getAbTestList, new Request());
    public WebRequest2 getAbTestUserDataList() => Add(WebProtocol.getAbTestUserDataList);
}
