/*
 * Forwards every call to the static VL2AudioPlayer and keeps no state of its own; Startup assigns
 * an instance to DownloadManager.Music right after VL2AudioPlayer.Init.
 */
namespace Velmora;

/// <summary>Plays downloaded songs and previews on the audio channels of the game.</summary>
sealed class GameMusicLoader : IMusicLoader
{
    /// <summary>
    /// The lambdas drop the argument that the player hands to its callbacks, so the caller learns
    /// only which of the two outcomes occurred.
    /// </summary>
    public void LoadIngameMusicAsync(string filePath, string name, Action complete, Action fail) =>
        VL2AudioPlayer.LoadIngameMusicAsync(
            VL2MusicChannelType.IngameBgm,
            filePath,
            name,
            _ => complete(),
            _ => fail()
        );

    /// <summary>
    /// Uses PreviewBgm, not the IngameBgm channel of the method above.
    /// </summary>
    public void LoadPreviewMusicAsync(string filePath, string name, Action complete, Action fail) =>
        VL2AudioPlayer.LoadPreviewMusicAsync(
            VL2MusicChannelType.PreviewBgm,
            filePath,
            name,
            _ => complete(),
            _ => fail()
        );

    public bool IsPreviewMusicLoaded(string name) => VL2AudioPlayer.IsPreviewMusicLoaded(name);

    public void PlayPreviewBGM(string name) => VL2AudioPlayer.PlayPreviewBGM(name);

    public void StopPreviewBGM(bool resumeLobbyMusic) => VL2AudioPlayer.StopPreviewBGM(resumeLobbyMusic);
}
