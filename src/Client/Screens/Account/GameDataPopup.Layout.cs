/*
 * Builds the popup's card from two pages that share one place: one to choose between two accounts,
 * one to confirm a single account. Build creates both pages once, and ShowPage then makes exactly
 * one of them visible. ShowSelection and ShowConfirmation fill the account cards before they call
 * ShowPage.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class GameDataPopup
{
    const string CurrentTitleKey = "ACCOUNT_CURRENT";
    const string OtherTitleKey = "ACCOUNT_OTHER";

    readonly AccountCard currentCard = new() { Heading = CurrentTitleKey.UiLocalize() };
    readonly AccountCard otherCard = new() { Heading = OtherTitleKey.UiLocalize() };
    readonly AccountCard confirmCard = new() { IsSelected = true };
    Column selectPage = null!;
    Column confirmPage = null!;

    protected override void Build()
    {
        // A click on a card only marks it through SelectAccount. The button below leads to the
        // confirmation page, even if no card is marked.
        selectPage = CreatePage(
            "ACCOUNT_SELECT_TITLE",
            Row(
                Theme.Gap,
                currentCard.OnClick(() => SelectAccount(Param.CurrentAsset)),
                otherCard.OnClick(() => SelectAccount(Param.OtherAsset))
            ),
            Button("ACCOUNT_KEEP".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth).OnClick(OnClickSelected)
        );
        confirmPage = CreatePage(
            "ACCOUNT_CONFIRM_TITLE",
            confirmCard,
            Row(
                Theme.Popups.ButtonGap,
                Button("ACCOUNT_BACK".UiLocalize(), width: Theme.Popups.ButtonWidth).OnClick(OnClickCancel),
                Button("ACCOUNT_CONFIRM".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth)
                    .OnClick(OnClickConfirm)
            )
        );
        SetContent(PopupCard("people", selectPage, confirmPage));
    }

    static Column CreatePage(string title, params ReadOnlySpan<Component> children) =>
        Column(TextGap, Title(title.UiLocalize())).With(children);

    /// <summary>
    /// Build doesn't choose a page, so OnOpen must get here through ShowSelection or
    /// ShowConfirmation.
    /// </summary>
    void ShowPage(bool isSelecting)
    {
        selectPage.SetActive(isSelecting);
        confirmPage.SetActive(!isSelecting);
    }
}
