using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Stands in for a contest while its week is settled: it counts down to the next one, and leads to what there is to
/// see.
/// </summary>
public abstract class ContestPausePopup : ContestPopup
{
    const float TimeSize = 110;

    /// <summary>Its title has this key; what it says has the same with "_TEXT".</summary>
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

    /// <param name="logName">As the log knows it.</param>
    protected static VL2ButtonDirection CreateLinkButton(string key, string icon, string logName, Action clicked) =>
        Button(key.UiLocalize(), width: Theme.Popups.ButtonWidth, icon: icon)
            .OnClick(() =>
            {
                Debug.Log(logName);
                clicked();
            });

    /// <summary>To what the places of the week earn.</summary>
    protected VL2ButtonDirection CreateRewardsButton<T>()
        where T : DataPopup =>
        CreateLinkButton("CONTESTS_REWARDS", "gift", "OnClickWeeklyReward", () => NestedTrack.Show<T>());
}
