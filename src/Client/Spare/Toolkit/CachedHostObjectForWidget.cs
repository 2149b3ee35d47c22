using Orrik.Host;

namespace Velmora;

/// <summary>Caches those components of an object that a screen uses all the time.</summary>
public sealed class CachedHostObjectForWidget
{
    public CachedHostObjectForWidget(SceneObject? target = null) => Rebuild(target);

    public SceneObject? hostObject { get; private set; }
    public AnimationPlayer? animation { get; private set; }
    public Image? sprite { get; private set; }

    public void Rebuild() => Rebuild(hostObject);

    public void Rebuild(SceneObject? target)
    {
        hostObject = target;
        animation = target?.Get<AnimationPlayer>();
        sprite = target?.Get<Image>();
    }

    public void ChangeAnim(string name)
    {
        if (animation?.Contains(name) == true)
            animation.DefaultClip = name;
    }

    /// <summary>Shows the object and plays its default clip, or hides the object.</summary>
    /// <param name="time">Position in the clip at which to start, in seconds.</param>
    public void AnimationPlayAndShow(bool play, double time = 0)
    {
        hostObject?.Active = play;
        if (!play || animation == null)
            return;
        animation.Play();
        if (time > 0)
            animation.Time = time;
    }

    /// <summary>Destroys the object if it still exists, after a delay in seconds.</summary>
    public static void Destroy(CachedHostObjectForWidget? target, double delay = 0)
    {
        if (target?.hostObject is not { IsAlive: true } sceneObject)
            return;
        if (delay > 0)
            sceneObject.Destroy(delay);
        else
            sceneObject.Destroy();
    }
}
