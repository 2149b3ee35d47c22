using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orrik.Host;

/// <summary>
/// Preferences in a file that only the current user can read. The file is replaced as a whole, so after a crash it has
/// either the old or the new content. If it is damaged, a copy beside it is used.
/// </summary>
public sealed class FilePreferences : MemoryPreferences
{
    const int WriteDelayMilliseconds = 500;
    const int RetryDelayMilliseconds = 5000;

    static readonly JsonSerializerOptions jsonOptions = new()
    {
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    readonly string path;
    readonly bool isEncrypted;
    readonly Lock writeLock = new();
    readonly Timer timer;
    bool hasUnsavedChanges;
    byte[]? unwrittenBytes;

    string BackupPath => path + ".copy";

    /// <summary>The content of the file: one dictionary for each type of value.</summary>
    sealed record Content(
        Dictionary<string, int> Numbers,
        Dictionary<string, float> Fractions,
        Dictionary<string, string> Texts
    );

    /// <summary>Loads the preferences from a file, if it exists.</summary>
    /// <param name="isSecret">Whether to encrypt the file for the user's account. Only Windows offers this.</param>
    public FilePreferences(string path, bool isSecret = false)
    {
        this.path = path;
        isEncrypted = isSecret && OperatingSystem.IsWindows();
        timer = new(_ => MainThread.Post(SaveBetweenFrames));
        Load();
    }

    public override void Flush()
    {
        SerializeChanges();
        Write();
    }

    /// <summary>Serializes the current values if they have changed since the last time.</summary>
    void SerializeChanges()
    {
        lock (valuesLock)
        {
            if (!hasUnsavedChanges)
                return;
            hasUnsavedChanges = false;
            unwrittenBytes = JsonSerializer.SerializeToUtf8Bytes(
                new Content(GetValues<int>(), GetValues<float>(), GetValues<string>()),
                jsonOptions
            );
        }
    }

    /// <summary>Writes the serialized values to the file. If this fails, it is tried again later.</summary>
    void Write()
    {
        lock (writeLock)
        {
            if (Interlocked.Exchange(ref unwrittenBytes, null) is not { } bytes)
                return;
            try
            {
                ReplaceFile(bytes);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException or CryptographicException)
            {
                Log.Error($"The preferences can't be written to '{path}': {error.Message}");
                lock (valuesLock)
                    hasUnsavedChanges = true;
                timer.Change(RetryDelayMilliseconds, Timeout.Infinite);
            }
        }
    }

    private protected override void OnChanged()
    {
        if (hasUnsavedChanges)
            return;
        hasUnsavedChanges = true;
        timer.Change(WriteDelayMilliseconds, Timeout.Infinite);
    }

    // Runs between two frames, so that values which are set in one frame are also saved together.
    void SaveBetweenFrames()
    {
        SerializeChanges();
        Task.Run(Write);
    }

    Dictionary<string, T> GetValues<T>() =>
        values.Where(pair => pair.Value is T).ToDictionary(pair => pair.Key, pair => (T)pair.Value);

    void Load()
    {
        if (!File.Exists(path) || TryRead(path))
            return;
        var damagedPath = path + ".damaged";
        Log.TryRun(() => File.Move(path, damagedPath, overwrite: true), "renaming the damaged preferences");
        if (!File.Exists(BackupPath) || !TryRead(BackupPath))
        {
            Log.Warn($"The preferences are damaged and start empty. The damaged file is kept as '{damagedPath}'.");
            return;
        }
        Log.Warn($"The preferences are damaged and restored from a copy. The damaged file is kept as '{damagedPath}'.");
        Log.TryRun(() => File.Copy(BackupPath, path), "restoring the preferences");
    }

    bool TryRead(string file)
    {
        try
        {
            var bytes = File.ReadAllBytes(file);
            if (isEncrypted && OperatingSystem.IsWindows())
                bytes = ProtectedData.Unprotect(bytes, null, DataProtectionScope.CurrentUser);
            var (numbers, fractions, texts) =
                JsonSerializer.Deserialize<Content>(bytes, jsonOptions)
                ?? throw new JsonException("The file is empty.");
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

    void ReplaceFile(byte[] bytes)
    {
        if (isEncrypted && OperatingSystem.IsWindows())
            bytes = ProtectedData.Protect(bytes, null, DataProtectionScope.CurrentUser);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var newPath = path + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var file = new FileStream(newPath, options))
        {
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }
        File.Move(newPath, path, overwrite: true);
        File.Copy(path, BackupPath, overwrite: true);
    }
}
