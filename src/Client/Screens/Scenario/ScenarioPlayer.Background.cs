using Orrik.Host;

namespace Velmora;

// The background of the story.
partial class ScenarioPlayer
{
    const string BackgroundName = "background";

    ScenarioBackground? Background => instances.GetValueOrDefault(BackgroundName)?.Get<ScenarioBackground>();

    /// <param name="type">"texture" or "video".</param>
    [SequenceAction("SHOW_BACKGROUND")]
    IEnumerator<object?>? ShowBackgroundTemplate(string type, string source, int looping = 0)
    {
        if (type is not ("texture" or "video"))
        {
            LogWarning($"Unknown type of background: {type}. Use \"texture\" or \"video\"");
            return null;
        }
        if (Background == null)
        {
            LoadTemplate(BackgroundName, ScenarioBackground.Path);
            if (SceneManager.GetCurrentScene() is StoryPlayerScene or PrologueScene)
                Background!.CoverAtOnce();
        }
        Background!.Object.Active = true;
        return Background.SetBackGround(type, source, looping != 0);
    }

    [SequenceAction("HIDE_BACKGROUND")]
    IEnumerator<object?> HideBackgroundTemplate() => WaitForEnd(Background?.FadeOutBackground());

    [SequenceAction("SET_BACKGROUND_TO_WHITE")]
    IEnumerator<object?> SetBackgroundToWhite() => WaitForEnd(Background?.SetBGTintToWhite());

    [SequenceAction("SET_BACKGROUND_TO_DEFAULT")]
    IEnumerator<object?> SetBackgroundToDefault() => WaitForEnd(Background?.SetBGTintToDefault());

    [SequenceAction("HIDE_AND_DESTROY_BACKGROUND")]
    IEnumerator<object?> HideAndDestroyBackgroundTemplate()
    {
        yield return HideBackgroundTemplate();
        UnloadTemplate(BackgroundName);
    }

    static IEnumerator<object?> WaitForEnd(Playback? playback)
    {
        if (playback != null)
            yield return playback;
    }
}
