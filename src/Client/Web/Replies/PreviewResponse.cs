using Orrik.Foundation;

namespace Velmora;

/// <summary>Where the chart of a play can be fetched once; the first address counts.</summary>
[SnakeCase]
public class GetPatternUrlResponse
{
    public List<string>? PatternUrl { get; set; }
}

/// <summary>Opens a play. Its result is told under the same token.</summary>
[SnakeCase]
public class PreviewResponse : GetPatternUrlResponse
{
    public string? GameToken { get; set; }
}
