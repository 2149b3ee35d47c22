using System.Text.RegularExpressions;
using Velmora.Content;

namespace Velmora.Tests;

/// <summary>
/// Tests that the tables contain every text whose key is in the source code. Players would see an empty label
/// otherwise.
/// </summary>
public partial class TextKeyTests
{
    const string LabelTable = "ui_strings_cn";
    const string PopupTable = "popup_strings_cn";
    const string Key = """\$?"(?<key>[A-Z][A-Z0-9_]*(?:\{[^"]*\}[A-Z0-9_]*)*)" """;

    [GeneratedRegex(
        Key + @"\s*\.UiLocalize|(?:UI\.GetText|\.Localized)\((?:[^);""]*" + Key + ")+",
        RegexOptions.IgnorePatternWhitespace
    )]
    private static partial Regex LabelKeys();

    [GeneratedRegex(
        @"(?:ShowMessage|ShowChoice|QueueMessage|CreateOneEx|CreateTwoEx(?:<\w+>)?|GetPopupString|Popup\.Get\w+)\((?:[^);""]*"
            + Key
            + @"(?!\s*\.UiLocalize))+",
        RegexOptions.IgnorePatternWhitespace
    )]
    private static partial Regex PopupKeys();

    /// <summary>Matches code that looks up a text by a key in a variable.</summary>
    [GeneratedRegex(
        @"[\w)\]]\s*\.UiLocalize\(|(?:UI\.GetText|\.Localized)\(\s*[a-z]",
        RegexOptions.IgnorePatternWhitespace
    )]
    private static partial Regex LookupByVariable();

    /// <summary>Matches strings that look like keys: words in capitals, joined by underscores.</summary>
    [GeneratedRegex("\"(?<key>[A-Z][A-Z0-9]*(?:_[A-Z0-9]+)+)\"")]
    private static partial Regex AnyKey();

    /// <summary>
    /// Matches strings that look like keys, but name something else: preferences, values of the configuration, menus,
    /// badges, or calls and messages of stories. Some are in a constant.
    /// </summary>
    [GeneratedRegex(
        """(?:Preferences\.\w+|ConfigValue|InfoValue|ContentsState|UnlockedBy|WithTickerBadge|ScenarioMessage|ScenarioCallerData)\(\s*(?:"(?<key>\w+)"|(?<constant>\w+))"""
    )]
    private static partial Regex OtherKey();

    /// <param name="table">The table that must contain the texts.</param>
    /// <param name="known">A key that the search must find, which proves that its pattern still works.</param>
    [Theory]
    [InlineData(LabelTable, "PUSH_CLIENT_12")]
    [InlineData(PopupTable, "REWARD_GET")]
    public void Keys_that_are_used_directly_have_a_text(string table, string known) =>
        AssertTextsExist(ReadSources(), table == LabelTable ? LabelKeys() : PopupKeys(), known, table);

    /// <summary>
    /// Checks files in which keys are in variables. The two files of a class with a layout are joined, because one may
    /// contain the keys and the other show the texts.
    /// </summary>
    [Fact]
    public void Keys_that_are_used_through_variables_have_a_text() =>
        AssertTextsExist(
            ReadSources()
                .GroupBy(static file => file.Name.Replace(".Layout", ""))
                .Select(static files => (files.Key, Text: string.Concat(files.Select(static file => file.Text))))
                .Where(static file => LookupByVariable().IsMatch(file.Text)),
            AnyKey(),
            "SOUND_LOBBY_MUSIC",
            LabelTable,
            PopupTable
        );

    static IEnumerable<(string Name, string Text)> ReadSources() =>
        Directory
            .EnumerateFiles(Repository.File("src"), "*.cs", SearchOption.AllDirectories)
            .Select(static file => (file, RemoveOtherKeys(File.ReadAllText(file))));

    /// <summary>Removes the strings that <see cref="OtherKey"/> matches from a source file.</summary>
    static string RemoveOtherKeys(string text) =>
        OtherKey()
            .Matches(text)
            .Select(use =>
                use.Groups["key"] is { Success: true } key
                    ? key.Value
                    : Regex.Match(text, $"\\b{use.Groups["constant"]}\\s*=\\s*\"(\\w+)\"").Groups[1].Value
            )
            .Where(static key => key != "")
            .Aggregate(text, static (source, key) => source.Replace($"\"{key}\"", ""));

    /// <summary>Asserts that the tables contain a text for each key that a pattern finds in the files.</summary>
    static void AssertTextsExist(
        IEnumerable<(string, string Text)> files,
        Regex pattern,
        string known,
        params string[] tables
    )
    {
        var texts = tables
            .SelectMany(static table => Sheet.Read(Repository.File($"content/tables/String/{table}.csv")).Rows)
            .Select(static row => row["id"])
            .ToHashSet();
        var keys = files
            .SelectMany(file => pattern.Matches(file.Text))
            .SelectMany(static use => use.Groups["key"].Captures)
            .Select(static key => key.Value)
            .ToHashSet();

        Assert.Contains(known, keys);
        Assert.All(keys, key => Assert.Contains(texts, ToPattern(key).IsMatch));
    }

    /// <summary>
    /// Returns a pattern for a key. An interpolated part of the key matches anything, so at least one text must fit.
    /// </summary>
    static Regex ToPattern(string key) => new($"^{Regex.Replace(key, @"\{[^}]*\}", ".+")}$");
}
