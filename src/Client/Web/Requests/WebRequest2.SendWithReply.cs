using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Requests whose caller needs to know whether the server has executed the first command.
partial class WebRequest2
{
    /// <summary>
    /// Sends the pending commands like <see cref="LoadingRequest"/> and passes on the result of the first one. The
    /// result is null if the server has rejected the command or the request has failed.
    /// </summary>
    /// <param name="rejectedPopupKey">
    /// The key of the message to show if the server has rejected the command. If the request has failed, another
    /// message has already been shown.
    /// </param>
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

    /// <summary>
    /// Sends the pending commands like <see cref="LoadingRequest"/> and passes on the result of the first one, or null.
    /// If the component has been destroyed in the meantime, nothing is called.
    /// </summary>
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

    /// <summary>
    /// Sends the pending commands like <see cref="LoadingRequest"/> and reports whether the first one was successful.
    /// If the component has been destroyed in the meantime, nothing is called.
    /// </summary>
    /// <example>
    /// <code>new WebRequest2().sellStaff(ids).getGameAsset().SendWithReply(this, isSold => Close());</code>
    /// </example>
    public void SendWithReply(Component owner, Action<bool> replied, string rejectedPopupKey = "") =>
        SendWithReply<StatusResponse>(owner, response => replied(response != null), rejectedPopupKey);

    /// <summary>
    /// Sends the pending commands like <see cref="LoadingRequest"/> and reports whether the first one was successful.
    /// </summary>
    public void SendWithReply(Action<bool> replied, string rejectedPopupKey = "") =>
        SendWithReply<StatusResponse>(response => replied(response != null), rejectedPopupKey);
}
