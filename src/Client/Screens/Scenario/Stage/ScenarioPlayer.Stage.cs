using Orrik.Host;

namespace Velmora;

// What stands around those who speak: things by their names.
partial class ScenarioPlayer
{
    /// <summary>Shows what a template makes, in place of what had its name. Null when there is no such template.</summary>
    SceneObject? LoadTemplate(string name, string path) => null;

    void UnloadTemplate(string name) { }

    /// <summary>Sends the figures at the sides away, and all that has a name.</summary>
    [SequenceAction("CLEAR_RESOURCE")]
    void ClearResource() { }

    /// <summary>The player goes: so does all that has a name, and the subtitles, at once.</summary>
    void LeaveStage() { }
}
