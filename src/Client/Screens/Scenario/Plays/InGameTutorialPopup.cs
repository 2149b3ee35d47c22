using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Explains on a few pages how to play, before the song begins. Only the last page has a button that continues. The
/// popup belongs to no track, because a story opens it on top of the play.
/// </summary>
[
    TemplatePath("Prefabs/IngameTutorial/LessonTap", 0),
    TemplatePath("Prefabs/IngameTutorial/LessonLong", 1),
    TemplatePath("Prefabs/IngameTutorial/LessonFlick", 2),
    TemplatePath("Prefabs/IngameTutorial/LessonLanes", 3)
]
public sealed partial class InGameTutorialPopup : Component
{
    bool wait = true;

    public static InGameTutorialPopup? Inst
    {
        get => field is { IsAlive: true } ? field : null;
        private set;
    }
    public static bool IsOpen => Inst != null;
    public static bool IsClose => !IsOpen;

    /// <summary>
    /// Opens a lesson, and ends when the player has pressed its button. Ends at once if the template doesn't exist or
    /// if another lesson is open.
    /// </summary>
    public static IEnumerator<object?> Open(string templatePath)
    {
        if (
            IsOpen
            || ResourcesLoader.Load(templatePath) is not { } template
            || template.Type != typeof(InGameTutorialPopup)
        )
            yield break;
        var popup = Inst = (InGameTutorialPopup)template.Create(WidgetScreen.Inst.CameraTrans);
        try
        {
            VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
            yield return Wait.While(() => popup is { IsAlive: true, wait: true });
        }
        finally
        {
            popup.Object.Destroy();
        }
    }

    public static void Close() => Inst?.Object.Destroy();

    void SetPage(int page) => gameStartButton.SetActive(page >= pages.Pages.PageCount - 1);

    void EventGameStart() => wait = false;
}
