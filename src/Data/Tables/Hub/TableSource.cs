using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The kinds of files from which tables are read.</summary>
public enum TableFormat
{
    /// <summary>Two packs for each group: one for all languages, and one for the player's language.</summary>
    Packs,

    /// <summary>One file for each stored table.</summary>
    Files,

    /// <summary>One CSV file for each table, as people edit it. A stored table beside it takes precedence.</summary>
    Csv,
}

/// <summary>The folder from which tables are read, and the kind of its files.</summary>
public sealed record TableSource(TableFormat Format, string Folder)
{
    /// <summary>
    /// Name of the folder with the tables, both among the downloaded files and among those that come with the program.
    /// </summary>
    public const string FolderName = "Table";

    /// <summary>The source that the game uses: the downloaded packs, unless a developer has set another one.</summary>
    public static TableSource Current
    {
        get => field ?? new(TableFormat.Packs, PathHelper.GetLocalPathForRemoteFolder(FolderName, isTempFile: false));
        set;
    }

    /// <summary>The packs that come with the program, for tables that have not been downloaded.</summary>
    public static TableSource BuiltIn =>
        new(TableFormat.Packs, $"{ContentFolders.BuiltIn}{PathHelper.DocumentSubPath}/{FolderName}");

    /// <summary>
    /// Returns the code of the country in which the player has registered, for help pages that differ by country.
    /// </summary>
    public static Func<string> GetCountry { get; set; } = () => "";

    /// <summary>The code of the player's language, as file names contain it.</summary>
    public static string Language => GameDefine.LangStr;

    /// <summary>
    /// Returns the name of the pack with a table such as "String/ui_strings_cn", and the path of the table in it.
    /// </summary>
    public static (string Pack, string Path) GetLocation(string table)
    {
        int separator = table.IndexOf('/');
        var pack = table[..separator];
        var languageSuffix = "_" + Language;
        if (table.Contains(languageSuffix, StringComparison.Ordinal))
            pack += languageSuffix;
        return (pack, table[(separator + 1)..]);
    }

    /// <summary>Opens the files of a table group.</summary>
    public GroupFiles Open(string group) => new(this, group);
}
