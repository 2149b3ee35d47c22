using System.Security.Cryptography;
using System.Text.Json;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>What can be set from outside, under the same names as the game's settings.</summary>
public sealed record ServerSettings
{
    const string KeyFileName = "server.json";

    static readonly TimeSpan lockTimeout = TimeSpan.FromSeconds(5);

    /// <summary>No two places of the world are farther apart.</summary>
    static readonly TimeSpan maxTimeDifference = TimeSpan.FromHours(27);

    /// <summary>The folder of the game's files, as seen from the program's own.</summary>
    public string Content { get; init; } = "content";

    /// <summary>A folder of tables as people edit them, to read in place of the packed ones.</summary>
    public string? Tables { get; init; }

    /// <summary>The folder of the accounts.</summary>
    public string Data { get; init; } =
        Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify
            ),
            "velmora-peak",
            "server"
        );

    /// <summary>0 takes a free one.</summary>
    public int Port { get; init; }

    /// <summary>
    /// The names under which games reach the server. A web page that led here under another one would count as its own.
    /// </summary>
    public string[] AllowedHosts { get; init; } = ["127.0.0.1", "localhost"];

    /// <summary>The first of the chat's four ports, which lie ten apart; 0 takes free ones.</summary>
    public int ChatPort { get; init; }

    /// <summary>
    /// Minutes from the start until a maintenance of an hour is rehearsed; below 0 it has begun already.
    /// </summary>
    public double? Maintenance { get; init; }

    /// <summary>
    /// Minutes from the start until the featured stars of the first week go; without it they stay for all of it.
    /// </summary>
    public double? PickUp { get; init; }

    /// <summary>
    /// The server's local time at its start in 14 digits, such as 20270110215800; without it the day is today.
    /// </summary>
    public string? Now { get; init; }

    /// <summary>Tells games that there is a newer version.</summary>
    public bool VersionUp { get; init; }

    /// <summary>
    /// The key that game and server share, 32 hexadecimal digits. Without it the server makes one at its first start.
    /// </summary>
    public string? WebKey { get; init; }

    /// <summary>Tells games to encipher what they send.</summary>
    public bool Encryption { get; init; } = true;

    /// <summary>The server ends when its input does, so that it never outlives the game that started it.</summary>
    public bool WithGame { get; init; }

    /// <summary>
    /// From settings.json beside the program, the environment, and the words behind the command. The later one counts.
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

    internal string ServedFolder => Path.Combine(ContentFolder, ContentFolders.ServedName);
    internal string AccountsFile => Path.Combine(Data, "accounts.db");

    /// <summary>
    /// With a game the server begins at the player's local time: her day ends at her midnight. Out of summer time, or
    /// after a journey to the west, it begins where she has left it: no day comes twice.
    /// </summary>
    internal TimeProvider CreateClock(Store store)
    {
        if (!string.IsNullOrEmpty(Now))
            return Now.TryParseDateTime() is { } start
                ? OffsetClock.At(start)
                : throw new InvalidDataException(
                    $"'{Now}' is no time. 'Now' should have 14 digits, such as 20270110215800."
                );
        if (!WithGame)
            return TimeProvider.System;
        var (local, last) = (DateTimeOffset.Now.DateTime, Account.GetLastSeen(store));
        return OffsetClock.At(last > local && last < local + maxTimeDifference ? last : local);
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
    /// The key's bytes. One that the server made lies in a file that only its user can read; a damaged one is made
    /// anew.
    /// </summary>
    public byte[] ReadKey()
    {
        if (!string.IsNullOrEmpty(WebKey))
            return ParseKey(WebKey)
                ?? throw new InvalidDataException(
                    $"The WebKey should have {2 * WebEncryption.KeySize} hexadecimal digits."
                );
        PrivateFolder.Create(Data);
        var file = Path.Combine(Data, KeyFileName);
        if (ReadStoredKey(file) is { } storedKey)
            return storedKey;

        using var keyLock = FileLock.Acquire(file + ".lock", lockTimeout); // of two starts at once, one makes it
        if (ReadStoredKey(file) is { } concurrentKey)
            return concurrentKey;
        var key = RandomNumberGenerator.GetBytes(WebEncryption.KeySize);
        PrivateFolder.Write(file, JsonSerializer.SerializeToUtf8Bytes(new Secrets(Convert.ToHexString(key))));
        return key;
    }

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

    static byte[]? ParseKey(string? text) =>
        text?.Length == 2 * WebEncryption.KeySize && text.All(char.IsAsciiHexDigit)
            ? Convert.FromHexString(text)
            : null;

    sealed record Secrets(string WebKey);
}

/// <summary>Files and folders for the eyes of their user alone.</summary>
static class PrivateFolder
{
    public static void Create(string folder)
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder); // a user's folder there is private by itself
        else
            Directory.CreateDirectory(
                folder,
                UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute
            );
    }

    /// <summary>Puts the whole file in its place, or leaves what was there.</summary>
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
