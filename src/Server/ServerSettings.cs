using System.Security.Cryptography;
using System.Text.Json;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>What can be set from outside, under the same names as the game's settings.</summary>
public sealed record ServerSettings
{
    const string SecretsName = "server.json";

    static readonly TimeSpan patience = TimeSpan.FromSeconds(5);

    /// <summary>No two places of the world are farther apart.</summary>
    static readonly TimeSpan farthest = TimeSpan.FromHours(27);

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
    public static ServerSettings Read(string[] words) =>
        new ConfigurationBuilder()
            .AddJsonFile(Path.Combine(AppContext.BaseDirectory, "settings.json"), optional: true)
            .AddEnvironmentVariables("VELMORA_")
            .AddCommandLine(words)
            .Build()
            .Get<ServerSettings>()
        ?? new();

    string ContentFolder => Path.GetFullPath(Content, AppContext.BaseDirectory);

    internal string Served => Path.Combine(ContentFolder, ContentFolders.ServedName);
    internal string Accounts => Path.Combine(Data, "accounts.db");

    /// <summary>
    /// With a game the server begins at the player's local time: her day ends at her midnight. Out of summer time, or
    /// after a journey to the west, it begins where she has left it: no day comes twice.
    /// </summary>
    internal TimeProvider ClockFor(Store store)
    {
        if (!string.IsNullOrEmpty(Now))
            return Now.TryParseDateTime() is { } start
                ? MovedClock.At(start)
                : throw new InvalidDataException(
                    $"'{Now}' is no time. 'Now' should have 14 digits, such as 20270110215800."
                );
        if (!WithGame)
            return TimeProvider.System;
        var (local, last) = (DateTimeOffset.Now.DateTime, Account.LastSeenOf(store));
        return MovedClock.At(last > local && last < local + farthest ? last : local);
    }

    internal TableSource TableSource =>
        Tables != null
            ? new(TableForm.Texts, Path.GetFullPath(Tables, AppContext.BaseDirectory))
            : new(
                TableForm.Packs,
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
            return KeyOf(WebKey)
                ?? throw new InvalidDataException(
                    $"The WebKey should have {2 * WebEncryption.KeySize} hexadecimal digits."
                );
        PrivateFolder.Create(Data);
        var file = Path.Combine(Data, SecretsName);
        if (StoredKey(file) is { } known)
            return known;

        using var turn = FileLock.Take(file + ".lock", patience); // of two starts at once, one makes it
        if (StoredKey(file) is { } others)
            return others;
        var key = RandomNumberGenerator.GetBytes(WebEncryption.KeySize);
        PrivateFolder.Write(file, JsonSerializer.SerializeToUtf8Bytes(new Secrets(Convert.ToHexString(key))));
        return key;
    }

    static byte[]? StoredKey(string file)
    {
        if (!File.Exists(file))
            return null;
        try
        {
            return KeyOf(JsonSerializer.Deserialize<Secrets>(File.ReadAllBytes(file))?.WebKey);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static byte[]? KeyOf(string? text) =>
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
        var fresh = file + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var stream = new FileStream(fresh, options))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        File.Move(fresh, file, overwrite: true);
    }
}
