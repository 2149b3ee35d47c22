using System.Text.RegularExpressions;
using Velmora.Data;

namespace Velmora.Tests;

public sealed partial class CommandPlaceTests
{
    /// <summary>Whoever knows one side of a command finds the other.</summary>
    [Fact]
    public void Game_and_server_keep_a_command_in_files_of_one_name()
    {
        var asked = Places("src/Client/Web/Commands", Asked())
            .ToDictionary(
                static place => TableTexts<WebProtocol>.TextOf(Enum.Parse<WebProtocol>(place.Command)),
                static place => place.File
            );
        var answered = Places("src/Server/Commands", Answered()).ToList();

        Assert.NotEmpty(answered);
        Assert.Empty(
            from place in answered
            let other = asked.GetValueOrDefault(place.Command, "no file")
            where other != place.File
            select $"{place.Command}: {other}, {place.File}"
        );
    }

    static IEnumerable<(string Command, string File)> Places(string folder, Regex command) =>
        from path in Directory.EnumerateFiles(Repository.File(folder), "*.cs")
        from match in command.Matches(File.ReadAllText(path))
        select (match.Groups[1].Value, Path.GetFileName(path));

    [GeneratedRegex(@"Add\(WebProtocol\.(\w+)")]
    private static partial Regex Asked();

    [GeneratedRegex(@"\[Command\(""([\w.]+)""")]
    private static partial Regex Answered();
}
