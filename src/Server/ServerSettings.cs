using System.Security.Cryptography;
using System.Text.Json;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Settings of the server. They have the same names as in the settings of the game.</summary>
public sealed record ServerSettings
{
    const string KeyFileName = "server.json";

    static readonly TimeSpan lockTimeout = TimeSpan.FromSeconds(5);

    /// <summary>Upper limit for the difference between the local times of two places on Earth.</summary>
    static readonly TimeSpan maxTimeDifference = TimeSpan.FromHours(27);

    /// <summary>Folder of the game's files, relative to the folder of the program.</summary>
    public string Content { get; init; } = "content";

    /// <summary>
    /// Folder of tables in their editable form, which replace the packed ones. Null uses the packed ones.
    /// </summary>
    public string? Tables { get; init; }

    /// <summary>Folder in which the accounts are stored.</summary>
    public string Data { get; init; } =
        Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify
            ),
            "velmora-peak",
            "server"
        );

    /// <summary>Port of the web API. 0 uses any free port.</summary>
    public int Port { get; init; }

    /// <summary>
    /// Host names under which games reach the server. Requests for other names are rejected. Otherwise a web page whose
    /// domain name leads to this machine could use the server.
    /// </summary>
    public string[] AllowedHosts { get; init; } = ["127.0.0.1", "localhost"];

    /// <summary>
    /// First of the four ports of the socket servers, which are ten apart. 0 uses the first free ones.
    /// </summary>
    public int ChatPort { get; init; }

    /// <summary>
    /// Minutes from the start until a simulated maintenance of one hour begins. Negative if it has already begun.
    /// </summary>
    public double? Maintenance { get; init; }

    /// <summary>
    /// Minutes from the start until the featured stars of the first week leave. Without a value they stay for the whole
    /// week.
    /// </summary>
    public double? PickUp { get; init; }

    /// <summary>
    /// Local time of the server at its start in 14 digits, such as 20270110215800. Without a value it is the current
    /// time.
    /// </summary>
    public string? Now { get; init; }

    /// <summary>Whether games are told that a newer version exists.</summary>
    public bool VersionUp { get; init; }

    /// <summary>
    /// Encryption key that game and server share, in 32 hexadecimal digits. Without a value the server creates a key at
    /// its first start and keeps it.
    /// </summary>
    public string? WebKey { get; init; }

    /// <summary>Whether games are told to encrypt their requests.</summary>
    public bool Encryption { get; init; } = true;

    /// <summary>File to which exceptions are written, in addition to the log. Without a value there is none.</summary>
    public string? Errors { get; init; }

    /// <summary>
    /// Whether a game has started this server. Such a server uses the player's local time, and stops when its standard
    /// input ends, so that it never outlives the game.
    /// </summary>
    public bool WithGame { get; init; }

    /// <summary>
    /// Reads the settings from settings.json beside the program, from environment variables that begin with VELMORA_,
    /// and from the command line. Later sources override earlier ones.
    /// </summary>
    public static ServerSettings Read(string[] arguments) =>
        new ConfigurationBuilder()
            .AddJsonFile(Path.Combine(AppContext.BaseDirectory, "settings.json"), optional: true)
            .AddEnvironmentVariables("VELMORA_")
            .AddCommandLine(arguments)
            .Build()
            .Get<ServerSettings>()
        ?? new();

    string ContentFolder => Path.GetFullPath(Content, AppContext.BaseDirectory);

    /// <summary>Folder of the files that games download from the server.</summary>
    internal string ServedFolder => Path.Combine(ContentFolder, ContentFolders.ServedName);
    internal string AccountsFile => Path.Combine(Data, "accounts.db");

    /// <summary>
    /// Returns the clock of the server. If a game has started the server, the clock begins at the player's local time,
    /// so that the game's day ends at the player's midnight. After the end of summer time or a journey to the west, it
    /// begins at the time of the last visit instead, so that no day comes twice.
    /// </summary>
    internal TimeProvider CreateClock(Store store)
    {
        if (!string.IsNullOrEmpty(Now))
        {
            var start =
                Now.TryParseDateTime()
                ?? throw new InvalidDataException(
                    $"'Now' is '{Now}', which is not a valid time. Give it 14 digits, such as 20270110215800."
                );
            return OffsetClock.At(start);
        }
        if (!WithGame)
            return TimeProvider.System;

        var localTime = DateTimeOffset.Now.DateTime;
        var lastVisit = Account.GetLastSeen(store);
        // If the last visit is even further ahead, the clock was wrong then.
        bool hasLocalTimeMovedBack = lastVisit > localTime && lastVisit < localTime + maxTimeDifference;
        return OffsetClock.At(hasLocalTimeMovedBack ? lastVisit : localTime);
    }

    internal TableSource TableSource =>
        Tables != null
            ? new(TableFormat.Csv, Path.GetFullPath(Tables, AppContext.BaseDirectory))
            : new(
                TableFormat.Packs,
                Path.Combine(
                    ContentFolder,
                    ContentFolders.BuiltInName,
                    ContentFolders.InstallPackName,
                    TableSource.FolderName
                )
            );

    /// <summary>
    /// Returns the encryption key. A key that the server created itself is stored in a file that only the current user
    /// can read. If that file is missing or damaged, a new key is created.
    /// </summary>
    public byte[] ReadKey()
    {
        if (!string.IsNullOrEmpty(WebKey))
            return ParseKey(WebKey)
                ?? throw new InvalidDataException(
                    $"'WebKey' is not valid. Give it {2 * WebEncryption.KeySize} hexadecimal digits."
                );
        PrivateFolder.Create(Data);
        var file = Path.Combine(Data, KeyFileName);
        if (ReadStoredKey(file) is { } storedKey)
            return storedKey;

        // If several servers start at once, the first one creates the key and the others use it.
        using var keyLock = FileLock.Acquire(file + ".lock", lockTimeout);
        if (ReadStoredKey(file) is { } concurrentKey)
            return concurrentKey;
        var key = RandomNumberGenerator.GetBytes(WebEncryption.KeySize);
        PrivateFolder.Write(file, JsonSerializer.SerializeToUtf8Bytes(new Secrets(Convert.ToHexString(key))));
        return key;
    }

    /// <summary>Returns the key in the file, or null if there is no valid one.</summary>
    static byte[]? ReadStoredKey(string file)
    {
        if (!File.Exists(file))
            return null;
        try
        {
            return ParseKey(JsonSerializer.Deserialize<Secrets>(File.ReadAllBytes(file))?.WebKey);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>
    /// Returns the key that the text represents, or null if it has the wrong length or other characters.
    /// </summary>
    static byte[]? ParseKey(string? text) =>
        text?.Length == 2 * WebEncryption.KeySize && text.All(char.IsAsciiHexDigit)
            ? Convert.FromHexString(text)
            : null;

    /// <summary>Content of the file that stores the key.</summary>
    sealed record Secrets(string WebKey);
}

/// <summary>Creates folders and files that only the current user can access.</summary>
static class PrivateFolder
{
    public static void Create(string folder)
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder); // On Windows, folders in a user's profile are private by default.
        else
            Directory.CreateDirectory(
                folder,
                UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute
            );
    }

    /// <summary>Replaces a file as a whole. If writing fails, the previous file stays.</summary>
    public static void Write(string file, byte[] content)
    {
        var temporaryFile = file + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var stream = new FileStream(temporaryFile, options))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        File.Move(temporaryFile, file, overwrite: true);
    }
}
