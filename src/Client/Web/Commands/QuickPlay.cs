namespace Velmora;

// Single songs.
partial class WebRequest2
{
    public WebRequest2 getQuickRecordList() => Add(WebProtocol.getQuickRecordList);
    public WebRequest2 getQuickSongList() => Add(WebProtocol.getQuickSongList);
    public WebRequest2 getQuickMissionRecordList() => Add(WebProtocol.getQuickMissionRecordList);
    public WebRequest2 getQuickDungeonList() => Add(WebProtocol.getQuickDungeonList, new Request());
}
