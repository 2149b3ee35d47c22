using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The config of a <see cref="SceneVL2"/>. It connects the screen with running stories.</summary>
public abstract class SceneVL2Config : SceneHostConfig
{
    const int TopmostDepth = 9999;

    IReadOnlyList<ScenarioCallerData>? scenarioCalls;

    public SceneVL2? SceneVL2 => m_Scene as SceneVL2;

    /// <summary>Returns the functions of this screen that stories can call.</summary>
    public virtual IReadOnlyList<ScenarioCallerData>? GetScenaroCallList() => null;

    public override void OnAwake()
    {
        scenarioCalls = GetScenaroCallList();
        if (scenarioCalls != null)
            ScenarioPlayer.Inst?.AddCall(scenarioCalls);
    }

    public override void OnStop() => VL2VideoController.CloseAll();

    public override void OnClose()
    {
        if (scenarioCalls != null)
            ScenarioPlayer.Inst?.RemoveCall(scenarioCalls);
        ScenePopupTrack.CloseAll(atOnce: true);
    }

    /// <summary>Handles the back action. If a story is running, the player is asked to confirm leaving it.</summary>
    public override bool OnPressedBackButton()
    {
        var story = ScenarioPlayer.Inst;
        if (story is { MainQuestData: not null, IsShowCancelPopup: false })
        {
            ConfirmLeaving(story);
            return true;
        }

        // A story that doesn't belong to a quest is canceled without asking. If this changes the scene or closes a
        // popup or an explanation, the player has already gone back.
        if (story is { MainQuestData: null })
        {
            int coverId = InternalSceneTransition.CoverId;
            bool hadPopup = ScenePopupTrack.Running;
            bool closedExplanation = story.IsExplaining;
            story.CancelSequence();
            bool changedScene = coverId != InternalSceneTransition.CoverId;
            bool closedPopup = hadPopup && !ScenePopupTrack.Running;
            if (changedScene || closedPopup || closedExplanation)
                return true;
        }
        return base.OnPressedBackButton();
    }

    /// <summary>Initializes the menu entries that the player has to unlock. Does nothing during a story.</summary>
    public virtual void SetUnlockContents()
    {
        if (ScenarioPlayer.Inst is { MainQuestData: not null })
            return;
        foreach (var entry in Object.FindAllInChildren<VL2UnlockableMenuContents>(includeInactive: true))
        {
            if (entry is VL2UnlockableMenuToggle toggle)
                toggle.OnChange = () => OnChangeUnlockableToggleState(toggle);
            entry.Initialize();
        }
    }

    /// <summary>Grays out the labels of a menu entry that isn't available yet.</summary>
    public static void OnChangeUnlockableToggleState(VL2UnlockableMenuToggle? toggle)
    {
        if (toggle is not { State: MenuState.ST_LOCK or MenuState.ST_NOT_OPEN })
            return;
        foreach (var label in toggle.Object.FindAllInChildren<Label>(includeInactive: true))
            label.Color = SKColors.Gray;
    }

    void ConfirmLeaving(ScenarioPlayer story)
    {
        var track = ScenePopupTrack.FindLastPopupTrack();
        if (track.Current != null)
            track.CloseAll();
        var confirmation = story.CreateLeaveConfirmation(story.CancelSequence);
        if (confirmation.Object.Get<Panel>() is { } panel)
        {
            panel.Depth = TopmostDepth;
            panel.SortingOrder = 1;
        }
        track.Show(confirmation);
    }
}

/// <summary>A config that its pages and other parts of the screen can access.</summary>
public abstract class SceneVL2BindConfig : SceneVL2Config
{
    /// <summary>
    /// Passes this config to all <see cref="SceneConfigBinder"/> components below it, including hidden ones.
    /// </summary>
    public void BindChildren() => BindChildren<SceneConfigBinder>();

    /// <summary>Passes this config to all components of a type below it, including hidden ones.</summary>
    public void BindChildren<T>()
        where T : class, ISceneConfigBinder =>
        Object.FindAllInChildren<T>(includeInactive: true).ForEach(binder => binder.Bind(this));
}
