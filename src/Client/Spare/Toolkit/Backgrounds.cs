using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Fades out a background, so that the one behind it becomes visible.</summary>
public class ZQ2_BGController : Component
{
    const int Steps = 100;

    public required Widget BGBefore { get; set; }
    public required Widget BGAfter { get; set; }

    /// <summary>Progress of the fade per frame, as a fraction.</summary>
    public float f_FadeSpd { get; set; } = 0.02f;

    /// <summary>Final opacity of the first background.</summary>
    public float f_FinishAlpha { get; set; }

    /// <summary>Delay before the fade in seconds.</summary>
    public double f_WatingTime { get; set; }

    protected override void Started()
    {
        BGAfter.Object.Active = true;
        BGBefore.Object.Active = true;
        BGAfter.Alpha = 1;
        BGBefore.Alpha = 1;
        BGAfter.Depth = BGBefore.Depth - 1;
        Run(Play());
    }

    IEnumerator<object?> Play()
    {
        yield return Wait.Seconds(f_WatingTime);
        for (int i = 0; i < Steps; i++)
        {
            BGBefore.Alpha = Blend.Lerp(1, f_FinishAlpha, Math.Min(1, f_FadeSpd * i));
            yield return null;
        }
    }
}

/// <summary>Makes the image on its object show the part of a large background that lies behind it.</summary>
public class ClippedTexture : Component
{
    public Widget? bgTexture { get; set; }

    protected override void Enabled() => Sync();

    protected override void LateFrame() => Sync();

    public void Sync()
    {
        if (bgTexture is not { Width: > 0, Height: > 0 } background || Object.Get<Image>() is not { } image)
            return;
        var topLeft = Object.ToWorld(new(image.PaintBounds.Left, -image.PaintBounds.Top, 0));
        var position = background.Object.ToLocal(topLeft);
        image.SourceRect = SKRect.Create(
            (position.X - background.PaintBounds.Left) / background.Width,
            (-position.Y - background.PaintBounds.Top) / background.Height,
            image.Width / background.Width,
            image.Height / background.Height
        );
    }
}

/// <summary>Shows an effect for a limited time.</summary>
public class ZQ2_EFX_ScreenController : Component
{
    public required SceneObject o_EFX { get; set; }

    /// <summary>Duration of the effect in seconds.</summary>
    public double f_EFXTime { get; set; }

    public void StartEFX() => Run(PlaySquance());

    public void Reset() => StartEFX();

    protected override void Started() => StartEFX();

    IEnumerator<object?> PlaySquance()
    {
        o_EFX.Active = false;
        yield return Wait.Seconds(0.01);
        o_EFX.Active = true;
        yield return Wait.Seconds(f_EFXTime);
        o_EFX.Active = false;
    }
}

/// <summary>Moves and rotates lines of light, each at its own random speed.</summary>
public class ZQ2_LobbyEFXLineController : Component
{
    (float Movement, float Rotation)[] speeds = [];

    public required Image[] Lines { get; init; }

    /// <summary>Maximum speed, in widths of the texture per second.</summary>
    public float f_LineSpeed { get; set; }

    /// <summary>Maximum rotation speed, in degrees per second.</summary>
    public float f_RotationSpeed { get; set; }

    protected override void Started() =>
        speeds = [
            .. Lines.Select(_ =>
                (f_LineSpeed * GameRandom.NextFloat(from: 0.05f), f_RotationSpeed * GameRandom.NextFloat(from: 0.5f))
            ),
        ];

    protected override void Frame()
    {
        for (int i = 0; i < Lines.Length; i++)
        {
            double time = Clock.Time;
            Lines[i].SourceRect = SKRect.Create(-(float)(speeds[i].Movement * time % 1), 0, 1, 1);
            Lines[i].Object.EulerAngles = new(0, 0, (float)(speeds[i].Rotation * time % 360));
        }
    }
}
