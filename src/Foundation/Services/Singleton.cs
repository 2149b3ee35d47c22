using System.Reflection;
using System.Runtime.ExceptionServices;

namespace Orrik.Foundation;

/// <summary>
/// Base class of services that have a single instance, which is created on first use. If the constructor throws, the
/// next access tries again.
/// </summary>
public abstract class Singleton<T>
    where T : Singleton<T>, new()
{
    static readonly Lock creationLock = new();
    static volatile T? instance;

    public static T Instance
    {
        get
        {
            if (instance is { } existing)
                return existing;
            try
            {
                lock (creationLock)
                    return instance ??= new T();
            }
            // "new T()" wraps exceptions of the constructor.
            catch (TargetInvocationException error) when (error.InnerException != null)
            {
                ExceptionDispatchInfo.Throw(error.InnerException);
                throw; // Never reached, but the compiler requires it.
            }
        }
    }

    /// <summary>Discards the instance, so that the next access creates a new one. Main thread only.</summary>
    public static void Restart() => instance = null;
}
