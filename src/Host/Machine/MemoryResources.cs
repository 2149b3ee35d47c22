namespace Orrik.Host;

/// <summary>Resources that a test puts in place. Its folders are paths of their own below the temporary one.</summary>
public sealed class MemoryResources : Resources
{
    static readonly string root = Path.Combine(Path.GetTempPath(), $"velmora-{Environment.ProcessId}");

    public Dictionary<string, byte[]> Files { get; } = [];

    public override string ProgramFolder { get; } = Path.Combine(root, "program");
    public override string PlayerFolder { get; } = Path.Combine(root, "player");

    public override byte[]? ReadBytes(string path) => Files.GetValueOrDefault(path);
}
