using Orrik.Foundation;

namespace Velmora;

/// <summary>Plays the lessons that explain scenes and popups.</summary>
public interface ILessonPlayer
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
    public static ILessonPlayer? Lessons { get; set; }

    static OutGameTutorialHolder Seen => GameStateManager.Instance.GetState<OutGameTutorialHolder>();

    public void StartOutGameTutorial(int sceneId) =>
        Start(Seen.SceneIdBool, sceneId, static (lessons, scene, seen) => lessons.Play(scene, seen));

    public void StartPopupTutorial(string typeName) =>
        Start(Seen.PopupBool, typeName, static (lessons, popup, seen) => lessons.Play(popup, seen));

    /// <summary>All are explained again.</summary>
    public void ClearState()
    {
        Seen.SceneIdBool.Clear();
        Seen.PopupBool.Clear();
        Seen.Save();
    }

    static void Start<T>(SerializableDictionary<T, bool> known, T key, Func<ILessonPlayer, T, Action, bool> play)
        where T : notnull
    {
        if (Lessons == null || WebRequest2.Front.IsStoryRunning || (known.TryGetValue(key, out bool seen) && seen))
            return;
        play(
            Lessons,
            key,
            () =>
            {
                known[key] = true;
                Seen.Save();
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
