using Orrik.Foundation;

namespace Velmora;

/// <summary>Action of a tutorial on a screen. It runs when the condition of its step is met.</summary>
public abstract class FlowAction
{
    /// <summary>
    /// Performs the action. Returns whether it has handled the event, so that the screen should do nothing else.
    /// </summary>
    /// <param name="targets">The objects of the screen that the tutorial can show and hide.</param>
    public abstract bool OnAction(DisableTarget targets);
}

/// <summary>Does nothing. Only the condition of the step matters.</summary>
public sealed class NoAction : FlowAction
{
    public override bool OnAction(DisableTarget targets) => false;
}

/// <summary>Opens a placeholder for a message that has not been written yet.</summary>
/// <param name="actionKey">Key of the message's title in the table of popup texts.</param>
public sealed class PopupAction(string actionKey = "") : FlowAction
{
    public override bool OnAction(DisableTarget targets)
    {
        NewCommonPopup
            .CreateOneEx(
                StringAccessor.Popup.GetPopupString(actionKey).Title,
                "NOT IMPLEMENTED",
                "",
                enableCloseButton: false
            )
            .Open();
        return true;
    }
}

/// <summary>Does nothing, because the story starts automatically.</summary>
public sealed class PlayScenarioAction : FlowAction
{
    public override bool OnAction(DisableTarget targets) => false;
}
