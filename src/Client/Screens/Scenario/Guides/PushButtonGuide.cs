using Orrik.Host;

namespace Velmora;

/// <summary>
/// A hand that taps toward a control, and a ring that spreads from it. All around is dark. Its number is the side it
/// comes from, clockwise from above.
/// </summary>
[TemplatePath(Path + "1", 0), TemplatePath(Path + "2", 1), TemplatePath(Path + "3", 2), TemplatePath(Path + "4", 3)]
[TemplatePath(Path + "5", 4), TemplatePath(Path + "6", 5), TemplatePath(Path + "7", 6), TemplatePath(Path + "8", 7)]
sealed class PushButtonGuide : Component
{
    public const string Path = "Prefabs/Scenes/Common/Tutorial_PushButtonGuide";

    const float HandSize = 150;
    const float RingSize = 120;
    const float Away = 80;
    const float Near = 12;
    const double Lap = 1.1;
    const double Touched = 0.3;

    readonly ControlLight light = new() { Touchable = false };

    /// <param name="control">The guide stands on its place.</param>
    public void Initialize(SceneObject control) => light.Leave(control.Get<Widget>());

    protected override void Build()
    {
        Object.Add<Panel>().Depth = ScenarioLayer.Guides;
        var hand = new PointingHand(HandSize);
        var arm = new Widget().With(hand);
        arm.Object.Angles = new(0, 0, 180 - 45 * Object.Template!.Variant); // the hand itself comes from below
        var ring = new Shape(RingSize, RingSize, null, Shape.Round) { Touchable = false }.Ringed(new(9, Theme.Gold));
        var clips = Object.Add<ClipPlayer>();
        Object.With(light, ring, arm);
        clips.Add(
            new Clip("Tap", Lap, Repeat.Loop)
                .Slide(hand, new(0, -Away), new(0, -Near), Ease.InCubic, (0, Touched))
                .Slide(hand, new(0, -Near), new(0, -Away), Ease.InOutCubic, (Touched + 0.2, Lap))
                .Scale(ring, 0.4f, 1.6f, Ease.OutCubic, (Touched, Lap))
                .Fade(ring, 1, 0, Ease.InQuad, (Touched, Lap))
        );
        clips.DefaultClip = "Tap";
    }
}
