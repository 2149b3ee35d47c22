namespace Velmora.Desktop;

/// <summary>The game can't start as it was asked to. The message is one line for the player.</summary>
public sealed class StartException(string message) : Exception(message)
{
    /// <summary>The fault isn't in the command, so the player may have started the game without a terminal.</summary>
    public bool IsShownInWindow { get; init; }
}
