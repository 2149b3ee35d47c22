namespace Velmora.Data;

/// <summary>Says what is wrong with the text of a table.</summary>
public sealed class InvalidCsvFormatException(string message, Exception? innerException = null)
    : Exception(message, innerException);
