using System.Collections.Concurrent;
using System.Security.Cryptography;

namespace Velmora.Server;

/// <summary>Files that commands have created for one player. Each can be downloaded once, within a minute.</summary>
public static class OneTimeFiles
{
    static readonly TimeSpan lifetime = TimeSpan.FromMinutes(1);
    static readonly ConcurrentDictionary<string, (byte[] Content, DateTimeOffset End)> files = [];

    /// <summary>The clock that determines when files expire. Tests replace it.</summary>
    public static TimeProvider Clock { get; set; } = TimeProvider.System;

    /// <summary>Adds a file and returns its path on this server.</summary>
    /// <param name="name">
    /// File name at the end of the path. It only informs the player; the file is found by another part of the path.
    /// </param>
    public static string Add(byte[] content, string name)
    {
        var now = Clock.GetUtcNow();
        foreach (var (oldToken, file) in files)
            if (file.End < now)
                files.TryRemove(oldToken, out _);

        var token = RandomNumberGenerator.GetHexString(32, lowercase: true);
        files[token] = (content, now + lifetime);
        return $"/once/{token}/{name}";
    }

    /// <summary>Removes a file and returns its content, or null if it was already taken or has expired.</summary>
    internal static byte[]? Take(string token) =>
        files.TryRemove(token, out var file) && file.End >= Clock.GetUtcNow() ? file.Content : null;
}
