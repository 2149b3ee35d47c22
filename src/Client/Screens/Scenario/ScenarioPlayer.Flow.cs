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
    const float LongestLock = 10;

    /// <summary>Into a play, to the lessons of a star, and back to the story.</summary>
    static readonly int[] waysOfLessons =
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
    internal static bool IsHeld => Touches.All is [{ IsOver: false }, ..];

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
        if (calls.TryGetValue(key, out var call))
            return call();
        Complain($"Scenario Player : Cannot Call {key}");
        return null;
    }

    [SequenceAction("WAIT_FOR_CLICK")]
    IEnumerator<object?> ActionWaitForClick()
    {
        for (double start = Clock.Time; IsHeld; )
        {
            yield return null;
            if (Clock.Time - start > HoldSeconds)
                yield break;
        }
        while (!IsHeld)
        {
            yield return null;
            if (isSkipping)
                yield break;
        }
        for (double start = Clock.Time; IsHeld && Clock.Time - start <= HoldSeconds; )
            yield return null;
    }

    [SequenceAction("WAIT_FOR_SECOND")]
    IEnumerator<object?> ActionWaitForSeconds(float seconds)
    {
        using var locked = InputLock.Take(this);
        yield return Wait.Seconds(Math.Clamp(seconds, 0, LongestLock));
    }

    [SequenceAction("WAIT_FOR_SECOND_OR_CLICK")]
    static IEnumerator<object?> ActionWaitForSecondOrClick(float seconds)
    {
        double end = Clock.Time + seconds;
        return Until(() => IsHeld || Clock.Time >= end);
    }

    [SequenceAction("WAIT_FOR_END_OF_FRAME")]
    IEnumerator<object?> ActionWaitForEndOfFrame()
    {
        using var locked = InputLock.Take(this);
        yield return Wait.EndOfFrame;
    }

    [SequenceAction("WAIT_FOR_SCENE")]
    IEnumerator<object?>? ActionWaitForScene(int sceneId) =>
        IsScene(sceneId)
            ? Until(() => SceneManager.GetCurrentScene() is { IsStated: true } scene && scene.SceneId == sceneId)
            : null;

    [SequenceAction("WAIT_FOR_POPUP")]
    static IEnumerator<object?> ActionWaitForPopup(string popupName) =>
        Until(() =>
            SceneManager.GetCurrentScene() is SceneVL2 { ScenePopupTrack.Current: { Object.ActiveInTree: true } popup }
            && popup.GetType().Name == popupName
        );

    [SequenceAction("WAIT_FOR_MESSAGE")]
    IEnumerator<object?> ActionWaitForMessage(string message)
    {
        awaitedMessage = message;
        return Until(() => awaitedMessage == null);
    }

    /// <summary>
    /// A quest keeps the player where its lesson takes place: for all other screens she has to leave the story first.
    /// </summary>
    [SequenceAction("GO_SCENE")]
    void GoScene(int sceneId)
    {
        if (!IsScene(sceneId))
            return;
        if (MainQuestData != null)
            sceneIdWhiteList.UnionWith([sceneId, .. waysOfLessons]);
        (SceneManager.GetCurrentScene() as SceneHost)?.OpenScene(sceneId);
    }

    bool IsScene(int sceneId)
    {
        if (SceneManager.GetScene(sceneId) != null)
            return true;
        Complain($"There is no scene {sceneId}");
        return false;
    }

    /// <summary>What is so already costs no frame.</summary>
    static IEnumerator<object?> Until(Func<bool> isSo)
    {
        if (!isSo())
            yield return Wait.Until(isSo);
    }
}
