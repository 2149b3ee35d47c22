using Orrik.Host;

namespace Velmora;

/// <summary>The pills for speed and skip. They stand directly below the UI: in a screen's layout the story's backdrop would hide them.</summary>
public sealed partial class StoryControls : Component
{
    /// <summary>They are hidden until the story asks for them, and go with who owns them.</summary>
    public static StoryControls Create() => Template.Create<StoryControls>(WidgetScreen.Inst.CameraTrans, active: false);

    /// <summary>For <see cref="ScenarioPlayer.ActiveSkipButtonEvent"/>.</summary>
    public void Show(bool show) => Object.Active = show;
}
