using System.Runtime.CompilerServices;

namespace Velmora.Content;

/// <summary>
/// One step of the content build, which produces the files of one kind. Makers run in parallel, so they must not read
/// files that other makers produce.
/// </summary>
public interface IMaker
{
    /// <summary>Unique name for reports and for the record of the build, such as "Pictures".</summary>
    string Name { get; }

    /// <summary>
    /// Files and folders of the source code that determines the output: the maker's own folder, and those that it uses.
    /// The maker runs again when any of them has changed.
    /// </summary>
    IEnumerable<string> Code { get; }

    /// <summary>
    /// Files and folders that the maker reads, relative to <see cref="IOutput.Source"/>. It runs again when any of them
    /// has changed.
    /// </summary>
    IEnumerable<string> Inputs { get; }

    /// <summary>
    /// Source code that turns parts into files, see <see cref="IOutput.AddPart"/>. When it has changed, no part is
    /// reused.
    /// </summary>
    IEnumerable<string> PackagingCode => [];

    /// <summary>Produces all files. If it throws an exception, none of them is written.</summary>
    void Make(IOutput output);

    /// <summary>Returns the full path of a source file or folder, given relative to the folder of the caller.</summary>
    static string GetCodePath(string path = ".", [CallerFilePath] string callerFile = "") =>
        Path.GetFullPath(path, Path.GetDirectoryName(callerFile)!);
}

/// <summary>Receives the files of one maker. All methods are thread-safe.</summary>
public interface IOutput
{
    /// <summary>The folder with the files that people edit.</summary>
    string Source { get; }

    /// <summary>Adds a file that is in the patch list, so that the game can download it.</summary>
    /// <param name="path">Path in the patch list.</param>
    /// <param name="onDemand">
    /// Whether the game downloads the file only when it needs it. Any other file is also installed with the game.
    /// </param>
    void AddPatchFile(string path, byte[] content, bool onDemand = false);

    /// <summary>Adds a file that is installed with the program.</summary>
    /// <param name="path">Path inside the folder of the built-in assets.</param>
    void AddBuiltIn(string path, byte[] content);

    /// <summary>Adds an image that the server offers by its URL, such as a banner.</summary>
    /// <param name="path">Path inside the folder of the images.</param>
    void AddImage(string path, byte[] content);

    /// <summary>Adds a chart, which players download from a URL that can be used only once.</summary>
    /// <param name="path">Path inside the folder of the charts, such as "oblivion/normal.orrik".</param>
    void AddChart(string path, byte[] content) { }

    /// <summary>
    /// Adds a part of the maker's work that doesn't depend on the others, such as one picture. If nothing about it has
    /// changed since the last build, its files are reused.
    /// </summary>
    /// <param name="name">Unique name within the maker.</param>
    /// <param name="fingerprint">
    /// Identifies everything that determines the files, except the maker's <see cref="IMaker.PackagingCode"/>.
    /// </param>
    /// <param name="make">Produces the files of the part. Isn't called if they are reused.</param>
    void AddPart(string name, string fingerprint, Action<IOutput> make) => make(this);

    /// <summary>
    /// Adds a file with which the authors of the content can check it, such as the diagram of a song. The game doesn't
    /// use it.
    /// </summary>
    void AddOverview(string path, byte[] content) { }
}
