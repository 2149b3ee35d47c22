/*
 * Presents the price of finishing lessons early next to the player's gold. Open fills in both
 * amounts and decides whether the player can agree, and only then has the page shown. The amounts
 * are a snapshot, so Open must be called again after the gold or the cost has changed.
 */
using Orrik.Foundation;

namespace Velmora;

/// <summary>Asks the player whether to complete the lessons at once, which costs gold.</summary>
/// <param name="complete">Called when the player agrees.</param>
public sealed class StaffPopupCompletionPage(Action complete) : SceneVL2Page
{
    readonly IconLabel price = PriceTag("G", Theme.Gold, "");
    readonly IconLabel gold = PriceTag("G", Theme.Gold, "");
    readonly VL2ButtonDirection button = Button(
        "STAFF_FINISH_NOW".UiLocalize(),
        ButtonStyles.Primary,
        Theme.Popups.ButtonWidth
    );

    /// <param name="userGold">Gold that the player has.</param>
    public void Open(SchedulePlan lessons, int userGold)
    {
        price.Text = $"{lessons.CompleteCost:N0}";
        gold.Text = $"{userGold:N0}";
        // Exactly enough gold suffices: a cost of 500 enables the button with 500 gold, but not
        // with 499.
        button.SetEnabled(lessons.CompleteCost <= userGold);
        // Show is handed over as a callback instead of being called here, so that the blurred
        // screen can be prepared first.
        BlurredScreen.Prepare(Object, Show);
    }

    /// <summary>
    /// Declining just hides the page. Agreeing only calls the given action, which doesn't hide the
    /// page from here.
    /// </summary>
    protected override void Build() =>
        Object.With(
            BlurredBackground(),
            PopupCard(
                "fast",
                Title("STAFF_FINISH_NOW_TITLE".UiLocalize()),
                Message("STAFF_FINISH_NOW_TEXT".UiLocalize(), Theme.Popups.Width - 2 * Theme.Popups.PaddingSide),
                Row(
                    Theme.Popups.ButtonGap,
                    Row(Theme.ListGap, SmallText("STAFF_PRICE".UiLocalize()), price),
                    Row(Theme.ListGap, SmallText("STAFF_YOU_HAVE".UiLocalize()), gold)
                ),
                Row(
                        Theme.Popups.ButtonGap,
                        Button("STAFF_NOT_NOW".UiLocalize(), null, Theme.Popups.ButtonWidth).OnClick(Hide),
                        button.OnClick(complete)
                    )
                    .Padded(0, 20, 0, 0)
            )
        );
}
