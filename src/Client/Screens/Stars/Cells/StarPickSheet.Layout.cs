/*
 * Lays out a sheet with a list of stars on the left, the picked star on the right and a head
 * across the top. The constructor creates and places everything, then calls Show(null) to begin
 * without a star. Later calls to Show only fill and toggle these widgets. Positions are measured
 * from the center of the sheet with y pointing up, so most offsets are half differences of two
 * sizes. Screens reach the head through the forwarding properties and add their own content to
 * Extra.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StarPickSheet
{
    const float SheetWidth = 1680;
    const float SheetHeight = 960;
    const float HeadHeight = StarSheetHead.HeadHeight;
    const float PickWidth = 408;
    const float BodyHeight = SheetHeight - HeadHeight;
    const float ListLeft = 40;
    const float ListTop = 4;
    /// <summary>
    /// The list ends at 40 + 1216 = 1256 and the panel of the picked star begins at 1680 - 408 =
    /// 1272, which leaves 16 between them. A change to one of these widths has to keep that sum
    /// within the sheet.
    /// </summary>
    const float ListWidth = 1216;
    const float Columns = 6;
    const float CellGap = 24;
    const float FactsPadding = 32;
    const float FactsRadius = 40;
    /// <summary>
    /// Width at which the whole figure would be drawn. The panel shows 408 / 444, about 0.92 of it,
    /// cut equally on both sides. At 444 the whole figure would be 444 * 1278 / 568 = 999 high, so
    /// a height of 560 shows the upper 0.56.
    /// </summary>
    const float FigureWidth = 444;
    const float FigureTop = 20;
    const float FigureHeight = 560;
    const float NotesHeight = 64;

    /// <summary>Of a whole figure, what stands beside the list.</summary>
    static readonly SKRect upperHalf = SKRect.Create(
        (1 - PickWidth / FigureWidth) / 2,
        0,
        PickWidth / FigureWidth,
        FigureHeight / (FigureWidth * 1278 / 568)
    );

    readonly StarSheetHead head;
    readonly Label name = Text("", 40);
    readonly Label level = Text("", Theme.Text.Input);
    readonly StarElementComponent element = new();
    readonly GradeMark grade = new(30);
    readonly Shape light;
    readonly Image figure = new()
    {
        Width = PickWidth,
        Height = FigureHeight,
        Part = upperHalf,
    };
    /// <summary>
    /// Show sets the figure's alpha to 0 and starts this tween only once the picture has arrived
    /// and no later call to Show has been made.
    /// </summary>
    readonly AlphaTween fade;
    readonly Column facts;
    readonly Label nobody;

    /// <param name="type">For what the stars are listed.</param>
    /// <param name="orders">Their names; with one there is nothing to choose.</param>
    public StarPickSheet(ReuseCharacterSlot.SlotType type, Action<ReuseCharacterSlot> prepare, params string[] orders)
    {
        SetSize(SheetWidth, SheetHeight);
        // Has to come before the next line, because Title reads from the head.
        head = new(SheetWidth, orders);
        Title.MaxWidth = 760;
        List = new(
            ListWidth,
            BodyHeight - ListTop,
            Theme.Lists.StarHeight,
            () =>
            {
                // Runs once for each cell that the list creates, not for each star. What prepare
                // attaches therefore has to look up the cell's current data.
                var slot = ReuseCharacterSlot.CreateInstance(type);
                prepare(slot);
                return slot;
            },
            (int)Columns,
            CellGap
        );

        // Height of the lower edge of the head above the center of the sheet.
        float edge = SheetHeight / 2 - HeadHeight;
        light = new(PickWidth, BodyHeight, Theme.Elements.None, Theme.Popups.SheetRadius)
        {
            Rounded = Corners.BottomRight,
        };
        fade = figure.Object.Add<AlphaTween>();
        (fade.Seconds, fade.From, fade.To) = (0.1, 0, 1);
        nobody = Text("STARLIST_NOBODY".UiLocalize(), Theme.Text.Input, SKColors.White);
        (nobody.Width, nobody.Overflow) = (PickWidth - 2 * FactsPadding, Overflow.GrowDown);

        float inner = PickWidth - 2 * FactsPadding;
        Notes = new(inner, NotesHeight);
        Confirm = Button("STARLIST_CHOOSE".UiLocalize(), Look.Go, inner);
        // The pivot is at the bottom and the column is placed on the sheet's lower edge, so it
        // grows upwards over the figure when a screen fills Extra.
        facts = new Column
        {
            Gap = 16,
            Width = PickWidth,
            Pivot = Pivot.Bottom,
        }
            .Padded(FactsPadding, 26, FactsPadding, FactsPadding)
            .On(new Shape(0, 0, SKColors.White, FactsRadius) { Rounded = Corners.Top | Corners.BottomRight })
            .With(Row(0, name, element).Spread(inner), Row(0, grade, level).Spread(inner), Notes, Extra, Confirm);
        // Leaves 130 of the row for the element sign, so a long name can't push it out: 408 - 2 *
        // 32 - 130 = 214.
        name.MaxWidth = inner - 130;

        light.Object.Add<Trigger>().Clicked.Add(() => FigureTouched.Run(this));

        float middle = (SheetWidth - PickWidth) / 2;
        this.With(
            new Shape(SheetWidth, SheetHeight, Theme.Lists.Line.Fill, Theme.Popups.SheetRadius)
            {
                Shadows = [Theme.Popups.SheetShadow],
            },
            List.At(ListLeft + ListWidth / 2 - SheetWidth / 2, -HeadHeight / 2 - ListTop / 2),
            light
                .Lit(0.3f)
                .With(figure.At(0, (BodyHeight - FigureHeight) / 2 - FigureTop), nobody)
                .At(middle, -HeadHeight / 2),
            facts.At(middle, -SheetHeight / 2),
            head.At(0, edge + HeadHeight / 2)
        );
        // Must stay last, because it uses the figure, the hint and the facts created above.
        Show(null);
    }

    public Label Title => head.Title;
    public Label Count => head.Count;
    public DropDown Orders => head.Orders;
    public VL2ButtonDirection CloseSign => head.CloseSign;
    public SortOrder.OrderType Direction => head.Direction;

    /// <summary>The player wants another order or direction.</summary>
    public HandlerList OrderChanged => head.OrderChanged;

    public LongList List { get; }

    /// <summary>What her notes are worth here, and below it whatever else a screen has to say of her.</summary>
    public StarStatComponent Notes { get; }
    public Column Extra { get; } = Column(Theme.ListGap);
    public VL2ButtonDirection Confirm { get; }
}
