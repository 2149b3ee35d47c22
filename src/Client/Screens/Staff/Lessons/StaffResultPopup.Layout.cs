using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class StaffResultPopup
{
    const float CardWidth = 1364;
    const float CardHeight = 820;
    const float FigureWidth = 400;
    const float FigureLeft = -14;
    const float FigureBottom = 20;
    const float SideWidth = 372;
    const float ContentLeft = 420;
    const float SideMargin = 48;
    const float InnerWidth = CardWidth - ContentLeft - SideMargin;

    readonly Image figure = new()
    {
        Width = FigureWidth,
        Height = FigureWidth * StarPortrait.HeightToWidth,
        Halo = new(10, 18, Theme.Night.WithAlpha(0x60)),
    };
    readonly Shape side = new(SideWidth, CardHeight, SKColors.White, Theme.Popups.SheetRadius)
    {
        RoundedCorners = Corners.TopLeft | Corners.BottomLeft,
    };
    readonly Label name = Title("");
    readonly ExpGainView skill = new("STAFF_BUTTON_SKILL_LEVEL", StaffExpType.SKILL_EXP);
    readonly ExpGainView type = new("STAFF_BUTTON_TYPE_BONUS", StaffExpType.VOCAL_EXP);
    readonly UserExpView exp = new(InnerWidth);
    readonly VL2ButtonDirection okButton = Button(
        "STAFF_RESULT_OK".UiLocalize(),
        ButtonStyles.Primary,
        Theme.Popups.ButtonWidth
    );

    protected override void Build()
    {
        var card = new Shape(CardWidth, CardHeight, SKColors.White, Theme.Popups.SheetRadius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        }.With(
            side.WithGlow().AnchoredInParent(left: 0),
            new Shape(300, 34, Theme.Night.WithAlpha(0x38)) { IsEllipse = true }.AnchoredInParent(
                left: FigureLeft + FigureWidth / 2 - 150,
                bottom: FigureBottom - 4
            ),
            figure.AnchoredInParent(left: FigureLeft, bottom: FigureBottom),
            new Column { Gap = 28, Width = InnerWidth }
                .With(
                    Column(2, SmallText("STAFF_SCHEDULE_DONE_SUBTITLE".UiLocalize()), name),
                    Row(60, skill, type),
                    exp,
                    new Row { Height = Theme.Buttons.Height + 12 }.With(okButton.OnClick(Close))
                )
                .AnchoredInParent(right: SideMargin)
        );
        SetContent(card);
        SuspendToasts();
        okButton.SetActive(false);
        CloseableByBackButton = false;
    }

    /// <summary>Shows the experience of one kind that the star has gained, and her old and new level.</summary>
    sealed class ExpGainView : Column
    {
        const float RingSize = 250;

        readonly StaffExpType kind;
        readonly LessonGauge gauge = LessonGauge.CreateRing(RingSize);
        readonly Label gained = Text("", 40, Theme.Stars.NewValueColor);
        readonly Label oldLevel = Text("", Theme.FontSizes.Tab, Theme.Stars.OldValueColor);
        readonly Label bonusLabel = SmallText(" "); // A space keeps the height of the line.

        public ExpGainView(string title, StaffExpType kind)
        {
            this.kind = kind;
            Gap = Theme.ListGap;
            this.With(
                gauge.With(Column(0, SmallText(title.UiLocalize()), gained)),
                Row(10, oldLevel, new Icon("next", 20, Theme.Pink), gauge.Level),
                bonusLabel
            );
        }

        public void Show(CharacterData star, ICharacterReinforceMapper growth, BackUpExp from)
        {
            if (kind != StaffExpType.SKILL_EXP)
                gauge.LevelReached = level =>
                    bonusLabel.Text = "STAFF_WORTH".UiLocalize($"{star.GetElementMatchNoteBonus(level):N0}");
            gained.Text = "+0";
            oldLevel.Text = LevelText.FormatNumber(from[kind].Level);
            gauge.Show(star, growth, kind, from);
        }

        public void Add(int exp)
        {
            gained.Text = $"+{exp:N0}";
            gauge.Add(exp);
        }
    }
}
