using System.Text.RegularExpressions;

namespace Velmora.Tests;

public sealed partial class FolderTests
{
    static readonly string client = Repository.File("src/Client");

    /// <summary>Files that use a folder above their own, which folder that is, and why they do.</summary>
    static readonly (string Path, string Folder, string Reason)[] exceptions =
    [
        ("Settings/SettingData.cs", "Audio", "The calibration depends on the current audio output."),
        ("Play/Keys/PlaySpeedComponent.cs", "Player", "VL2Util has the tables with the note speeds."),
        ("Play/Stage/Stars/CharacterPanel2.cs", "Player", "VL2Util loads the images of stars."),
        ("Web/", "Player", "Replies of the server update the player's data."),
        ("Web/Commands/Login.cs", "Platform", "The server checks the publisher's login."),
        ("Web/Commands/Account.cs", "Platform", "The publisher gets the player's name and level."),
        ("Web/Commands/Account.cs", "Sockets", "A changed nickname applies to the chat after a new connection."),
        ("App/Popups/Popup.cs", "Screens", "Some popups begin a tutorial when they open."),
        ("App/Scenes/SceneVL2.cs", "Screens", "A running story decides which scenes can open."),
        ("App/Screens/SceneVL2Config.cs", "Screens", "Stories control screens, and lock entries of their menus."),
    ];

    /// <summary>A folder only uses those below it in the table of the architecture.</summary>
    [Fact]
    public void Folders_only_use_those_below_them()
    {
        string[] order =
        [
            .. TableRow()
                .Matches(
                    File.ReadAllText(Repository.File("docs/architecture.md")).Split("### The folders of the client")[1]
                )
                .Select(static row => row.Groups[1].Value)
                .TakeWhile(static folder => Directory.Exists(Path.Combine(client, folder))),
        ];
        int GetIndex(string path) => Array.IndexOf(order, path.Split(Path.DirectorySeparatorChar)[0]);

        var sources = (
            from file in Directory.EnumerateFiles(client, "*.cs", SearchOption.AllDirectories)
            let path = Path.GetRelativePath(client, file)
            where GetIndex(path) >= 0
            select (Path: path, Text: Literal().Replace(File.ReadAllText(file), ""))
        ).ToArray();

        // If the parts of a type are in several folders, the lowest one counts.
        var folders = (
            from source in sources
            from type in Declaration().Matches(source.Text)
            where type.Groups["indentation"].Length == 0
            group GetIndex(source.Path) by type.Groups["name"].Value
        ).ToDictionary(static type => type.Key, static type => type.Max());

        var uses = (
            from source in sources
            let ownTypes = Declaration()
                .Matches(source.Text)
                .Select(static type => type.Groups["name"].Value)
                .ToHashSet()
            from name in Name().Matches(source.Text).Select(static match => match.Value).Distinct()
            where !ownTypes.Contains(name) && folders.GetValueOrDefault(name, order.Length) < GetIndex(source.Path)
            select (source.Path, Folder: order[folders[name]], Name: name)
        ).ToArray();

        Assert.Empty(
            from use in uses
            where !exceptions.Any(exception => Covers(exception, use))
            select $"{use.Path} uses {use.Name} of the folder {use.Folder}"
        );
        Assert.Empty(
            from exception in exceptions
            where !uses.Any(use => Covers(exception, use))
            select $"{exception.Path} no longer uses {exception.Folder}. Remove the exception."
        );
    }

    static bool Covers((string Path, string Folder, string) exception, (string Path, string Folder, string) use) =>
        use.Path.StartsWith(exception.Path, StringComparison.Ordinal) && use.Folder == exception.Folder;

    [GeneratedRegex(@"^\| `(\w+)` \|", RegexOptions.Multiline)]
    private static partial Regex TableRow();

    /// <summary>Matches comments and strings, which may contain names of types.</summary>
    [GeneratedRegex(@"//.*|""(?:\\.|[^""\\\n])*""")]
    private static partial Regex Literal();

    [GeneratedRegex(
        @"^(?<indentation> *)(?:[a-z]+ )*(?:class|struct|record|interface|enum|delegate [\w<>?]+) (?<name>\w+)",
        RegexOptions.Multiline
    )]
    private static partial Regex Declaration();

    /// <summary>
    /// Matches names of types. A name in front of a parenthesis only counts after "new", because a method may have the
    /// same name as a type. A name behind a type is that of a member or parameter.
    /// </summary>
    [GeneratedRegex(
        @"(?<=new )[A-Z]\w+|(?<![\w.])(?<!\b(?:[A-Z]\w*|string|int|bool|float|double|object|uint|long)[>\]?]* )[A-Z]\w+\b(?!\s*\()"
    )]
    private static partial Regex Name();
}
