namespace Velmora;

/// <summary>Whether a part of the game is open. The last state is for names that no table has.</summary>
public enum MenuState
{
    ST_LOCK,
    ST_UNLOCK,
    ST_NOT_OPEN,
    ST_MAX,
}

public interface IUserMenuContentsMapper
{
    MenuState GetMenuContentsState(int contentsId);
    MenuState GetMenuContentsState(string contentsName);
}
