using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Overview of all stars or teachers that a casting has brought. Their cards appear one after another; the one with the
/// highest grade is shown large beside them.
/// </summary>
public sealed partial class CastingResult : Widget
{
    const int MaxCards = 10;
    const double StepSeconds = 0.08;

    static readonly eSoundList[] arrivalSounds =
    [
        eSoundList.SFX_Casting_Effect,
        eSoundList.SFX_Casting_Get,
        eSoundList.SFX_Staff_Cast,
        eSoundList.SFX_Staff_Get,
    ];

    Action? onConfirmed;

    /// <summary>Shows several stars, and a comment of the manager.</summary>
    /// <param name="completed">Called when the player confirms the result.</param>
    public void ShowResultForTen(
        IReadOnlyList<CharacterData> stars,
        IReadOnlySet<CharacterData> newStars,
        Action completed
    )
    {
        var best = stars.MaxBy(static star => star.UserCharacter.Grade)!;
        ShowBest(best, newStars.Contains(best));
        managerDialog.Object.Active = true;
        Show(
            "STARCASTING_TENTIMES_RESULT_POPUPTITLE".UiLocalize(),
            [.. stars.Select(star => (Func<Component>)(() => CreateCard(star, newStars.Contains(star))))],
            completed
        );
    }

    /// <summary>Shows several teachers.</summary>
    /// <param name="completed">Called when the player confirms the result.</param>
    public void ShowResultForTen(IReadOnlyList<StaffData> staff, Action completed)
    {
        ShowBest(staff.MaxBy(static member => member.StaffBase.Grade)!.StaffBase);
        Show(
            "STAFF_ALERT_START_STAFF_LOST".UiLocalize(),
            [.. staff.Select(static member => (Func<Component>)(() => CreateCard(member)))],
            completed
        );
    }

    /// <summary>Shows a single star without any cards. No screen uses this at present.</summary>
    public void ShowResultForOne(CharacterData star, Action completed)
    {
        ShowBest(star, isNew: false);
        Show(star.CharacterBase?.Name ?? "", [], completed);
    }

    /// <summary>Hides the result. If cards are still appearing, the remaining ones are not added.</summary>
    public void Hide() => Object.Active = false;

    /// <summary>Handles the button that confirms the result. Further clicks are ignored.</summary>
    public void OnClickComplete()
    {
        var callback = onConfirmed;
        onConfirmed = null;
        callback?.Invoke();
    }

    /// <summary>Hides the manager's comment when the player clicks on it.</summary>
    public void OnClickManagerDialog() => managerDialog.Object.Active = false;

    void Show(string title, IReadOnlyList<Func<Component>> cardFactories, Action completed)
    {
        foreach (var sound in arrivalSounds)
            VL2AudioPlayer.Stop(sound);
        onConfirmed = completed;
        resultForTenTitle.Text = title;
        foreach (var slot in cardSlots)
        foreach (var oldCard in slot.Object.Children.ToArray())
            oldCard.Destroy();
        dialogAndConfirm.Object.Active = false;
        Object.Active = true;
        Run(ShowInPhase(cardFactories));
    }

    /// <summary>Adds the cards one after another, and then shows the manager's comment and the button.</summary>
    IEnumerator<object?> ShowInPhase(IReadOnlyList<Func<Component>> cardFactories)
    {
        yield return Wait.RealSeconds(2 * StepSeconds);
        for (int i = 0; i < MaxCards; i++)
        {
            if (i < cardFactories.Count)
            {
                cardSlots[i].With(cardFactories[i]());
                cardSlots[i]
                    .Object.GetOrAdd<ScaleTween>()
                    .Play(
                        new(0, Theme.Lists.CastingScale, 1),
                        new(Theme.Lists.CastingScale, Theme.Lists.CastingScale, 1),
                        2 * StepSeconds,
                        curve: Ease.OutBack
                    );
                VL2AudioPlayer.Play(eSoundList.SFX_Com_Char_Ok);
            }
            yield return Wait.RealSeconds(i < MaxCards - 1 ? StepSeconds : 2 * StepSeconds);
        }
        dialogAndConfirm.Alpha = 0;
        dialogAndConfirm.Object.Active = true;
        dialogAndConfirm.FadeTo(1, 0.2);
    }
}
