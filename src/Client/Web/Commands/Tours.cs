namespace Velmora;

// Sends stars on tour.
partial class WebRequest2
{
    public WebRequest2 getTourInfo() => Add(WebProtocol.getTourInfo);
}
