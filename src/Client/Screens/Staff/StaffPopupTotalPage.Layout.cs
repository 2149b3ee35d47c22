/*
 * Assembles the staff screen from the scene view, the calendar sheet, a footer with the plan's
 * total time and price, and the pages for the timer and the completion. The constructor creates
 * the footer and hands the screen's click handlers to the pages, and Build adds the parts to the
 * scene with the timer and completion pages hidden. The static helpers give footers and their
 * captioned values a common look.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StaffPopupTotalPage
{
    /// <summary>
    /// The sheet ends at 150 + 694 = 844, which leaves a gap of 24 above the footer. A change to
    /// the sheet's top or height has to be matched here.
    /// </summary>
    const float FooterTop = 868;
    const float FooterHeight = 164;
    const float StartWidth = 440;
    const float StartHeight = 104;
    const float InfoFontSize = 46;

    readonly StaffSceneView view = new();
    /// <summary>
    /// Counts in seconds, and Format turns the number into text.
    /// </summary>
    readonly CountingLabel time = new()
    {
        Size = InfoFontSize,
        Color = Theme.TextColor,
        Format = TimeExtension.SecondsToTotalHMSString,
    };
    readonly CountingLabel cost = new() { Size = InfoFontSize, Color = Theme.TextColor };
    readonly Row totals;

    public StaffPopupTotalPage()
    {
        var start = new VL2ButtonDirection("STAFF_START".UiLocalize(), ButtonStyles.Primary, StartWidth, StartHeight)
        {
            Label = { Size = Theme.FontSizes.Title, Italic = true },
        }
            .WithSound(eSoundList.SFX_Com_Ok)
            .OnClick(OnClickStart);
        totals = CreateFooter(
            Row(
                56,
                CreateInfoItem("STAFF_TIME", new Icon("clock", InfoFontSize, Theme.Stars.OldValueColor), time),
                CreateInfoItem("STAFF_PRICE", RoundIcon("G", Theme.Gold, InfoFontSize), cost)
            ),
            start
        );
        // These two pages take their handlers as constructor arguments. They are created here
        // because a property initializer can't refer to instance methods.
        TimerPage = new(OnClickScheduleCancel, OnClickComplete, OnResult);
        CompletionPage = new(FinishAtOnce);
        // SchedulePage already exists, and its days look up these properties at the time of a
        // click, so setting them now is early enough.
        SchedulePage.AddClicked = OnClickScheduleSlot;
        SchedulePage.RemoveClicked = OnClickRemoveSchedule;
    }

    public StaffPopupSchedulePage SchedulePage { get; } = new();
    public StaffPopupTimerPage TimerPage { get; }
    public StaffPopupCompletionPage CompletionPage { get; }

    /// <summary>
    /// Creates the card below the calendar sheet, with information on the left and buttons on the right.
    /// </summary>
    internal static Row CreateFooter(Widget information, Widget buttons) =>
        Row(0, information, buttons)
            .Spread(StaffPopupSchedulePage.SheetWidth)
            .Sized(StaffPopupSchedulePage.SheetWidth, FooterHeight)
            .Padded(Theme.Popups.Radius, 0)
            .WithBackground(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] })
            .AtTopLeft(StaffPopupSchedulePage.SheetLeft, FooterTop);

    /// <summary>
    /// The caption is a localization key, not the text itself. The caller keeps the value label and
    /// can update it later.
    /// </summary>
    internal static Column CreateInfoItem(string caption, Widget icon, Label value) =>
        Column(0, SmallText(caption.UiLocalize()), Row(Theme.Buttons.IconGap, icon, value)).AlignStart();

    protected override void Build()
    {
        Object.With(view, SchedulePage, totals, TimerPage);
        // The player can't leave a lesson of the story, so it has no top bar with a back button.
        if (ScenarioPlayer.Inst?.MainQuestData == null)
            Object.With(new TopFrameComponent("SCENE_STAFF", TopBarItem.Gold, TopBarItem.Prism));
        Object.With(CompletionPage);
        // Hidden at first, so that the screen starts with the calendar sheet and the totals.
        TimerPage.Object.Active = CompletionPage.Object.Active = false;
    }
}
