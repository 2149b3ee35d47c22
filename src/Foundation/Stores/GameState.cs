namespace Orrik.Foundation;

/// <summary>Data that exists until the game ends or restarts. Each derived class has one current instance.</summary>
public abstract class GameState;

/// <summary>
/// Data that the game saves on the device. The public members are stored under the name of the class, so renaming
/// either loses the saved values.
/// </summary>
public abstract class PersistentState : GameState
{
    /// <summary>Makes this the current instance of its class and saves all persistent states.</summary>
    public void Save()
    {
        GameStateManager.Instance.Bubble(this);
        GameStateManager.Instance.Save();
    }
}
