using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Tells the player that a contest is closed while the results of the week are calculated. Shows a countdown to the
/// next week, and buttons for rewards and rankings.
/// </summary>
public abstract class ContestPausePopup : ContestPopup
{
    const float TimeSize = 110;

    /// <summary>Key of the title. The key of the message is the same with "_TEXT" at the end.</summary>
    protected abstract string TitleKey { get; }
    protected abstract int SecondsLeft { get; }
    protected abstract IEnumerable<VL2ButtonDirection> CreateButtons();

    protected override void Build()
    {
        var card = PopupCard(
            "clock",
            Title(TitleKey.UiLocalize()),
            Message($"{TitleKey}_TEXT".UiLocalize(), ContentWidth),
            new Countdown(() => SecondsLeft) { Size = TimeSize, Color = Theme.Violet },
            Row(Theme.Popups.ButtonGap, [.. CreateButtons()])
        );
        CloseButton(card).OnClick(Close);
        SetContent(card);
    }

    /// <param name="logName">Name that is logged when the button is clicked.</param>
    protected static VL2ButtonDirection CreateLinkButton(string key, string icon, string logName, Action clicked) =>
        Button(key.UiLocalize(), width: Theme.Popups.ButtonWidth, icon: icon)
            .OnClick(() =>
            {
                Debug.Log(logName);
                clicked();
            });

    /// <summary>Creates a button that opens the rewards for the ranks of the week.</summary>
    protected VL2ButtonDirection CreateRewardsButton<T>()
        where T : DataPopup =>
        CreateLinkButton("CONTESTS_REWARDS", "gift", "OnClickWeeklyReward", () => NestedTrack.Show<T>());
}
