namespace Velmora.Desktop;

/// <summary>The game can't start. The message is a single line for the player.</summary>
public sealed class StartException(string message) : Exception(message)
{
    /// <summary>
    /// Whether to show the message in a window, too. Used for errors that don't come from the command line, because the
    /// player may have started the game without a terminal.
    /// </summary>
    public bool IsShownInWindow { get; init; }
}
