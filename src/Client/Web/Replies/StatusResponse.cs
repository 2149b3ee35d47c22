using Orrik.Foundation;

namespace Velmora;

/// <summary>Tells whether the server did as it was asked.</summary>
[SnakeCase]
public class StatusResponse
{
    public bool Status { get; set; }
}
