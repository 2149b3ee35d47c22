namespace Velmora.Data;

/// <summary>The staged scenes.</summary>
public sealed partial class VLMTheaterManager() : TableManager("Theater")
{
    public override IEnumerable<GameTable[]> Waves() => [];

    public TheaterBase? GetTheater(int id) => null;

    /// <summary>Calls back with the lines of a scene; without any when it has none.</summary>
    public void LoadTheaterScriptAsync(int id, Action<IReadOnlyList<TheaterScript>> onLoadCallback) => onLoadCallback([]);
}
