using Orrik.Foundation;

namespace Velmora;

/// <summary>Plays the tutorials that explain scenes and popups.</summary>
public interface ITutorialPlayer
{
    /// <summary>Plays the tutorial of a scene. Returns false if there is none.</summary>
    /// <param name="seen">Called if the player has seen the tutorial to its end.</param>
    bool Play(int sceneId, Action seen);

    /// <summary>Plays the tutorial of a popup. Returns false if there is none.</summary>
    bool Play(string popupClass, Action seen);
}

/// <summary>Starts the tutorial of a scene or a popup when the player opens it for the first time.</summary>
public sealed class OutGameTutorialProcessor
{
    /// <summary>Plays the tutorials. While this is null, there are none.</summary>
    public static ITutorialPlayer? TutorialPlayer { get; set; }

    static OutGameTutorialHolder SeenTutorials => GameStateManager.Instance.GetState<OutGameTutorialHolder>();

    public void StartOutGameTutorial(int sceneId) =>
        Start(SeenTutorials.SceneIdBool, sceneId, static (player, scene, seen) => player.Play(scene, seen));

    public void StartPopupTutorial(string typeName) =>
        Start(SeenTutorials.PopupBool, typeName, static (player, popup, seen) => player.Play(popup, seen));

    /// <summary>Forgets which tutorials the player has seen, so that all of them are played again.</summary>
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
        if (TutorialPlayer == null || WebRequest2.UI.IsStoryRunning)
            return;
        if (seenTutorials.TryGetValue(key, out bool wasSeen) && wasSeen)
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

/// <summary>Stores which tutorials were played to their end on this device.</summary>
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
