using Orrik.Foundation;

namespace Velmora;

/// <summary>A step of a lesson on a screen, which runs once its condition is met.</summary>
public abstract class FlowAction
{
    /// <summary>True when that was all, and no other step has to follow.</summary>
    /// <param name="targets">What the screen lets a lesson switch on and off.</param>
    public abstract bool OnAction(DisableTarget targets);
}

/// <summary>Only the condition counts.</summary>
public sealed class NoAction : FlowAction
{
    public override bool OnAction(DisableTarget targets) => false;
}

/// <summary>Holds the place of a message that isn't written yet.</summary>
/// <param name="actionKey">Names its title in the table of popups.</param>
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

/// <summary>The story begins by itself.</summary>
public sealed class PlayScenarioAction : FlowAction
{
    public override bool OnAction(DisableTarget targets) => false;
}
