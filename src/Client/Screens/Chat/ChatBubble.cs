using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Shows a line of the chat: the player's own messages on the right, those of others on the left, notices in the
/// middle.
/// </summary>
public sealed class ChatBubble : Column
{
    const float MaxWidth = 640;
    const float NameSize = 22;
    const float MessageSize = 27;
    const float NoticeSize = 23;
    const float Radius = 30;
    const float NoticeHeight = 46;
    const float NoticePadding = 6;

    static readonly SKColor whisperBackground = Theme.Rgb(0xffe6f1);
    static readonly SKColor noticeColor = Theme.Rgb(0x2b7fd0);
    static readonly SKColor noticeBackground = Theme.Rgb(0xe3f2ff);
    static readonly SKColor newsColor = Theme.Rgb(0xa85a00);
    static readonly SKColor newsIconColor = Theme.Rgb(0xff9a1f);
    static readonly Gradient newsBackground = new(90, (0, Theme.Rgb(0xfff0c4)), (1, Theme.Rgb(0xffe0a0)));

    /// <param name="touched">Called when the player touches a link in the text.</param>
    public ChatBubble(ChatContextBase line, Action<ChatLink> touched)
    {
        Alignment = line switch
        {
            ChattingMyContext or ChattingPrivateSendContext => Align.End,
            ChattingContext or ChattingPrivateReceiveContext => Align.Start,
            _ => Align.Center,
        };
        if (Alignment == Align.Center)
            AddNotice(line, touched);
        else
            AddMessage(line, touched);
        Arrange();
    }

    public Align Alignment { get; }

    void AddMessage(ChatContextBase line, Action<ChatLink> touched)
    {
        bool isMine = Alignment == Align.End;
        Gradient background = line switch
        {
            ChattingMyContext => Theme.SecondaryGradient,
            ChattingPrivateSendContext => Theme.PrimaryGradient,
            ChattingPrivateReceiveContext => whisperBackground,
            _ => Theme.BoxColor,
        };
        var squareCorner = isMine ? Corners.TopRight : Corners.TopLeft;
        var textColor = isMine ? Contrast.GetTextColor(background) : Theme.TextColor;
        var text = CreateLabel(MessageSize, textColor);
        text.Bold = false;
        this.AlignStart()
            .Padded(28, 10, 28, 12)
            .WithBackground(new(0, 0, background, Radius) { RoundedCorners = Corners.All & ~squareCorner });
        // Except for the player's own messages to the channel, the first line of the text is a name.
        if (line is not ChattingMyContext && line.ChatString.Split('\n', 2) is [var nameLine, var message])
        {
            var name = CreateLabel(NameSize, textColor);
            this.With(WithLinks(name, touched));
            name.Text = nameLine;
            text.Text = message;
        }
        else
            text.Text = line.ChatString;
        this.With(WithLinks(text, touched));
    }

    void AddNotice(ChatContextBase line, Action<ChatLink> touched)
    {
        bool isNews = line is ChatCharacterContextBase;
        var icon = isNews ? new Icon("star", 26, newsIconColor) : new Icon("info", 26, noticeColor);
        var text = CreateLabel(NoticeSize, isNews ? newsColor : noticeColor);
        text.Text = line.ChatString;
        float verticalPadding = Math.Max(NoticePadding, (NoticeHeight - text.Height) / 2);
        this.With(Row(12, icon, WithLinks(text, touched)))
            .Padded(18, verticalPadding, 24, verticalPadding)
            .WithBackground(new(0, 0, isNews ? newsBackground : noticeBackground, NoticeHeight / 2));
    }

    static Label CreateLabel(float size, SKColor color) =>
        new()
        {
            Size = size,
            Color = color,
            Markup = true,
            MaxWidth = MaxWidth,
            Overflow = Overflow.GrowVertically,
            Align = TextAlign.Left,
        };

    static Label WithLinks(Label label, Action<ChatLink> touched)
    {
        label
            .Object.Add<Trigger>()
            .Clicked.Add(() =>
            {
                if (ChatLink.Parse(label.TouchedLink) is { } link)
                    touched(link);
            });
        return label;
    }
}
