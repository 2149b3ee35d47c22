using System.Reflection;
using System.Runtime.ExceptionServices;

namespace Orrik.Foundation;

/// <summary>
/// The one object of a service, made when it is first asked for. A constructor that fails is tried again at the next
/// read.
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
            catch (TargetInvocationException error) when (error.InnerException != null)
            {
                ExceptionDispatchInfo.Throw(error.InnerException);
                throw;
            }
        }
    }

    /// <summary>Forgets the object; the next read makes a fresh one. Main thread only.</summary>
    public static void Restart() => instance = null;
}
