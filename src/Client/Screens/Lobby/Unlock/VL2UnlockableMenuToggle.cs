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
            page ??= [.. toggle.ActiveWhenOn];
            if (state == MenuState.ST_UNLOCK)
                SetPage(toggle, page);
            else
                SetPage(toggle, state == MenuState.ST_LOCK ? TargetLockedObject : TargetNotOpenObject);
            if (state != MenuState.ST_UNLOCK)
                cover ??= CreateCover();
            cover?.Object.Active = state != MenuState.ST_UNLOCK;
        }
        OnChange?.Invoke();
    }

    static void SetPage(Toggle toggle, params ReadOnlySpan<SceneObject?> objects)
    {
        foreach (var oldObject in toggle.ActiveWhenOn)
            oldObject.Active = false;
        toggle.ActiveWhenOn.Clear();
        foreach (var newObject in objects)
            if (newObject != null)
                toggle.ActiveWhenOn.Add(newObject);
        toggle.UpdateObjects();
    }

    /// <summary>It lies over all that stands on the toggle, and hands clicks on to it.</summary>
    Widget CreateCover()
    {
        var newCover = new Widget();
        newCover.Object.Add<Anchors>().SetTarget(Object);
        newCover.Object.Add<Trigger>().Clicked.Add(() => Object.Get<Trigger>()!.Click());
        Object.With(newCover);
        return newCover;
    }
}
