using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// All who have come with one casting: cards that turn over one by one, and the best of them in the light beside them.
/// </summary>
public sealed partial class CastingResult : Widget
{
    const int Cells = 10;
    const double Step = 0.08;

    static readonly eSoundList[] arrivals =
    [
        eSoundList.SFX_Casting_Effect,
        eSoundList.SFX_Casting_Get,
        eSoundList.SFX_Staff_Cast,
        eSoundList.SFX_Staff_Get,
    ];

    Action? completed;

    /// <param name="completed">The player has seen them.</param>
    public void ShowResultForTen(
        IReadOnlyList<CharacterData> stars,
        IReadOnlySet<CharacterData> newStars,
        Action completed
    )
    {
        var best = stars.MaxBy(static star => star.UserCharacter.Grade)!;
        ShowBest(best, newStars.Contains(best));
        dialog.Object.Active = true;
        Show(
            "STARCASTING_TENTIMES_RESULT_POPUPTITLE".UiLocalize(),
            [.. stars.Select(star => (Func<Component>)(() => CellOf(star, newStars.Contains(star))))],
            completed
        );
    }

    public void ShowResultForTen(IReadOnlyList<StaffData> staff, Action completed)
    {
        ShowBest(staff.MaxBy(static member => member.StaffBase.Grade)!.StaffBase);
        Show(
            "STAFF_ALERT_START_STAFF_LOST".UiLocalize(),
            [.. staff.Select(static member => (Func<Component>)(() => CellOf(member)))],
            completed
        );
    }

    /// <summary>A single star: she alone stands there. No flow of the castings asks for it.</summary>
    public void ShowResultForOne(CharacterData star, Action completed)
    {
        ShowBest(star, isNew: false);
        Show(star.CharacterBase?.Name ?? "", [], completed);
    }

    /// <summary>From any state; cards that haven't come yet stay away.</summary>
    public void Hide() => Object.Active = false;

    /// <summary>Once a result.</summary>
    public void OnClickComplete()
    {
        var told = completed;
        completed = null;
        told?.Invoke();
    }

    /// <summary>Who has read the manager's words sends them away.</summary>
    public void OnClickManagerDialog() => dialog.Object.Active = false;

    void Show(string title, IReadOnlyList<Func<Component>> cells, Action completed)
    {
        foreach (var sound in arrivals)
            VL2AudioPlayer.Stop(sound);
        this.completed = completed;
        resultForTenTitle.Text = title;
        foreach (var place in places)
        foreach (var old in place.Object.Children.ToArray())
            old.Destroy();
        dialogAndConfirm.Object.Active = false;
        Object.Active = true;
        Run(ShowInPhase(cells));
    }

    /// <summary>It ends with this object, so that nothing fills what is hidden.</summary>
    IEnumerator<object?> ShowInPhase(IReadOnlyList<Func<Component>> cells)
    {
        yield return Wait.RealSeconds(2 * Step);
        for (int i = 0; i < Cells; i++)
        {
            if (i < cells.Count)
            {
                places[i].With(cells[i]());
                places[i]
                    .Object.Need<ScaleTween>()
                    .Play(
                        new(0, Theme.Lists.CastingScale, 1),
                        new(Theme.Lists.CastingScale, Theme.Lists.CastingScale, 1),
                        2 * Step,
                        curve: Ease.OutBack
                    );
                VL2AudioPlayer.Play(eSoundList.SFX_Com_Char_Ok);
            }
            yield return Wait.RealSeconds(i < Cells - 1 ? Step : 2 * Step);
        }
        dialogAndConfirm.Object.Active = true;
    }
}
