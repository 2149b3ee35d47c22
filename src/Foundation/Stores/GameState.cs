namespace Orrik.Foundation;

/// <summary>Something that the game remembers while it runs; one object of each class.</summary>
public abstract class GameState;

/// <summary>
/// Something that the game remembers from start to start. Its public members are kept, under the name of its class.
/// </summary>
public abstract class PersistentState : GameState
{
    /// <summary>Makes this the object of its class, and keeps it.</summary>
    public void Save()
    {
        GameStateManager.Instance.Bubble(this);
        GameStateManager.Instance.Save();
    }
}
