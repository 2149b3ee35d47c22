/*
 * Builds four cards that stay in motion, each driven in its own way. Build creates the curve
 * lanes, the card and the sparks, which then run on their own components. Started launches
 * PlayAnimations, an endless routine that drives the number and the card's clips, while Frame
 * moves the star by formula and lets the heart chase it. OpeningCard also fills the player field,
 * so the routine may only start after Build.
 */
using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>
/// Animations: all easing curves, a card that opens and leaves, a tween, a spring that follows a moving star, and
/// particles.
/// </summary>
sealed class MotionPage : Page
{
    static readonly (string Name, Curve Curve)[] curves =
    [
        ("Linear", Ease.Linear),
        ("InOutSine", Ease.InOutSine),
        ("OutQuad", Ease.OutQuad),
        ("OutCubic", Ease.OutCubic),
        ("InOutCubic", Ease.InOutCubic),
        ("OutExpo", Ease.OutExpo),
        ("InBack", Ease.InBack),
        ("OutBack", Ease.OutBack),
        ("OutElastic", Ease.OutElastic),
        ("OutBounce", Ease.OutBounce),
    ];

    readonly Icon star = new("star", 56, Theme.Gold);
    readonly Icon follower = new("heart", 48, Theme.Pink);
    readonly Label count = new("0") { Size = Theme.FontSizes.Title, Color = Theme.TextColor };
    Shape card = null!;
    AnimationPlayer player = null!;

    /// <summary>
    /// Open lasts 0.7 seconds and Leave starts at least 1.2 seconds after Open was started, so at
    /// 0.8 the card rests at full size, as Check demands. Keep these numbers in step.
    /// </summary>
    protected internal override double SecondsBeforeScreenshot => 0.8;

    protected override void Build()
    {
        var rows = new Column { Gap = 14 };
        foreach (var (name, curve) in curves)
            rows.With(Lane(name, curve));
        card = OpeningCard().At(0, -24);
        Object.With(
            new TitledCard("Curves", 840, 860).At(-480, 0).With(rows.At(0, -30)),
            new TitledCard("A card that opens and leaves", 840, 480).At(480, 190).With(card),
            new TitledCard("A spring, a number", 540, 340).At(330, -260).With(star, follower, count.At(0, -90)),
            new TitledCard("Sparks in a soft panel", 276, 340).At(762, -260).With(Fountain().At(0, -24))
        );
    }

    protected override void Started() => Run(PlayAnimations());

    protected override void Frame()
    {
        // Grows by 1.7 radians a second, so one full round takes 2π / 1.7, about 3.7 seconds.
        float turn = (float)Clock.Time * 1.7f;
        // The vertical sine runs twice as fast as the horizontal one, which draws a figure eight
        // on its side: x from -200 to 200, y from -40 to 60. At a turn of π/2 the star is at (200,
        // 10).
        star.Object.Position = new(200 * MathF.Sin(turn), 10 + 50 * MathF.Sin(2 * turn), 0);
        // Runs after the star has moved, so the heart aims at this frame's position. Its own last
        // position is the only state that the chase keeps.
        follower.Object.Position = Spring.Approach(
            follower.Object.Position,
            star.Object.Position,
            strength: 5,
            Clock.DeltaTime
        );
    }

    static Panel Fountain()
    {
        var panel = new Panel
        {
            Clipping = Clipping.Soft,
            Softness = new(40, 40),
            RegionSize = new(230, 230),
        };
        var sparks = new Particles
        {
            Rate = 40,
            Directions = (75, 105),
            Speed = (180, 320),
            Gravity = 320,
            Sizes = (22, 6),
            Colors = (Theme.Pink, Theme.Gold.WithAlpha(0)),
            Material = new(),
        };
        sparks.Object.Add<ParticleClipping>();
        // Half of the region's height is 115, so -110 puts the source just inside the edge, where
        // the soft border of 40 hides the birth of the sparks.
        panel.Object.With(sparks.At(0, -110));
        return panel;
    }

    IEnumerator<object?> PlayAnimations()
    {
        var number = Object.Add<FloatTween>();
        number.Changed = value => count.Text = $"{value:N0}";
        while (true)
        {
            // Reverses at each pass: from 0 it counts up to 842190, from there back to 0. Nothing
            // waits for the tween, so it runs beside the card. Its 1.2 seconds end before the next
            // pass, which therefore reads a final value.
            number.PlayTo(number.Value > 0 ? 0 : 842190, seconds: 1.2, curve: Ease.OutCubic);
            yield return player.Play("Open");
            yield return Wait.Seconds(1.2);
            yield return player.Play("Leave");
        }
    }

    static Widget Lane(string name, Curve curve)
    {
        var dot = new Shape(32, 32, Theme.Pink, Shape.Round);
        var animation = dot.Object.Add<AnimationPlayer>();
        // In each round of 2.4 seconds the dot rests for 0.4, travels for 1, rests again, and
        // fades from 2.1 on, so that its jump back to the start is not seen. The travel of 380
        // plus the dot's width of 32 gives the 412 of the line below.
        animation.Add(
            new Clip("Run", 2.4, Repeat.Loop)
                .Move(dot, new(-190, 0, 0), new(190, 0, 0), curve, (0.4, 1.4))
                .Fade(dot, 1, 0, during: (2.1, 2.4))
        );
        // Nothing calls Play for a lane, so the default clip is what sets the dot in motion.
        animation.DefaultClip = "Run";
        return new Row { Gap = 28 }.With(
            new Label(name)
            {
                Size = Theme.FontSizes.Small,
                Color = Theme.SecondaryTextColor,
                Width = 180,
                Height = 56,
                Align = TextAlign.Left,
            },
            new Shape(480, 56, Theme.BoxColor, 20).With(new Shape(412, 6, Theme.LineColor, Shape.Round), dot)
        );
    }

    Shape OpeningCard()
    {
        var badge = new Shape(96, 96, Theme.PrimaryGradient, Shape.Round).With(new Icon("crown", 52)).At(190, 104);
        var panel = new Shape(420, 240, Theme.SecondaryGradient, Theme.Cards.LargeRadius)
        {
            Shadows = [Theme.Cards.Shadow],
        }.With(badge, new Label("Full combo!") { Size = Theme.FontSizes.Title, Color = SKColors.White });
        player = panel.Object.Add<AnimationPlayer>();
        // The panel arrives within 0.4 seconds and the badge pops up from 0.3 on, so the two
        // overlap a little. Each track names its start value, which brings the panel back after
        // Leave has left it faded and shifted.
        player.Add(
            new Clip("Open", 0.7)
                .Fade(panel, 0, 1, during: (0, 0.2))
                .Slide(panel, new(0, -60), Vector2.Zero, Ease.OutCubic, (0, 0.4))
                .Scale(panel, 0.8f, 1, Ease.OutBack, (0, 0.4))
                .Scale(badge, 0, 1, Ease.OutElastic, (0.3, 0.7))
                .Rotate(badge, -90, 12, during: (0.3, 0.6))
        );
        player.Add(new Clip("Leave", 0.3).Fade(panel, 1, 0).Slide(panel, Vector2.Zero, new(80, 0), Ease.InCubic));
        return panel;
    }

    /// <summary>The card is open: it has its full size, and its color is at its final position.</summary>
    protected internal override void Check(Pixels pixels) =>
        Assert.True(pixels[480 - 180, 166].Blue > 200 && card.Object.Scale.X == 1);
}
