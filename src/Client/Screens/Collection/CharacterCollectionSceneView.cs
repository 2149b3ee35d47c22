using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// All stars that there are, by the notes that they are good at. Whoever was never met is an outline.
/// </summary>
public sealed class CharacterCollectionSceneView : Widget
{
    const float HeadHeight = 74;
    const float Side = 30;
    const float CellGap = 18;
    const int Columns = 9;

    static readonly (PropertyType Notes, string Name)[] kinds =
    [
        (PropertyType.Tap, "TAP"),
        (PropertyType.Long, "LONG"),
        (PropertyType.Slide, "SLIDE"),
        (PropertyType.Flick, "FLICK"),
        (PropertyType.Balance, "BALANCE"),
        (PropertyType.Health, "HP"),
        (PropertyType.Support, "SUPPORT"),
    ];

    readonly TabBar tabs = new([.. kinds.Select(static kind => (kind.Notes.Icon(), kind.Notes.Color()))]);
    readonly Label tabName = Text("", Theme.Text.Title * 0.8f);
    readonly Mark collected = new(Theme.Marks.PillSize, Theme.Box, Dot("star", Theme.Pink), Text("", Theme.Text.Tab));
    readonly VL2ButtonDirection switchButton = QuietButton("tune");
    readonly LongList list;
    readonly Column nobody = Nothing("star", "COLLECTION_NO_STARS");
    Dictionary<PropertyType, List<ReuseCharacterSlotData>> stars = [];
    bool isThumbnail = true;

    public CharacterCollectionSceneView(float width, float height, Action<ReuseCharacterSlotData> touched)
    {
        SetSize(width, height);
        list = new(
            width - 2 * Side,
            height - HeadHeight - Theme.ListGap,
            Theme.Lists.StarHeight,
            () =>
            {
                var slot = ReuseCharacterSlot.CreateInstance(ReuseCharacterSlot.SlotType.CharacterCollection);
                slot.SetClickAction(
                    (_, data) =>
                    {
                        if (data != null)
                            touched(data);
                    }
                );
                return slot;
            },
            Columns,
            CellGap
        );
        tabs.Changed.Add(ShowTab);
        switchButton.Sounding(eSoundList.SFX_Com_Btn).Then(Switch);
        this.With(
            new Shape(width, height, Theme.Lists.Line.Fill, Theme.Popups.Radius)
            {
                Shadows = [Theme.Popups.SheetShadow],
            },
            list.At(0, -HeadHeight / 2),
            nobody,
            Row(0, Row(Theme.Gap, tabs, tabName), Row(Theme.ListGap, collected, switchButton))
                .Spread(width - 2 * Side)
                .Sized(width - 2 * Side, HeadHeight)
                .At(0, (height - HeadHeight) / 2 - Theme.ListGap)
        );
    }

    public void Show(IReadOnlyList<ReuseCharacterSlotData> all)
    {
        collected.Text =
            $"{all.Count(static star => star.SlotState == ReuseCharacterSlot.SlotState.Normal):N0}/{all.Count:N0}";
        stars = kinds.ToDictionary(
            static kind => kind.Notes,
            kind => InOrder(all.Where(star => star.CharacterData!.CharacterBase!.Property == kind.Notes), kind.Notes)
        );
        ShowTab();
    }

    /// <summary>The best come first. Helpers stand by what they are for.</summary>
    static List<ReuseCharacterSlotData> InOrder(IEnumerable<ReuseCharacterSlotData> stars, PropertyType notes) =>
        [
            .. stars
                .OrderByDescending(star => notes == PropertyType.Support ? (int)RowOf(star).Type : 0)
                .ThenByDescending(static star => RowOf(star).DefaultGrade)
                .ThenBy(static star => Math.Min((int)RowOf(star).Element, (int)ElementType.EL_SUPPORT))
                .ThenBy(static star => RowOf(star).Id),
        ];

    static NewCharacterBase RowOf(ReuseCharacterSlotData star) => star.CharacterData!.CharacterBase!;

    void ShowTab()
    {
        if (stars.Count == 0)
            return;
        var (notes, name) = kinds[tabs.Chosen];
        tabName.Text = name.UiLocalize();
        list.Show(stars[notes]);
        nobody.Object.Active = stars[notes].Count == 0;
    }

    /// <summary>Turns all cards into small figures, and back.</summary>
    void Switch()
    {
        isThumbnail = !isThumbnail;
        switchButton.IconColor = isThumbnail ? null : Theme.Pink;
        foreach (var star in stars.Values.SelectMany(static kind => kind))
            star.SlotState = star.SlotState
                is ReuseCharacterSlot.SlotState.Normal
                    or ReuseCharacterSlot.SlotState.DotNormal
                ? isThumbnail
                    ? ReuseCharacterSlot.SlotState.Normal
                    : ReuseCharacterSlot.SlotState.DotNormal
                : isThumbnail
                    ? ReuseCharacterSlot.SlotState.None
                    : ReuseCharacterSlot.SlotState.DotNone;
        list.Update();
    }
}

/// <summary>A list of groups, or of what they made; while there is none, it says so.</summary>
public sealed class CharacterCollectionSceneGroupView : Widget
{
    readonly LongList list;
    readonly Label nothing;

    public CharacterCollectionSceneGroupView(
        float width,
        float height,
        float cellHeight,
        int columns,
        string emptyNotice,
        Func<UIReuseScrollViewCell> cell
    )
    {
        SetSize(width, height);
        list = new(width, height, cellHeight, cell, columns, Theme.Gap);
        nothing = Text(emptyNotice.UiLocalize(), Theme.Text.Title * 0.8f, SkiaSharp.SKColors.White);
        this.With(list, nothing);
    }

    public void Show(IEnumerable<IReuseCellData> items)
    {
        IReuseCellData[] shown = [.. items];
        list.Update(shown);
        nothing.Object.Active = shown.Length == 0;
    }

    /// <summary>Draws what is there anew.</summary>
    public void Update() => list.Update();
}
