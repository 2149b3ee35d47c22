using Orrik.Foundation;

namespace Velmora.Data;

public enum TableFormat
{
    /// <summary>Two packs a group: one for all languages, one for the player's.</summary>
    Packs,

    /// <summary>Stored tables, one file each.</summary>
    Files,

    /// <summary>The text that people edit.</summary>
    Csv,
}

/// <summary>Where the tables lie, and in which form.</summary>
public sealed record TableSource(TableFormat Format, string Folder)
{
    /// <summary>The folder's name below those that are patched and below the built-in assets.</summary>
    public const string FolderName = "Table";

    /// <summary>The one that holds for the game: the patched packs, unless a developer reads other tables.</summary>
    public static TableSource Current
    {
        get => field ?? new(TableFormat.Packs, PathHelper.GetLocalPathForRemoteFolder(FolderName, isTempFile: false));
        set;
    }

    /// <summary>The packs that come with the program, for what was never downloaded.</summary>
    public static TableSource BuiltIn =>
        new(TableFormat.Packs, $"{ContentFolders.BuiltIn}{PathHelper.DocumentSubPath}/{FolderName}");

    /// <summary>The country that the player registered in, for pages that differ by country.</summary>
    public static Func<string> GetCountry { get; set; } = () => "";

    /// <summary>The part of file names that names the player's language.</summary>
    public static string Language => GameDefine.LangStr;

    /// <summary>The pack that holds a table such as "String/ui_strings_cn", and the table's path in it.</summary>
    public static (string Pack, string Path) GetLocation(string table)
    {
        int separator = table.IndexOf('/');
        var pack = "_" + Language;
        return (
            table[..separator] + (table.Contains(pack, StringComparison.Ordinal) ? pack : ""),
            table[(separator + 1)..]
        );
    }

    public GroupFiles Open(string group) => new(this, group);
}
