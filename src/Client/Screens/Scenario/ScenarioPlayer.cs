using Orrik.Foundation;

namespace Velmora;

/// <summary>Plays stories and lessons; there is one while one runs.</summary>
public sealed partial class ScenarioPlayer : ComponentSingleton<ScenarioPlayer>
{
    /// <summary>Whether it lets the player only into some scenes.</summary>
    public bool SceneIdWhiteListActive => false;

    /// <summary>Whether the question shows if the player wants to leave the story.</summary>
    public bool IsShowCancelPopup { get; set; }

    /// <summary>The quest of the story that runs; null for all else.</summary>
    public object? MainQuestData { get; set; }

    public bool ExistSceneIdInWhiteList(int sceneId) => false;

    /// <summary>Skips all that is left.</summary>
    public void CancelSequence() { }

    /// <summary>Goes on where the story waits for this.</summary>
    public void SendScenarioMessage(string message) { }

    public void AddCall(IReadOnlyList<ScenarioCallerData> list) { }
    public void RemoveCall(IReadOnlyList<ScenarioCallerData> list) { }
}

/// <summary>Something that a story can ask a screen to do.</summary>
public sealed record ScenarioCallerData(string Key, Func<IEnumerator<object?>> Routine);
