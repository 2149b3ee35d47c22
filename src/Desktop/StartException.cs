namespace Velmora.Desktop;

/// <summary>The game can't start as it was asked to. The message is one line for the player.</summary>
public sealed class StartException(string message) : Exception(message);
