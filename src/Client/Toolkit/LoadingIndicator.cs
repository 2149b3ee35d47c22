namespace Velmora;

/// <summary>Shows that the game waits for the server.</summary>
public static partial class LoadingIndicator
{
    /// <summary>Whether it shows.</summary>
    public static bool IsOpen => false;
}
