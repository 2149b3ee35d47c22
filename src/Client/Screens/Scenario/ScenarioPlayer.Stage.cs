using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// Objects that a script shows. Its rows refer to them by names.
partial class ScenarioPlayer
{
    const double ObjectFadeSeconds = 0.2;

    readonly Dictionary<string, SceneObject> instances = [];

    /// <summary>
    /// Creates an object from a template and replaces the previous object with this name. Returns null if there is no
    /// such template.
    /// </summary>
    [SequenceAction("LOAD_PREFAB")]
    SceneObject? LoadTemplate(string name, string path)
    {
        UnloadTemplate(name);
        if (FindTemplate(path) is not { } template)
            return null;
        var instance = template.Create(WidgetScreen.Inst.CameraTrans).Object;
        if (instance.Get<Panel>() == null)
            instance.Add<Panel>().Depth = ScenarioLayer.Objects;
        if (MainQuestData != null)
            instance.FindInChildren<EpisodeTitle>()?.Initialize(MainQuestData);
        instances[name] = instance;
        return instance;
    }

    /// <summary>Creates an object as a child of another one, so that it moves along with it.</summary>
    [SequenceAction("LOAD_PREFAB_ATTACH")]
    SceneObject? LoadTemplateAttach(string name, string path, string targetPath)
    {
        if (LoadTemplate(name, path) is not { } instance)
            return null;
        if (FindTarget(targetPath) is { } target)
            instance.SetParent(target, ReparentMode.Reset);
        return instance;
    }

    /// <summary>Creates an object at the current position of another one, without following it.</summary>
    [SequenceAction("LOAD_PREFAB_SET_POSITION")]
    void LoadTemplateSetPosision(string name, string path, string targetPath) =>
        LoadTemplateAttach(name, path, targetPath)?.SetParent(WidgetScreen.Inst.CameraTrans, ReparentMode.KeepWorld);

    [SequenceAction("SET_PREFAB_ANIMATION")]
    void SetTemplateAnimation(string name, string clipName)
    {
        if (
            instances.GetValueOrDefault(name)?.Get<AnimationPlayer>() is { } animations
            && animations.Contains(clipName)
        )
            animations.Play(clipName);
    }

    /// <summary>Fades out an object and then destroys it.</summary>
    [SequenceAction("UNLOAD_PREFAB")]
    void FadeOutTemplate(string name)
    {
        if (instances.Remove(name, out var instance) && instance.IsAlive)
            instance.GetOrAdd<AlphaTween>().PlayTo(0, ObjectFadeSeconds).Ended += _ => instance.Destroy();
    }

    void UnloadTemplate(string name)
    {
        if (instances.Remove(name, out var instance))
            instance.Destroy();
    }

    /// <summary>Removes the characters on the left and the right, and all named objects.</summary>
    [SequenceAction("CLEAR_RESOURCE")]
    void ClearResource()
    {
        UnloadCharacterTemplate(LeftPosition);
        UnloadCharacterTemplate(RightPosition);
        foreach (var instance in instances.Values)
            instance.Destroy();
        instances.Clear();
    }

    [SequenceAction("SHOW_GAMEOBJECT")]
    static void ActionShowSceneObject(string path) => SceneObject.Find(path)?.Active = true;

    [SequenceAction("HIDE_GAMEOBJECT")]
    static void ActionHideSceneObject(string path) => SceneObject.Find(path)?.Active = false;

    /// <summary>
    /// Shows a message once the scene transition has ended, and waits until the player has closed it.
    /// </summary>
    [SequenceAction("OPEN_POPUP")]
    IEnumerator<object?> ActionOpenPopup(string key)
    {
        yield return WaitForVisibleScreen();
        var message = NewCommonPopup.CreateOneEx(key);
        try
        {
            message.Open();
            yield return Wait.While(() => message.IsAlive);
        }
        finally
        {
            message.Close();
        }
    }

    /// <summary>Announces an unlocked feature. Does nothing while another announcement is open.</summary>
    [SequenceAction("OPEN_UNLOCKPOPUP")]
    static IEnumerator<object?> ActionOpenUnlockPopup(string key, string spriteName)
    {
        if (UnlockPopup.IsOpen)
            yield break;
        var texts = StringAccessor.Popup.GetPopupString(key);
        UnlockPopup.Open(
            texts.Title,
            texts.Text,
            spriteName,
            callback1: null,
            callback2: null,
            texts.PositiveButtonText,
            texts.NegativeButtonText
        );
        try
        {
            yield return Wait.While(static () => UnlockPopup.IsOpen);
        }
        finally
        {
            UnlockPopup.Inst?.Close();
        }
    }

    /// <summary>Removes all named objects and the subtitles at once.</summary>
    void CleanUpStage()
    {
        foreach (var instance in instances.Values)
            instance.Destroy();
        instances.Clear();
        ScenarioSubtitle.Inst?.Object.Destroy();
    }

    Template? FindTemplate(string path)
    {
        var template = ResourcesLoader.Load(path);
        if (template == null)
            LogWarning($"Cannot find prefab path {path}");
        return template;
    }

    SceneObject? FindTarget(string path)
    {
        var target = SceneObject.Find(path);
        if (target == null)
            LogWarning($"Cannot find parent {path}");
        return target;
    }
}
