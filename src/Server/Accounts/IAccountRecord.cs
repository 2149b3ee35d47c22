namespace Velmora.Server;

/// <summary>
/// Something that an account has, stored as it travels. A new kind is a new class and needs no new table.
/// </summary>
public interface IAccountRecord
{
    /// <summary>The name under which the database keeps all of them; it never changes.</summary>
    static abstract string Kind { get; }

    /// <summary>Tells it from the account's others.</summary>
    long Id { get; }
}
