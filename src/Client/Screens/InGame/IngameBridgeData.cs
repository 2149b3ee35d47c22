namespace Velmora;

/// <summary>What a play is told that begins without a stage.</summary>
public static class IngameBridgeData
{
    /// <summary>The song.</summary>
    public static string m_FolderName { get; set; } = "";
    public static string m_PTFileName { get; set; } = "";
    public static string m_PTFilePath_Viewer { get; set; } = "";

    /// <summary>Empty for the songs that were downloaded.</summary>
    public static string m_AudioFolder { get; set; } = "";
    public static uint m_StartTick { get; set; }
}
