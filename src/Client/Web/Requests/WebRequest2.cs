namespace Velmora;

/// <summary>
/// Handles an error of one command. Returns true if nothing else is to be done about it: the request then counts as
/// successful. If the result is false, the default message for the error is shown.
/// </summary>
public delegate bool ErrorCallback(WebProtocol command, string code, string message);

/// <summary>
/// A request to the game server. It can contain several commands, which are sent together. Their results are applied to
/// the player's data before the callback of the caller runs.
/// </summary>
/// <example>
/// <code>new WebRequest2().getGameAsset().getItemInvenList().LoadingRequest(_ => Show(), failed: Close);</code>
/// </example>
public sealed partial class WebRequest2
{
    /// <summary>Shows messages and the progress of requests to the player.</summary>
    public static IWebUI UI { get; set; } = new HeadlessWebUI();

    public static VL2WebNetwork2 webNetwork { get; } = new();

    /// <summary>The commands that have been added but not sent yet.</summary>
    public WebRequestContext Pending { get; private set; } = new();

    /// <summary>Sends the pending commands. Returns false if there are none.</summary>
    /// <param name="replied">
    /// Called with the text of the reply if no command has failed. Use
    /// <see cref="WebResponseProcessor.FindResult{T}"/> to read the results.
    /// </param>
    /// <param name="failed">
    /// Called instead if a command has failed or the reply is invalid. Not called if the server can't be reached: the
    /// player is then asked to try again.
    /// </param>
    public bool Request(Action<string>? replied = null, Action? failed = null) =>
        Send(replied, _ => failed?.Invoke(), blocksInput: false);

    /// <summary>
    /// Sends the pending commands for a caller that handles failures itself. Returns false if there are none.
    /// </summary>
    /// <param name="replied">Called with the text of the reply if no command has failed.</param>
    /// <param name="failed">
    /// Called instead if a command has failed or the reply is invalid. The argument is true if a message is open whose
    /// button restarts, updates or quits the game, so that the caller has nothing left to do.
    /// </param>
    public bool Request(Action<string> replied, Action<bool> failed) => Send(replied, failed, blocksInput: false);

    /// <summary>
    /// Sends the pending commands. Until the reply arrives, a busy indicator is shown and input is blocked. Returns
    /// false if there are no commands.
    /// </summary>
    public bool LoadingRequest(Action<string>? replied = null, Action? failed = null) =>
        Send(replied, _ => failed?.Invoke(), blocksInput: true);

    /// <summary>
    /// Sends the pending commands without bothering the player: if the server can't be reached or reports an error,
    /// no message is shown and the commands are not sent again. Returns false if there are none.
    /// </summary>
    public bool SendInBackground()
    {
        Pending.IsBackground = true;
        return Request();
    }

    /// <summary>
    /// Sets the callback that handles errors of one command. Call it before the pending commands are sent.
    /// </summary>
    public WebRequest2 SetErrorCallback(WebProtocol command, ErrorCallback callback)
    {
        Pending.SetErrorCallback(command, callback);
        return this;
    }

    bool Send(Action<string>? replied, Action<bool>? failed, bool blocksInput)
    {
        if (Pending.IsEmpty)
            return false;
        WebTaskManager.StartTask(Pending.SendAndProcess(webNetwork, replied, failed, blocksInput));
        Pending = new();
        return true;
    }

    /// <summary>Adds a command whose only parameter is the ID of the account.</summary>
    WebRequest2 Add(WebProtocol command) => Add(command, new PerUserRequest());

    WebRequest2 Add(WebProtocol command, Request request)
    {
        Pending.Add(new(command, request));
        return this;
    }
}
