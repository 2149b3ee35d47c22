namespace Velmora;

// The story.
partial class WebRequest2
{
    public WebRequest2 getMainQuestRecord() => Add(WebProtocol.getMainQuestRecord);
}
