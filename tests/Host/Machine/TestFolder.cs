namespace Orrik.Host.Tests;

/// <summary>An empty folder that goes with the test.</summary>
sealed class TestFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("velmora-").FullName;

    public string File(string name) => System.IO.Path.Combine(Path, name);

    /// <summary>What still arrives in the background may put a file into it meanwhile.</summary>
    public void Dispose()
    {
        for (int attemptsLeft = 20; Directory.Exists(Path); attemptsLeft--)
        {
            try
            {
                Directory.Delete(Path, recursive: true);
            }
            catch (IOException) when (attemptsLeft > 0)
            {
                Thread.Sleep(50);
            }
        }
    }
}
