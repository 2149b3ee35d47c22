/*
 * Checks that each path into the main folders that a document for developers mentions leads to an
 * existing file or folder.
 */
using System.Text.RegularExpressions;

namespace Velmora.Tests;

public sealed partial class DocumentationTests
{
    [Theory]
    [InlineData("README.md")]
    [InlineData("CONTRIBUTING.md")]
    [InlineData("docs/architecture.md")]
    public void Documents_name_only_paths_that_exist(string document)
    {
        var paths = PathPattern()
            .Matches(File.ReadAllText(Repository.File(document)))
            .Select(static match => match.Value.TrimEnd('.'))
            .Distinct()
            .ToList();
        // Without this, a pattern that matches nothing would let the next check pass.
        Assert.NotEmpty(paths);
        Assert.DoesNotContain(paths, static path => !Path.Exists(Repository.File(path)));
    }

    /// <summary>
    /// The lookbehind skips folder names inside a longer path, such as "other/src/a".
    /// </summary>
    [GeneratedRegex(@"(?<![\w/])(src|tests|content|docs)/[\w./-]*\w")]
    private static partial Regex PathPattern();
}
