namespace Velmora.Tests;

/// <summary>The folder that all of this lies in.</summary>
static class Repository
{
    static readonly string folder = Find(AppContext.BaseDirectory);

    public static string File(string path) => Path.Combine(folder, path);

    /// <summary>What people edit, and what the tool has made of it.</summary>
    public static string Content => File("content");
    public static string GeneratedContent => File("artifacts/content");

    static string Find(string? start)
    {
        while (start != null && !System.IO.File.Exists(Path.Combine(start, "Velmora.slnx")))
            start = Path.GetDirectoryName(start);
        return start ?? throw new DirectoryNotFoundException("The tests must run inside the repository.");
    }
}
