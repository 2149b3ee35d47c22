using System.Text.RegularExpressions;
using Velmora.Content;

namespace Velmora.Tests;

/// <summary>Whoever names a text in code finds it in the tables, or players see an empty label.</summary>
public partial class TextKeyTests
{
    const string LabelTable = "ui_strings_cn";
    const string PopupTable = "popup_strings_cn";
    const string Key = """\$?"(?<key>[A-Z][A-Z0-9_]*(?:\{[^"]*\}[A-Z0-9_]*)*)" """;

    [GeneratedRegex(
        Key + @"\.UiLocalize|(?:UI\.GetText|\.Localized)\((?:[^);""]*" + Key + ")+",
        RegexOptions.IgnorePatternWhitespace
    )]
    private static partial Regex LabelKeys();

    [GeneratedRegex(
        @"(?:ShowMessage|ShowChoice|QueueMessage|CreateOneEx|CreateTwoEx(?:<\w+>)?|GetPopupString|Popup\.Get\w+)\((?:[^);""]*"
            + Key
            + @"(?!\.UiLocalize))+",
        RegexOptions.IgnorePatternWhitespace
    )]
    private static partial Regex PopupKeys();

    /// <summary>A text is looked up whose key comes out of a variable, such as a row of a table.</summary>
    [GeneratedRegex(@"[\w)\]]\.UiLocalize\(|(?:UI\.GetText|\.Localized)\([a-z]", RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex LookupByVariable();

    /// <summary>What looks like a key: words in capitals, joined by lines.</summary>
    [GeneratedRegex("\"(?<key>[A-Z][A-Z0-9]*(?:_[A-Z0-9]+)+)\"")]
    private static partial Regex AnyKey();

    /// <summary>
    /// What looks the same and names something else: a preference, a value of the server, a menu, a badge, a call or a
    /// message. It stands there, or in a constant.
    /// </summary>
    [GeneratedRegex(
        """(?:Preferences\.\w+|ConfigValue|InfoValue|ContentsState|Opens|Ticked|ScenarioMessage|ScenarioCallerData)\((?:"(?<key>\w+)"|(?<constant>\w+))"""
    )]
    private static partial Regex OtherKey();

    /// <param name="known">A key that is surely found, or the search has gone blind.</param>
    [Theory]
    [InlineData(LabelTable, "PUSH_CLIENT_12")]
    [InlineData(PopupTable, "REWARD_GET")]
    public void Keys_that_are_used_directly_have_a_text(string table, string known) =>
        AssertTextsExist(ReadSources(), table == LabelTable ? LabelKeys() : PopupKeys(), known, table);

    /// <summary>
    /// A class and its layout stand in two files, of which one may hold the table and the other show its rows.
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

    static string RemoveOtherKeys(string text) =>
        OtherKey()
            .Matches(text)
            .Select(use =>
                use.Groups["key"] is { Success: true } key
                    ? key.Value
                    : Regex.Match(text, $"\\b{use.Groups["constant"]} = \"(\\w+)\"").Groups[1].Value
            )
            .Where(static key => key != "")
            .Aggregate(text, static (source, key) => source.Replace($"\"{key}\"", ""));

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

    /// <summary>A key with a part that is filled in later stands for a family, of which there must be a text.</summary>
    static Regex ToPattern(string key) => new($"^{Regex.Replace(key, @"\{[^}]*\}", ".+")}$");
}
