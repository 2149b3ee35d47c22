using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The newest line of the chat.</summary>
public sealed class ChatPreviewComponent : Row
{
    const float ChatWidth = 500, ChatHeight = 96, Picture = 72, Side = 12;

    readonly Shape picture = Dot("talk", Theme.Elements.Session, Picture);
    readonly Label chatLabel = new()
    {
        Size = Theme.Text.Tab, Color = SKColors.White, Width = ChatWidth - Picture - 4 * Side, Height = ChatHeight - 2 * Side, Align = TextAlign.Left, Overflow = Overflow.Cut,
    };
    IUserChatMapper? source;

    public ChatPreviewComponent()
    {
        Gap = Side;
        this.Padded(Side, 0).Sized(ChatWidth, ChatHeight).On(new(0, 0, Theme.Marks.Pill, Shape.Round)).With(picture, chatLabel);
    }

    public void UpdateChat(ChatContextBase line) => chatLabel.WriteMarkup(PreviewOf(line));

    protected override void Enabled()
    {
        source = ScreenMappers.UserChatMapper;
        if (source == null) return;
        UpdateChat(source.GetChatPreviewContext());
        source.RegisterChatSubscriber(UpdateChat);
    }

    protected override void Disabled() => source?.UnregisterChatSubscriber(UpdateChat);

    static string PreviewOf(ChatContextBase line) => line switch
    {
        RawChattingContext raw => Markup.Escape(raw.Text),
        ChattingNoticeContext notice => Write("CHAT_NOTICE_PREVIEW_CONTEXT", notice.Text),
        ChattingContext said => Write("CHAT_PREVIEW_CONTEXT", said.Nickname, said.Message),
        ChattingMyContext mine => Write("CHAT_MINE_PREVIEW_CONTEXT", mine.Nickname, mine.Message),
        ChattingPrivateReceiveContext heard => Write("CHAT_PRIVATE_PREVIEW_CONTEXT_FROM", heard.Nickname, heard.Message),
        ChattingPrivateSendContext sent => Write("CHAT_PRIVATE_PREVIEW_CONTEXT_TO", sent.Nickname, sent.Message),
        ChattingConnectNotifyContext joined => Write("CHAT_CONNECT_PREVIEW_CONTEXT", $"{joined.Nation}-{joined.Channel}"),
        StarNewsContext news => Write(NewsKey(news), news.Nickname, $"★{GradeOf(news)} {news.Star.CharacterBase?.Name}"),
        _ => "",
    };

    /// <summary>The table's words may be coloured; what players write stays as it is.</summary>
    static string Write(string key, params string?[] words) => key.UiLocalize([.. words.Select(static word => Markup.Escape(word ?? ""))]).WithLines();

    /// <summary>Who has come to the highest grade is named as she was.</summary>
    static int GradeOf(StarNewsContext news) => news.Star.UserCharacter.Grade - (news is GetGrade6CharacterContext ? 1 : 0);

    static string NewsKey(StarNewsContext news) => news switch
    {
        GetCharacterContext => "CHAT_GET_CHARACTER_PREVIEW_CONTEXT",
        GetCharacterAwakenContext => "CHAT_AWAKEN_CHARACTER_PREVIEW_CONTEXT",
        GetGrade6CharacterContext => "CHAT_NOTICE_CHAR_CLASSUP_6_PREVIEW_CONTEXT",
        Upgrade9CharacterContext => "CHAT_NOTICE_CHAR_UPGRADE_9_PREVIEW_CONTEXT",
        _ => "CHAT_NOTICE_CHAR_UPGRADE_S9_PREVIEW_CONTEXT",
    };
}
