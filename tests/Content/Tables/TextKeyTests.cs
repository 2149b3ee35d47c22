using System.Text.RegularExpressions;
using Velmora.Content;

namespace Velmora.Tests;

/// <summary>Whoever names a text in code finds it in the tables, or players see an empty label.</summary>
public partial class TextKeyTests
{
    const string Labels = "ui_strings_cn";
    const string Boxes = "popup_strings_cn";
    const string Key = """\$?"(?<key>[A-Z][A-Z0-9_]*(?:\{[^"]*\}[A-Z0-9_]*)*)" """;

    [GeneratedRegex(
        Key + @"\.UiLocalize|(?:UI\.GetText|\.Localized)\((?:[^);""]*" + Key + ")+",
        RegexOptions.IgnorePatternWhitespace
    )]
    private static partial Regex InLabels();

    [GeneratedRegex(
        @"(?:ShowMessage|ShowChoice|QueueMessage|CreateOneEx|CreateTwoEx(?:<\w+>)?|GetPopupString|Popup\.Get\w+)\((?:[^);""]*"
            + Key
            + @"(?!\.UiLocalize))+",
        RegexOptions.IgnorePatternWhitespace
    )]
    private static partial Regex InBoxes();

    /// <summary>A text is looked up whose key comes out of a variable, such as a row of a table.</summary>
    [GeneratedRegex(@"[\w)\]]\.UiLocalize\(|(?:UI\.GetText|\.Localized)\([a-z]", RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex ByVariable();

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
    [InlineData(Labels, "PUSH_CLIENT_12")]
    [InlineData(Boxes, "REWARD_GET")]
    public void What_is_named_where_it_is_shown_has_its_text(string table, string known) =>
        Check(Sources(), table == Labels ? InLabels() : InBoxes(), known, table);

    /// <summary>
    /// A class and its layout stand in two files, of which one may hold the table and the other show its rows.
    /// </summary>
    [Fact]
    public void Keys_in_tables_of_rows_have_their_texts() =>
        Check(
            Sources()
                .GroupBy(static file => file.Name.Replace(".Layout", ""))
                .Select(static halves => (halves.Key, Text: string.Concat(halves.Select(static half => half.Text))))
                .Where(static file => ByVariable().IsMatch(file.Text)),
            AnyKey(),
            "SOUND_LOBBY_MUSIC",
            Labels,
            Boxes
        );

    static IEnumerable<(string Name, string Text)> Sources() =>
        Directory
            .EnumerateFiles(Repository.File("src"), "*.cs", SearchOption.AllDirectories)
            .Select(static file => (file, WithoutOtherKeys(File.ReadAllText(file))));

    static string WithoutOtherKeys(string text) =>
        OtherKey()
            .Matches(text)
            .Select(use =>
                use.Groups["key"] is { Success: true } key
                    ? key.Value
                    : Regex.Match(text, $"\\b{use.Groups["constant"]} = \"(\\w+)\"").Groups[1].Value
            )
            .Where(static key => key != "")
            .Aggregate(text, static (rest, key) => rest.Replace($"\"{key}\"", ""));

    static void Check(IEnumerable<(string, string Text)> files, Regex uses, string known, params string[] tables)
    {
        var texts = tables
            .SelectMany(static table => Sheet.Read(Repository.File($"content/tables/String/{table}.csv")).Rows)
            .Select(static row => row["id"])
            .ToHashSet();
        var keys = files
            .SelectMany(file => uses.Matches(file.Text))
            .SelectMany(static use => use.Groups["key"].Captures)
            .Select(static key => key.Value)
            .ToHashSet();

        Assert.Contains(known, keys);
        Assert.All(keys, key => Assert.Contains(texts, Made(key).IsMatch));
    }

    /// <summary>A key with a part that is filled in later stands for a family, of which there must be a text.</summary>
    static Regex Made(string key) => new($"^{Regex.Replace(key, @"\{[^}]*\}", ".+")}$");
}
