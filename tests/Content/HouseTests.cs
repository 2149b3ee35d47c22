/*
 * Checks that the paths which the pages for people mention exist in the repository, by collecting
 * them with a pattern and looking up each one.
 */
using System.Text.RegularExpressions;

namespace Velmora.Tests;

public sealed partial class HouseTests
{
    /// <summary>Whoever follows the pages for people finds what they name.</summary>
    [Theory]
    [InlineData("README.md")]
    [InlineData("docs/house.md")]
    public void ThePagesNameOnlyWhatIsThere(string page)
    {
        var named = Paths()
            .Matches(File.ReadAllText(Repository.File(page)))
            .Select(static match => match.Value.TrimEnd('.'))
            .Distinct()
            .ToList();
        Assert.NotEmpty(named);
        Assert.DoesNotContain(named, static path => !Path.Exists(Repository.File(path)));
    }

    /// <summary>
    /// The last character must be a letter, digit or underscore, so "docs/house.md." yields
    /// "docs/house.md".
    /// </summary>
    [GeneratedRegex(@"\b(src|tests|content|docs)/[\w./-]*\w")]
    private static partial Regex Paths();
}
