using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Stands in for a contest while its week is settled: it counts down to the next one, and leads to what there is to
/// see.
/// </summary>
public abstract class PausePopup : ContestPopup
{
    const float TimeSize = 110;

    /// <summary>Its title has this key; what it says has the same with "_TEXT".</summary>
    protected abstract string Words { get; }
    protected abstract int SecondsLeft { get; }
    protected abstract IEnumerable<VL2ButtonDirection> Buttons();

    protected override void Build()
    {
        var card = PopupCard(
            "clock",
            Title(Words.UiLocalize()),
            Message($"{Words}_TEXT".UiLocalize(), InnerWidth),
            new Countdown(() => SecondsLeft) { Size = TimeSize, Color = Theme.Violet },
            Row(Theme.Popups.ButtonGap, [.. Buttons()])
        );
        CloseButton(card).Then(Close);
        Dress(card);
    }

    /// <param name="name">As the log knows it.</param>
    protected static VL2ButtonDirection Way(string key, string icon, string name, Action clicked) =>
        Button(key.UiLocalize(), width: Theme.Popups.ButtonWidth, icon: icon)
            .Then(() =>
            {
                Debug.Log(name);
                clicked();
            });

    /// <summary>To what the places of the week earn.</summary>
    protected VL2ButtonDirection RewardsWay<T>()
        where T : DataPopup => Way("CONTESTS_REWARDS", "gift", "OnClickWeeklyReward", () => NestedTrack.Show<T>());
}
