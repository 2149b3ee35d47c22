namespace Velmora;

// The stars that a player has, and what players think of them.
partial class WebRequest2
{
    public WebRequest2 getCharacterInvenList() => Add(WebProtocol.getCharacterInvenList);
    public WebRequest2 getCharacterIllustList() => Add(WebProtocol.getCharacterIllustList);
    public WebRequest2 getCharacterCostumeList() => Add(WebProtocol.getCharacterCostumeList);
}
