using System.Text;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// A line of the chat. Its texts are created each time they are read, and contain markup. Names and messages of players
/// are escaped, so that their brackets are displayed literally.
/// </summary>
public abstract record ChatContextBase
{
    /// <summary>
    /// The full text, with links to players and stars. In messages of players, the name has a line of its own.
    /// </summary>
    public abstract string ChatString { get; }

    /// <summary>A short text without links.</summary>
    public abstract string PreviewString { get; }

    /// <summary>
    /// Returns a player's name as a link, or as plain text if the ID is 0. The link contains the message, so that it
    /// can be reported.
    /// </summary>
    public static string MakeTouchUserName(string name, int guid, string message = "")
    {
        if (guid < 1)
            return Markup.Escape(name);
        string encodedMessage = Convert.ToBase64String(Encoding.UTF8.GetBytes(message));
        return $"[url=user|{guid}|{encodedMessage}][u]{Markup.Escape(name)}[/u][/url]";
    }

    /// <summary>Fills the placeholders of a localized text, which can contain line breaks and markup.</summary>
    protected static string Format(string text, params ReadOnlySpan<object?> values) =>
        text.UnescapeNewLines().Fill(values);
}

/// <summary>A line whose text is displayed unchanged.</summary>
public sealed record RawChattingContext(string Text) : ChatContextBase
{
    public override string ChatString => Text;
    public override string PreviewString => Markup.Escape(Text);
}

/// <summary>A notice from the game.</summary>
public sealed record ChattingNoticeContext(string Text) : ChatContextBase
{
    public override string ChatString => Format("CHAT_NOTICE_CONTEXT".UiLocalize(), Text);
    public override string PreviewString => Format("CHAT_NOTICE_PREVIEW_CONTEXT".UiLocalize(), Text);
}

/// <summary>A message from another player to the whole channel.</summary>
public sealed record ChattingContext(string Nickname, int Guid, string Message) : ChatContextBase
{
    /// <summary>Colors of names. The ID of a player determines which one is used.</summary>
    static readonly string[] nameColors = ["6a3be0", "e0702f", "1c8a5f", "2b7fd0", "0f8ba3"];

    public override string ChatString =>
        Format(
            "CHAT_CONTEXT".UiLocalize(),
            MakeTouchUserName(Nickname, Guid, Message),
            Markup.Escape(Message),
            nameColors[(uint)Guid % nameColors.Length]
        );
    public override string PreviewString =>
        Format("CHAT_PREVIEW_CONTEXT".UiLocalize(), Markup.Escape(Nickname), Markup.Escape(Message));
}

/// <summary>The player's own message to the whole channel.</summary>
public sealed record ChattingMyContext(string Nickname, string Message) : ChatContextBase
{
    public override string ChatString =>
        Format("CHAT_MINE_CONTEXT".UiLocalize(), Markup.Escape(Nickname), Markup.Escape(Message));
    public override string PreviewString =>
        Format("CHAT_MINE_PREVIEW_CONTEXT".UiLocalize(), Markup.Escape(Nickname), Markup.Escape(Message));
}

/// <summary>A private message from the player to another one.</summary>
public sealed record ChattingPrivateSendContext(string Nickname, int Guid, string Message) : ChatContextBase
{
    public override string ChatString =>
        Format("CHAT_PRIVATE_CONTEXT_TO".UiLocalize(), MakeTouchUserName(Nickname, Guid), Markup.Escape(Message));
    public override string PreviewString =>
        Format("CHAT_PRIVATE_PREVIEW_CONTEXT_TO".UiLocalize(), Markup.Escape(Nickname), Markup.Escape(Message));
}

/// <summary>A private message from another player.</summary>
public sealed record ChattingPrivateReceiveContext(string Nickname, int Guid, string Message) : ChatContextBase
{
    public override string ChatString =>
        Format(
            "CHAT_PRIVATE_CONTEXT_FROM".UiLocalize(),
            MakeTouchUserName(Nickname, Guid, Message),
            Markup.Escape(Message)
        );
    public override string PreviewString =>
        Format("CHAT_PRIVATE_PREVIEW_CONTEXT_FROM".UiLocalize(), Markup.Escape(Nickname), Markup.Escape(Message));
}

/// <summary>A notice about the channel that the player has joined.</summary>
public sealed record ChattingConnectNotifyContext(ClientAuthInfo.NationType Nation, int Channel) : ChatContextBase
{
    public override string ChatString => Format("CHAT_CONNECT_CONTEXT".UiLocalize(), $"{Nation}-{Channel}");
    public override string PreviewString => Format("CHAT_CONNECT_PREVIEW_CONTEXT".UiLocalize(), $"{Nation}-{Channel}");
}
