using System.Runtime.CompilerServices;

namespace Velmora.Content;

/// <summary>
/// One step of the tool, which makes files of one kind. Makers run side by side and read no other maker's files.
/// </summary>
public interface IMaker
{
    /// <summary>What the player of the tool reads, such as "Songs".</summary>
    string Name { get; }

    /// <summary>
    /// The folders of code that shape what it makes: its own, and those whose tools it uses. A change there makes all
    /// of it anew.
    /// </summary>
    IEnumerable<string> Code { get; }

    /// <summary>The files and folders that it reads, below the folder that people edit.</summary>
    IEnumerable<string> Inputs { get; }

    /// <summary>
    /// The code that turns the origins of its parts into files. A change there makes all of them again.
    /// </summary>
    IEnumerable<string> PackagingCode => [];

    void Make(IOutput output);

    /// <summary>The folder in which the caller's code stands, or one beside it.</summary>
    static string GetCodePath(string folder = ".", [CallerFilePath] string file = "") =>
        Path.GetFullPath(folder, Path.GetDirectoryName(file)!);
}

/// <summary>Takes the files of one maker, from any thread.</summary>
public interface IOutput
{
    /// <summary>The folder that people edit.</summary>
    string Source { get; }

    /// <summary>A file that the server lists and players fetch, by its path in the list.</summary>
    void AddPatchFile(string path, byte[] content, bool onDemand = false);

    /// <summary>A file that comes with the program, by its path below the built-in assets.</summary>
    void AddBuiltIn(string path, byte[] content);

    /// <summary>A picture that the server shows by its address, by its path below the images.</summary>
    void AddImage(string path, byte[] content);

    /// <summary>
    /// A chart that the server hands out at addresses that work once, by its path below the charts:
    /// "oblivion/normal.orrik".
    /// </summary>
    void AddChart(string path, byte[] content) { }

    /// <summary>
    /// One of many works that need nothing of each other, such as a picture. One whose origin is the same as the last
    /// time isn't made again.
    /// </summary>
    /// <param name="fingerprint">Stands for all that shapes it, but for the maker's <see cref="IMaker.PackagingCode"/>.</param>
    void AddPart(string name, string fingerprint, Action<IOutput> make) => make(this);

    /// <summary>
    /// A page for the people who make the content, such as the picture of a song. The game never reads it.
    /// </summary>
    void AddOverview(string path, byte[] content) { }
}
