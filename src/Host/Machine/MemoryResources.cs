namespace Orrik.Host;

/// <summary>Resources that a test puts in place. Its folders are paths of their own below the temporary one.</summary>
public sealed class MemoryResources : IResources
{
    static readonly string root = Path.Combine(Path.GetTempPath(), $"velmora-{Environment.ProcessId}");

    public Dictionary<string, byte[]> Files { get; } = [];

    public string ProgramFolder { get; init; } = Path.Combine(root, "program");
    public string PlayerFolder { get; init; } = Path.Combine(root, "player");

    public byte[]? Bytes(string path) => Files.GetValueOrDefault(path);
    public void FreeUnused() { }
}
