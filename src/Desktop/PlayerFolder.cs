using Orrik.Foundation;

namespace Velmora.Desktop;

/// <summary>Where the game keeps what belongs to this player.</summary>
static class PlayerFolder
{
    public static string Place { get; } =
        Path.Combine(
            Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify
            ),
            "velmora-peak"
        );

    /// <summary>Keeps it for this game alone: two would overwrite what the other has saved.</summary>
    public static IDisposable Take()
    {
        try
        {
            Directory.CreateDirectory(Place);
            return FileLock.TryTake(Path.Combine(Place, "game.lock"))
                ?? throw new StartException("VELMORA PEAK is running already. Close the other game first.")
                {
                    IsForScreen = true,
                };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new StartException(
                $"The game can't save anything in '{Place}': {error.Message.TrimEnd('.')}. Make room on the disk, or allow writing there."
            )
            {
                IsForScreen = true,
            };
        }
    }
}
