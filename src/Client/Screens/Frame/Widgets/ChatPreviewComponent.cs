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

    public void UpdateChat(ChatContextBase line) => chatLabel.Text = PreviewOf(line);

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
        RawChattingContext raw => raw.Text,
        ChattingNoticeContext notice => "CHAT_NOTICE_PREVIEW_CONTEXT".UiLocalize(notice.Text),
        ChattingContext said => "CHAT_PREVIEW_CONTEXT".UiLocalize(said.Nickname, said.Message),
        ChattingMyContext mine => "CHAT_MINE_PREVIEW_CONTEXT".UiLocalize(mine.Nickname, mine.Message),
        ChattingPrivateReceiveContext heard => "CHAT_PRIVATE_PREVIEW_CONTEXT_FROM".UiLocalize(heard.Nickname, heard.Message),
        ChattingPrivateSendContext sent => "CHAT_PRIVATE_PREVIEW_CONTEXT_TO".UiLocalize(sent.Nickname, sent.Message),
        ChattingConnectNotifyContext joined => "CHAT_CONNECT_PREVIEW_CONTEXT".UiLocalize($"{joined.Nation}-{joined.Channel}"),
        StarNewsContext news => NewsKey(news).UiLocalize(news.Nickname, $"★{GradeOf(news)} {news.Star.CharacterBase?.Name}"),
        _ => "",
    };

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
