using Orrik.Host;

namespace Velmora;

/// <summary>Forwards the events of the clips on its object to another object.</summary>
public class VL2AnimationEventReceiver : Component, IAnimationEventTarget
{
    public SceneObject? Target { get; set; }

    public void OnAnimationEventImpl(string text)
    {
        if (Target is not { IsAlive: true } || Target == Object)
            return;
        foreach (var target in Target.GetAll<IAnimationEventTarget>().ToArray())
            target.OnAnimationEventImpl(text);
    }
}

/// <summary>Plays a clip from the beginning each time its object is shown.</summary>
public class VL2OnEnableAnimation : Component
{
    public AnimationPlayer? animationTarget { get; set; }
    public Clip? onEnableAnimation { get; set; }

    protected override void Enabled()
    {
        if (onEnableAnimation is not { } clip)
            return;
        var player = animationTarget ?? Object.GetOrAdd<AnimationPlayer>();
        if (!player.Contains(clip.Name))
            player.Add(clip);
        player.Play(clip.Name);
    }
}

/// <summary>Plays a random clip of its object, but none of the last two, unless it is the first clip.</summary>
public class VL2RandomAnimationPlayer : Component
{
    public void PlayRandomClip()
    {
        var player = Object.GetOrAdd<AnimationPlayer>();
        string[] names = [.. player.Names];
        if (names.Length < 2)
        {
            player.Play();
            return;
        }
        // The result is from -1 to the third last index. The first clip stands for -1, too, so it is played more often.
        int index = GameRandom.NextInt(names.Length - 1) - 1;
        player.Play(names[Math.Max(index, 0)]);
    }
}

/// <summary>Hides its object on the clip event "DisabledThisObj".</summary>
public class ZQ2_AnimEventDisableSelf : Component, IAnimationEventTarget
{
    public void DisabledThisObj() => Object.Active = false;

    public void OnAnimationEventImpl(string text)
    {
        if (text == nameof(DisabledThisObj))
            DisabledThisObj();
    }
}

/// <summary>
/// Plays one clip when its object is shown for the first time, and another one on the clip event "NextAniSequence".
/// </summary>
public class ZQ2_AnimEventDisabledAniSequenceController : Component, IAnimationEventTarget
{
    const string Start = "Start";
    const string End = "End";

    AnimationPlayer anim = null!;
    bool firstStart;

    public Clip? StartAnimClip { get; set; }
    public Clip? EndAnimClip { get; set; }

    /// <summary>
    /// Whether the second clip is played when the object is shown again. Otherwise, the first one is repeated.
    /// </summary>
    public bool b_EndSequenceIsLoop { get; set; }

    public void NextAniSequence() => anim.Play(End);

    public void DestoryThisObject() => Object.Destroy();

    public void SecondStart() => anim.Play(b_EndSequenceIsLoop ? End : Start);

    public void OnAnimationEventImpl(string text)
    {
        if (text == nameof(NextAniSequence))
            NextAniSequence();
        if (text == nameof(DestoryThisObject))
            DestoryThisObject();
        if (text == nameof(SecondStart))
            SecondStart();
    }

    protected override void Created()
    {
        anim = Object.GetOrAdd<AnimationPlayer>();
        if (StartAnimClip != null)
            anim.Add(Start, StartAnimClip);
        if (EndAnimClip != null)
            anim.Add(End, EndAnimClip);
    }

    protected override void Enabled()
    {
        if (firstStart)
            SecondStart();
        else
            anim.Play(Start);
        firstStart = true;
    }
}

/// <summary>Keeps its object on an arc while something else moves it horizontally.</summary>
public class VL2ArcTranslator : Component
{
    float prevPos = float.NaN;

    /// <summary>Center of the arc in world space.</summary>
    public System.Numerics.Vector3 CenterPosition { get; set; }

    /// <summary>Radius of the arc in world space.</summary>
    public float radius { get; set; } = 1;

    public void RecalcPositionY()
    {
        var position = Object.WorldPosition;
        float distanceX = position.X - CenterPosition.X;
        float squaredHeight = radius * radius - distanceX * distanceX;
        float height = squaredHeight > 0 ? MathF.Sqrt(squaredHeight) : 0;
        Object.WorldPosition = position with { Y = CenterPosition.Y + height };
    }

    protected override void LateFrame()
    {
        if (Object.WorldPosition.X == prevPos)
            return;
        prevPos = Object.WorldPosition.X;
        RecalcPositionY();
    }
}
