using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The newest line of the chat.</summary>
public sealed class ChatPreviewComponent : Row
{
    const float ChatWidth = 500;
    const float ChatHeight = 96;
    const float Picture = 72;
    const float Side = 12;

    readonly Shape picture = Dot("talk", Theme.Elements.Session, Picture);
    readonly Label chatLabel = new()
    {
        Size = Theme.Text.Tab,
        Color = SKColors.White,
        Width = ChatWidth - Picture - 4 * Side,
        Height = ChatHeight - 2 * Side,
        Align = TextAlign.Left,
        Overflow = Overflow.Cut,
    };
    IUserChatMapper? source;

    public ChatPreviewComponent()
    {
        Gap = Side;
        this.Padded(Side, 0)
            .Sized(ChatWidth, ChatHeight)
            .On(new(0, 0, Theme.Marks.Pill, Shape.Round))
            .With(picture, chatLabel);
    }

    public void UpdateChat(ChatContextBase line) => chatLabel.WriteMarkup(line.PreviewString);

    protected override void Enabled()
    {
        source = ScreenMappers.UserChatMapper;
        if (source == null)
            return;
        UpdateChat(source.GetChatPreviewContext());
        source.RegisterChatSubscriber(UpdateChat);
    }

    protected override void Disabled() => source?.UnregisterChatSubscriber(UpdateChat);
}
