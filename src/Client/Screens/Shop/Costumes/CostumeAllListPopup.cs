/*
 * Fills a scrolling grid with the costumes from the game tables and opens a detail popup for the
 * one that is clicked. Build creates the list once with a factory for its cells; OnOpen then
 * collects, sorts and shows the data. Cells are reused for different costumes, so
 * CostumeAllListSlot.OnSetData sets the whole look again each time. Ownership is not stored but
 * looked up through CostumeAllListData.Own, which lets list.Update reflect a purchase without new
 * data.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows all costumes of the game, starting with those that the player owns.</summary>
[LoadingBlockDefinition(typeof(CostumeAllListPopupLoadingBlock))]
public sealed class CostumeAllListPopup : DataPopup
{
    const float Width = 1680;
    const float Height = 960;
    const float InnerWidth = Width - 2 * Theme.Popups.SheetPaddingSide;
    /// <summary>
    /// The side padding also serves as the space below the list.
    /// </summary>
    const float ListHeight = Height - Theme.Popups.SheetPaddingTop - Theme.Popups.SheetPaddingSide;
    const int Columns = 6;

    VirtualList list = null!;

    protected override void Build()
    {
        list = new(InnerWidth, ListHeight, CostumeAllListSlot.Height, CreateSlot, Columns);
        var sheet = PopupSheet(Width, Height, Title("COSTUME_LIST".UiLocalize()), list)
            .WithPopupIcon(PopupIcon("dress"));
        CloseButton(sheet).OnClick(Close);
        SetContent(sheet.At(0, -20));
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        var tables = InitData!.Tables;
        var player = InitData.Player;
        // Leaves out costumes whose character is not in the tables. OnSetData could not draw them
        // and would return early, leaving the cell as it was.
        List<CostumeAllListData> costumes =
        [
            .. tables
                .CostumeManager.GetAllCostumeBase()
                .Where(costume => tables.CharacterManager.GetCharacterBase(costume.CharacterId) != null)
                .Select(costume => new CostumeAllListData(
                    costume,
                    player.CharacterCollectionManager.HaveCharacterCostume
                )),
        ];
        // Sorts in place, so this has to come before list.Show. The comparison gets ownership and
        // ID through these two delegates.
        new SortCostumeAllListData<CostumeAllListData>
        {
            GetHas = static data => data.Own,
            GetId = static data => data.CostumeBase.CostumeId,
        }
            .CreateComparisonOrderByHas()
            .Sort(costumes);
        list.Show(costumes);
    }

    protected override void OnClose() { }

    /// <summary>
    /// The click action is set once per cell and receives the data at the time of the click, so a
    /// reused cell opens the costume it shows now.
    /// </summary>
    CostumeAllListSlot CreateSlot()
    {
        var slot = new CostumeAllListSlot();
        slot.SetClickAction((_, data) => OnClickSlot(data));
        return slot;
    }

    /// <summary>
    /// Shows the costume in a popup that also sells it. A costume that was bought there keeps its position in the list
    /// until the list is opened again.
    /// </summary>
    void OnClickSlot(CostumeAllListData? data)
    {
        if (data == null)
            return;
        // After a purchase, list.Update refreshes the cells, which read Own again. It does not
        // repeat the sorting in OnOpen.
        NestedTrack.Show<CostumeShopDetailPopup>(
            new CostumeShopDetailPopupParam
            {
                TargetCharacterId = data.CostumeBase.CharacterId,
                TargetCostumeId = data.CostumeBase.CostumeId,
                BuyCallback = list.Update,
            }
        );
    }
}

public sealed class CostumeAllListPopupParam : PopupParam;

public sealed class CostumeAllListPopupInitData : PopupInitData;

public sealed class CostumeAllListPopupLoadingBlock : PopupLoadingBlock<CostumeAllListPopupInitData>;

/// <summary>A costume, and whether the player owns it.</summary>
public sealed class CostumeAllListData(CostumeBase costume, Func<int, bool> haveCostumeId) : IReuseCellData
{
    public int Index { get; set; }
    public CostumeBase CostumeBase => costume;
    /// <summary>
    /// Asks the player's collection on each read, so the answer can change during the life of this
    /// object. OnSetData therefore reads it once and uses that value for the whole cell.
    /// </summary>
    public bool Own => haveCostumeId(costume.CostumeId);
}

/// <summary>
/// A cell that shows a star in one of her costumes. The figure is dark if the player doesn't own the costume.
/// </summary>
public sealed class CostumeAllListSlot : SceneHostReuseSlot<CostumeAllListData, CostumeAllListSlot>
{
    /// <summary>
    /// Public because the popup passes it to the list as the height of its cells.
    /// </summary>
    public const float Height = 744;

    const float Width = 244;
    const float FigureWidth = 272;
    const float FigureTop = 32;
    const float FooterHeight = 72;
    const float BadgeSize = 52;
    const float BadgeIconSize = 30;

    readonly StarPortrait figure = new(
        Width,
        Height - FooterHeight,
        SKColors.White,
        FigureWidth,
        FigureTop,
        Corners.Top
    );
    readonly Label name = new()
    {
        Size = Theme.FontSizes.Small,
        Color = Theme.TextColor,
        MaxWidth = Width - 2 * Theme.ListGap,
    };
    readonly Icon badgeIcon = new("", BadgeIconSize);
    readonly Shape badge;

    public CostumeAllListSlot()
    {
        badge = new Shape(BadgeSize, BadgeSize, SKColors.White, Shape.Round)
        {
            Shadows = [Theme.Stars.MarkShadow],
        }.With(badgeIcon);
        // Positions are offsets from the centre of the parent, with y pointing up. The figure is
        // 744 - 72 = 672 high and moves up by 36, which leaves the lowest 72 for the name, centred
        // at (72 - 744) / 2 = -336. The badge's centre lies 44 inside the figure's top right
        // corner.
        Object.With(
            new Shape(Width, Height, Theme.BoxColor, Theme.Popups.SheetRadius)
                .With(
                    figure
                        .WithForeground(badge.At(Width / 2 - 44, (Height - FooterHeight) / 2 - 44))
                        .At(0, FooterHeight / 2),
                    name.At(0, (FooterHeight - Height) / 2)
                )
                .OnClick(OnClick)
        );
    }

    /// <summary>
    /// Each property that depends on ownership is set in both cases, since the cell may have shown
    /// a costume of the other kind before.
    /// </summary>
    public override void OnSetData(CostumeAllListData? data)
    {
        if (
            data == null
            || VL2Util.Tables.CharacterManager.GetCharacterBase(data.CostumeBase.CharacterId) is not { } star
        )
            return;
        bool isOwned = data.Own;
        name.Text = data.CostumeBase.UI.Name;
        figure.Fill = isOwned ? star.Element.GetColor() : Theme.LightNight;
        figure.IsUnavailable = !isOwned;
        figure.Show(data.CostumeBase);
        badgeIcon.Name = isOwned ? "check" : "lock";
        badge.Fill = isOwned ? Theme.SuccessColor : Theme.Lists.LockedListRow.Fill;
    }
}
