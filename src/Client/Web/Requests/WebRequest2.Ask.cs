using Orrik.Host;

namespace Velmora;

// Asking for what the server may not grant.
partial class WebRequest2
{
    /// <summary>
    /// Sends it with a busy mark, and tells what the server says to its first command: null for a no, and when no
    /// answer can be had.
    /// </summary>
    /// <param name="refusal">The message box that tells of a no. Errors have told of themselves by then.</param>
    public void Ask<T>(Action<T?> answered, string refusal = "")
        where T : class
    {
        if (Pending.IsEmpty)
        {
            answered(null);
            return;
        }
        var command = Pending.First;
        LoadingRequest(
            reply =>
            {
                var result = WebResponseProcessor.FindResult<T>(command, reply);
                if (result is StatusResponse { Status: false })
                    result = null;
                if (result == null && refusal != "")
                    Front.ShowMessage(refusal);
                answered(result);
            },
            () => answered(null)
        );
    }

    /// <summary>The same for a screen: once it is gone, it hears nothing.</summary>
    public void Ask<T>(Component asking, Action<T?> answered, string refusal = "")
        where T : class =>
        Ask<T>(
            result =>
            {
                if (asking.Alive)
                    answered(result);
            },
            refusal
        );

    /// <summary>The same where yes or no is all there is to know.</summary>
    /// <example><code>new WebRequest2().sellStaff(numbers).getGameAsset().Ask(this, isSold => Close());</code></example>
    public void Ask(Component asking, Action<bool> answered, string refusal = "") =>
        Ask<StatusResponse>(asking, granted => answered(granted != null), refusal);

    public void Ask(Action<bool> answered, string refusal = "") =>
        Ask<StatusResponse>(granted => answered(granted != null), refusal);
}
