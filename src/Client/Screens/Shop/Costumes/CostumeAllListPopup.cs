using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>All costumes that there are, the player's own ones first.</summary>
[LoadingBlockDefinition(typeof(CostumeAllListPopupLoadingBlock))]
public sealed class CostumeAllListPopup : DataPopup
{
    const float Width = 1680;
    const float Height = 960;
    const float Inner = Width - 2 * Theme.Popups.SheetSide;
    const float ListHeight = Height - Theme.Popups.SheetTop - Theme.Popups.SheetSide;
    const int Columns = 5;

    LongList list = null!;

    protected override void Build()
    {
        list = new(Inner, ListHeight, CostumeAllListSlot.Height, CreateSlot, Columns);
        var sheet = PopupSheet(Width, Height, Title("COSTUME_LIST".UiLocalize()), list).Topped(Disc("dress"));
        CloseButton(sheet).Then(Close);
        Dress(sheet.At(0, -20));
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        var (tables, player) = (InitData!.Tables, InitData.Player);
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

    CostumeAllListSlot CreateSlot()
    {
        var slot = new CostumeAllListSlot();
        slot.SetClickAction((_, data) => OnClickSlot(data));
        return slot;
    }

    /// <summary>What is bought there stays at its place until the list opens again.</summary>
    void OnClickSlot(CostumeAllListData? data)
    {
        if (data == null)
            return;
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

public sealed class CostumeAllListData(CostumeBase costume, Func<int, bool> haveCostumeId) : IReuseCellData
{
    public int Index { get; set; }
    public CostumeBase CostumeBase => costume;
    public bool Own => haveCostumeId(costume.CostumeId);
}

/// <summary>The star in one of her costumes; as a shade while the player doesn't have it.</summary>
public sealed class CostumeAllListSlot : SceneHostReuseSlot<CostumeAllListData, CostumeAllListSlot>
{
    public const float Height = 620;

    const float Width = 290;
    const float FigureWidth = 232;
    const float FigureTop = 12;
    const float FootHeight = 72;
    const float MarkSize = 52;
    const float MarkIcon = 30;

    readonly FigurePlate figure = new(Width, Height - FootHeight, SKColors.White, FigureWidth, FigureTop, Corners.Top);
    readonly Label name = new()
    {
        Size = Theme.Text.Small,
        Color = Theme.Ink,
        MaxWidth = Width - 2 * Theme.ListGap,
    };
    readonly Icon sign = new("", MarkIcon);
    readonly Shape mark;

    public CostumeAllListSlot()
    {
        mark = new Shape(MarkSize, MarkSize, SKColors.White, Shape.Round) { Shadows = [Theme.Stars.MarkShadow] }.With(
            sign
        );
        Object.With(
            new Shape(Width, Height, Theme.Box, Theme.Popups.SheetRadius)
                .With(
                    figure.Before(mark.At(Width / 2 - 44, (Height - FootHeight) / 2 - 44)).At(0, FootHeight / 2),
                    name.At(0, (FootHeight - Height) / 2)
                )
                .Then(OnClick)
        );
    }

    public override void OnSetData(CostumeAllListData? data)
    {
        if (
            data == null
            || VL2Util.Tables.CharacterManager.GetCharacterBase(data.CostumeBase.CharacterId) is not { } star
        )
            return;
        bool own = data.Own;
        name.Text = data.CostumeBase.UI.Name;
        figure.Fill = own ? star.Element.Color() : Theme.LightNight;
        figure.IsAway = !own;
        figure.Show(data.CostumeBase);
        (sign.Name, mark.Fill) = own ? ("check", (Gradient)Theme.Good) : ("lock", Theme.Lists.LockedLine.Fill);
    }
}
