using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The table of the theater scenes. Their lines are loaded when a scene starts.</summary>
public sealed class VLMTheaterManager() : TableManager("Theater")
{
    readonly GameTable<int, TheaterBase> theaters = new("Theater/theater_installation", static row => row.TheaterId);

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return [theaters];
    }

    public TheaterBase? GetTheater(int id) => theaters.Find(id);

    /// <summary>
    /// Loads the lines of a scene in the next frame and passes them to the callback. They are empty if the scene can't
    /// be loaded.
    /// </summary>
    public void LoadTheaterScriptAsync(int id, Action<IReadOnlyList<TheaterScript>> onLoadCallback) =>
        RoutineTaskManager.RunDeferred(null, () => onLoadCallback(LoadScript(id)));

    IReadOnlyList<TheaterScript> LoadScript(int id)
    {
        try
        {
            var theater = GetTheater(id) ?? throw new TableException(theaters.Name, $"there is no theater {id}");
            var script = new GameTable<TheaterScript>($"{Name}/theater_{TableSource.Language}/{theater.ScriptName}");
            LoadImmediately(script);
            return script.Rows;
        }
        catch (Exception error)
        {
            Debug.LogException(error);
            return [];
        }
    }
}
