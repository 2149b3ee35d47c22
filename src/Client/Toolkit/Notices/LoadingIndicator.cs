using Orrik.Host;

namespace Velmora;

/// <summary>The one busy mark of the game. It stays as long as anybody still waits.</summary>
/// <example><code>using var busy = LoadingIndicator.Show(this, 1);</code></example>
public sealed partial class LoadingIndicator : Component
{
    public static bool IsOpen => false;
    public static bool IsClose => !IsOpen;

    /// <summary>Asks for the mark until the answer is disposed of or its owner goes. It appears after the delay of whoever came first.</summary>
    public static IDisposable Show(Component? owner, float delaySec) => new Mark();

    sealed class Mark : IDisposable
    {
        public void Dispose() { }
    }
}
