namespace Orrik.Host;

/// <summary>
/// Work that is finished at some time, such as a request, a loading process or a routine. A routine that yields this
/// object continues as soon as the work is done.
/// </summary>
public interface IPending
{
    bool IsDone { get; }
}
