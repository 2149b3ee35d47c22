using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Creates the animations of the star panels by their names. Charts may request any number, so most movements are
/// derived from the number.
/// </summary>
static class StarPanelAnimations
{
    public const string Idle = "character_idle";

    /// <param name="target">The object to move. Its resting position is the origin of its parent.</param>
    /// <param name="widget">The widget to fade in and out.</param>
    /// <param name="slot">Slot of the star in the deck.</param>
    public static Clip Create(string name, SceneObject target, Widget widget, int slot)
    {
        float side = slot < 2 ? -1 : 1; // Two panels are to the left of the lanes, two to the right.
        switch (name)
        {
            case Idle:
                return new Clip(name, 2.4, Repeat.Loop)
                    .Move(target, new(0, -3, 0), new(0, 3, 0), Ease.InOutSine, (0, 1.2))
                    .Move(target, new(0, 3, 0), new(0, -3, 0), Ease.InOutSine, (1.2, 2.4));
            case "character_999": // Intro.
                double delay = 0.12 * slot;
                return new Clip(name, 0.6 + delay)
                    .Fade(widget, 0, 1, during: (delay, delay + 0.25))
                    .Move(target, new(side * 160, 0, 0), Vector3.Zero, Ease.OutBack, (delay, delay + 0.6))
                    .Scale(target, 0.8f, 1, Ease.OutBack, (delay, delay + 0.6))
                    .Rotate(target, 0, 0);
            case "character_1000": // Outro.
                return new Clip(name, 0.5)
                    .Fade(widget, 1, 0)
                    .Move(target, Vector3.Zero, new(side * 160, 0, 0), Ease.InCubic);
            case "character_1001": // Hidden.
                return new Clip(name).Fade(widget, 0, 0).Move(target, Vector3.Zero, Vector3.Zero);
        }

        // The number determines the movement, its strength and its direction. Variants have a second number.
        var parts = name["character_".Length..].Split('_');
        int number = int.Parse(parts[0]);
        int variant = parts.Length > 1 ? int.Parse(parts[1]) : 0;
        float direction = (number + variant + slot) % 2 == 0 ? 1 : -1;
        float strength = 1 + number / 4 % 3 * 0.3f;
        var clip = new Clip(name, 0.5);
        return ((number - 101 + variant) % 4) switch
        {
            0 => clip.Move(target, Vector3.Zero, new(0, 26 * strength, 0), Ease.OutQuad, (0, 0.18))
                .Move(target, new(0, 26 * strength, 0), Vector3.Zero, Ease.OutBounce, (0.18, 0.5)),
            1 => clip.Rotate(target, new Vector3(0, 0, 0), new(0, 360 * direction, 0), Ease.InOutCubic),
            2 => clip.Rotate(target, 0, 9 * direction * strength, Ease.OutCubic, (0, 0.15))
                .Rotate(target, 9 * direction * strength, 0, Ease.OutElastic, (0.15, 0.5)),
            _ => clip.Scale(target, 1, 1 + 0.12f * strength, Ease.OutCubic, (0, 0.12))
                .Scale(target, 1 + 0.12f * strength, 1, Ease.OutElastic, (0.12, 0.5)),
        };
    }
}
