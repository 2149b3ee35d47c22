namespace Velmora;

// Adventures.
partial class WebRequest2
{
    public WebRequest2 getAdventureSeason() => Add(WebProtocol.getAdventureSeason, new Request());
}
