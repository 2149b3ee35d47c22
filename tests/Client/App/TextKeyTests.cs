using System.Text.RegularExpressions;

namespace Velmora.Tests;

/// <summary>A text that the tables lack shows as its key. So the code is searched for keys: players should not be the ones who find them.</summary>
public sealed partial class TextKeyTests
{
    static readonly string[] sources = [.. Directory.EnumerateFiles(Repository.File("src/Client"), "*.cs", SearchOption.AllDirectories).Select(File.ReadAllText)];

    [Fact]
    public void Every_text_that_the_code_names_is_there() => AssertKnown(UiKey, "ui_strings_cn");

    [Fact]
    public void Every_popup_that_the_code_names_has_its_texts() => AssertKnown(PopupKey, "popup_strings_cn");

    static void AssertKnown(Regex named, string table)
    {
        var known = File.ReadLines(Repository.File($"content/tables/String/{table}.csv")).Select(static line => line.Split(',')[0]).ToHashSet();
        var asked = sources.SelectMany(source => named.Matches(source)).Select(static match => match.Groups[1].Value).ToHashSet();
        Assert.True(asked.Count > 10);
        Assert.Empty(asked.Except(known));
    }

    [GeneratedRegex("""\"([A-Z][A-Z0-9_]+)\"\.UiLocalize""")]
    private static partial Regex UiKey { get; }

    [GeneratedRegex("""(?:ShowMessage|ShowChoice|GetPopupString|CreateOneEx|CreateTwoEx)\(\"([A-Z][A-Z0-9_]+)\"[,)]""")]
    private static partial Regex PopupKey { get; }
}
