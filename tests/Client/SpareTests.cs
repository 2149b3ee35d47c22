using System.Text.RegularExpressions;

namespace Velmora.Tests;

public sealed partial class SpareTests
{
    static readonly string client = Repository.File("src/Client");
    static readonly string spare = Path.Combine(client, "Spare");

    /// <summary>Types that the game uses must not be in the folder "Spare".</summary>
    [Fact]
    public void The_game_uses_no_type_of_the_spare_folder()
    {
        var sources = Directory
            .EnumerateFiles(client, "*.cs", SearchOption.AllDirectories)
            .ToLookup(static path => path.StartsWith(spare, StringComparison.Ordinal));
        var types = sources[true]
            .SelectMany(static path => TypeName().Matches(File.ReadAllText(path)))
            .Select(static match => match.Groups[1].Value)
            .ToHashSet();

        Assert.Contains(nameof(ListOptimizer), types); // Otherwise, the regular expression found no types.
        Assert.Empty(
            from path in sources[false]
            from word in Word().Matches(File.ReadAllText(path)).Select(static match => match.Value).Distinct()
            where types.Contains(word)
            select $"{Path.GetRelativePath(client, path)} names {word}"
        );

        // Classes with this attribute are in use, because the game finds them by their path.
        Assert.DoesNotContain(sources[true], static path => File.ReadAllText(path).Contains("[TemplatePath("));
    }

    [GeneratedRegex(@"^(?:[a-z]+ )*(?:class|struct|record|interface|enum) (\w+)", RegexOptions.Multiline)]
    private static partial Regex TypeName();

    /// <summary>
    /// Matches names of types. A name in front of a parenthesis only counts after "new", because a method may have the
    /// same name as a spare type.
    /// </summary>
    [GeneratedRegex(@"(?<=new )\w+|\w+\b(?!\()")]
    private static partial Regex Word();
}
