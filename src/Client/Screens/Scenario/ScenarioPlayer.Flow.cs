using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// How a script goes on: waits, calls and ways.
partial class ScenarioPlayer
{
    /// <summary>A finger that stays down so long counts as a click.</summary>
    const double HoldSeconds = 0.25;

    /// <summary>No script keeps the player from the game for longer.</summary>
    const float MaxLockSeconds = 10;

    /// <summary>Into a play, to the lessons of a star, and back to the story.</summary>
    static readonly int[] lessonSceneIds =
    [
        GameDefine.ENUM_SCENE_STAR_DECK_SETTING,
        GameDefine.ENUM_SCENE_INGAME_LOADING,
        GameDefine.ENUM_SCENE_INGAME,
        GameDefine.ENUM_SCENE_QUICK_STAGE_CLEAR,
        GameDefine.ENUM_SCENE_STAFF_TRAINING,
        GameDefine.ENUM_SCENE_STORY_PLAYER,
    ];

    string? awaitedMessage;

    /// <summary>Whether a finger is down, wherever it came down.</summary>
    internal static bool IsTouched => Touches.All is [{ IsOver: false }, ..];

    /// <summary>Whether the row marks this point.</summary>
    public static bool CheckPoint(SequenceInfo row, int checkPoint) =>
        row.Action == "CHECK_POINT"
        && int.TryParse(row.Param1, CultureInfo.InvariantCulture, out int point)
        && point == checkPoint;

    /// <summary>Lets the row go on that waits for this message. It isn't kept for later ones.</summary>
    public void SendScenarioMessage(string message)
    {
        if (message == awaitedMessage)
            awaitedMessage = null;
    }

    /// <summary>Offers to skip, or stops that, on screens that may offer it.</summary>
    void SetSkipButton(bool enable) => ActiveSkipButtonEvent?.Invoke(ShowSkipButton && enable);

    [SequenceAction("CHECK_POINT")]
    static void PassCheckPoint() { }

    [SequenceAction("CALL")]
    IEnumerator<object?>? ActionCall(string key)
    {
        if (callableFunctions.TryGetValue(key, out var call))
            return call();
        LogWarning($"Scenario Player : Cannot Call {key}");
        return null;
    }

    [SequenceAction("WAIT_FOR_CLICK")]
    IEnumerator<object?> ActionWaitForClick()
    {
        for (double startTime = Clock.Time; IsTouched; )
        {
            yield return null;
            if (Clock.Time - startTime > HoldSeconds)
                yield break;
        }
        while (!IsTouched)
        {
            yield return null;
            if (isSkipping)
                yield break;
        }
        for (double startTime = Clock.Time; IsTouched && Clock.Time - startTime <= HoldSeconds; )
            yield return null;
    }

    [SequenceAction("WAIT_FOR_SECOND")]
    IEnumerator<object?> ActionWaitForSeconds(float seconds)
    {
        using var locked = InputLock.Acquire(this);
        yield return Wait.Seconds(Math.Clamp(seconds, 0, MaxLockSeconds));
    }

    [SequenceAction("WAIT_FOR_SECOND_OR_CLICK")]
    static IEnumerator<object?> ActionWaitForSecondOrClick(float seconds)
    {
        double endTime = Clock.Time + seconds;
        return WaitUntil(() => IsTouched || Clock.Time >= endTime);
    }

    [SequenceAction("WAIT_FOR_END_OF_FRAME")]
    IEnumerator<object?> ActionWaitForEndOfFrame()
    {
        using var locked = InputLock.Acquire(this);
        yield return Wait.EndOfFrame;
    }

    [SequenceAction("WAIT_FOR_SCENE")]
    IEnumerator<object?>? ActionWaitForScene(int sceneId) =>
        SceneExists(sceneId)
            ? WaitUntil(() => SceneManager.GetCurrentScene() is { IsStated: true } scene && scene.SceneId == sceneId)
            : null;

    [SequenceAction("WAIT_FOR_POPUP")]
    static IEnumerator<object?> ActionWaitForPopup(string popupName) =>
        WaitUntil(() =>
            SceneManager.GetCurrentScene()
                is SceneVL2 { ScenePopupTrack.Current: { Object.ActiveInHierarchy: true } popup }
            && popup.GetType().Name == popupName
        );

    [SequenceAction("WAIT_FOR_MESSAGE")]
    IEnumerator<object?> ActionWaitForMessage(string message)
    {
        awaitedMessage = message;
        return WaitUntil(() => awaitedMessage == null);
    }

    /// <summary>
    /// A quest keeps the player where its lesson takes place: for all other screens she has to leave the story first.
    /// </summary>
    [SequenceAction("GO_SCENE")]
    void GoScene(int sceneId)
    {
        if (!SceneExists(sceneId))
            return;
        if (MainQuestData != null)
            sceneIdWhiteList.UnionWith([sceneId, .. lessonSceneIds]);
        (SceneManager.GetCurrentScene() as SceneHost)?.OpenScene(sceneId);
    }

    bool SceneExists(int sceneId)
    {
        if (SceneManager.GetScene(sceneId) != null)
            return true;
        LogWarning($"There is no scene {sceneId}");
        return false;
    }

    /// <summary>What is so already costs no frame.</summary>
    static IEnumerator<object?> WaitUntil(Func<bool> condition)
    {
        if (!condition())
            yield return Wait.Until(condition);
    }
}
