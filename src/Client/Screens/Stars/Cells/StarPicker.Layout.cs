/*
 * Builds the sheet on which a star is selected: header, scrolling grid of cells, and a details
 * panel with the star's image. The constructor creates the widgets in order of dependency,
 * arranges them around the center of the sheet, and ends with Show(null), which leaves only the
 * hint in the panel. After that, ShowList and Select work on the list, while Show fills the panel,
 * so a screen has to call both to keep them in step. The header's parts are exposed through
 * properties that forward to it.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StarPicker
{
    const float SheetWidth = 1680;
    const float SheetHeight = 960;
    const float HeaderHeight = StarListHeader.HeaderHeight;
    const float DetailsWidth = 408;
    /// <summary>
    /// 960 - 112 = 848. The list and the details panel share this height.
    /// </summary>
    const float BodyHeight = SheetHeight - HeaderHeight;
    const float ListLeft = 40;
    const float ListTop = 4;
    const float ListWidth = 1216;
    const int Columns = 6;
    /// <summary>
    /// Used as the spacing of the grid. The list receives it together with the number of columns
    /// and the height of a card.
    /// </summary>
    const float CellGap = 24;
    const float DetailsPadding = 32;
    const float DetailsRadius = 40;
    /// <summary>
    /// The image is wider than the panel's 408, so (1 - 408 / 444) / 2, about 4 percent, is cut off
    /// on each side. The visible height follows from the proportions of a portrait, so this width
    /// can change without distorting the image.
    /// </summary>
    const float FigureWidth = 444;
    const float FigureTop = 20;
    const float FigureHeight = 560;
    const float NotesHeight = 64;

    /// <summary>The part of a full-body image that is visible next to the list.</summary>
    static readonly SKRect visibleArea = SKRect.Create(
        (1 - DetailsWidth / FigureWidth) / 2,
        0,
        DetailsWidth / FigureWidth,
        FigureHeight / (FigureWidth * StarPortrait.HeightToWidth)
    );

    readonly StarListHeader header;
    readonly Label name = Text("", 40);
    readonly Label level = Text("", Theme.FontSizes.Input);
    readonly StarElementComponent element = new();
    readonly GradeStars grade = new(30);
    /// <summary>
    /// Backdrop of the image. Show gives it the color of the star's element.
    /// </summary>
    readonly Shape light;
    readonly Image figure = new()
    {
        Width = DetailsWidth,
        Height = FigureHeight,
        SourceRect = visibleArea,
    };
    /// <summary>
    /// Hides the loading of an image: Show makes the figure transparent at once, and the callback
    /// of the latest request plays the fade.
    /// </summary>
    readonly AlphaTween fade;
    readonly Column details;
    readonly Label emptyText;

    /// <param name="type">The kind of list.</param>
    /// <param name="prepare">Called with each new cell of the list, for example to set its actions.</param>
    /// <param name="orders">Names of the sort orders. If there is only one, the drop-down list is hidden.</param>
    public StarPicker(ReuseCharacterSlot.SlotType type, Action<ReuseCharacterSlot> prepare, params string[] orders)
    {
        SetSize(SheetWidth, SheetHeight);
        // The properties below forward to the header, so it must be assigned before Title is used.
        header = new(SheetWidth, orders);
        Title.MaxWidth = 760;
        List = new(ListWidth, BodyHeight - ListTop, Theme.Lists.StarHeight, CreateSlot, Columns, CellGap);

        // Upper edge of the body, seen from the center of the sheet: 960 / 2 - 112 = 368. The
        // header is centered half its height above it, at 368 + 56 = 424.
        float listTop = SheetHeight / 2 - HeaderHeight;
        light = new(DetailsWidth, BodyHeight, Theme.Elements.None, Theme.Popups.SheetRadius)
        {
            RoundedCorners = Corners.BottomRight,
        };
        fade = figure.Object.Add<AlphaTween>();
        fade.Seconds = 0.1;
        fade.From = 0;
        fade.To = 1;
        emptyText = Text("STARLIST_NOBODY".UiLocalize(), Theme.FontSizes.Input);
        emptyText.Width = DetailsWidth - 2 * DetailsPadding;
        emptyText.Overflow = Overflow.GrowVertically;

        // 408 - 2 * 32 = 344, the width shared by the rows, the note value and the button.
        float innerWidth = DetailsWidth - 2 * DetailsPadding;
        Notes = new(innerWidth, NotesHeight);
        Confirm = Button("STARLIST_CHOOSE".UiLocalize(), ButtonStyles.Primary, innerWidth);
        // Notes, Extra and Confirm are children of this column, so hiding it in Show hides them
        // too. Its bottom pivot keeps the button in place when Extra grows.
        details = new Column
        {
            Gap = 16,
            Width = DetailsWidth,
            Pivot = Pivot.Bottom,
        }
            .Padded(DetailsPadding, 26, DetailsPadding, DetailsPadding)
            .WithBackground(
                new Shape(0, 0, SKColors.White, DetailsRadius) { RoundedCorners = Corners.Top | Corners.BottomRight }
            )
            .With(
                Row(0, name, element).Spread(innerWidth),
                Row(0, grade, level).Spread(innerWidth),
                Notes,
                Extra,
                Confirm
            );
        name.MaxWidth = innerWidth - 130;

        // The trigger belongs to the backdrop rather than the image, so the area around the figure
        // reacts as well.
        light.Object.Add<Trigger>().Clicked.Add(() => FigureClicked.Run(this));

        // Center of the panel: (1680 - 408) / 2 = 636, which puts its right edge at 636 + 204 =
        // 840, the edge of the sheet.
        float detailsX = (SheetWidth - DetailsWidth) / 2;
        this.With(
            new Shape(SheetWidth, SheetHeight, Theme.Lists.ListRow.Fill, Theme.Popups.SheetRadius)
            {
                Shadows = [Theme.Popups.SheetShadow],
            },
            List.At(ListLeft + ListWidth / 2 - SheetWidth / 2, -HeaderHeight / 2 - ListTop / 2),
            light
                .WithGlow(0.3f)
                .With(figure.At(0, (BodyHeight - FigureHeight) / 2 - FigureTop), emptyText)
                .At(detailsX, -HeaderHeight / 2),
            details.At(detailsX, -SheetHeight / 2),
            header.At(0, listTop + HeaderHeight / 2)
        );
        Show(null);

        ReuseCharacterSlot CreateSlot()
        {
            // The type is fixed when the cell is created, so a sheet can't change its kind of list
            // later.
            var slot = ReuseCharacterSlot.CreateInstance(type);
            prepare(slot);
            return slot;
        }
    }

    public Label Title => header.Title;
    public Label Count => header.Count;
    public DropDown SortDropDown => header.SortDropDown;
    public VL2ButtonDirection CloseButton => header.CloseButton;
    public SortOrder.OrderType Direction => header.Direction;

    /// <summary>Raised when the player has changed the sort order or its direction.</summary>
    public HandlerList SortChanged => header.SortChanged;

    /// <summary>
    /// Select refreshes cells by the Index of their data, whereas ShowList centers by position in
    /// the list it is given. The two must agree, or the wrong cells are redrawn.
    /// </summary>
    public VirtualList List { get; }

    /// <summary>Note value of the selected star.</summary>
    public StarStatComponent Notes { get; }

    /// <summary>Further information about the selected star, which the screen adds.</summary>
    public Column Extra { get; } = Column(Theme.ListGap);
    /// <summary>
    /// No action is attached here. The screen adds its own and reads Selected, which is null until
    /// a star is chosen.
    /// </summary>
    public VL2ButtonDirection Confirm { get; }
}
