using Microsoft.Data.Sqlite;
using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>
/// The database file with all accounts, and its copy. The copy is renewed whenever a server starts or ends with intact
/// accounts. If they are damaged or missing at the start, the copy takes their place.
/// </summary>
public sealed class AccountsFile(string file, ILogger log)
{
    static readonly TimeSpan lockTimeout = TimeSpan.FromSeconds(5);

    readonly string copy = file + ".copy";

    /// <summary>
    /// An empty file with the time of the copy that replaced the accounts. Exists until the first start after a login.
    /// </summary>
    readonly string notice = file + ".restored";

    /// <summary>
    /// Local time of the copy with which the server goes on, or null if the accounts were intact. Stays the same at the
    /// next start if no player has logged in.
    /// </summary>
    public DateTime? RestoredFrom { get; private set; }

    /// <exception cref="DamagedStoreException">The accounts are damaged, and there is no intact copy.</exception>
    public Store Open()
    {
        using var fileLock = Lock() ?? throw new IOException("Another server is opening them.");
        var store = File.Exists(copy) ? OpenOrRestore() : new Store(file);
        if (!Sessions.AreAllEnded(store))
            File.Delete(notice);
        if (File.Exists(notice))
            RestoredFrom = File.GetLastWriteTime(notice);
        SaveCopy(store);
        return store;
    }

    /// <summary>
    /// Closes the accounts and renews their copy. The previous copy stays if the accounts were damaged while the server
    /// was running.
    /// </summary>
    public void Close(Store store)
    {
        try
        {
            using var fileLock = Lock();
            if (fileLock != null && store.IsIntact)
                SaveCopy(store);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or SqliteException)
        {
            // The folder may be gone, or the disk unreadable.
        }
        store.Dispose();
    }

    /// <summary>Waits until no other server opens or copies the accounts. Returns null if that takes too long.</summary>
    FileStream? Lock() => FileLock.Acquire(file + ".lock", lockTimeout);

    Store OpenOrRestore()
    {
        // SQLite would write to an empty file, and create a missing one.
        if (new FileInfo(file) is { Exists: true, Length: > 0 })
        {
            try
            {
                return new(file, mustExist: true);
            }
            catch (DamagedStoreException) { }
        }
        Restore();
        return new(file);
    }

    /// <summary>Replaces the accounts by their copy. The damaged file is kept under another name.</summary>
    void Restore()
    {
        if (!PrepareCopy())
            throw new DamagedStoreException(
                $"The accounts in '{file}' are damaged or missing, and their copy '{copy}' is damaged, too, "
                    + "or contains none. Put another copy of the file back, or move both away to begin anew."
            );

        var copyTime = File.GetLastWriteTime(copy);
        File.Create(notice).Dispose();
        File.SetLastWriteTime(notice, copyTime);
        string damagedFile = $"{file}.damaged-{DateTime.Now:yyyyMMdd-HHmmss}";
        // Begins with SQLite's journals: if the server ended before they are moved, they would damage the next file.
        foreach (string suffix in (string[])["-wal", "-shm", ""])
        {
            if (File.Exists(file + suffix))
                File.Move(file + suffix, damagedFile + suffix);
        }
        File.Move(copy, file);
        log.LogError(
            "The accounts were damaged or missing. The server goes on with their copy from {Time}. "
                + "A damaged file is kept as '{File}'.",
            copyTime,
            damagedFile
        );
    }

    /// <summary>
    /// Ends all logins in the copy. A game that is still running has loaded newer data, so it has to log in again, and
    /// then tells the player. Returns false if the copy is damaged or contains no accounts.
    /// </summary>
    bool PrepareCopy()
    {
        var copyTime = File.GetLastWriteTime(copy);
        try
        {
            using var store = new Store(copy);
            return Sessions.EndAllLogins(store) > 0;
        }
        catch (DamagedStoreException)
        {
            return false;
        }
        finally
        {
            File.SetLastWriteTime(copy, copyTime); // The player is told this time.
        }
    }

    /// <summary>Renews the copy. If that fails, for example because the disk is full, the previous one stays.</summary>
    void SaveCopy(Store store)
    {
        try
        {
            WriteCopy(store);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or SqliteException)
        {
            log.LogWarning("The accounts have no new copy: {Reason}", error.Message);
        }
    }

    void WriteCopy(Store store)
    {
        string newCopy = copy + ".new";
        try
        {
            PrivateFolder.Write(newCopy, []); // SQLite would create a file that other users can read.
            store.CopyTo(newCopy);
            // Journals of the previous copy would damage the new one. They exist if a server ended while it checked it.
            File.Delete(copy + "-wal");
            File.Delete(copy + "-shm");
            File.Move(newCopy, copy, overwrite: true);
        }
        finally
        {
            File.Delete(newCopy); // Only exists if writing it has failed.
        }
    }
}
