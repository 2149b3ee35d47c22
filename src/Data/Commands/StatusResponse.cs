using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>A reply that says whether the server has executed the command.</summary>
[SnakeCase]
public class StatusResponse
{
    public bool Status { get; set; }
}
