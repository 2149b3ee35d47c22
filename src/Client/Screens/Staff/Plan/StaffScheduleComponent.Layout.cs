/*
 * Builds the widgets of a calendar day, which has two faces of equal size in the same place: a
 * free card with a plus, and a card with the teacher's details. ApplyDailyInfo shows one of them
 * and fills in the labels, while UpdateTrainingUI moves the bar and the timer. Clicks on the free
 * card run AddClicked, and clicks on the close button run RemoveClicked.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StaffScheduleComponent
{
    public const float DayWidth = 370;
    /// <summary>
    /// GetPosition of the schedule page uses this height to find the center of a line, so a change
    /// here also moves the days on the sheet.
    /// </summary>
    public const float DayHeight = 278;
    const float Radius = 34;
    const float HeaderHeight = 52;
    const float SideMargin = 22;
    const float FaceSize = 130;
    const float CloseSize = 38;
    const float PlusSize = 96;
    /// <summary>
    /// The footer starts at 278 - 18 - 48 = 212, just below the face, which ends at 70 + 130 = 200.
    /// </summary>
    const float FooterHeight = 48;
    const float InnerWidth = DayWidth - 2 * SideMargin;

    readonly Shape header = new(DayWidth, HeaderHeight, SKColors.White, Radius) { RoundedCorners = Corners.Top };
    readonly Shape card = new(DayWidth, DayHeight, SKColors.White, Radius)
    {
        Shadows = [new(6, 0, Theme.Rgb(0xe0d9f2))],
    };
    readonly Shape freeCard = new Shape(DayWidth, DayHeight, Theme.Rgb(0xece7f9), Radius).WithBorder(
        new(4, Theme.Rgb(0xd5cbee))
    );
    readonly Shape closeButton = new(CloseSize, CloseSize, Theme.White(0x50), Shape.Round);
    readonly StarFaceTile face = new(FaceSize, Radius);
    readonly Label name = Text("", 32);
    readonly Label subject = Text("", Theme.FontSizes.Tab, Theme.SecondaryTextColor);
    readonly Label exp = Text("", 34);
    readonly Label time = Text("", Theme.FontSizes.Tab);
    readonly Label cost = Text("", Theme.FontSizes.Tab);
    readonly Label remainTimer = Text("", Theme.FontSizes.Tab);
    readonly Bar bar = ProgressBar(InnerWidth, 0, Theme.CompletedGradient);
    readonly Label dayName;
    /// <summary>
    /// The icon has no name until ApplyDailyInfo sets the one of the lesson's subject. It takes the
    /// place of the day's name in the header during training.
    /// </summary>
    readonly Icon subjectIcon = new("", 34);
    readonly Icon closeIcon = new("close", 22);
    readonly Row price;
    readonly Column progress;

    public StaffScheduleComponent(string day)
    {
        dayName = Text(day, Theme.FontSizes.Tab);
        SetSize(DayWidth, DayHeight);
        // This gives 370 - 130 - 44 - 20 = 176. The text column starts at 170, so a long name ends
        // at 346, before the edge of the card.
        name.MaxWidth = DayWidth - FaceSize - 2 * SideMargin - 20;
        price = Row(
                0,
                Row(8, new Icon("clock", 28, Theme.Stars.OldValueColor), time),
                Row(8, RoundIcon("G", Theme.Gold, 32), cost)
            )
            .Spread(InnerWidth)
            .Sized(InnerWidth, FooterHeight);
        // Has the same size and anchor as the price row. ApplyDailyInfo activates one of the two,
        // depending on whether the lessons have begun.
        progress = Column(4, remainTimer, bar).Sized(InnerWidth, FooterHeight);
        this.With(
            freeCard.With(
                Text(day, Theme.FontSizes.Tab, Theme.SecondaryTextColor).AnchoredInParent(left: SideMargin, top: 10),
                RoundIcon("plus", Theme.SecondaryGradient, PlusSize).At(0, -12)
            ),
            card.With(
                header
                    .With(
                        dayName.AnchoredInParent(left: SideMargin),
                        subjectIcon,
                        closeButton.With(closeIcon).AnchoredInParent(right: 12)
                    )
                    .AnchoredInParent(top: 0),
                face.AnchoredInParent(left: 20, top: 70),
                Column(2, name, subject, exp).AlignStart().AnchoredInParent(left: FaceSize + 40, top: 76),
                price.AnchoredInParent(left: SideMargin, bottom: 18),
                progress.AnchoredInParent(left: SideMargin, bottom: 18)
            )
        );
        freeCard.OnClick(() => AddClicked.Run(this));
        closeButton.OnClick(() => RemoveClicked.Run(this));
        // Starts as a free day. This has to follow the assignments above, because ApplyDailyInfo
        // accesses dayName, price and progress even without a teacher.
        ApplyDailyInfo(null, isTraining: false);
    }
}
