using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class GameDataPopup
{
    const string CurrentKey = "ACCOUNT_CURRENT";
    const string OtherKey = "ACCOUNT_OTHER";

    readonly AccountCard currentCard = new() { TopText = CurrentKey.UiLocalize() };
    readonly AccountCard otherCard = new() { TopText = OtherKey.UiLocalize() };
    readonly AccountCard confirmCard = new() { IsChosen = true };
    Column selectPage = null!;
    Column confirmPage = null!;

    protected override void Build()
    {
        selectPage = Page(
            "ACCOUNT_SELECT_TITLE",
            Row(
                Theme.Gap,
                currentCard.Then(() => Choose(Wish.CurrentAsset)),
                otherCard.Then(() => Choose(Wish.OtherAsset))
            ),
            Button("ACCOUNT_KEEP".UiLocalize(), Look.Go, Theme.Popups.ButtonWidth).Then(OnClickSelected)
        );
        confirmPage = Page(
            "ACCOUNT_CONFIRM_TITLE",
            confirmCard,
            Row(
                Theme.Popups.ButtonGap,
                Button("ACCOUNT_BACK".UiLocalize(), width: Theme.Popups.ButtonWidth).Then(OnClickCancel),
                Button("ACCOUNT_CONFIRM".UiLocalize(), Look.Go, Theme.Popups.ButtonWidth).Then(OnClickConfirm)
            )
        );
        Dress(PopupCard("people", selectPage, confirmPage));
    }

    static Column Page(string title, params ReadOnlySpan<Component> children) =>
        Column(TextDown, Title(title.UiLocalize())).With(children);

    void ShowPage(bool isSelecting)
    {
        selectPage.SetActive(isSelecting);
        confirmPage.SetActive(!isSelecting);
    }
}
