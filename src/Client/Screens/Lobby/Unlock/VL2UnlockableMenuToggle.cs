using Orrik.Host;

namespace Velmora;

/// <summary>
/// One that can be chosen. While it isn't open, it shows a sign in place of its page, and nothing on it can be touched
/// by itself.
/// </summary>
public sealed class VL2UnlockableMenuToggle : VL2UnlockableMenuContents
{
    SceneObject[]? page;
    Widget? cover;

    /// <summary>What it shows in place of its page.</summary>
    public SceneObject? TargetLockedObject { get; set; }
    public SceneObject? TargetNotOpenObject { get; set; }

    /// <summary>Told after it has taken a new state.</summary>
    public Action? OnChange { get; set; }

    protected override void OnChangeState(MenuState state)
    {
        if (Object.Get<Toggle>() is not { } toggle)
            return;
        if (state != MenuState.ST_MAX)
        {
            page ??= [.. toggle.ShownOn];
            if (state == MenuState.ST_UNLOCK)
                Show(toggle, page);
            else
                Show(toggle, state == MenuState.ST_LOCK ? TargetLockedObject : TargetNotOpenObject);
            if (state != MenuState.ST_UNLOCK)
                cover ??= MakeCover();
            cover?.Object.Active = state != MenuState.ST_UNLOCK;
        }
        OnChange?.Invoke();
    }

    static void Show(Toggle toggle, params ReadOnlySpan<SceneObject?> things)
    {
        foreach (var before in toggle.ShownOn)
            before.Active = false;
        toggle.ShownOn.Clear();
        foreach (var thing in things)
            if (thing != null)
                toggle.ShownOn.Add(thing);
        toggle.Show();
    }

    /// <summary>It lies over all that stands on the toggle, and hands clicks on to it.</summary>
    Widget MakeCover()
    {
        var made = new Widget();
        made.Object.Add<Anchors>().To(Object);
        made.Object.Add<Trigger>().Clicked.Add(() => Object.Get<Trigger>()!.Click());
        Object.With(made);
        return made;
    }
}
