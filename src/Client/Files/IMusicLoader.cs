namespace Velmora;

/// <summary>
/// What downloads need of the sound: songs and previews that were fetched are loaded and played there.
/// </summary>
public interface IMusicLoader
{
    /// <summary>Loads the song of the next play. One of the two is called, once.</summary>
    void LoadIngameMusicAsync(string filePath, string name, Action complete, Action fail);

    /// <summary>Loads a preview on the same terms.</summary>
    void LoadPreviewMusicAsync(string filePath, string name, Action complete, Action fail);

    bool IsPreviewMusicLoaded(string name);
    void PlayPreviewBGM(string name);
    void StopPreviewBGM(bool resumeLobbyMusic);
}
