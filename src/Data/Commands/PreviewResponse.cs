using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// A reply with the URL from which a chart can be downloaded once. If there are several URLs, only the first is used.
/// </summary>
[SnakeCase]
public class GetPatternUrlResponse
{
    public List<string> PatternUrl { get; set; } = [];
}

/// <summary>
/// The reply to a command that starts a play. The command that reports the result must contain the same token.
/// </summary>
[SnakeCase]
public class PreviewResponse : GetPatternUrlResponse
{
    public string GameToken { get; set; } = "";
}
