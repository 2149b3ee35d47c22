namespace Velmora;

/// <summary>
/// Handles an error of one command. True when the sender has dealt with it and all else goes on as if there was none.
/// </summary>
public delegate bool ErrorCallback(WebProtocol command, string code, string message);

/// <summary>
/// Asks the game server. Commands are added one after another and travel together. When the sender hears of the reply,
/// it has already changed the player's data.
/// </summary>
/// <example><code>new WebRequest2().getGameAsset().getItemInvenList().LoadingRequest(_ => Show(), failed: Close);</code></example>
public sealed partial class WebRequest2
{
    /// <summary>What is shown, and how the game is restarted.</summary>
    public static IWebUI UI { get; set; } = new HeadlessWebUI();

    public static VL2WebNetwork2 webNetwork { get; } = new();

    /// <summary>The commands that travel next.</summary>
    public WebRequestContext Pending { get; private set; } = new();

    /// <summary>Sends what was added since the last time; false when that is nothing.</summary>
    /// <param name="replied">
    /// Gets the reply's text, in which <see cref="WebResponseProcessor.FindResult{T}"/> finds each result.
    /// </param>
    /// <param name="failed">
    /// Called instead when an error was shown or the reply made no sense. A lost connection is no end: the player tries
    /// again.
    /// </param>
    public bool Request(Action<string>? replied = null, Action? failed = null) =>
        Send(replied, _ => failed?.Invoke(), blocksInput: false);

    /// <summary>
    /// The same for who tells the player of a failure himself, unless a message leads her on already: then it hears
    /// true.
    /// </summary>
    public bool Request(Action<string> replied, Action<bool> failed) => Send(replied, failed, blocksInput: false);

    /// <summary>The same, with a busy mark and without input until it is over.</summary>
    public bool LoadingRequest(Action<string>? replied = null, Action? failed = null) =>
        Send(replied, _ => failed?.Invoke(), blocksInput: true);

    /// <summary>
    /// The same for what the player has no part in: without a line or with an error it ends in silence.
    /// </summary>
    public bool SendInBackground()
    {
        Pending.IsBackground = true;
        return Request();
    }

    /// <summary>Takes the errors of one command, before the batch is sent.</summary>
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

    /// <summary>Adds a command that needs to know only who asks.</summary>
    WebRequest2 Add(WebProtocol command) => Add(command, new PerUserRequest());

    WebRequest2 Add(WebProtocol command, Request request)
    {
        Pending.Add(new(command, request));
        return this;
    }
}
