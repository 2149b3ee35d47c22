using System.Text.Json;
using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>
/// Holds the current instance of each state class, and stores the persistent ones in the device's preferences.
/// </summary>
public sealed class GameStateManager : Singleton<GameStateManager>
{
    const string MainKey = "State";

    readonly Dictionary<Type, GameState> states = [];

    /// <summary>
    /// The saved JSON of each state by class name, including states that have not been requested yet.
    /// </summary>
    readonly Dictionary<string, object?> serializationBase;

    Routine? pendingSave;

    public GameStateManager()
    {
        var stored = new Preference();
        stored.Load(MainKey);
        serializationBase = stored.GetDataDictionary();
    }

    /// <summary>
    /// Does nothing by itself. The start-up calls it to create the instance, which loads all saved states, before the
    /// first screen opens.
    /// </summary>
    public void Initialize() { }

    /// <summary>Saves all persistent states at once, because no frame may follow when the game ends.</summary>
    public void Close()
    {
        RoutineTaskManager.RemoveTask(pendingSave);
        Write();
    }

    public T GetState<T>()
        where T : GameState => (T)GetState(typeof(T));

    /// <summary>
    /// Returns the current instance of a class. If there is none, it is loaded or, if it was never saved, created.
    /// </summary>
    public GameState GetState(Type type) =>
        states.GetOrAdd(type, _ => Restore(type) ?? (GameState)Activator.CreateInstance(type)!);

    /// <summary>Makes this the current instance of its class.</summary>
    public void Bubble(GameState state) => states[state.GetType()] = state;

    /// <summary>Discards the current instance of a class and its saved values.</summary>
    public void ClearState<T>()
        where T : GameState
    {
        states.Remove(typeof(T));
        serializationBase.Remove(typeof(T).Name);
    }

    /// <summary>Saves all persistent states at the end of the frame, or at once if no routine can run.</summary>
    public void Save()
    {
        if (pendingSave is { IsDone: false })
            return;
        if (RoutineTaskManager.IsAvailable)
            pendingSave = RoutineTaskManager.AddTask(RoutineTaskManager.CreateDeferred(Wait.EndOfFrame, Write));
        else
            Write();
    }

    void Write()
    {
        foreach (var (type, state) in states)
            if (state is PersistentState)
                serializationBase[type.Name] = Json.Write(state);
        var stored = new Preference();
        stored.SetDataDictionary(serializationBase);
        stored.Save(MainKey);
    }

    GameState? Restore(Type type)
    {
        if (!serializationBase.TryGetValue(type.Name, out var text))
            return null;
        try
        {
            return Json.Read(type, (string)text!) as GameState;
        }
        catch (JsonException error)
        {
            Debug.LogWarning($"The saved state {type.Name} can't be read and is reset: {error.Message}");
            return null;
        }
    }
}
