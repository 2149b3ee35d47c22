namespace Velmora;

/// <summary>
/// Connects downloads with the sound system, which loads and plays the downloaded songs and previews.
/// </summary>
public interface IMusicLoader
{
    /// <summary>Loads the song of the next play. Exactly one of the callbacks is called, once.</summary>
    void LoadIngameMusicAsync(string filePath, string name, Action complete, Action fail);

    /// <summary>Loads the preview of a song. Exactly one of the callbacks is called, once.</summary>
    void LoadPreviewMusicAsync(string filePath, string name, Action complete, Action fail);

    bool IsPreviewMusicLoaded(string name);
    void PlayPreviewBGM(string name);
    void StopPreviewBGM(bool resumeLobbyMusic);
}
