namespace Velmora;

// Decks, and what a play needs beside them.
partial class WebRequest2
{
    public WebRequest2 getPresetList() => Add(WebProtocol.getPresetList);
}
