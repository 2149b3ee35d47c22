namespace Orrik.Foundation;

/// <summary>Definitions that hold for the whole game.</summary>
public static partial class GameDefine
{
    public enum ServerType { DEV, QA, LIVE }
}
