using System.Text;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// A line of the chat. Its texts are written when somebody shows it: names and words of players stand in them as they
/// are, whatever brackets they have.
/// </summary>
public abstract record ChatContextBase
{
    /// <summary>The whole line, with links to players and stars. A name stands on a line of its own.</summary>
    public abstract string ChatString { get; }

    /// <summary>In short, without links.</summary>
    public abstract string PreviewString { get; }

    /// <summary>A name that can be touched. The message comes along, in case somebody wants to report it.</summary>
    public static string MakeTouchUserName(string name, int guid, string message = "") =>
        guid < 1
            ? Markup.Escape(name)
            : $"[url=user|{guid}|{Convert.ToBase64String(Encoding.UTF8.GetBytes(message))}][u]{Markup.Escape(name)}[/u][/url]";

    /// <summary>The table's own words break and colour the line.</summary>
    protected static string Format(string text, params ReadOnlySpan<object?> values) =>
        text.UnescapeNewLines().Fill(values);
}

/// <summary>Text that is shown as it is.</summary>
public sealed record RawChattingContext(string Text) : ChatContextBase
{
    public override string ChatString => Text;
    public override string PreviewString => Markup.Escape(Text);
}

/// <summary>Something that the game has to say.</summary>
public sealed record ChattingNoticeContext(string Text) : ChatContextBase
{
    public override string ChatString => Format("CHAT_NOTICE_CONTEXT".UiLocalize(), Text);
    public override string PreviewString => Format("CHAT_NOTICE_PREVIEW_CONTEXT".UiLocalize(), Text);
}

public sealed record ChattingContext(string Nickname, int Guid, string Message) : ChatContextBase
{
    /// <summary>Each player's name always has the same of them.</summary>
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

public sealed record ChattingMyContext(string Nickname, string Message) : ChatContextBase
{
    public override string ChatString =>
        Format("CHAT_MINE_CONTEXT".UiLocalize(), Markup.Escape(Nickname), Markup.Escape(Message));
    public override string PreviewString =>
        Format("CHAT_MINE_PREVIEW_CONTEXT".UiLocalize(), Markup.Escape(Nickname), Markup.Escape(Message));
}

/// <summary>A whisper to somebody.</summary>
public sealed record ChattingPrivateSendContext(string Nickname, int Guid, string Message) : ChatContextBase
{
    public override string ChatString =>
        Format("CHAT_PRIVATE_CONTEXT_TO".UiLocalize(), MakeTouchUserName(Nickname, Guid), Markup.Escape(Message));
    public override string PreviewString =>
        Format("CHAT_PRIVATE_PREVIEW_CONTEXT_TO".UiLocalize(), Markup.Escape(Nickname), Markup.Escape(Message));
}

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

/// <summary>The channel that the player has come to.</summary>
public sealed record ChattingConnectNotifyContext(ClientAuthInfo.NationType Nation, int Channel) : ChatContextBase
{
    public override string ChatString => Format("CHAT_CONNECT_CONTEXT".UiLocalize(), $"{Nation}-{Channel}");
    public override string PreviewString => Format("CHAT_CONNECT_PREVIEW_CONTEXT".UiLocalize(), $"{Nation}-{Channel}");
}
