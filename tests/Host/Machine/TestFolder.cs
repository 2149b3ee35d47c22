namespace Orrik.Host.Tests;

/// <summary>A temporary folder that is deleted after the test.</summary>
sealed class TestFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("velmora-").FullName;

    /// <summary>Returns the path of a file or subfolder. It does not have to exist.</summary>
    public string File(string name) => System.IO.Path.Combine(Path, name);

    /// <summary>
    /// Deletes the folder. Repeats this for a while, because background work may still create files in it.
    /// </summary>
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
