using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A line of the chat. The player's own stand at the right, those of others at the left, and news between them.
/// </summary>
public sealed class ChatBubble : Column
{
    const float MaxWidth = 640;
    const float NameSize = 22;
    const float WordsSize = 27;
    const float NoticeSize = 23;
    const float Radius = 30;
    const float NoticeHeight = 46;
    const float NoticeSide = 6;

    static readonly SKColor whisper = Theme.Rgb(0xffe6f1);
    static readonly SKColor noticeInk = Theme.Rgb(0x2b7fd0);
    static readonly SKColor notice = Theme.Rgb(0xe3f2ff);
    static readonly SKColor newsInk = Theme.Rgb(0xa85a00);
    static readonly SKColor newsMark = Theme.Rgb(0xff9a1f);
    static readonly Gradient news = new(90, (0, Theme.Rgb(0xfff0c4)), (1, Theme.Rgb(0xffe0a0)));

    public ChatBubble(ChatContextBase line, Action<ChatLink> touched)
    {
        Side = line switch
        {
            ChattingMyContext or ChattingPrivateSendContext => Align.End,
            ChattingContext or ChattingPrivateReceiveContext => Align.Start,
            _ => Align.Center,
        };
        if (Side == Align.Center)
            Announce(line, touched);
        else
            Say(line, touched);
        Arrange();
    }

    public Align Side { get; }

    void Say(ChatContextBase line, Action<ChatLink> touched)
    {
        bool isMine = Side == Align.End;
        Gradient plate = line switch
        {
            ChattingMyContext => Theme.Cool,
            ChattingPrivateSendContext => Theme.Go,
            ChattingPrivateReceiveContext => whisper,
            _ => Theme.Box,
        };
        var ink = isMine ? SKColors.White : Theme.Ink;
        var words = Words(WordsSize, ink);
        words.Bold = false;
        this.AlignStart()
            .Padded(28, 10, 28, 12)
            .On(
                new(0, 0, plate, Radius)
                {
                    Rounded = isMine ? Corners.All & ~Corners.TopRight : Corners.All & ~Corners.TopLeft,
                }
            );
        // The player's own line is nothing but her words; all others begin with a name.
        if (line is not ChattingMyContext && line.ChatString.Split('\n', 2) is [var head, var rest])
        {
            var name = Words(NameSize, ink);
            this.With(Linked(name, touched));
            (name.Text, words.Text) = (head, rest);
        }
        else
            words.Text = line.ChatString;
        this.With(Linked(words, touched));
    }

    void Announce(ChatContextBase line, Action<ChatLink> touched)
    {
        bool isNews = line is ChatCharacterContextBase;
        var words = Words(NoticeSize, isNews ? newsInk : noticeInk);
        words.Text = line.ChatString;
        float above = Math.Max(NoticeSide, (NoticeHeight - words.Height) / 2);
        this.With(
                Row(12, new Icon(isNews ? "star" : "info", 26, isNews ? newsMark : noticeInk), Linked(words, touched))
            )
            .Padded(18, above, 24, above)
            .On(new(0, 0, isNews ? news : notice, NoticeHeight / 2));
    }

    static Label Words(float size, SKColor color) =>
        new()
        {
            Size = size,
            Color = color,
            Markup = true,
            MaxWidth = MaxWidth,
            Overflow = Overflow.GrowDown,
            Align = TextAlign.Left,
        };

    static Label Linked(Label label, Action<ChatLink> touched)
    {
        label
            .Object.Add<Trigger>()
            .Clicked.Add(() =>
            {
                if (ChatLink.Read(label.TouchedLink) is { } link)
                    touched(link);
            });
        return label;
    }
}
