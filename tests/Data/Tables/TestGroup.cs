using Velmora.Data;

namespace Velmora.Tests;

/// <summary>A table group that consists of the given tables.</summary>
sealed class TestGroup(string name, params GameTable[] tables) : TableManager(name)
{
    public override IEnumerable<GameTable[]> GetLoadBatches() => [tables];
}
