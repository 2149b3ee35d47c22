using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Fetches single files while the game runs, and says where its tables come from.</summary>
public sealed partial class DownloadManager : Component
{
    static DownloadManager? instance;

    int savedSongIdx;
    StageDifficulty savedSongDifficulty = StageDifficulty.MAX_STAGE_DIFFICULTY;

    public static DownloadManager? Inst => instance is { IsAlive: true } ? instance : null;

    /// <summary>Plays what was fetched. Without one every song fails.</summary>
    public static IMusicLoader? Music { get; set; }

    /// <summary>
    /// Told of the song whose preview is about to be fetched: a play that begins next is of this one.
    /// </summary>
    public static Action<string>? PreviewRequested { get; set; }

    /// <summary>
    /// The game patches itself and reads what it fetched. Off only when a developer starts it on the tables that people
    /// edit.
    /// </summary>
    public bool m_useDownloadSystem { get; set; } = true;

    /// <summary>The folders of the player's nation and language, below those of songs and voices.</summary>
    public static string RegNation => ClientAuthInfo.Instance.NationId.ToString();
    public static string Lanugage => LanguageDefine.LanguageString.ToUpperInvariant();

    /// <summary>The folder of the downloaded tables.</summary>
    public static string GetTablePath() =>
        PathHelper.GetLocalPathForRemoteFolder(TableSource.FolderName, isTempFile: false);

    /// <summary>Remembers whose chart is wanted, for when its one-time address has to be asked for again.</summary>
    public void SavePatternLoadInfo(int songIdx, StageDifficulty difficulty)
    {
        (savedSongIdx, savedSongDifficulty) = (songIdx, difficulty);
        Debug.Log($"SI: {songIdx}");
        Debug.Log($"DF: {difficulty}");
    }

    public void GetPatternLoadInfo(out int songIdx, out StageDifficulty difficulty) =>
        (songIdx, difficulty) = (savedSongIdx, savedSongDifficulty);

    protected override void Created()
    {
        Object.SurvivesRestart = true;
        if (Inst == null)
            instance = this;
        else
            Object.Destroy();
    }
}
