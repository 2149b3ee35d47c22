using Orrik.Host;

namespace Velmora;

// Asking for what the server may not grant.
partial class WebRequest2
{
    /// <summary>
    /// Sends it with a busy mark, and tells what the server says to its first command: null for a no, and when no
    /// answer can be had.
    /// </summary>
    /// <param name="rejectedPopupKey">The message box that tells of a no. Errors have told of themselves by then.</param>
    public void SendWithReply<T>(Action<T?> replied, string rejectedPopupKey = "")
        where T : class
    {
        if (Pending.IsEmpty)
        {
            replied(null);
            return;
        }
        var command = Pending.First;
        LoadingRequest(
            reply =>
            {
                var result = WebResponseProcessor.FindResult<T>(command, reply);
                if (result is StatusResponse { Status: false })
                    result = null;
                if (result == null && rejectedPopupKey != "")
                    UI.ShowMessage(rejectedPopupKey);
                replied(result);
            },
            () => replied(null)
        );
    }

    /// <summary>The same for a screen: once it is gone, it hears nothing.</summary>
    public void SendWithReply<T>(Component owner, Action<T?> replied, string rejectedPopupKey = "")
        where T : class =>
        SendWithReply<T>(
            result =>
            {
                if (owner.IsAlive)
                    replied(result);
            },
            rejectedPopupKey
        );

    /// <summary>The same where yes or no is all there is to know.</summary>
    /// <example><code>new WebRequest2().sellStaff(numbers).getGameAsset().Ask(this, isSold => Close());</code></example>
    public void SendWithReply(Component owner, Action<bool> replied, string rejectedPopupKey = "") =>
        SendWithReply<StatusResponse>(owner, response => replied(response != null), rejectedPopupKey);

    public void SendWithReply(Action<bool> replied, string rejectedPopupKey = "") =>
        SendWithReply<StatusResponse>(response => replied(response != null), rejectedPopupKey);
}
