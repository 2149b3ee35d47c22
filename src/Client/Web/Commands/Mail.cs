namespace Velmora;

// The mail box.
partial class WebRequest2
{
    public WebRequest2 getMailCount() => Add(WebProtocol.getMailCount);
}
