namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>An item that players can own.</summary>
public sealed class ItemBase
{
    [CsvColumn("item_id")] public int Id { get; set; }
    [CsvColumn("name")] public string Name { get; set; } = "";
    [CsvColumn("description")] public string Description { get; set; } = "";
    [CsvColumn("item_type")] public ItemType Type { get; set; }
    [CsvColumn("type")] public ItemSubType SubType { get; set; }
    [CsvColumn("sub_type")] public SelectType SelectType { get; set; }
    [CsvColumn("value")] public int Value { get; set; }
}

/// <summary>A rule for exchanging one item for another.</summary>
public sealed class ItemExchangeBase
{
    [CsvColumn("item_exchange_id")] public int Id { get; set; }
    [CsvColumn("from_item_id")] public int FromItemId { get; set; }
    [CsvColumn("from_count")] public int FromItemCount { get; set; }
    [CsvColumn("to_item_id")] public int ToItemId { get; set; }
    [CsvColumn("to_count")] public int ToItemCount { get; set; }
    [CsvColumn("cost")] public int Cost { get; set; }
    [CsvColumn("description")] public string DescriptionKey { get; set; } = "";

    /// <summary>The text that belongs to <see cref="DescriptionKey"/>. Set after loading.</summary>
    public string Description { get; set; } = "";
}
// csharpier-ignore-end
