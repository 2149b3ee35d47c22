/*
 * Covers a scene change with the loading screen by handing the transition's stages to one
 * LoadingController. OnBeginState starts a stage, and OnUpdateState then reports whether the
 * controller has completed it. Build attaches the controller to the transition's object.
 */
using Orrik.Host;

namespace Velmora;

/// <summary>Shows the loading screen as a transition cover.</summary>
[TemplatePath("/Scenes/Common/TransitionTypeB")]
public sealed class TransitionTypeB : SceneTransition
{
    readonly LoadingController controller = new();

    public override void OnBeginState(SceneTransitionState state)
    {
        switch (state)
        {
            case SceneTransitionState.Opening:
                Object.Active = true;
                controller.Play();
                break;
            case SceneTransitionState.Closing:
                controller.Resume();
                break;
        }
    }

    /// <summary>
    /// States other than Opening and Closing have nothing to wait for and count as finished.
    /// </summary>
    public override bool OnUpdateState(SceneTransitionState state) =>
        state switch
        {
            SceneTransitionState.Opening => controller.OpenCompleted,
            SceneTransitionState.Closing => controller.CloseCompleted,
            _ => true,
        };

    protected override void Build()
    {
        base.Build();
        Object.With(controller);
    }
}
