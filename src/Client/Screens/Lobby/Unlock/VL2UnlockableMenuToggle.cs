using Orrik.Host;

namespace Velmora;

/// <summary>
/// Menu entry on a toggle. While it is locked, the toggle shows a placeholder instead of its page, and a cover keeps
/// the player from using other controls on it.
/// </summary>
public sealed class VL2UnlockableMenuToggle : VL2UnlockableMenuContents
{
    SceneObject[]? page;
    Widget? cover;

    /// <summary>Placeholder while the player does not meet the conditions.</summary>
    public SceneObject? TargetLockedObject { get; set; }

    /// <summary>Placeholder while the feature is not available to anybody.</summary>
    public SceneObject? TargetNotOpenObject { get; set; }

    /// <summary>Called after each change of the state.</summary>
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
            {
                SetPage(toggle, state == MenuState.ST_LOCK ? TargetLockedObject : TargetNotOpenObject);
                cover ??= CreateCover();
            }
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

    /// <summary>Creates a widget that covers everything on the toggle and forwards clicks to the toggle.</summary>
    Widget CreateCover()
    {
        var newCover = new Widget();
        newCover.Object.Add<Anchors>().SetTarget(Object);
        newCover.Object.Add<Trigger>().Clicked.Add(() => Object.Get<Trigger>()!.Click());
        Object.With(newCover);
        return newCover;
    }
}
