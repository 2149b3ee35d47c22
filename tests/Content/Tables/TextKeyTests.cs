using System.Text.RegularExpressions;
using Velmora.Content;

namespace Velmora.Tests;

/// <summary>Whoever names a text in code finds it in the tables, or players see an empty label.</summary>
public partial class TextKeyTests
{
    const string Key = """\$?"(?<key>[A-Z][A-Z0-9_]*(?:\{[^"]*\}[A-Z0-9_]*)*)" """;

    [GeneratedRegex(Key + @"\.UiLocalize|(?:UI\.GetText|\.Localized)\((?:[^);""]*" + Key + ")+", RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Labels();

    [GeneratedRegex(@"(?:ShowMessage|ShowChoice|CreateOneEx|CreateTwoEx(?:<\w+>)?|GetPopupString|Popup\.Get\w+)\((?:[^);""]*" + Key + ")+", RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Boxes();

    [Fact]
    public void Labels_have_their_texts() => Check(Labels(), "ui_strings_cn", "PUSH_CLIENT_12");

    [Fact]
    public void Message_boxes_have_their_texts() => Check(Boxes(), "popup_strings_cn", "REWARD_GET");

    /// <param name="known">A key that is surely found, or the search has gone blind.</param>
    static void Check(Regex uses, string table, string known)
    {
        var texts = Sheet.Read(Repository.File($"content/tables/String/{table}.csv")).Rows.Select(row => row["id"]).ToHashSet();
        var keys = Directory.EnumerateFiles(Repository.File("src"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => uses.Matches(File.ReadAllText(file))).SelectMany(use => use.Groups["key"].Captures).Select(key => key.Value).ToHashSet();

        Assert.Contains(known, keys);
        Assert.All(keys, key => Assert.Contains(texts, Made(key).IsMatch));
    }

    /// <summary>A key with a part that is filled in later stands for a family, of which there must be a text.</summary>
    static Regex Made(string key) => new($"^{Regex.Replace(key, @"\{[^}]*\}", ".+")}$");
}
