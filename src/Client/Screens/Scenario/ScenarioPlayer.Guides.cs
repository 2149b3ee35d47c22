using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Explains the controls of the current screen.
partial class ScenarioPlayer
{
    /// <summary>Whether the explanation of a control is open.</summary>
    public bool IsExplaining { get; private set; }

    [SequenceAction("BUTTON_MARK")]
    IEnumerator<object?> ActionButtonMarkerDude(string name, int side, string targetPath) =>
        ActionButtonMarker(name, PushButtonGuide.Path + side, targetPath);

    /// <summary>
    /// Points at a control and disables all others, until the player has pressed the control or it has disappeared.
    /// </summary>
    [SequenceAction("BUTTON_MARK_2")]
    IEnumerator<object?> ActionButtonMarker(string name, string templatePath, string targetPath)
    {
        UnloadTemplate(name);
        yield return WaitForVisibleScreen();
        if (CreatePointer(targetPath, templatePath) is not { } marker)
            yield break;
        var (pointer, target) = marker;
        pointer.Get<PushButtonGuide>()?.Initialize(target);
        var targetTriggers = target.FindAllInChildren<Trigger>(includeInactive: true);
        var otherTriggers = GameHost.Current!.UiRoot.FindAllInChildren<Trigger>(includeInactive: true);
        otherTriggers.RemoveAll(trigger => !trigger.IsEnabled || trigger.Object.IsDescendantOf(target));
        // A control that doesn't react to touches must not block the script.
        bool isPressed = targetTriggers.Count == 0;
        void OnClick() => isPressed = true;
        try
        {
            foreach (var trigger in otherTriggers)
                trigger.IsEnabled = false;
            using (InputLock.Acquire(this))
                yield return Wait.EndOfFrame;
            foreach (var trigger in targetTriggers)
                trigger.Clicked.Add(OnClick);
            yield return Wait.Until(() => isPressed || !target.ActiveInHierarchy);
        }
        finally
        {
            foreach (var trigger in targetTriggers)
                trigger.Clicked.Remove(OnClick);
            foreach (var trigger in otherTriggers)
                trigger.IsEnabled = true;
            pointer.Destroy();
        }
    }

    /// <summary>Explains a control until the player taps the screen or the control disappears.</summary>
    [
        SequenceAction("SHOW_DUDE_GUIDE_LEFT"),
        SequenceAction("SHOW_DUDE_GUIDE_RIGHT"),
        SequenceAction("SHOW_DUDE_GUIDE_TOP"),
        SequenceAction("SHOW_DUDE_GUIDE_BOTTOM")
    ]
    IEnumerator<object?> PlayDudeGuide(SequenceInfo row)
    {
        string side = row.Action[(row.Action.LastIndexOf('_') + 1)..];
        string templatePath = DudeTutorialGuide.Path + side[0] + side[1..].ToLowerInvariant();
        yield return WaitForVisibleScreen();
        if (CreatePointer(row.Param1, templatePath) is not { } marker)
            yield break;
        var (pointer, target) = marker;
        try
        {
            var guide = pointer.Get<DudeTutorialGuide>()!;
            guide.Initialize(row.Param2, target);
            IsExplaining = true;
            using (InputLock.Acquire(this))
                // Ignores a tap that was meant for the previous screen.
                for (int i = 0; i < 3; i++)
                    yield return Wait.EndOfFrame;
            yield return Wait.Until(() => guide.ClickedScreen || !target.ActiveInHierarchy);
        }
        finally
        {
            IsExplaining = false;
            pointer.Destroy();
        }
    }

    /// <summary>
    /// Waits until the scene transition has ended, because some screens create their controls after a reply of the
    /// server.
    /// </summary>
    static IEnumerator<object?> WaitForVisibleScreen() => WaitUntil(static () => !InternalSceneTransition.IsFadeOut);

    [SequenceAction("LOCK_BUTTON")]
    void LockButton(string targetPath) => SetButtonState(targetPath, MenuState.ST_LOCK);

    [SequenceAction("UNLOCK_BUTTON")]
    void UnlockButton(string targetPath) => SetButtonState(targetPath, MenuState.ST_UNLOCK);

    void SetButtonState(string targetPath, MenuState state) =>
        FindTarget(targetPath)?.Get<VL2UnlockableMenuButton>()?.TemporaryUnlock(state);

    /// <summary>
    /// Creates a pointer that follows a control, on top of all screens. The caller has to destroy it. Returns null if
    /// there is no such template or control.
    /// </summary>
    (SceneObject Pointer, SceneObject Target)? CreatePointer(string targetPath, string templatePath)
    {
        if (FindTemplate(templatePath) is not { } template || FindTarget(targetPath) is not { } target)
            return null;
        var pointer = template.Create(WidgetScreen.Inst.CameraTrans).Object;
        VL2TargetObjectTracker.Begin(pointer, target);
        return (pointer, target);
    }
}
