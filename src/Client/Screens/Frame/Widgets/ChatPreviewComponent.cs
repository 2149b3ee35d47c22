/*
 * Shows a round icon and one preview text, which is filled when the widget becomes active and then
 * by each message that the chat mapper reports until it is deactivated.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Shows the latest message of the chat.</summary>
public sealed class ChatPreviewComponent : Row
{
    const float ChatWidth = 500;
    const float ChatHeight = 96;
    const float IconSize = 72;
    const float SidePadding = 12;

    readonly Shape icon = RoundIcon("talk", Theme.Elements.Session, IconSize);
    /// <summary>
    /// The text gets 500 - 72 - 4 * 12 = 380 in width and 96 - 2 * 12 = 72 in height, and is cut
    /// off beyond that.
    /// </summary>
    readonly Label chatLabel = new()
    {
        Size = Theme.FontSizes.Tab,
        Color = SKColors.White,
        Width = ChatWidth - IconSize - 4 * SidePadding,
        Height = ChatHeight - 2 * SidePadding,
        Align = TextAlign.Left,
        Overflow = Overflow.Truncate,
    };
    IUserChatMapper? source;

    public ChatPreviewComponent()
    {
        Gap = SidePadding;
        this.Padded(SidePadding, 0)
            .Sized(ChatWidth, ChatHeight)
            .WithBackground(new(0, 0, Theme.BadgeStyles.PillColor, Shape.Round))
            .With(icon, chatLabel);
    }

    public void UpdateChat(ChatContextBase message) => chatLabel.SetMarkup(message.PreviewString);

    protected override void Enabled()
    {
        source = ScreenMappers.UserChatMapper;
        if (source == null)
            return;
        // Fills the label at once, because the subscription may not report anything until a later
        // message.
        UpdateChat(source.GetChatPreviewContext());
        source.RegisterChatSubscriber(UpdateChat);
    }

    protected override void Disabled() => source?.UnregisterChatSubscriber(UpdateChat);
}
