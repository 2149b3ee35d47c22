using Orrik.Foundation;

namespace Velmora.Desktop;

/// <summary>Where the game keeps what belongs to this player.</summary>
static class PlayerFolder
{
    public static string FullPath { get; } =
        Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify
            ),
            "velmora-peak"
        );

    /// <summary>Keeps it for this game alone: two would overwrite what the other has saved.</summary>
    public static IDisposable Acquire()
    {
        try
        {
            Directory.CreateDirectory(FullPath);
            return FileLock.TryAcquire(Path.Combine(FullPath, "game.lock"))
                ?? throw new StartException("VELMORA PEAK is running already. Close the other game first.")
                {
                    IsShownInWindow = true,
                };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new StartException(
                $"The game can't save anything in '{FullPath}': {error.Message.TrimEnd('.')}. Make room on the disk, or allow writing there."
            )
            {
                IsShownInWindow = true,
            };
        }
    }
}
