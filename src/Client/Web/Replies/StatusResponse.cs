using Orrik.Foundation;

namespace Velmora;

/// <summary>A reply that can be a no, whatever else it tells.</summary>
public interface IRefusable
{
    bool Status { get; }
}

/// <summary>Tells whether the server did as it was asked.</summary>
[SnakeCase]
public class StatusResponse : IRefusable
{
    public bool Status { get; set; }
}
