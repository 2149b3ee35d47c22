namespace Velmora;

// Castings, scouts and the lucky box.
partial class WebRequest2
{
    public WebRequest2 getGachaFreeStatus() => Add(WebProtocol.getGachaFreeStatus);
    public WebRequest2 getRouletteFreeStatus() => Add(WebProtocol.getRouletteFreeStatus);
}
