using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// How the panel of a star moves, by the name of the clip. Charts may ask for any number: it is made from that.
/// </summary>
static class StarMoves
{
    public const string Idle = "character_idle";

    /// <param name="what">Stands at its own origin.</param>
    /// <param name="face">Fades in and out.</param>
    public static Clip Make(string name, SceneObject what, Widget face, int panel)
    {
        float side = panel < 2 ? -1 : 1; // the panels stand to the left and to the right of the gear
        switch (name)
        {
            case Idle:
                return new Clip(name, 2.4, Repeat.Loop)
                    .Move(what, new(0, -3, 0), new(0, 3, 0), Ease.InOutSine, (0, 1.2))
                    .Move(what, new(0, 3, 0), new(0, -3, 0), Ease.InOutSine, (1.2, 2.4));
            case "character_999":
                double late = 0.12 * panel;
                return new Clip(name, 0.6 + late)
                    .Fade(face, 0, 1, during: (late, late + 0.25))
                    .Move(what, new(side * 160, 0, 0), Vector3.Zero, Ease.OutBack, (late, late + 0.6))
                    .Scale(what, 0.8f, 1, Ease.OutBack, (late, late + 0.6))
                    .Turn(what, 0, 0);
            case "character_1000":
                return new Clip(name, 0.5)
                    .Fade(face, 1, 0)
                    .Move(what, Vector3.Zero, new(side * 160, 0, 0), Ease.InCubic);
            case "character_1001":
                return new Clip(name).Fade(face, 0, 0).Move(what, Vector3.Zero, Vector3.Zero);
        }

        // The number chooses the move, its strength and its side; an ending adds a lean of its own.
        var parts = name["character_".Length..].Split('_');
        int number = int.Parse(parts[0]);
        int ending = parts.Length > 1 ? int.Parse(parts[1]) : 0;
        float way = (number + ending + panel) % 2 == 0 ? 1 : -1;
        float strong = 1 + number / 4 % 3 * 0.3f;
        var clip = new Clip(name, 0.5);
        return ((number - 101 + ending) % 4) switch
        {
            0 => clip.Move(what, Vector3.Zero, new(0, 26 * strong, 0), Ease.OutQuad, (0, 0.18))
                .Move(what, new(0, 26 * strong, 0), Vector3.Zero, Ease.OutBounce, (0.18, 0.5)),
            1 => clip.Turn(what, new Vector3(0, 0, 0), new(0, 360 * way, 0), Ease.InOutCubic),
            2 => clip.Turn(what, 0, 9 * way * strong, Ease.OutCubic, (0, 0.15))
                .Turn(what, 9 * way * strong, 0, Ease.OutElastic, (0.15, 0.5)),
            _ => clip.Scale(what, 1, 1 + 0.12f * strong, Ease.OutCubic, (0, 0.12))
                .Scale(what, 1 + 0.12f * strong, 1, Ease.OutElastic, (0.12, 0.5)),
        };
    }
}
