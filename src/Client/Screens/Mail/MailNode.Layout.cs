using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class MailNode
{
    /// <summary>Of a row.</summary>
    public const float Height = 114;

    const float Gift = 92;
    const float Radius = 32;
    const float ClockSize = 26;
    const float ButtonWidth = 184;
    const float ButtonHeight = 72;
    const float ButtonEdge = 8;
    const float Gap = 8;

    readonly MissionRewardSlot RewardSlot = new() { Color = SKColors.White };
    readonly Label RemainTime = Small("");
    readonly ListLine MailContents;
    readonly VL2ButtonDirection receiveButton;
    readonly VL2ButtonDirection MoreContents;

    /// <param name="received">Told the number of a mail that was taken.</param>
    /// <param name="more">The player wants to see older mails.</param>
    /// <param name="popupOpener">Shows what taking a mail has to say.</param>
    public MailNode(float width, Action<int> received, Action more, Action<Popup> popupOpener)
    {
        mailTake = new(received, popupOpener);
        receiveButton = Button("MAIL_RECEIVE".UiLocalize(), Look.Cool, ButtonWidth, ButtonHeight).Then(OnClickEvent);
        RewardSlot.Object.Scale = new(Gift / Theme.Marks.Gift);
        MailContents = ListRow(
            width,
            new Widget().Sized(Gift, Gift).With(RewardSlot),
            "",
            "",
            Row(Theme.Gap, Row(Gap, new Icon("clock", ClockSize, Theme.SoftInk), RemainTime), receiveButton)
                .Padded(0, 0, 0, ButtonEdge)
        );
        (MailContents.Height, MailContents.Radius) = (Height, Radius);
        MoreContents = Button("MAIL_MORE".UiLocalize(), width: ButtonWidth, height: ButtonHeight).Then(more);
        Object.With(MailContents, MoreContents);
    }
}
