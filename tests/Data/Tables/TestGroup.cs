using Velmora.Data;

namespace Velmora.Tests;

/// <summary>A group of a few tables.</summary>
sealed class TestGroup(string name, params Table[] tables) : TableManager(name)
{
    public override IEnumerable<Table[]> Waves() => [tables];
}
