namespace Orrik.Host;

/// <summary>The brackets that colour, underline and link words.</summary>
public static class Markup
{
    /// <summary>The text without its markup.</summary>
    public static string Strip(string text) => throw new NotImplementedException();

    /// <summary>Text that shows every bracket as it stands, whatever a player wrote.</summary>
    public static string Escape(string text) => throw new NotImplementedException();
}
