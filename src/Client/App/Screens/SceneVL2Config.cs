using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The config of a scene of the game.</summary>
public abstract class SceneVL2Config : SceneHostConfig
{
    const int AboveAll = 9999;

    IReadOnlyList<ScenarioCallerData>? calls;

    public SceneVL2? SceneVL2 => m_Scene as SceneVL2;

    /// <summary>What stories can call on this screen.</summary>
    public virtual IReadOnlyList<ScenarioCallerData>? GetScenaroCallList() => null;

    public override void OnAwake()
    {
        calls = GetScenaroCallList();
        if (calls != null)
            ScenarioPlayer.Inst?.AddCall(calls);
    }

    public override void OnStop() => VL2VideoController.CloseAll();

    public override void OnClose()
    {
        if (calls != null)
            ScenarioPlayer.Inst?.RemoveCall(calls);
        ScenePopupTrack.CloseAll(atOnce: true);
    }

    /// <summary>Asks first whether the player wants to leave a story that runs.</summary>
    public override bool OnPressedBackButton()
    {
        var story = ScenarioPlayer.Inst;
        if (story is { MainQuestData: not null, IsShowCancelPopup: false })
        {
            AskToLeave(story);
            return true;
        }
        if (story is { MainQuestData: null })
        {
            var (cover, hadPopup) = (InternalSceneTransition.CoverNumber, ScenePopupTrack.Running);
            story.CancelSequence();
            if (cover != InternalSceneTransition.CoverNumber || (hadPopup && !ScenePopupTrack.Running))
                return true; // it led on, or took its message along
        }
        return base.OnPressedBackButton();
    }

    /// <summary>Sets up the menu entries that open one after another, unless a story runs.</summary>
    public virtual void SetUnlockContents()
    {
        if (ScenarioPlayer.Inst is { MainQuestData: not null })
            return;
        foreach (var entry in Object.AllBelow<VL2UnlockableMenuContents>(inactive: true))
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
        foreach (var label in toggle.Object.AllBelow<Label>(inactive: true))
            label.Color = SKColors.Gray;
    }

    void AskToLeave(ScenarioPlayer story)
    {
        var track = ScenePopupTrack.FindLastPopupTrack();
        if (track.Current != null)
            track.CloseAll();
        var question = story.AskToLeave(story.CancelSequence);
        if (question.Object.Get<Panel>() is { } panel)
            (panel.Depth, panel.SortingOrder) = (AboveAll, 1);
        track.Show(question);
    }
}

/// <summary>A config whose pages and frames learn of it.</summary>
public abstract class SceneVL2BindConfig : SceneVL2Config
{
    public void BindChildren() => BindChildren<SceneConfigBinder>();

    /// <summary>Tells all of this kind below it, hidden ones too.</summary>
    public void BindChildren<T>()
        where T : class, ISceneConfigBinder => Object.AllBelow<T>(inactive: true).ForEach(binder => binder.Bind(this));
}
