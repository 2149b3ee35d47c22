using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class StarSweetPopup
{
    const float SheetWidth = 1364;
    const float SheetHeight = 902;

    readonly TabBar tabs = Tabs("STAR_LIKES".UiLocalize(), "STAR_LETTERS".UiLocalize(), "STAR_RATING".UiLocalize());
    readonly Widget[] pages = [new StarSweetPage(), new StarPenpalPage(), new StarRatingPage()];

    protected override void Build()
    {
        var sheet = PopupSheet(SheetWidth, SheetHeight, tabs, new Stack().With(pages))
            .WithPopupIcon(PopupIcon("heart", Theme.PrimaryGradient));
        CloseButton(sheet).WithSound(eSoundList.SFX_Com_Btn_Back).OnClick(Close);
        tabs.Changed.Add(ShowPage);
        foreach (var page in pages)
            page.Object.Active = false;
        SetContent(sheet);
    }
}

/// <summary>A page about the popup's star that asks the server for its news.</summary>
public abstract class StarSweetPopupPageBase : Widget
{
    private protected const float PageWidth = 1268;
    private protected const float PageHeight = 716;

    private protected StarSweetPopupInitData initData = null!;

    private protected StarSweetPopupPageBase() => SetSize(PageWidth, PageHeight);

    public virtual void Init(StarSweetPopupInitData data) => initData = data;
}
