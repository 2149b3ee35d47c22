namespace Velmora.Server;

/// <summary>
/// A record that belongs to an account. The database stores it as JSON. A record that is also sent to the game derives
/// from the class of the reply. A new type of record needs no new database table.
/// </summary>
public interface IAccountRecord
{
    /// <summary>Name of this type of record in the database. Must never change.</summary>
    static abstract string Kind { get; }

    /// <summary>
    /// Identifies the record among those of its type in the account. 0 for a type with a single record.
    /// </summary>
    long Id { get; }

    /// <summary>Returns the name of a type of record in the database.</summary>
    static string GetKind<T>()
        where T : IAccountRecord => T.Kind;
}
