using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Scrolls the texture of the image on its object endlessly, either horizontally or vertically.</summary>
public class ZQ2_UITextureUVLoopController : Component
{
    public enum Type
    {
        Horizontal,
        Vertical,
    }

    float f_scroll;

    /// <summary>Scroll speed. A value of 1 scrolls by ten texture sizes per second.</summary>
    public float ScrollSpeed { get; set; }
    public Type type { get; set; }

    protected override void LateFrame()
    {
        f_scroll += ScrollSpeed * (float)Clock.DeltaTime * 10;
        bool isAtEnd = ScrollSpeed > 0 ? f_scroll >= 1 : f_scroll <= -1;
        if (isAtEnd)
            f_scroll = 0;
        if (Object.Get<Image>() is not { } image)
            return;

        // A positive speed moves the visible part to the right, or up.
        var part = image.SourceRect;
        image.SourceRect =
            type == Type.Horizontal
                ? SKRect.Create(f_scroll, part.Top, part.Width, part.Height)
                : SKRect.Create(part.Left, 1 - part.Height - f_scroll, part.Width, part.Height);
    }
}

/// <summary>Places a guide, an arrow and a message on one side of a button.</summary>
public class ZQ2_TutorialPushButtonGuideCtrl : Component
{
    const float Spacing = 120;
    const int Scale = 3;

    public required SceneObject t_charSprite { get; init; }
    public required Widget t_ArrowSprite { get; init; }
    public required SceneObject t_MsgBoxSprite { get; init; }
    public SKColor c_ArrowColor { get; set; } = SKColors.White;

    /// <summary>The side of the button. If several sides are set, the last one in this order applies.</summary>
    public bool b_Left { get; set; }
    public bool b_Right { get; set; }
    public bool b_Up { get; set; }
    public bool b_Bottom { get; set; }

    /// <summary>
    /// Distance of the arrow from the center of the button. For the bottom, a negative value puts it below the button.
    /// </summary>
    public float DistanceFromCenter { get; set; }

    protected override void Enabled()
    {
        float guideDistance = DistanceFromCenter + Spacing;
        t_ArrowSprite.Object.GetOrAdd<ColorTween>().Value = c_ArrowColor;
        if (b_Left)
            PlaceObjects(
                new(-DistanceFromCenter, 0),
                new(-guideDistance, 0),
                0,
                new(-guideDistance, -Spacing),
                flipped: true
            );
        if (b_Right)
            PlaceObjects(
                new(DistanceFromCenter, 0),
                new(guideDistance, 0),
                180,
                new(guideDistance, -Spacing),
                flipped: false
            );
        if (b_Up)
            PlaceObjects(
                new(0, DistanceFromCenter),
                new(0, guideDistance),
                270,
                new(0, guideDistance + Spacing),
                Object.X < 0
            );
        float below = DistanceFromCenter - Spacing;
        if (b_Bottom)
            PlaceObjects(new(0, DistanceFromCenter), new(0, below), 90, new(0, below - Spacing), Object.X < 0);
    }

    void PlaceObjects(Vector2 arrow, Vector2 guide, float angle, Vector2 message, bool flipped)
    {
        t_ArrowSprite.Object.Position = new(arrow, 0);
        t_ArrowSprite.Object.EulerAngles = new(0, 0, angle);
        t_charSprite.Position = new(guide, 0);
        t_charSprite.Scale = new(flipped ? -Scale : Scale, Scale, Scale);
        t_MsgBoxSprite.Position = new(message, 0);
    }
}

/// <summary>Plays a clip when its button is clicked, and another one while the button is idle.</summary>
public class ZQ2_ToggleButtonAnimator : Component, IAnimationEventTarget
{
    const string ClickClip = "Act";
    const string IdleClip = "Idle";
    const double IdleDelaySeconds = 0.1;

    AnimationPlayer? animComp;

    /// <summary>Whether the button is already switched on. In that case, a click plays nothing.</summary>
    public bool b_Enabled { get; set; }
    public Clip? anim_Enabled { get; set; }
    public Clip? anim_Idle { get; set; }

    public void OnClickEvent()
    {
        if (!b_Enabled && animComp?.Contains(ClickClip) == true)
            animComp.Play(ClickClip);
    }

    public void IdleEvent() => Run(PlayIdle());

    public void OnAnimationEventImpl(string text)
    {
        if (text == nameof(IdleEvent))
            IdleEvent();
    }

    protected override void Enabled()
    {
        animComp = Object.GetOrAdd<AnimationPlayer>();
        if (anim_Enabled != null)
            animComp.Add(ClickClip, anim_Enabled);
        if (anim_Idle != null)
            animComp.Add(IdleClip, anim_Idle);
        IdleEvent();
    }

    IEnumerator<object?> PlayIdle()
    {
        yield return Wait.Seconds(IdleDelaySeconds);
        if (animComp!.Contains(IdleClip))
            animComp.Play(IdleClip);
    }
}

/// <summary>Sets the size of the widget on its object from animated values, rounded down to whole units.</summary>
public class ZQ2_UIWidgetResizer : Component
{
    public float f_width { get; set; }
    public float f_height { get; set; }

    protected override void Created()
    {
        if (Object.Get<Widget>() is { } widget)
        {
            f_width = widget.Width;
            f_height = widget.Height;
        }
    }

    protected override void LateFrame() => Object.Get<Widget>()?.SetSize((int)f_width, (int)f_height);
}

/// <summary>Copies the sprite of the first visible source to all targets.</summary>
public class UISpriteDuplicator : Component
{
    Image? activeSprite;

    public List<Image> sourceList { get; } = [];
    public List<Image> targetList { get; } = [];

    protected override void Frame()
    {
        var curSprite = sourceList.Find(static source => source.Object.ActiveInHierarchy) ?? activeSprite;
        if (curSprite == activeSprite)
            return;
        activeSprite = curSprite;
        foreach (var target in targetList)
        {
            target.Atlas = curSprite!.Atlas;
            target.SpriteName = curSprite.SpriteName;
        }
    }
}
