using Velmora.Data;

namespace Velmora.Server;

/// <summary>Somebody who keeps the player company. No account has such a number.</summary>
public sealed class InventedPlayer
{
    [CsvColumn("number")] public int Guid { get; set; }
    [CsvColumn("name")] public string Name { get; set; } = "";
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("region")] public int Region { get; set; }

    /// <summary>The star whom she shows.</summary>
    [CsvColumn("star")] public int Star { get; set; }

    [CsvColumn("greeting")] public string Greeting { get; set; } = "";
    [CsvColumn("first_answer")] public string FirstAnswer { get; set; } = "";
    [CsvColumn("second_answer")] public string SecondAnswer { get; set; } = "";
}
