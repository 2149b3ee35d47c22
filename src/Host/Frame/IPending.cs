namespace Orrik.Host;

/// <summary>
/// Work that ends some day: a request, a load, a running routine. A routine that yields it goes on once it is done.
/// </summary>
public interface IPending
{
    bool IsDone { get; }
}
