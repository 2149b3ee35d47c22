using Orrik.Host;

namespace Velmora;

// Asking for what the server may not grant.
partial class WebRequest2
{
    /// <summary>
    /// Sends it with a busy mark, and tells what the server says to its first command: null for a no, and when no answer can be had.
    /// Whoever is gone by then hears nothing.
    /// </summary>
    public void Ask<T>(Component asking, Action<T?> answered) where T : class
    {
        if (Pending.IsEmpty) return;
        var command = Pending.First;
        LoadingRequest(reply => Answer(WebResponseProcessor.FindResult<T>(command, reply)), () => Answer(null));

        void Answer(T? result)
        {
            if (asking.Alive) answered(result is StatusResponse { Status: false } ? null : result);
        }
    }

    /// <summary>The same where yes or no is all there is to know.</summary>
    /// <example><code>new WebRequest2().sellStaff(numbers).getGameAsset().Ask(this, isSold => Close());</code></example>
    public void Ask(Component asking, Action<bool> answered) => Ask<StatusResponse>(asking, granted => answered(granted != null));
}
