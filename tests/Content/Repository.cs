namespace Velmora.Tests;

/// <summary>The folders that people edit, as they are in this repository.</summary>
static class Repository
{
    public static readonly string Content = Path.Combine(Find(), "content");

    static string Find()
    {
        string? folder = AppContext.BaseDirectory;
        while (folder != null && !File.Exists(Path.Combine(folder, "Velmora.slnx"))) folder = Path.GetDirectoryName(folder);
        return folder ?? throw new DirectoryNotFoundException("The tests must run inside the repository.");
    }
}
