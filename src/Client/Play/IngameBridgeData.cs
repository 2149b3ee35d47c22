namespace Velmora;

/// <summary>Data for the next play, stored by the replies of the server and by the screens that start it.</summary>
public static class IngameBridgeData
{
    /// <summary>Name of the song's folder, which is also the name of its music file.</summary>
    public static string m_FolderName { get; set; } = "";

    // Only for tutorials, calibration and the chart viewer. The audio folder is empty if the music was downloaded.
    public static string m_PTFileName { get; set; } = "";
    public static string m_PTFilePath_Viewer { get; set; } = "";
    public static string m_AudioFolder { get; set; } = "";
    public static uint m_StartTick { get; set; }

    /// <summary>Identifies the play when its result is sent to the server.</summary>
    public static string? m_GameToken { get; set; }

    /// <summary>Address from which the chart can be downloaded once.</summary>
    public static string? m_OnetimeURL { get; set; }

    // Number of judgements in the player's best play of the chart. Auto-play reaches the same distribution.
    public static int m_Replay_AwesomePerfect { get; set; }
    public static int m_Replay_Awesome { get; set; }
    public static int m_Replay_Good { get; set; }
    public static int m_Replay_Break { get; set; }
}
