using System.Collections.Concurrent;
using System.Security.Cryptography;

namespace Velmora.Server;

/// <summary>Files that commands have made ready for one player. Each can be fetched once, within a minute.</summary>
public static class OneTimeFiles
{
    static readonly TimeSpan lifetime = TimeSpan.FromMinutes(1);
    static readonly ConcurrentDictionary<string, (byte[] Content, DateTimeOffset End)> files = [];

    public static TimeProvider Clock { get; set; } = TimeProvider.System;

    /// <summary>Answers the path that the file has on this server.</summary>
    /// <param name="name">Ends it, so that players know what they get.</param>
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

    internal static byte[]? Take(string token) =>
        files.TryRemove(token, out var file) && file.End >= Clock.GetUtcNow() ? file.Content : null;
}
