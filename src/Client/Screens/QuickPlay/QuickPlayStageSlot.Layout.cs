using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class QuickPlayStageSlot
{
    const float Cover = 98;
    const float CoverRadius = 18;
    const float Left = 12;
    const float Right = 28;
    const float ChosenRight = 70;
    const float LockSize = 50;
    const float RingSize = 76;
    const float ArrowRight = 20;
    const float ArrowSize = 36;

    readonly QuickPlayStageSlotViewBase view;
    readonly float start;
    readonly Shape plate = new() { Radius = Theme.Cards.Radius };
    readonly Image jacket = new()
    {
        Width = Cover,
        Height = Cover,
        Radius = CoverRadius,
    };
    readonly Icon lockIcon = new("lock", LockSize);
    readonly Icon arrow = new("next", ArrowSize, Theme.Pink);
    readonly Label name = Text("", Theme.Text.Message);
    readonly Label artist = Small("");
    readonly Label condition = Small("", Theme.White(0xd8));
    readonly Mark element = Chip("vocal", "", Theme.Elements.None);
    readonly Pip[] pips = [.. difficulties.Select(static difficulty => new Pip(difficulty))];
    readonly CircleGauge rate = Gauge(0, size: RingSize);
    readonly Mark newMark = new(new(40, 16, 16), Theme.Alert, null, Text("NEW", Theme.Text.Chip, SKColors.White));
    readonly Row row = new();
    readonly Row end = Row(10);
    readonly Row chips = Row(14);

    protected override void Build()
    {
        newMark.Object.Angles = new(0, 0, 8);
        row.Spread(Width)
            .Padded(Left, 0, Right, 0)
            .On(plate)
            .With(
                Row(
                    26,
                    new Shape(Cover, Cover, Theme.Box, CoverRadius).With(jacket, lockIcon),
                    Column(8, name, chips.With(element, artist), condition).AlignStart()
                ),
                end.With(pips).With(new Widget().Sized(16 + RingSize, RingSize).With(rate.At(8, 0), newMark.At(8, 0)))
            );
        var trigger = row.Object.Add<Trigger>();
        trigger.Clicked.Add(OnClick);
        trigger.LongPressed.Add(OnLongPress);
        row.Object.Add<HeldLook>();
        Object.With(row.With(arrow.Inside(right: ArrowRight)));
    }

    void ShowState(bool isOpen)
    {
        plate.Wear(
            !isOpen ? Theme.Lists.LockedRow
            : IsChosen ? Theme.Lists.ChosenRow
            : Theme.Lists.Row
        );
        float width = Width + (IsChosen ? Theme.Lists.ChosenSongExtra : 0);
        row.Padded(Left, 0, IsChosen ? ChosenRight : Right, 0)
            .Sized(width, IsChosen ? Theme.Lists.ChosenSongHeight : Theme.Lists.SongHeight);
        row.Object.X = start + width / 2;
        name.Color = isOpen ? Theme.Ink : SKColors.White;
        jacket.Alpha = isOpen ? 1 : 0.5f;
        lockIcon.Object.Active = !isOpen;
        condition.Object.Active = condition.Text != "";
        end.Object.Active = chips.Object.Active = isOpen;
        arrow.Object.Active = IsChosen;
    }
}
