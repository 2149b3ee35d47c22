namespace Orrik.Host;

/// <summary>
/// Resources in memory, for tests. The paths of the folders lie below the system's temporary folder and are different
/// in each process.
/// </summary>
public sealed class MemoryResources : Resources
{
    static readonly string root = Path.Combine(Path.GetTempPath(), $"velmora-{Environment.ProcessId}");

    public Dictionary<string, byte[]> Files { get; } = [];

    public override string ProgramFolder { get; } = Path.Combine(root, "program");
    public override string PlayerFolder { get; } = Path.Combine(root, "player");

    public override byte[]? ReadBytes(string path) => Files.GetValueOrDefault(path);
}
