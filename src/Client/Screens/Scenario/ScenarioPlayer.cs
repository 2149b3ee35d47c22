using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Plays the scripts of stories and tutorials. An instance only exists while a script runs. Scene changes don't end it,
/// so a script can lead through several scenes.
/// </summary>
public sealed partial class ScenarioPlayer : ComponentSingleton<ScenarioPlayer>
{
    readonly Dictionary<string, Func<IEnumerator<object?>>> callableFunctions = [];
    readonly HashSet<int> sceneIdWhiteList = [];

    /// <summary>Seconds after which the next letter of a line appears.</summary>
    public static double AddSpellDelay { get; set; } = 0.025;

    /// <summary>Whether a script is running.</summary>
    public static bool IsOpen => IsValid;

    /// <summary>The tables of the running script.</summary>
    public ScenarioTableManager ScenarioMapper { get; private set; } = new("Scenario", "Scenario");

    /// <summary>The quest to which the running story belongs, or null for other scripts.</summary>
    public MainQuestData? MainQuestData { get; set; }

    /// <summary>The rewards of a lesson that the screen itself shows.</summary>
    public List<RewardBaseList> IncludedRewardDataList { get; } = [];

    /// <summary>Whether the screen has a skip button at all.</summary>
    public bool ShowSkipButton { get; set; }

    /// <summary>Called when the screen has to show or hide its buttons for speed and skipping.</summary>
    public Action<bool>? ActiveSkipButtonEvent { get; set; }

    /// <summary>Whether the player can only open certain scenes without leaving the story.</summary>
    public bool SceneIdWhiteListActive => sceneIdWhiteList.Count > 0;

    /// <summary>
    /// Creates an instance for a story or a tutorial, and ends a script that is still running. Add the handlers first,
    /// then call one of the methods that start a script.
    /// </summary>
    public static ScenarioPlayer Init() => Init(new ScenarioTableManager("Scenario", "Scenario"));

    public static ScenarioPlayer Init(int mainQuestId) =>
        Init(VL2Util.User.MainQuestManager.GetMainQuestData(mainQuestId));

    public static ScenarioPlayer Init(MainQuestData quest)
    {
        var player = Init();
        player.MainQuestData = quest;
        return player;
    }

    /// <summary>Creates an instance for a dialogue on the map of an adventure.</summary>
    public static ScenarioPlayer InitForAdventure() => Init(new ScenarioTableManager("Adventure", "AdventureTalk"));

    /// <summary>Adds a function that the script can call. Replaces a previous one with the same key.</summary>
    public void AddCall(string key, Func<IEnumerator<object?>> caller) => callableFunctions[key] = caller;

    public void AddCall(ScenarioCallerData call) => AddCall(call.Key, call.Routine);

    public void AddCall(IReadOnlyList<ScenarioCallerData> list)
    {
        foreach (var call in list)
            AddCall(call);
    }

    public void RemoveCall(IReadOnlyList<ScenarioCallerData> list)
    {
        foreach (var call in list)
            callableFunctions.Remove(call.Key);
    }

    public void AddSceneWhiteList(int sceneId) => sceneIdWhiteList.Add(sceneId);

    [SequenceAction("CLEAR_SCENE_WHITELIST")]
    public void ClearSceneWhiteList() => sceneIdWhiteList.Clear();

    public bool ExistSceneIdInWhiteList(int sceneId) => sceneIdWhiteList.Contains(sceneId);

    protected override void Frame() => voiceController.Update();

    protected override void Destroyed()
    {
        CleanUp();
        // The object was destroyed directly.
        if (Inst == this)
            DestroyInstance();
    }

    static ScenarioPlayer Init(ScenarioTableManager scripts)
    {
        Inst?.CleanUp();
        DestroyInstance();
        var player = CreateInstance();
        player.ScenarioMapper = scripts;
        return player;
    }
}

/// <summary>A function of a screen that scripts can call by its key.</summary>
public sealed record ScenarioCallerData(string Key, Func<IEnumerator<object?>> Routine);
