using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orrik.Host;

/// <summary>
/// Preferences in one file that only its user can read. It is replaced as a whole, so a crash leaves the old or the new
/// one. A copy beside it stands in when the disk has damaged it.
/// </summary>
public sealed class FilePreferences : MemoryPreferences
{
    const int WriteDelay = 500;
    const int RetryDelay = 5000;

    static readonly JsonSerializerOptions json = new()
    {
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    readonly string path;
    readonly bool sealedBySystem;
    readonly Lock writing = new();
    readonly Timer timer;
    bool unsaved;
    byte[]? copy;

    string SparePath => path + ".copy";

    /// <summary>What stands in the file, sorted by kind.</summary>
    sealed record Content(
        Dictionary<string, int> Numbers,
        Dictionary<string, float> Fractions,
        Dictionary<string, string> Texts
    );

    /// <summary>
    /// Opens the file. Secret ones are also sealed for the user's account where the system offers that.
    /// </summary>
    public FilePreferences(string path, bool secret = false)
    {
        this.path = path;
        sealedBySystem = secret && OperatingSystem.IsWindows();
        timer = new(_ => MainThread.Post(SaveBetweenFrames));
        Load();
    }

    public override void Flush()
    {
        Copy();
        Write();
    }

    /// <summary>Takes what has changed as it is now.</summary>
    void Copy()
    {
        lock (gate)
        {
            if (!unsaved)
                return;
            unsaved = false;
            copy = JsonSerializer.SerializeToUtf8Bytes(new Content(Kind<int>(), Kind<float>(), Kind<string>()), json);
        }
    }

    /// <summary>Writes the newest copy.</summary>
    void Write()
    {
        lock (writing)
        {
            if (Interlocked.Exchange(ref copy, null) is not { } bytes)
                return;
            try
            {
                Replace(bytes);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException or CryptographicException)
            {
                Log.Error($"The preferences can't be written to '{path}': {error.Message}");
                lock (gate)
                    unsaved = true;
                timer.Change(RetryDelay, Timeout.Infinite);
            }
        }
    }

    private protected override void Changed()
    {
        if (unsaved)
            return;
        unsaved = true;
        timer.Change(WriteDelay, Timeout.Infinite);
    }

    // What a frame sets together is also kept together.
    void SaveBetweenFrames()
    {
        Copy();
        Task.Run(Write);
    }

    Dictionary<string, T> Kind<T>() =>
        values.Where(pair => pair.Value is T).ToDictionary(pair => pair.Key, pair => (T)pair.Value);

    void Load()
    {
        if (!File.Exists(path) || TryRead(path))
            return;
        var kept = path + ".damaged";
        Log.Guard(() => File.Move(path, kept, overwrite: true), "keeping damaged preferences");
        var isMended = File.Exists(SparePath) && TryRead(SparePath);
        Log.Warn(
            $"The damaged preferences are kept as '{kept}', and {(isMended ? "their copy" : "nothing")} is used in their place."
        );
        if (isMended)
            Log.Guard(() => File.Copy(SparePath, path), "mending the preferences");
    }

    bool TryRead(string file)
    {
        try
        {
            var bytes = File.ReadAllBytes(file);
            if (sealedBySystem && OperatingSystem.IsWindows())
                bytes = ProtectedData.Unprotect(bytes, null, DataProtectionScope.CurrentUser);
            var (numbers, fractions, texts) =
                JsonSerializer.Deserialize<Content>(bytes, json) ?? throw new JsonException("The file is empty.");
            foreach (var (key, value) in numbers)
                values[key] = value;
            foreach (var (key, value) in fractions)
                values[key] = value;
            foreach (var (key, value) in texts)
                values[key] = value;
            return true;
        }
        catch (Exception error)
        {
            values.Clear();
            Log.Error($"The preferences in '{file}' can't be read: {error.Message}");
            return false;
        }
    }

    void Replace(byte[] bytes)
    {
        if (sealedBySystem && OperatingSystem.IsWindows())
            bytes = ProtectedData.Protect(bytes, null, DataProtectionScope.CurrentUser);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var fresh = path + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var file = new FileStream(fresh, options))
        {
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }
        File.Move(fresh, path, overwrite: true);
        File.Copy(path, SparePath, overwrite: true);
    }
}
