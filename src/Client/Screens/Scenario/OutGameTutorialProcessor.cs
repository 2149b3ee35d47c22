using Orrik.Foundation;

namespace Velmora;

/// <summary>Plays the lessons that explain scenes and popups.</summary>
public interface ITutorialPlayer
{
    /// <summary>
    /// False when there is no lesson. What it is handed runs only when the lesson was seen to its end.
    /// </summary>
    bool Play(int sceneId, Action seen);

    bool Play(string popupClass, Action seen);
}

/// <summary>Explains a scene or a popup when it opens for the first time.</summary>
public sealed class OutGameTutorialProcessor
{
    /// <summary>Without one there are no lessons.</summary>
    public static ITutorialPlayer? TutorialPlayer { get; set; }

    static OutGameTutorialHolder SeenTutorials => GameStateManager.Instance.GetState<OutGameTutorialHolder>();

    public void StartOutGameTutorial(int sceneId) =>
        Start(SeenTutorials.SceneIdBool, sceneId, static (player, scene, seen) => player.Play(scene, seen));

    public void StartPopupTutorial(string typeName) =>
        Start(SeenTutorials.PopupBool, typeName, static (player, popup, seen) => player.Play(popup, seen));

    /// <summary>All are explained again.</summary>
    public void ClearState()
    {
        SeenTutorials.SceneIdBool.Clear();
        SeenTutorials.PopupBool.Clear();
        SeenTutorials.Save();
    }

    static void Start<T>(
        SerializableDictionary<T, bool> seenTutorials,
        T key,
        Func<ITutorialPlayer, T, Action, bool> play
    )
        where T : notnull
    {
        if (
            TutorialPlayer == null
            || WebRequest2.UI.IsStoryRunning
            || (seenTutorials.TryGetValue(key, out bool wasSeen) && wasSeen)
        )
            return;
        play(
            TutorialPlayer,
            key,
            () =>
            {
                seenTutorials[key] = true;
                SeenTutorials.Save();
            }
        );
    }
}

/// <summary>Which lessons this device has shown to their end.</summary>
public sealed class OutGameTutorialHolder : PersistentState
{
    public SerializableDictionary<int, bool> SceneIdBool
    {
        get;
        set => field = value ?? [];
    } = [];
    public SerializableDictionary<string, bool> PopupBool
    {
        get;
        set => field = value ?? [];
    } = [];
}
