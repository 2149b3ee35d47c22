using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;
using static Velmora.ReuseCharacterSlot.SlotState;

namespace Velmora;

/// <summary>
/// Lists all stars, with one tab for each type of star. Stars whom the player has never had appear as outlines.
/// </summary>
public sealed class CharacterCollectionSceneView : Widget
{
    const float HeaderHeight = 74;
    const float Padding = 30;
    const float CellGap = 36;

    // Few stars are of the same type, so one large line shows them all.
    const int Columns = 4;
    const float CardScale = 2.2f;

    static readonly (PropertyType Property, string Name)[] types =
    [
        (PropertyType.Tap, "TAP"),
        (PropertyType.Long, "LONG"),
        (PropertyType.Slide, "SLIDE"),
        (PropertyType.Flick, "FLICK"),
        (PropertyType.Balance, "BALANCE"),
        (PropertyType.Health, "HP"),
        (PropertyType.Support, "SUPPORT"),
    ];

    readonly TabBar tabs = new([.. types.Select(static type => (type.Property.GetIcon(), type.Property.GetColor()))]);
    readonly Label tabName = Text("", Theme.FontSizes.Title * 0.8f);
    readonly IconLabel collected = new(
        Theme.BadgeStyles.PillSize,
        Theme.BoxColor,
        RoundIcon("star", Theme.Pink),
        Text("", Theme.FontSizes.Tab)
    );
    readonly VL2ButtonDirection switchButton = SubtleButton("tune");
    readonly VirtualList list;
    readonly Column emptyMessage = EmptyListMessage("star", "COLLECTION_NO_STARS");
    Dictionary<PropertyType, List<ReuseCharacterSlotData>> stars = [];
    bool showsCards = true;

    public CharacterCollectionSceneView(float width, float height, Action<ReuseCharacterSlotData> clicked)
    {
        SetSize(width, height);
        list = new(
            width - 2 * Padding,
            height - HeaderHeight - Theme.ListGap,
            Theme.Lists.StarHeight * CardScale,
            CreateSlot,
            Columns,
            CellGap
        );
        tabs.Changed.Add(ShowTab);
        switchButton.WithSound(eSoundList.SFX_Com_Btn).OnClick(ToggleThumbnails);
        this.With(
            new Shape(width, height, Theme.Lists.ListRow.Fill, Theme.Popups.Radius)
            {
                Shadows = [Theme.Popups.SheetShadow],
            },
            list.At(0, -HeaderHeight / 2),
            emptyMessage,
            Row(0, Row(Theme.Gap, tabs, tabName), Row(Theme.ListGap, collected, switchButton))
                .Spread(width - 2 * Padding)
                .Sized(width - 2 * Padding, HeaderHeight)
                .At(0, (height - HeaderHeight) / 2 - Theme.ListGap)
        );

        ReuseCharacterSlot CreateSlot()
        {
            var slot = ReuseCharacterSlot.CreateInstance(ReuseCharacterSlot.SlotType.CharacterCollection, CardScale);
            slot.SetClickAction(
                (_, data) =>
                {
                    if (data != null)
                        clicked(data);
                }
            );
            return slot;
        }
    }

    public void Show(IReadOnlyList<ReuseCharacterSlotData> all)
    {
        collected.Text = $"{all.Count(static star => star.SlotState == Normal):N0}/{all.Count:N0}";
        stars = types.ToDictionary(
            static type => type.Property,
            type => Sort(all.Where(star => star.CharacterData!.CharacterBase!.Property == type.Property), type.Property)
        );
        ShowTab();
    }

    /// <summary>Sorts stars by grade, the highest first. Supporters are grouped by their type before that.</summary>
    static List<ReuseCharacterSlotData> Sort(IEnumerable<ReuseCharacterSlotData> unsorted, PropertyType property) =>
        [
            .. unsorted
                .OrderByDescending(star => property == PropertyType.Support ? (int)GetBase(star).Type : 0)
                .ThenByDescending(static star => GetBase(star).DefaultGrade)
                .ThenBy(static star => Math.Min((int)GetBase(star).Element, (int)ElementType.EL_SUPPORT))
                .ThenBy(static star => GetBase(star).Id),
        ];

    static NewCharacterBase GetBase(ReuseCharacterSlotData star) => star.CharacterData!.CharacterBase!;

    void ShowTab()
    {
        if (stars.Count == 0)
            return;
        var (property, name) = types[tabs.SelectedIndex];
        tabName.Text = name.UiLocalize();
        list.Show(stars[property]);
        emptyMessage.Object.Active = stars[property].Count == 0;
    }

    /// <summary>Switches all stars between cards and small figures.</summary>
    void ToggleThumbnails()
    {
        showsCards = !showsCards;
        switchButton.IconColor = showsCards ? null : Theme.Pink;
        foreach (var star in stars.Values.SelectMany(static group => group))
            star.SlotState = (star.SlotState, showsCards) switch
            {
                (Normal or DotNormal, true) => Normal,
                (Normal or DotNormal, false) => DotNormal,
                (_, true) => None,
                (_, false) => DotNone,
            };
        list.Update();
    }
}

/// <summary>A list of groups or of their stories. Shows a message while it is empty.</summary>
public sealed class CharacterCollectionSceneGroupView : Widget
{
    /// <summary>The scale of a single cell. It enlarges pixel art without distortion.</summary>
    const float SingleCellScale = 4 / 3f;

    readonly float cellHeight;
    readonly int columns;
    readonly VirtualList list;
    readonly Label emptyLabel;

    public CharacterCollectionSceneGroupView(
        float width,
        float height,
        float cellHeight,
        int columns,
        string emptyMessageKey,
        Func<UIReuseScrollViewCell> createCell
    )
    {
        this.cellHeight = cellHeight;
        this.columns = columns;
        SetSize(width, height);
        // The gaps beside the outer cells and the scroll bar are in the margins of the screen.
        list = new(width + Theme.Gap + VirtualList.BarSpace, height, cellHeight, createCell, columns, Theme.Gap);
        emptyLabel = Text(emptyMessageKey.UiLocalize(), Theme.FontSizes.Title * 0.8f, SKColors.White);
        this.With(list.At(VirtualList.BarSpace / 2, 0), emptyLabel);
    }

    public void Show(IEnumerable<IReuseCellData> items)
    {
        IReuseCellData[] cells = [.. items];
        list.Update(cells);
        PlaceList(cells.Length);
        emptyLabel.Object.Active = cells.Length == 0;
    }

    /// <summary>Updates the visible cells after their items have changed.</summary>
    public void Update() => list.Update();

    /// <summary>
    /// Places a few cells in the middle. If the list has enough space, a single one is larger than usual.
    /// </summary>
    void PlaceList(int cellCount)
    {
        int emptyColumns = Math.Max(0, columns - cellCount);
        float emptyWidth = emptyColumns * (Width + Theme.Gap) / columns;
        bool isSpacious = cellCount <= columns && cellHeight * SingleCellScale < Height;
        float emptyHeight = isSpacious ? Height - cellHeight - Theme.Gap : 0;
        float scale = isSpacious && cellCount == 1 ? SingleCellScale : 1;
        list.Object.Scale = new(scale);
        list.At(scale * (VirtualList.BarSpace + emptyWidth) / 2, -scale * emptyHeight / 2);
    }
}
