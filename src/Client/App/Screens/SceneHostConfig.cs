using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>The root component of a scene's layout, with the logic of the screen.</summary>
public abstract partial class SceneHostConfig : Component
{
    /// <summary>Whether the back key works on this screen.</summary>
    public bool BackBtnEnabled { get; set; } = true;

    /// <summary>
    /// Whether the config was created from its template, which is how a scene creates it. Otherwise, it starts without
    /// the scene manager.
    /// </summary>
    public bool IsManaged { get; private set; }

    /// <summary>The scene that shows this config. Not set yet in <see cref="Created"/>.</summary>
    public SceneHost? m_Scene { get; set; }

    public PopupTrack ScenePopupTrack { get; } = new();

    /// <summary>
    /// Starts the screen, and removes the transition cover once it is ready. Called when the scene is running.
    /// </summary>
    public void StartCompleted() => RoutineTaskManager.AddTask(CompleteStart());

    /// <summary>Called when the config is created, before its scene is known.</summary>
    public virtual void OnAwake() { }

    /// <summary>First part of the start, within one frame.</summary>
    public virtual void OnStart() { }

    /// <summary>
    /// Second part of the start, which may take several frames. The transition cover stays until it has finished.
    /// </summary>
    public virtual IEnumerator<object?> OnStart_Async()
    {
        yield return null;
    }

    public virtual void OnUpdate() { }

    public virtual void OnStop() { }

    public virtual void OnClose() { }

    /// <summary>Called when the transition cover has disappeared.</summary>
    public virtual void OnFadeOutComplete() { }

    protected override void Created()
    {
        IsManaged = Object.Template != null;
        Object.GetOrAdd<VariableFrameController>();
        OnAwake();
    }

    protected override void Started()
    {
        if (IsManaged && SceneManager.IsAlive)
            SceneManager.CloseScene();
        else
            StartCompleted();
    }

    protected override void Frame()
    {
        RunScheduled();
        OnUpdate();
    }

    IEnumerator<object?> CompleteStart()
    {
        int coverId = InternalSceneTransition.CoverId;
        try
        {
            OnStart();
            yield return Run(OnStart_Async());
        }
        finally
        {
            // Removes the cover even if the start has failed. A newer cover belongs to the next scene change.
            if (IsAlive && InternalSceneTransition.IsFadeOut && InternalSceneTransition.CoverId == coverId)
                InternalSceneTransition.CloseFadeOut(OnFadeOutComplete);
        }
    }
}
