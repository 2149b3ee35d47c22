namespace Velmora;

/// <summary>Thrown when the sound output is not initialized, has no free buffer or has lost a source.</summary>
public sealed class AUDELException(string message) : Exception(message);
