using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Downloads single files while the game is running, and provides the paths of their folders. The only instance
/// survives restarts of the game.
/// </summary>
public sealed partial class DownloadManager : Component
{
    static DownloadManager? instance;

    int savedSongIdx;
    StageDifficulty savedSongDifficulty = StageDifficulty.MAX_STAGE_DIFFICULTY;

    public static DownloadManager? Inst => instance is { IsAlive: true } ? instance : null;

    /// <summary>Loads and plays downloaded music. If it is null, every song fails to load.</summary>
    public static IMusicLoader? Music { get; set; }

    /// <summary>
    /// Called with the name of a song before its preview is downloaded. The game also uses this name for the next play.
    /// </summary>
    public static Action<string>? PreviewRequested { get; set; }

    /// <summary>
    /// Whether the game installs and updates its files when it starts. Only false while a developer runs it with the
    /// editable text tables.
    /// </summary>
    public bool m_useDownloadSystem { get; set; } = true;

    /// <summary>Name of the folder with songs for the player's country.</summary>
    public static string RegNation => ClientAuthInfo.Instance.NationId.ToString();

    /// <summary>Name of the folder with voices in the player's language.</summary>
    public static string Lanugage => LanguageDefine.LanguageString.ToUpperInvariant();

    /// <summary>Returns the folder of the downloaded tables.</summary>
    public static string GetTablePath() =>
        PathHelper.GetLocalPathForRemoteFolder(TableSource.FolderName, isTempFile: false);

    /// <summary>Remembers which chart is being loaded, in case its one-time URL has to be requested again.</summary>
    public void SavePatternLoadInfo(int songIdx, StageDifficulty difficulty)
    {
        savedSongIdx = songIdx;
        savedSongDifficulty = difficulty;
        Debug.Log($"SI: {songIdx}");
        Debug.Log($"DF: {difficulty}");
    }

    public void GetPatternLoadInfo(out int songIdx, out StageDifficulty difficulty)
    {
        songIdx = savedSongIdx;
        difficulty = savedSongDifficulty;
    }

    protected override void Created()
    {
        Object.SurvivesRestart = true;
        if (Inst == null)
            instance = this;
        else
            Object.Destroy();
    }
}
