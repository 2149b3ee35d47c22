using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class CostumeShopDetailPopup
{
    const float Width = 1680;
    const float Height = 944;
    const float RightWidth = Width - FittingRoom.RoomWidth;
    const float Side = 44;
    const float Inner = RightWidth - 2 * Side;
    const float GridHeight = 668;

    readonly FittingRoom stage = new(Height);
    readonly Label leftTitle = Title("");
    readonly Label leftSubTitle = Small("");
    readonly Grid costumes = new() { PerLine = 3, Gap = 20 };
    readonly CostumeSkillFrame skill = new(Inner);

    protected override void Build()
    {
        var view = new ScrollView
        {
            Size = new(RightWidth, GridHeight),
            Axes = Axes.Y,
            Start = Pivot.TopLeft,
        }.With(costumes.Padded(Side, Theme.Cards.Ring));
        var sheet = new Widget()
            .Sized(Width, Height)
            .With(
                new Shape(Width, Height, SKColors.White, Theme.Popups.SheetRadius)
                {
                    Shadows = [Theme.Popups.SheetShadow],
                },
                stage.At((FittingRoom.RoomWidth - Width) / 2, 0),
                Column(4, leftTitle, leftSubTitle).AlignStart().Inside(left: FittingRoom.RoomWidth + Side, top: 30),
                new Widget().Sized(RightWidth, GridHeight).With(view).Inside(right: 0, top: 134),
                skill.Inside(left: FittingRoom.RoomWidth + Side, bottom: 28)
            );
        CloseButton(sheet).Then(Close);
        Dress(sheet);
    }

    void ShowMode(bool isOnlyInfo)
    {
        leftTitle.Text = (
            isOnlyInfo ? "COSTUMESHOP_INSHOP_MESSAGE_PREVIEW" : "COSTUMESHOP_INSHOP_MESSAGE"
        ).UiLocalize();
        leftSubTitle.Text = isOnlyInfo ? "" : "COSTUMESHOP_INSHOP_TITLE".UiLocalize();
        skill.UpdateUI(null);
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
