using Velmora.Data;

namespace Velmora;

/// <summary>Keeps the files of this machine in line with the server's list.</summary>
public sealed partial class PatchManager
{
    public static PatchManager Instance { get; } = new();

    /// <summary>The address of the file server, without a slash at its end.</summary>
    public string FileServerUrl { get; set; } = "";

    /// <summary>The folder of the patch files on that server.</summary>
    public string RemoteRoot { get; set; } = "VL2/Patch";

    /// <summary>Forgets both lists.</summary>
    public void Clear() { }

    /// <summary>The list's entry of exactly this path, null when it isn't listed.</summary>
    public PatchFileEntry? GetPatchEntry(string path) => null;
}
