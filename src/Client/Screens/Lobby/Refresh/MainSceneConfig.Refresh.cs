namespace Velmora;

// What the lobby asks the server each time that the player comes to it.
partial class MainSceneConfig
{
    /// <summary>What the answer has to say once the cover is gone.</summary>
    Action? actionForFadeOutComplete = null;

    IEnumerator<object?> CR_RequestCommonInfo()
    {
        yield break;
    }
}
