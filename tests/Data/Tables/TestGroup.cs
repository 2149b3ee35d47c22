using Velmora.Data;

namespace Velmora.Tests;

/// <summary>A group of a few tables.</summary>
sealed class TestGroup(string name, params GameTable[] tables) : TableManager(name)
{
    public override IEnumerable<GameTable[]> GetLoadBatches() => [tables];
}
