using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StarPickSheet
{
    const float SheetWidth = 1680, SheetHeight = 960, HeadHeight = 112, PickWidth = 408, BodyHeight = SheetHeight - HeadHeight;
    const float ListLeft = 40, ListTop = 4, ListWidth = 1216, ChoiceWidth = 236, Columns = 6, CellGap = 24;
    const float FactsPadding = 32, FactsRadius = 40, FigureWidth = 444, FigureTop = 20, FigureHeight = 560, NotesHeight = 64;

    /// <summary>Of a whole figure, what stands beside the list.</summary>
    static readonly SKRect upperHalf = SKRect.Create((1 - PickWidth / FigureWidth) / 2, 0, PickWidth / FigureWidth, FigureHeight / (FigureWidth * 1278 / 568));

    readonly Icon directionIcon = new("down", Theme.Buttons.Icon, Theme.Ink);
    readonly Label name = Text("", 40), level = Text("", Theme.Text.Input);
    readonly StarElementComponent element = new();
    readonly GradeMark grade = new(30);
    readonly Shape light;
    readonly Image figure = new() { Width = PickWidth, Height = FigureHeight, Part = upperHalf };
    readonly AlphaTween fade;
    readonly Column facts;
    readonly Label nobody;

    /// <param name="type">For what the stars are listed.</param>
    /// <param name="orders">Their names; with one there is nothing to choose.</param>
    public StarPickSheet(ReuseCharacterSlot.SlotType type, Action<ReuseCharacterSlot> prepare, params string[] orders)
    {
        SetSize(SheetWidth, SheetHeight);
        Title.MaxWidth = 760;
        List = new(ListWidth, BodyHeight - ListTop, Theme.Lists.StarHeight, () =>
        {
            var slot = ReuseCharacterSlot.CreateInstance(type);
            prepare(slot);
            return slot;
        }, (int)Columns, CellGap);

        var direction = HeadPill(directionIcon).Then(Turn);
        Orders = Choice(ChoiceWidth, orders);
        Orders.Changed.Add(() => OrderChanged.Run(this));
        Orders.Object.Active = orders.Length > 1;
        var head = new Shape(SheetWidth, HeadHeight, SKColors.White, Theme.Popups.SheetRadius) { Rounded = Corners.Top }.With(
            Title.Inside(left: 48), Row(Theme.TopBarGap, HeadPill(Count), Orders, direction, CloseSign).Inside(right: 24));

        float edge = SheetHeight / 2 - HeadHeight;
        light = new(PickWidth, BodyHeight, Theme.Elements.None, Theme.Popups.SheetRadius) { Rounded = Corners.BottomRight };
        fade = figure.Object.Add<AlphaTween>();
        (fade.Seconds, fade.From, fade.To) = (0.1, 0, 1);
        nobody = Text("STARLIST_NOBODY".UiLocalize(), Theme.Text.Input, SKColors.White);
        (nobody.Width, nobody.Overflow) = (PickWidth - 2 * FactsPadding, Overflow.GrowDown);

        float inner = PickWidth - 2 * FactsPadding;
        Notes = new(inner, NotesHeight);
        Confirm = Button("STARLIST_CHOOSE".UiLocalize(), Look.Go, inner);
        facts = new Column { Gap = 16, Width = PickWidth, Pivot = Pivot.Bottom }.Padded(FactsPadding, 26, FactsPadding, FactsPadding)
            .On(new Shape(0, 0, SKColors.White, FactsRadius) { Rounded = Corners.Top | Corners.BottomRight })
            .With(Row(0, name, element).Spread(inner), Row(0, grade, level).Spread(inner), Notes, Extra, Confirm);
        name.MaxWidth = inner - 130;

        light.Object.Add<Trigger>().Clicked.Add(() => FigureTouched.Run(this));

        float middle = (SheetWidth - PickWidth) / 2;
        this.With(
            new Shape(SheetWidth, SheetHeight, Theme.Lists.Line.Fill, Theme.Popups.SheetRadius) { Shadows = [Theme.Popups.SheetShadow] },
            List.At(ListLeft + ListWidth / 2 - SheetWidth / 2, -HeadHeight / 2 - ListTop / 2),
            light.Lit(0.3f).With(figure.At(0, (BodyHeight - FigureHeight) / 2 - FigureTop), nobody).At(middle, -HeadHeight / 2),
            facts.At(middle, -SheetHeight / 2), head.At(0, edge + HeadHeight / 2));
        Show(null);
    }

    public Label Title { get; } = Layout.Title("");

    /// <summary>How many there are, and how many there can be.</summary>
    public Label Count { get; } = Text("", Theme.Text.Tab);
    public DropDown Orders { get; }
    public LongList List { get; }
    public VL2ButtonDirection CloseSign { get; } = QuietButton("close");

    /// <summary>What her notes are worth here, and below it whatever else a screen has to say of her.</summary>
    public StarStatComponent Notes { get; }
    public Column Extra { get; } = Column(Theme.ListGap);
    public VL2ButtonDirection Confirm { get; }

    void Turn()
    {
        Direction = Direction == SortOrder.OrderType.DESC ? SortOrder.OrderType.ASC : SortOrder.OrderType.DESC;
        OrderChanged.Run(this);
    }

    static Row HeadPill(Widget what) => new Row { Height = Theme.Marks.PillSize.Height }.Padded(Theme.Marks.PillSize.Right, 0).On(new(0, 0, Theme.Box, Shape.Round)).With(what);
}
