namespace Velmora;

/// <summary>The sound output has run out of something, or lost it.</summary>
public sealed class AUDELException(string message) : Exception(message);
