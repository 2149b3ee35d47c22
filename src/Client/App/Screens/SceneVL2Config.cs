using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The config of a scene of the game.</summary>
public abstract class SceneVL2Config : SceneHostConfig
{
    const int TopmostDepth = 9999;

    IReadOnlyList<ScenarioCallerData>? scenarioCalls;

    public SceneVL2? SceneVL2 => m_Scene as SceneVL2;

    /// <summary>What stories can call on this screen.</summary>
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

    /// <summary>Asks first whether the player wants to leave a story that runs.</summary>
    public override bool OnPressedBackButton()
    {
        var story = ScenarioPlayer.Inst;
        if (story is { MainQuestData: not null, IsShowCancelPopup: false })
        {
            ConfirmLeaving(story);
            return true;
        }
        if (story is { MainQuestData: null })
        {
            var (cover, coverId) = (InternalSceneTransition.CoverId, ScenePopupTrack.Running);
            story.CancelSequence();
            if (cover != InternalSceneTransition.CoverId || (coverId && !ScenePopupTrack.Running))
                return true; // it led on, or took its message along
        }
        return base.OnPressedBackButton();
    }

    /// <summary>Sets up the menu entries that open one after another, unless a story runs.</summary>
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

    /// <summary>The words of an entry that isn't open yet go grey.</summary>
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
            (panel.Depth, panel.SortingOrder) = (TopmostDepth, 1);
        track.Show(confirmation);
    }
}

/// <summary>A config whose pages and frames learn of it.</summary>
public abstract class SceneVL2BindConfig : SceneVL2Config
{
    public void BindChildren() => BindChildren<SceneConfigBinder>();

    /// <summary>Tells all of this kind below it, hidden ones too.</summary>
    public void BindChildren<T>()
        where T : class, ISceneConfigBinder =>
        Object.FindAllInChildren<T>(includeInactive: true).ForEach(binder => binder.Bind(this));
}
