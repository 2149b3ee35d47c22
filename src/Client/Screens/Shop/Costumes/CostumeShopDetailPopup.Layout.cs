using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class CostumeShopDetailPopup
{
    const float Width = 1680;
    const float Height = 944;
    const float RightWidth = Width - CostumePreview.PreviewWidth;
    const float SideMargin = 44;
    const float InnerWidth = RightWidth - 2 * SideMargin;
    const float GridHeight = 660;

    readonly CostumePreview costumePreview = new(Height);
    readonly Label title = Title("");
    readonly Label subtitle = SmallText("");
    readonly Grid costumes = new() { CellsPerLine = 3, Gap = 20 };
    readonly CostumeSkillFrame skill = new(InnerWidth);

    /// <summary>Replaces the list and the skill if the popup only shows one costume.</summary>
    readonly CostumeDetails details = new(InnerWidth);
    readonly Widget list = new();

    protected override void Build()
    {
        var view = new ScrollView
        {
            Size = new(RightWidth, GridHeight),
            Axes = Axes.Y,
            Start = Pivot.TopLeft,
        }.With(costumes.Padded(SideMargin, Theme.Cards.OutlineWidth));
        var sheet = new Widget()
            .Sized(Width, Height)
            .With(
                new Shape(Width, Height, SKColors.White, Theme.Popups.SheetRadius)
                {
                    Shadows = [Theme.Popups.SheetShadow],
                },
                costumePreview.At((CostumePreview.PreviewWidth - Width) / 2, 0),
                Column(4, title, subtitle)
                    .AlignStart()
                    .AnchoredInParent(left: CostumePreview.PreviewWidth + SideMargin, top: 30),
                list.Sized(RightWidth, GridHeight).With(view).AnchoredInParent(right: 0, top: 134),
                details.AnchoredInParent(left: CostumePreview.PreviewWidth + SideMargin, bottom: SideMargin),
                skill.AnchoredInParent(left: CostumePreview.PreviewWidth + SideMargin, bottom: 28)
            );
        CloseButton(sheet).OnClick(Close);
        SetContent(sheet);
    }

    void ShowMode(bool isOnlyInfo)
    {
        string titleKey = isOnlyInfo ? "COSTUMESHOP_INSHOP_MESSAGE_PREVIEW" : "COSTUMESHOP_INSHOP_MESSAGE";
        title.Text = titleKey.UiLocalize();
        subtitle.Text = isOnlyInfo ? "" : "COSTUMESHOP_INSHOP_TITLE".UiLocalize();
        skill.UpdateUI(null);
        list.Object.Active = !isOnlyInfo;
        details.Object.Active = isOnlyInfo;
    }

    CostumeItemSlot CreateSlot(CostumeShopItemData data)
    {
        var slot = new CostumeItemSlot(isTall: false)
        {
            BuyAction = OnClickBuyCostume,
            PutOnAction = OnClickPutOnCostume,
            NotForSaleAction = OnClickNotForSale,
        };
        slot.SetData(data, (_, costume) => Select(costume));
        costumes.With(slot);
        return slot;
    }
}
