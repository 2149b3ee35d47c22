using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Card of a costume. The tall one shows the whole star, for the shop; the small one shows her from head to waist, for
/// the popup with the costumes of one star.
/// </summary>
public sealed class CostumeItemSlot : SceneHostDynamicSlot<CostumeShopItemData, CostumeItemSlot>
{
    const float TallWidth = 396;
    const float TallHeight = 840;
    const float TallPortraitHeight = 664;
    const float TallFigureWidth = 290;
    const float FigureTop = 14;
    const float SmallWidth = 276;
    const float SmallHeight = 630;
    const float SmallPortraitHeight = 498;
    const float SmallFigureWidth = 400;
    const float Margin = 16;
    const float SmallButtonHeight = 60;
    const float SmallPriceScale = 0.8f;

    readonly Shape card;
    readonly Shadow shadow;
    readonly StarPortrait figure;
    readonly Label name;
    readonly BuyButton button;
    readonly float nameY;
    readonly float footerCenterY;
    CostumeBase? shownCostume;

    public CostumeItemSlot(bool isTall)
    {
        float width = isTall ? TallWidth : SmallWidth;
        float height = isTall ? TallHeight : SmallHeight;
        name = new()
        {
            Size = isTall ? Theme.FontSizes.Message : Theme.FontSizes.Small,
            Color = Theme.TextColor,
            MaxWidth = width - 2 * Margin,
        };
        button = new(width - 2 * Margin, isTall ? Theme.Buttons.Height : SmallButtonHeight) { LockedIcon = "check" };
        // The small cards are in a list on a white sheet, which would cut a soft shadow.
        shadow = isTall ? Theme.Cards.Shadow : new(6, 0, Theme.Rgb(0xe0d9f2));
        card = new(
            width,
            height,
            isTall ? SKColors.White : Theme.BoxColor,
            isTall ? Theme.Popups.SheetRadius : Theme.Cards.Radius
        )
        {
            Shadows = [shadow],
        };
        float portraitHeight = isTall ? TallPortraitHeight : SmallPortraitHeight;
        float figureWidth = isTall ? TallFigureWidth : SmallFigureWidth;
        figure = new(width, portraitHeight, SKColors.White, figureWidth, FigureTop, Corners.Top)
        {
            Radius = card.Radius,
        };
        card.With(figure.At(0, (height - portraitHeight) / 2));
        if (!isTall)
        {
            button.Label.Size = Theme.FontSizes.Small;
            button.Payment.Object.Scale = new(SmallPriceScale);
        }
        float footerHeight = height - portraitHeight;
        nameY = footerHeight - height / 2 - (isTall ? 30 : 24);
        footerCenterY = (footerHeight - height) / 2;
        float buttonMargin = isTall ? 2 * Margin : Margin + 6;
        card.With(name.At(0, nameY), button.At(0, buttonMargin + button.Height / 2 - height / 2));
        card.OnClick(OnClick);
        button.Clicked.Add(OnClickButton);
        Object.Add<Widget>().Sized(width, height).With(card);
    }

    public Action<CostumeShopItemData>? BuyAction { get; init; }
    public Action<CostumeShopItemData>? PutOnAction { get; init; }

    /// <summary>Explains how the player can get a costume that they can't buy here.</summary>
    public Action<CostumeShopItemData>? NotForSaleAction { get; init; }

    public override void OnSetData(CostumeShopItemData data)
    {
        ShowCostume(data.CostumeBase);
        card.Shadows = data.Select ? [new(0, 0, Theme.Pink) { Spread = Theme.Cards.OutlineWidth }] : [shadow];
        ShowButton();
    }

    /// <summary>Updates the button, which depends on sales, on purchases and on what the star wears.</summary>
    public void ShowButton()
    {
        var data = GetData();
        var state = data.Button;
        button.Object.Active = state != CostumeButton.None;
        name.Object.Y = button.Object.Active ? nameY : footerCenterY;
        if (state == CostumeButton.Buy)
        {
            button.Style = Theme.Buttons.Primary;
            button.Show(data.ShopItemData!);
            return;
        }
        button.Payment.Object.Active = false;
        string textKey = state switch
        {
            CostumeButton.Own => "COSTUME_OWNED",
            CostumeButton.Wearing => "COSTUME_WEARING",
            CostumeButton.PutOn => "COSTUME_PUT_ON",
            CostumeButton.NeedAwake => "COSTUME_NEED_AWAKE",
            CostumeButton.Expired => "COSTUME_EXPIRED",
            _ => "COSTUME_NOT_FOR_SALE",
        };
        button.Text = textKey.UiLocalize();
        button.Style = state == CostumeButton.PutOn ? Theme.Buttons.Secondary : Theme.Buttons.Plain;
        if (state is CostumeButton.Own or CostumeButton.Wearing)
            button.SetLock();
        else
            button.SetEnabled(state != CostumeButton.Expired);
    }

    /// <summary>
    /// Runs the action of the button. If the list has not set one, a click on the button is a click on the card.
    /// </summary>
    void OnClickButton()
    {
        var data = GetData();
        var action = data.Button switch
        {
            CostumeButton.Buy => BuyAction,
            CostumeButton.PutOn => PutOnAction,
            CostumeButton.NotForSale or CostumeButton.NeedAwake => NotForSaleAction,
            _ => null,
        };
        if (action == null)
            OnClick();
        else
            action(data);
    }

    void ShowCostume(CostumeBase costume)
    {
        if (
            shownCostume == costume
            || VL2Util.Tables.CharacterManager.GetCharacterBase(costume.CharacterId) is not { } star
        )
            return;
        shownCostume = costume;
        name.Text = costume.UI.Name;
        figure.Fill = star.Element.GetColor();
        figure.Show(costume);
    }
}
