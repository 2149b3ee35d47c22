namespace Orrik.Host;

/// <summary>Keys by their place on the board.</summary>
public static partial class Keys
{
    /// <summary>Whether the back key (Escape) went down in this frame.</summary>
    public static bool Back => throw new NotImplementedException();
}
