using Orrik.Host;

namespace Velmora;

partial class TextNoticePage
{
    const float ListWidth = 400;
    const float Gap = 40;
    const float TitleHeight = 60;
    const float TextSize = 26;

    readonly VirtualList list;
    readonly Widget notices = new();
    readonly Column emptyMarker = EmptyListMessage("news", "NOTICE_EMPTY");
    readonly Label NoticeDetailTitle;
    readonly Label NoticeDetailContent;
    readonly ScrollView NoticeDetailScrollView;

    public TextNoticePage()
    {
        this.Sized(MailPopup.PageWidth, MailPopup.PageHeight);
        float textWidth = Width - ListWidth - Gap;
        float left = ListWidth + Gap - Width / 2;
        list = new(
            ListWidth,
            Height,
            Theme.Lists.ListRowHeight,
            () =>
                new TextNoticeNode(
                    ListWidth
                        - Theme.Lists.ScrollBarWidth
                        - Theme.Lists.ScrollBarGap
                        - 2 * Theme.Cards.ThinOutlineWidth,
                    OnClickSlot
                )
        );
        NoticeDetailTitle = new Label
        {
            Size = Theme.FontSizes.Title,
            Color = Theme.TextColor,
            Width = textWidth,
            Height = TitleHeight,
            Align = TextAlign.Left,
            Overflow = Overflow.Shrink,
        };
        NoticeDetailContent = Message("", textWidth);
        NoticeDetailContent.Align = TextAlign.Left;
        NoticeDetailContent.Pivot = Pivot.TopLeft;
        NoticeDetailContent.Size = TextSize;
        NoticeDetailContent.Object.GetOrAdd<Trigger>().Clicked.Add(OnClickLabel);
        float textHeight = Height - TitleHeight - Theme.Gap;
        NoticeDetailScrollView = new() { Size = new(textWidth, textHeight) };
        NoticeDetailScrollView.With(NoticeDetailContent.At(-textWidth / 2, textHeight / 2));
        NoticeDetailScrollView.Object.Position = new(left + textWidth / 2, -(TitleHeight + Theme.Gap) / 2, 0);
        emptyMarker.Object.Active = notices.Object.Active = false;
        Object.With(
            emptyMarker,
            notices.With(
                list.At((ListWidth - Width) / 2, 0),
                NoticeDetailTitle.At(left + textWidth / 2, (Height - TitleHeight) / 2),
                NoticeDetailScrollView
            )
        );
    }
}
