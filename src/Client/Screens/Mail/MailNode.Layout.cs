using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class MailNode
{
    /// <summary>Height of a row.</summary>
    public const float Height = 114;

    const float RewardSlotSize = 92;
    const float Radius = 32;
    const float ClockSize = 26;
    const float ButtonWidth = 184;
    const float ButtonHeight = 72;
    const float ButtonMargin = 8;
    const float Gap = 8;

    readonly MissionRewardSlot RewardSlot = new() { Color = SKColors.White };
    readonly Label RemainTime = SmallText("");
    readonly ListRow MailContents;
    readonly VL2ButtonDirection receiveButton;
    readonly VL2ButtonDirection MoreContents;

    /// <param name="received">Called with the ID of a mail after its contents were received.</param>
    /// <param name="loadMore">Called when the player wants to load more mails.</param>
    /// <param name="popupOpener">Opens a popup on the track of the mailbox.</param>
    public MailNode(float width, Action<int> received, Action loadMore, Action<Popup> popupOpener)
    {
        mailTake = new(received, popupOpener);
        receiveButton = Button("MAIL_RECEIVE".UiLocalize(), ButtonStyles.Secondary, ButtonWidth, ButtonHeight)
            .OnClick(OnClickEvent);
        RewardSlot.Scale = RewardSlotSize / Theme.BadgeStyles.RewardSize;
        MailContents = ListRow(
            width,
            new Widget().Sized(RewardSlotSize, RewardSlotSize).With(RewardSlot),
            "",
            "",
            Row(Theme.Gap, Row(Gap, new Icon("clock", ClockSize, Theme.SecondaryTextColor), RemainTime), receiveButton)
                .Padded(0, 0, 0, ButtonMargin)
        );
        MailContents.Height = Height;
        MailContents.Radius = Radius;
        MoreContents = Button("MAIL_MORE".UiLocalize(), width: ButtonWidth, height: ButtonHeight).OnClick(loadMore);
        Object.With(MailContents, MoreContents);
    }
}
