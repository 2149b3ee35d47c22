using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StaffPopupTotalPage
{
    const float SumTop = 868;
    const float SumHeight = 164;
    const float StartWidth = 440;
    const float StartHeight = 104;
    const float FactSize = 46;

    readonly StaffSceneView view = new();
    readonly RunningNumber time = new()
    {
        Size = FactSize,
        Color = Theme.Ink,
        Write = TimeExtension.SecondsToTotalHMSString,
    };
    readonly RunningNumber cost = new() { Size = FactSize, Color = Theme.Ink };
    readonly Row sum;

    public StaffPopupTotalPage()
    {
        var start = new VL2ButtonDirection("STAFF_START".UiLocalize(), Look.Go, StartWidth, StartHeight)
        {
            Label = { Size = Theme.Text.Title, Italic = true },
        }
            .Sounding(eSoundList.SFX_Com_Ok)
            .Then(OnClickStart);
        sum = Bar(
            Row(
                56,
                Fact("STAFF_TIME", new Icon("clock", FactSize, Theme.Stars.Was), time),
                Fact("STAFF_PRICE", Dot("G", Theme.Gold, FactSize), cost)
            ),
            start
        );
        TimerPage = new(OnClickScheduleCancel, OnClickComplete, OnResult);
        CompletionPage = new(FinishAtOnce);
        (SchedulePage.AddTouched, SchedulePage.RemoveTouched) = (OnClickScheduleSlot, OnClickRemoveSchedule);
    }

    public StaffPopupSchedulePage SchedulePage { get; } = new();
    public StaffPopupTimerPage TimerPage { get; }
    public StaffPopupCompletionPage CompletionPage { get; }

    /// <summary>The card below the calendar: facts at its left, and what can be done at its right.</summary>
    internal static Row Bar(Widget facts, Widget ways) =>
        Row(0, facts, ways)
            .Spread(StaffPopupSchedulePage.SheetWidth)
            .Sized(StaffPopupSchedulePage.SheetWidth, SumHeight)
            .Padded(Theme.Popups.Radius, 0)
            .On(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Popups.SheetShadow] })
            .From(StaffPopupSchedulePage.SheetLeft, SumTop);

    internal static Column Fact(string caption, Widget icon, Label value) =>
        Column(0, Small(caption.UiLocalize()), Row(Theme.Buttons.IconGap, icon, value)).AlignStart();

    protected override void Build()
    {
        Object.With(view, SchedulePage, sum, TimerPage);
        // A lesson of the story has no way back.
        if (ScenarioPlayer.Inst is not { MainQuestData: not null })
            Object.With(new TopFrameComponent("SCENE_STAFF", TopPart.Gold, TopPart.Prism));
        Object.With(CompletionPage);
        TimerPage.Object.Active = CompletionPage.Object.Active = false;
    }
}
