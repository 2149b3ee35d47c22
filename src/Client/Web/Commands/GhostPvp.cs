namespace Velmora;

// Matches against recorded plays.
partial class WebRequest2
{
    public WebRequest2 getPvpInfo() => Add(WebProtocol.getPvpInfo);
}
