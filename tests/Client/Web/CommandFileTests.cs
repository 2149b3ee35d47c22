using System.Text.RegularExpressions;
using Velmora.Data;

namespace Velmora.Tests;

public sealed partial class CommandFileTests
{
    /// <summary>A developer who knows one side of a command should find the other side quickly.</summary>
    [Fact]
    public void Game_and_server_define_a_command_in_files_of_the_same_name()
    {
        var clientFiles = FindCommands("src/Client/Web/Commands", ClientCommand())
            .ToDictionary(
                static command => TableTexts<WebProtocol>.Format(Enum.Parse<WebProtocol>(command.Command)),
                static command => command.File
            );
        var serverCommands = FindCommands("src/Server/Commands", ServerCommand()).ToList();

        Assert.NotEmpty(serverCommands);
        Assert.Empty(
            from command in serverCommands
            let clientFile = clientFiles.GetValueOrDefault(command.Command, "no file")
            where clientFile != command.File
            select $"{command.Command}: {clientFile}, {command.File}"
        );
    }

    /// <summary>
    /// Returns the commands that a regular expression finds in a folder, with the names of their files.
    /// </summary>
    static IEnumerable<(string Command, string File)> FindCommands(string folder, Regex pattern) =>
        from path in Directory.EnumerateFiles(Repository.File(folder), "*.cs")
        from match in pattern.Matches(File.ReadAllText(path))
        select (match.Groups[1].Value, Path.GetFileName(path));

    [GeneratedRegex(@"Add\(\s*WebProtocol\.(\w+)")]
    private static partial Regex ClientCommand();

    [GeneratedRegex(@"\[Command\(\s*""([\w.]+)""")]
    private static partial Regex ServerCommand();
}
