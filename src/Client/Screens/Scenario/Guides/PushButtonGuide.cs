using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows which control the player should press, with a tapping hand and an expanding ring. The rest of the screen is
/// dark. The number in the path is the direction from which the hand comes: 1 is above, and the others follow
/// clockwise.
/// </summary>
[TemplatePath(Path + "1", 0), TemplatePath(Path + "2", 1), TemplatePath(Path + "3", 2), TemplatePath(Path + "4", 3)]
[TemplatePath(Path + "5", 4), TemplatePath(Path + "6", 5), TemplatePath(Path + "7", 6), TemplatePath(Path + "8", 7)]
sealed class PushButtonGuide : Component
{
    public const string Path = "Prefabs/Scenes/Common/Tutorial_PushButtonGuide";

    const float HandSize = 150;
    const float RingSize = 120;
    const float FarOffset = 80;
    const float NearOffset = 12;
    const double LoopSeconds = 1.1;
    const double TouchTime = 0.3;

    readonly ControlSpotlight spotlight = new() { IsTouchable = false };

    /// <param name="control">The control to press. This object already has to be at its position.</param>
    public void Initialize(SceneObject control) => spotlight.SetControl(control.Get<Widget>());

    protected override void Build()
    {
        Object.Add<Panel>().Depth = ScenarioLayer.Guides;
        var hand = new PointingHand(HandSize);
        var arm = new Widget().With(hand);
        // Without a rotation, the hand comes from below.
        arm.Object.EulerAngles = new(0, 0, 180 - 45 * Object.Template!.Variant);
        var ring = new Shape(RingSize, RingSize, null, Shape.Round) { IsTouchable = false }.WithBorder(
            new(9, Theme.Gold)
        );
        var animations = Object.Add<AnimationPlayer>();
        Object.With(spotlight, ring, arm);
        animations.Add(
            new Clip("Tap", LoopSeconds, Repeat.Loop)
                .Slide(hand, new(0, -FarOffset), new(0, -NearOffset), Ease.InCubic, (0, TouchTime))
                .Slide(hand, new(0, -NearOffset), new(0, -FarOffset), Ease.InOutCubic, (TouchTime + 0.2, LoopSeconds))
                .Scale(ring, 0.4f, 1.6f, Ease.OutCubic, (TouchTime, LoopSeconds))
                .Fade(ring, 1, 0, Ease.InQuad, (TouchTime, LoopSeconds))
        );
        animations.DefaultClip = "Tap";
    }
}
