using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>The root of a scene's layout, and the screen's logic.</summary>
public abstract partial class SceneHostConfig : Component
{
    /// <summary>Whether the back key is asked for.</summary>
    public bool BackBtnEnabled { get; set; } = true;

    /// <summary>Whether it was made from its template, as scenes do it.</summary>
    public bool IsManaged { get; private set; }

    /// <summary>Its scene; not known yet when it is created.</summary>
    public SceneHost? m_Scene { get; set; }

    public PopupTrack ScenePopupTrack { get; } = new();

    /// <summary>The scene runs: the screen starts, and when it is ready the cover goes away.</summary>
    public void StartCompleted() => RoutineTaskManager.AddTask(CompleteStart());

    public virtual void OnAwake() { }

    public virtual void OnStart() { }

    /// <summary>The rest of the start, behind the cover.</summary>
    public virtual IEnumerator<object?> OnStart_Async()
    {
        yield return null;
    }

    public virtual void OnUpdate() { }

    public virtual void OnStop() { }

    public virtual void OnClose() { }

    /// <summary>The cover is gone.</summary>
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
            // Whatever went wrong in the start, nobody is left behind the cover. A newer one belongs to the next
            // change.
            if (IsAlive && InternalSceneTransition.IsFadeOut && InternalSceneTransition.CoverId == coverId)
                InternalSceneTransition.CloseFadeOut(OnFadeOutComplete);
        }
    }
}
