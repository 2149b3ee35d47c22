using Orrik.Foundation;

namespace Velmora.Data;

public enum TableForm
{
    /// <summary>Two packs a group: one for all languages, one for the player's.</summary>
    Packs,

    /// <summary>Stored tables, one file each.</summary>
    Files,

    /// <summary>The text that people edit.</summary>
    Texts,
}

/// <summary>Where the tables lie, and in which form.</summary>
public sealed record TableSource(TableForm Form, string Folder)
{
    /// <summary>The one that holds for the game. Whoever brings the tables onto this machine sets it.</summary>
    public static TableSource Current { get; set; } = new(TableForm.Packs, "");

    /// <summary>The country that the player registered in, for pages that differ by country.</summary>
    public static Func<string> Nation { get; set; } = () => "";

    /// <summary>The part of file names that names the player's language.</summary>
    public static string Language => GameDefine.LangStr;

    public GroupFiles Open(string group) => new(this, group);
}
