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

/// <summary>Base class of the pages that request information about a star from the server.</summary>
public abstract class StarSweetPopupPageBase : Widget
{
    private protected const float PageWidth = 1268;
    private protected const float PageHeight = 716;

    private protected StarSweetPopupInitData initData = null!;

    private protected StarSweetPopupPageBase() => SetSize(PageWidth, PageHeight);

    /// <summary>Called whenever the player has selected the tab of the page.</summary>
    public virtual void Init(StarSweetPopupInitData data) => initData = data;
}
