using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class QuickPlayStageSlot
{
    const float JacketSize = 98;
    const float JacketRadius = 18;
    const float PaddingLeft = 12;
    const float PaddingRight = 28;
    const float SelectedPaddingRight = 70;
    const float LockSize = 50;
    const float RingSize = 76;
    const float ArrowRight = 20;
    const float ArrowSize = 36;

    readonly QuickPlayStageSlotViewBase view;
    readonly float leftEdge;
    readonly Shape background = new() { Radius = Theme.Cards.Radius };
    readonly Image jacket = new()
    {
        Width = JacketSize,
        Height = JacketSize,
        Radius = JacketRadius,
    };
    readonly Icon lockIcon = new("lock", LockSize);
    readonly Icon arrow = new("next", ArrowSize, Theme.Pink);
    readonly Label name = Text("", Theme.FontSizes.Message);
    readonly Label artist = SmallText("");
    readonly Label unlockText = SmallText("", Theme.White(0xd8));
    readonly IconLabel element = Chip("vocal", "", Theme.Elements.None);
    readonly DifficultyResult[] difficultyResults =
    [
        .. difficulties.Select(static difficulty => new DifficultyResult(difficulty)),
    ];
    readonly RingBar missionProgress = ProgressRing(0, size: RingSize);
    readonly IconLabel newBadge = new(
        new(40, 16, 16),
        Theme.AlertColor,
        image: null,
        Text("NEW", Theme.FontSizes.Chip, SKColors.White)
    );
    readonly Row row = new();
    readonly Row progressRow = Row(10);
    readonly Row chips = Row(14);

    protected override void Build()
    {
        newBadge.Object.EulerAngles = new(0, 0, 8);
        row.Spread(Width)
            .Padded(PaddingLeft, 0, PaddingRight, 0)
            .WithBackground(background)
            .With(
                Row(
                    26,
                    new Shape(JacketSize, JacketSize, Theme.BoxColor, JacketRadius).With(jacket, lockIcon),
                    Column(8, name, chips.With(element, artist), unlockText).AlignStart()
                ),
                progressRow
                    .With(difficultyResults)
                    .With(new Widget().Sized(16 + RingSize, RingSize).With(missionProgress.At(8, 0), newBadge.At(8, 0)))
            );
        var trigger = row.Object.Add<Trigger>();
        trigger.Clicked.Add(OnClick);
        trigger.LongPressed.Add(OnLongPress);
        row.Object.Add<PressedEffect>();
        Object.With(row.Named("Song").With(arrow.AnchoredInParent(right: ArrowRight)));
    }

    void ShowState(bool isUnlocked)
    {
        background.ApplyStyle(
            (isUnlocked, IsSelected) switch
            {
                (false, _) => Theme.Lists.LockedRow,
                (_, true) => Theme.Lists.SelectedRow,
                _ => Theme.Lists.Row,
            }
        );
        float width = Width + (IsSelected ? Theme.Lists.SelectedSongExtraWidth : 0);
        row.Padded(PaddingLeft, 0, IsSelected ? SelectedPaddingRight : PaddingRight, 0)
            .Sized(width, IsSelected ? Theme.Lists.SelectedSongHeight : Theme.Lists.SongHeight);
        row.Object.X = leftEdge + width / 2;
        name.Color = isUnlocked ? Theme.TextColor : SKColors.White;
        jacket.Alpha = isUnlocked ? 1 : 0.5f;
        lockIcon.Object.Active = !isUnlocked;
        unlockText.Object.Active = unlockText.Text != "";
        chips.Object.Active = isUnlocked;
        progressRow.Object.Active = isUnlocked;
        arrow.Object.Active = IsSelected;
    }
}
