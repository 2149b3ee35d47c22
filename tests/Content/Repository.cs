namespace Velmora.Tests;

/// <summary>Paths in the folder of the repository.</summary>
static class Repository
{
    static readonly string folder = Find(AppContext.BaseDirectory);

    /// <summary>Returns the full path of a file or folder, given relative to the repository.</summary>
    public static string File(string path) => Path.Combine(folder, path);

    /// <summary>The folder with the sample content that people edit.</summary>
    public static string Content => File("content");

    /// <summary>The folder with the files that the content tool generates from the sample content.</summary>
    public static string GeneratedContent => File("artifacts/content");

    static string Find(string? start)
    {
        while (start != null && !System.IO.File.Exists(Path.Combine(start, "Velmora.slnx")))
            start = Path.GetDirectoryName(start);
        return start ?? throw new DirectoryNotFoundException("The tests must run inside the repository.");
    }
}
