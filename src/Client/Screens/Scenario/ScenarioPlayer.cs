using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Plays stories and lessons; there is one while one runs. It outlives scenes, so that a script can lead through them.
/// </summary>
public sealed partial class ScenarioPlayer : ComponentSingleton<ScenarioPlayer>
{
    readonly Dictionary<string, Func<IEnumerator<object?>>> callableFunctions = [];
    readonly HashSet<int> sceneIdWhiteList = [];

    /// <summary>Seconds that each letter of a line takes.</summary>
    public static double AddSpellDelay { get; set; } = 0.025;

    /// <summary>Whether a story or a lesson runs.</summary>
    public static bool IsOpen => IsValid;

    /// <summary>The tables of the script that runs.</summary>
    public ScenarioTableManager ScenarioMapper { get; private set; } = new("Scenario", "Scenario");

    /// <summary>The quest of the story that runs; null for all else.</summary>
    public MainQuestData? MainQuestData { get; set; }

    /// <summary>What the lesson has brought, for the screen that shows it.</summary>
    public List<RewardBaseList> IncludedRewardDataList { get; } = [];

    /// <summary>Whether the screen may offer to skip at all.</summary>
    public bool ShowSkipButton { get; set; }

    /// <summary>Tells the screen whether its controls for speed and skip shall show.</summary>
    public Action<bool>? ActiveSkipButtonEvent { get; set; }

    /// <summary>Whether it lets the player only into some scenes.</summary>
    public bool SceneIdWhiteListActive => sceneIdWhiteList.Count > 0;

    /// <summary>
    /// Makes the player of a story or a lesson, in place of one that still runs. Its handlers come next, then one of
    /// the entries.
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

    /// <summary>Makes the player of a talk on the map of an adventure.</summary>
    public static ScenarioPlayer InitForAdventure() => Init(new ScenarioTableManager("Adventure", "AdventureTalk"));

    /// <summary>Offers the story something to call, in place of what had the same key.</summary>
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
        if (Inst == this)
            DestroyInstance(); // it went in another way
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

/// <summary>Something that a story can ask a screen to do.</summary>
public sealed record ScenarioCallerData(string Key, Func<IEnumerator<object?>> Routine);
