namespace Velmora;

// What the lobby asks the server each time that the player comes to it.
partial class MainSceneConfig
{
    IEnumerator<object?> CR_RequestCommonInfo()
    {
        yield break;
    }
}
