namespace Velmora;

/// <summary>Covers the screen while scenes change.</summary>
public static class InternalSceneTransition
{
    /// <summary>Whether a cover stands, comes or goes.</summary>
    public static bool IsFadeOut => throw new NotImplementedException();

    /// <summary>Makes the covers, unless they are there.</summary>
    public static void Open() => throw new NotImplementedException();
    public static void CleanUp() => throw new NotImplementedException();

    /// <summary>An unknown key changes nothing.</summary>
    public static void SelectTransition(string key, object? param = null) => throw new NotImplementedException();

    /// <summary>Covers the screen and locks input.</summary>
    public static void OpenFadeOut(Action? covered = null) => throw new NotImplementedException();

    /// <summary>Takes the cover away.</summary>
    public static void CloseFadeOut(Action? uncovered = null) => throw new NotImplementedException();
}
