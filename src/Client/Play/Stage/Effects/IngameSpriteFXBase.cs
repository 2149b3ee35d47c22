using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A short visual effect over the stage. Only one is shown at a time: a new one replaces the last. Effects never cover
/// notes.
/// </summary>
public abstract class IngameSpriteFXBase : Component, IAnimationEventTarget
{
    const string EndEvent = "End";

    static readonly List<IngameSpriteFXBase> activeInstances = [];

    AnimationPlayer animation = null!;

    /// <summary>The parent of everything that the effect shows.</summary>
    protected SceneObject spriteFxObject { get; } = new("Burst");

    public bool spriteFxRunning { get; private set; }

    public void DoFX()
    {
        foreach (var other in activeInstances)
            other.DisableAll();
        activeInstances.Clear();
        activeInstances.Add(this);
        spriteFxObject.Active = true;
        spriteFxRunning = true;
        animation.Play();
    }

    public void DisableAll()
    {
        spriteFxObject.Active = false;
        spriteFxRunning = false;
    }

    public void OnAnimationEventImpl(string text)
    {
        DisableAll();
        activeInstances.Remove(this);
    }

    protected override void Build()
    {
        spriteFxObject.Parent = Object;
        animation = Object.GetOrAdd<AnimationPlayer>();
        animation.Add(CreateClip().AtEnd(EndEvent));
        DisableAll();
    }

    protected override void Destroyed() => activeInstances.Remove(this);

    /// <summary>Adds the content of the effect to <see cref="spriteFxObject"/> and returns its animation.</summary>
    protected abstract Clip CreateClip();

    /// <summary>Creates a text that pops up and fades after a second. It is drawn behind the notes.</summary>
    protected Clip CreateText(string text, float y, SKColor top, SKColor bottom, SKColor outline)
    {
        var label = new Label(text)
        {
            Size = 64,
            Italic = true,
            Gradient = (top, bottom),
            Outline = (outline, 14),
            Depth = PlayDepth.Text,
            IsTouchable = false,
        };
        spriteFxObject.With(label.At(0, y));
        return new Clip("Show", 1.3)
            .Fade(label, 0, 1, during: (0, 0.1))
            .Scale(label, 1.8f, 1, Ease.OutBack, (0, 0.3))
            .Fade(label, 1, 0, during: (1, 1.3));
    }

    /// <summary>Creates a fading light at both sides of the screen, behind the lanes.</summary>
    protected Clip CreateEdgeLight(SKColor color, double seconds, float strength = 1)
    {
        var light = new StageEdgeLight { Color = color };
        spriteFxObject.With(light);
        return new Clip("Show", seconds).Fade(light, strength, 0, Ease.OutQuad);
    }
}

public sealed class IngameMissFX : IngameSpriteFXBase
{
    /// <summary>
    /// Lights up the edges of the screen. If they still are, nothing changes: several misses per second would make the
    /// screen flicker.
    /// </summary>
    public void PlayMiss()
    {
        if (!spriteFxRunning)
            DoFX();
    }

    // The light is weak, because it can appear twice per second, between the flashes of hits.
    protected override Clip CreateClip() => CreateEdgeLight(Theme.ErrorColor, 0.45, strength: 0.6f);
}

public sealed class IngameRankupFX : IngameSpriteFXBase
{
    public void PlayAnimation() => DoFX();

    protected override Clip CreateClip() =>
        CreateText("GRADE UP!", 250, SKColors.White, Theme.Rgb(0xff6fc0), Theme.Rgb(0x6b1470));
}

public sealed class IngameHighscoreFX : IngameSpriteFXBase
{
    public void PlayAnimation() => DoFX();

    protected override Clip CreateClip() =>
        CreateText("NEW RECORD!", 250, SKColors.White, Theme.Gold, Theme.Rgb(0x7a3a00));
}

public sealed class IngameLeaderSkillFX : IngameSpriteFXBase
{
    /// <summary>Called when the light appears.</summary>
    public Action? LitUp { get; set; }

    public void PlayAnimation()
    {
        DoFX();
        LitUp?.Invoke();
    }

    protected override Clip CreateClip() => CreateEdgeLight(Theme.Gold, 1.2);
}
