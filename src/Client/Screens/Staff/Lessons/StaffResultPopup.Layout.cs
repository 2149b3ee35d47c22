using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class StaffResultPopup
{
    const float CardWidth = 1364;
    const float CardHeight = 820;
    const float FigureWidth = 480;
    const float FigureHeight = 900;
    const float FigureLeft = -90;
    const float Left = 400;
    const float Side = 48;
    const float InnerWide = CardWidth - Left - Side;

    readonly Image figure = new()
    {
        Width = FigureWidth,
        Height = FigureHeight,
        Part = SKRect.Create(1, FigureHeight / (FigureWidth * 1278 / 568)),
        Radius = Theme.Popups.SheetRadius,
        Rounded = Corners.BottomLeft,
    };
    readonly Label name = Title("");
    readonly LearnedView skill = new("STAFF_BUTTON_SKILL_LEVEL", StaffExpType.SKILL_EXP);
    readonly LearnedView type = new("STAFF_BUTTON_TYPE_BONUS", StaffExpType.VOCAL_EXP);
    readonly UserExpView exp = new(InnerWide);
    readonly VL2ButtonDirection okButton = Button("STAFF_RESULT_OK".UiLocalize(), Look.Go, Theme.Popups.ButtonWidth);

    protected override void Build()
    {
        var card = new Shape(CardWidth, CardHeight, SKColors.White, Theme.Popups.SheetRadius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        }.With(
            figure.Inside(left: FigureLeft, bottom: 0),
            new Column { Gap = 28, Width = InnerWide }
                .With(
                    Column(2, Small("STAFF_SCHEDULE_DONE_SUBTITLE".UiLocalize()), name),
                    Row(60, skill, type),
                    exp,
                    new Row { Height = Theme.Buttons.Height + 12 }.With(okButton.Then(Close))
                )
                .Inside(right: Side)
        );
        Dress(card);
        HoldToasts();
        okButton.SetActive(false);
        CloseableByBackButton = false;
    }

    /// <summary>One thing that she has learned: how much of it came, and from which level to which.</summary>
    sealed class LearnedView : Column
    {
        const float RingSize = 250;

        readonly StaffExpType kind;
        readonly LessonGauge gauge = LessonGauge.Ring(RingSize);
        readonly Label gained = Text("", 40, Theme.Stars.Becomes);
        readonly Label before = Text("", Theme.Text.Tab, Theme.Stars.Was);
        readonly Label worth = Small(" ");

        public LearnedView(string title, StaffExpType kind)
        {
            (this.kind, Gap) = (kind, Theme.ListGap);
            this.With(
                gauge.With(Column(0, Small(title.UiLocalize()), gained)),
                Row(10, before, new Icon("next", 20, Theme.Pink), gauge.Level),
                worth
            );
        }

        public void Show(CharacterData star, ICharacterReinforceMapper growth, BackUpExp from)
        {
            if (kind != StaffExpType.SKILL_EXP)
                gauge.LevelReached = level =>
                    worth.Text = "STAFF_WORTH".UiLocalize($"{star.GetElementMatchNoteBonus(level):N0}");
            (gained.Text, before.Text) = ("+0", LevelText.Number(from[kind].Level));
            gauge.Show(star, growth, kind, from);
        }

        public void Add(int exp)
        {
            gained.Text = $"+{exp:N0}";
            gauge.Add(exp);
        }
    }
}
