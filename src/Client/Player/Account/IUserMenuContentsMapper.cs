namespace Velmora;

/// <summary>The state of a feature of the game in the menus.</summary>
public enum MenuState
{
    /// <summary>The player doesn't meet the conditions yet.</summary>
    ST_LOCK,
    ST_UNLOCK,

    /// <summary>The feature is not available to anybody yet.</summary>
    ST_NOT_OPEN,

    /// <summary>The tables have no such feature.</summary>
    ST_MAX,
}

/// <summary>Provides the state of the features that the player can unlock.</summary>
public interface IUserMenuContentsMapper
{
    MenuState GetMenuContentsState(int contentsId);
    MenuState GetMenuContentsState(string contentsName);
}
