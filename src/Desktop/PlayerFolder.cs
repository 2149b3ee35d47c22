using Orrik.Foundation;

namespace Velmora.Desktop;

/// <summary>The folder in which the game saves the player's data.</summary>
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

    /// <summary>File with the latest exceptions of the game and its server, for bug reports.</summary>
    public static string ErrorFile { get; } = Path.Combine(FullPath, "errors.txt");

    /// <summary>
    /// Creates the folder, and locks it until the returned object is disposed. Two games that run at the same time
    /// would overwrite each other's data.
    /// </summary>
    /// <exception cref="StartException">The game is running already, or can't write to the folder.</exception>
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
                $"The game can't save anything in '{FullPath}': {error.Message.TrimEnd('.')}. "
                    + "Make room on the disk, or allow writing there."
            )
            {
                IsShownInWindow = true,
            };
        }
    }
}
