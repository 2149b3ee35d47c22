using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Controls the flow of the script: waiting, calling functions, and changing scenes.
partial class ScenarioPlayer
{
    /// <summary>Seconds after which a touch counts as a click, even if the finger is still down.</summary>
    const double HoldSeconds = 0.25;

    /// <summary>Maximum number of seconds for which a script can block the player's input.</summary>
    const float MaxLockSeconds = 10;

    /// <summary>
    /// Scenes that a quest always allows: those of a play, of a star's lessons with teachers, and of the story itself.
    /// </summary>
    static readonly int[] alwaysAllowedSceneIds =
    [
        GameDefine.ENUM_SCENE_STAR_DECK_SETTING,
        GameDefine.ENUM_SCENE_INGAME_LOADING,
        GameDefine.ENUM_SCENE_INGAME,
        GameDefine.ENUM_SCENE_QUICK_STAGE_CLEAR,
        GameDefine.ENUM_SCENE_STAFF_TRAINING,
        GameDefine.ENUM_SCENE_STORY_PLAYER,
    ];

    string? awaitedMessage;

    /// <summary>Whether a finger touches the screen, regardless of where the touch began.</summary>
    internal static bool IsTouched => Touches.All is [{ IsOver: false }, ..];

    /// <summary>Whether the row is the checkpoint with this number.</summary>
    public static bool CheckPoint(SequenceInfo row, int checkPoint) =>
        row.Action == "CHECK_POINT"
        && int.TryParse(row.Param1, CultureInfo.InvariantCulture, out int point)
        && point == checkPoint;

    /// <summary>Continues the script if it is waiting for this message. Otherwise, the message is discarded.</summary>
    public void SendScenarioMessage(string message)
    {
        if (message == awaitedMessage)
            awaitedMessage = null;
    }

    /// <summary>Shows or hides the skip button of the screen, unless the screen never shows one.</summary>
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

    /// <summary>
    /// Waits until the player has touched the screen and lifted the finger. If they hold it down, the script continues
    /// after <see cref="HoldSeconds"/>, even if the touch had already begun before.
    /// </summary>
    [SequenceAction("WAIT_FOR_CLICK")]
    IEnumerator<object?> ActionWaitForClick()
    {
        double startTime = Clock.Time;
        while (IsTouched)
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
        startTime = Clock.Time;
        while (IsTouched && Clock.Time - startTime <= HoldSeconds)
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
    /// Opens a scene. During a quest, the player can only open the scenes of its lesson; for all others, they have to
    /// leave the story first.
    /// </summary>
    [SequenceAction("GO_SCENE")]
    void GoScene(int sceneId)
    {
        if (!SceneExists(sceneId))
            return;
        if (MainQuestData != null)
            sceneIdWhiteList.UnionWith([sceneId, .. alwaysAllowedSceneIds]);
        (SceneManager.GetCurrentScene() as SceneHost)?.OpenScene(sceneId);
    }

    bool SceneExists(int sceneId)
    {
        if (SceneManager.GetScene(sceneId) != null)
            return true;
        LogWarning($"There is no scene {sceneId}");
        return false;
    }

    /// <summary>Waits until a condition is true. If it already is, the script continues in the same frame.</summary>
    static IEnumerator<object?> WaitUntil(Func<bool> condition)
    {
        if (!condition())
            yield return Wait.Until(condition);
    }
}
