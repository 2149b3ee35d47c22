using System.Text;

namespace Orrik.Host;

/// <summary>Files by path: those that came with the program, then the player's own. A path never leaves its folder.</summary>
public interface IResources
{
    /// <summary>The folder beside the program, only read.</summary>
    string ProgramFolder { get; }

    /// <summary>The folder of this player, where the game writes.</summary>
    string PlayerFolder { get; }

    /// <summary>The file's content, null when there is none.</summary>
    byte[]? Bytes(string path);

    /// <summary>The file's content as UTF-8 text, null when there is none.</summary>
    string? Text(string path) => Bytes(path) is { } bytes ? Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF') : null;

    /// <summary>Lets go of all that nobody uses any more.</summary>
    void FreeUnused();
}
