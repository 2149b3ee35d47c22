using System.Text.Json;
using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>
/// Holds the one object of each state class, and keeps the persistent ones among the device's preferences.
/// </summary>
public sealed class GameStateManager : Singleton<GameStateManager>
{
    const string MainKey = "State";

    readonly Dictionary<Type, GameState> states = [];

    /// <summary>By class name the JSON text of each saved state, also of those that nobody has asked for yet.</summary>
    readonly Dictionary<string, object?> serializationBase;

    Routine? pendingSave;

    public GameStateManager()
    {
        var stored = new Preference();
        stored.Load(MainKey);
        serializationBase = stored.GetDataDictionary();
    }

    /// <summary>Start-up asks for it, so that all is loaded before the first screen opens.</summary>
    public void Initialize() { }

    /// <summary>Writes what is to be saved now: no frame may follow.</summary>
    public void Close()
    {
        RoutineTaskManager.RemoveTask(pendingSave);
        Write();
    }

    public T GetState<T>()
        where T : GameState => (T)GetState(typeof(T));

    /// <summary>The live object, else the saved one, else a new one.</summary>
    public GameState GetState(Type type)
    {
        if (!states.TryGetValue(type, out var state))
            states[type] = state = Restore(type) ?? (GameState)Activator.CreateInstance(type)!;
        return state;
    }

    /// <summary>Makes this the object of its class.</summary>
    public void Bubble(GameState state) => states[state.GetType()] = state;

    public void ClearState<T>()
        where T : GameState
    {
        states.Remove(typeof(T));
        serializationBase.Remove(typeof(T).Name);
    }

    /// <summary>Keeps all persistent states, once at the end of the frame however often it is called.</summary>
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
            Debug.LogWarning($"The saved {type.Name} no longer fits and starts afresh: {error.Message}");
            return null;
        }
    }
}
