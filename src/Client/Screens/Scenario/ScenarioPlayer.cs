using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Plays stories and lessons; there is one while one runs. It outlives scenes, so that a script can lead through them.</summary>
public sealed partial class ScenarioPlayer : ComponentSingleton<ScenarioPlayer>
{
    readonly VoiceController voiceController = new();

    /// <summary>Whether a story or a lesson runs.</summary>
    public static bool IsOpen => IsValid;

    /// <summary>The tables of the script that runs.</summary>
    public ScenarioTableManager ScenarioMapper { get; private set; } = new("Scenario", "Scenario");

    /// <summary>The quest of the story that runs; null for all else.</summary>
    public MainQuestData? MainQuestData { get; set; }

    /// <summary>Whether the screen may offer to skip at all.</summary>
    public bool ShowSkipButton { get; set; }

    /// <summary>Tells the screen whether its controls for speed and skip shall show.</summary>
    public Action<bool>? ActiveSkipButtonEvent { get; set; }

    /// <summary>Called once: the first when the script has come to its end, the second when it was left.</summary>
    public List<Action> AllSequenceEndEvent { get; } = [];
    public List<Action> OnSequenceCancelEvent { get; } = [];

    /// <summary>Whether the question shows if the player wants to leave the story.</summary>
    public bool IsShowCancelPopup { get; set; }

    /// <summary>Whether it lets the player only into some scenes.</summary>
    public bool SceneIdWhiteListActive => false;

    /// <summary>Where the voices of the running script are mounted; negative for one without voices.</summary>
    int VoicePackMountId { get; set; } = -1;

    /// <summary>Makes the player of a story or a lesson. Its handlers come next, then one of the entries.</summary>
    public static ScenarioPlayer Init() => CreateInstance();

    public static ScenarioPlayer Init(int mainQuestId) => Init();
    public static ScenarioPlayer Init(MainQuestData quest) => Init();

    /// <summary>Makes the player of a talk on the map of an adventure.</summary>
    public static ScenarioPlayer InitForAdventure() => Init();

    public void PlayTalkSequence(string resKey) { }

    /// <summary>Explains a scene; false when it has no lesson.</summary>
    public bool PlayTutorial(int sceneId) => false;

    /// <summary>Explains a popup; false when it has no lesson.</summary>
    public bool PlayTutorial(string typeName) => false;

    public bool PlayAdventureTalk(int season, int stage, AdventureStageType type, AdventureTalkType talkType) => true;

    /// <summary>Skips to the end of this part of the story.</summary>
    public void SkipUntilEnd() { }

    /// <summary>Skips all that is left.</summary>
    public void SkipAllSequence() { }

    /// <summary>The player leaves the story.</summary>
    public void CancelSequence() { }

    /// <summary>Lets all rows go on that wait for this message. It isn't kept for later ones.</summary>
    public void SendScenarioMessage(string message) { }

    /// <summary>The player has a deck for the play to which the story has led.</summary>
    public void ExternalEnterIngame() { }

    public void AddCall(string key, Func<IEnumerator<object?>> caller) { }
    public void AddCall(ScenarioCallerData call) { }
    public void AddCall(IReadOnlyList<ScenarioCallerData> list) { }
    public void RemoveCall(IReadOnlyList<ScenarioCallerData> list) { }

    public void AddSceneWhiteList(int sceneId) { }
    public void ClearSceneWhiteList() { }
    public bool ExistSceneIdInWhiteList(int sceneId) => false;
}

/// <summary>Something that a story can ask a screen to do.</summary>
public sealed record ScenarioCallerData(string Key, Func<IEnumerator<object?>> Routine);
