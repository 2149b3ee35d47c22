namespace Velmora;

/// <summary>What the server and the start of a play leave for the next play.</summary>
public static class IngameBridgeData
{
    /// <summary>The song's folder, which also names its music.</summary>
    public static string m_FolderName { get; set; } = "";

    // A play without a stage is told these as well. The audio folder is empty for songs that were downloaded.
    public static string m_PTFileName { get; set; } = "";
    public static string m_PTFilePath_Viewer { get; set; } = "";
    public static string m_AudioFolder { get; set; } = "";
    public static uint m_StartTick { get; set; }

    /// <summary>Under this token the server awaits the result.</summary>
    public static string? m_GameToken { get; set; }

    /// <summary>Where the chart can be fetched once.</summary>
    public static string? m_OnetimeURL { get; set; }

    // How the player judged on the chart; auto play does the same.
    public static int m_Replay_AwesomePerfect { get; set; }
    public static int m_Replay_Awesome { get; set; }
    public static int m_Replay_Good { get; set; }
    public static int m_Replay_Break { get; set; }
}
