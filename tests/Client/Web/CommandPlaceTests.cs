/*
 * Compares the source files of client and server as text, so that each server command is defined
 * in a file with the same name as the client's.
 */
using System.Text.RegularExpressions;
using Velmora.Data;

namespace Velmora.Tests;

public sealed partial class CommandPlaceTests
{
    /// <summary>Whoever knows one side of a command finds the other.</summary>
    [Fact]
    public void Game_and_server_define_a_command_in_files_of_the_same_name()
    {
        // The client's code names enum members, so they are turned into the server's names first.
        // ToDictionary throws if a command is added twice.
        var clientFiles = FindCommands("src/Client/Web/Commands", ClientCommand())
            .ToDictionary(
                static command => TableTexts<WebProtocol>.Format(Enum.Parse<WebProtocol>(command.Command)),
                static command => command.File
            );
        var serverCommands = FindCommands("src/Server/Commands", ServerCommand()).ToList();

        // Guards against a pattern that no longer matches anything, which would let the comparison
        // pass.
        Assert.NotEmpty(serverCommands);
        Assert.Empty(
            from command in serverCommands
            let clientFile = clientFiles.GetValueOrDefault(command.Command, "no file")
            where clientFile != command.File
            select $"{command.Command}: {clientFile}, {command.File}"
        );
    }

    /// <summary>
    /// Searches only the folder itself, not its subfolders.
    /// </summary>
    static IEnumerable<(string Command, string File)> FindCommands(string folder, Regex pattern) =>
        from path in Directory.EnumerateFiles(Repository.File(folder), "*.cs")
        from match in pattern.Matches(File.ReadAllText(path))
        select (match.Groups[1].Value, Path.GetFileName(path));

    [GeneratedRegex(@"Add\(WebProtocol\.(\w+)")]
    private static partial Regex ClientCommand();

    [GeneratedRegex(@"\[Command\(""([\w.]+)""")]
    private static partial Regex ServerCommand();
}
