namespace Velmora.Server;

/// <summary>The database with the accounts can't be used, because its file is damaged.</summary>
public sealed class DamagedStoreException(string message) : Exception(message);
