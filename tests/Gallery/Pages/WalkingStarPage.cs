/*
 * Draws a room with a walking star, four animations and a speech balloon whose tail can be moved.
 * Build creates the atlas first, because FlipBook reads it from the static field. Balloon() hands
 * its shapes to the balloon actor before Started shows the first sentence. After that the four
 * buttons call ShowSentence, which changes the text and the tail together.
 */
using Orrik.Host;
using SkiaSharp;
using PictureTable = Velmora.Content.Pictures.PictureTable;

namespace Velmora.Gallery;

/// <summary>
/// A small star who walks around and falls asleep until she is tapped, all her animations, and a speech balloon.
/// </summary>
sealed class WalkingStarPage : Page
{
    /// <summary>
    /// The star's centre is at -390 + 128 = -262. The strip she walks on reaches from -492 to -362,
    /// so her lower edge is 28 below its top and she seems to stand on the surface.
    /// </summary>
    const float Floor = -390;
    const float Size = 256;
    const float BalloonWidth = 980;

    static readonly string[] sentences =
    [
        "Let's practice!",
        "Somebody over there is humming our song.",
        "And who are you?",
    ];

    /// <summary>
    /// Shared by later instances of the page, so that the atlas is drawn once.
    /// </summary>
    static Atlas? atlas;

    readonly Label speech = Text("");
    /// <summary>
    /// The line width is the straight part of the lower edge, 980 without the two rounded corners.
    /// Balloon() puts the outer ends of the pink lines at the same points, so both places must
    /// change together.
    /// </summary>
    readonly ZQ2_DialogBallonActor balloon = new()
    {
        i_BallonLineWidth = (int)BalloonWidth - 2 * (int)Theme.Popups.Radius,
        f_DirPosX = 340,
    };

    protected internal override double SecondsBeforeScreenshot => 3;

    protected override void Build()
    {
        atlas ??= CreateAtlas();
        var star = new Widget { Width = Size, Height = Size }
            .With(FlipBook("dot_a_vi_walk_", Size))
            .At(0, Floor + Size / 2);
        var animations = new Row { Gap = 8 };
        foreach (string animation in (string[])["walk", "take", "sleep", "surprise"])
            animations.With(
                Column(
                    6,
                    FlipBook($"dot_a_vi_{animation}_", 192),
                    Text(animation, Theme.FontSizes.Small, SKColors.White)
                )
            );
        Object.With(
            new Shape(
                1824,
                560,
                new Gradient(180, (0, Theme.LightNight), (1, Theme.Night)),
                Theme.Cards.LargeRadius
            ).At(0, -212),
            new Shape(1824, 130, Theme.SecondaryGradient, Theme.Cards.LargeRadius).At(0, -427),
            star,
            animations.At(520, 330),
            Balloon().At(-422, 380),
            Row(
                    16,
                    BalloonButton("Left", ZQ2_DialogBallonActor.BalloonTailType.Left),
                    BalloonButton("Middle", ZQ2_DialogBallonActor.BalloonTailType.Center),
                    BalloonButton("Right", ZQ2_DialogBallonActor.BalloonTailType.Right),
                    BalloonButton("Nobody", ZQ2_DialogBallonActor.BalloonTailType.None)
                )
                .At(-422, 180),
            new ZQ2_CharSideMoveController
            {
                o_CharObj = star.Object,
                o_Pivot = new SceneObject("Pivot") { Parent = Object },
                f_Distance = 600,
                f_SleepCount = 90,
            }
        );
    }

    protected override void Started() => ShowSentence(ZQ2_DialogBallonActor.BalloonTailType.Left);

    VL2ButtonDirection BalloonButton(string name, ZQ2_DialogBallonActor.BalloonTailType tail) =>
        Button(name, height: 72).OnClick(() => ShowSentence(tail));

    void ShowSentence(ZQ2_DialogBallonActor.BalloonTailType tail)
    {
        // The tail's number minus one is the index, so 1 gives "Let's practice!". A number of 0 or
        // above 3 falls outside the array, where ElementAtOrDefault returns null instead of
        // throwing, and the last text is used.
        speech.Text = sentences.ElementAtOrDefault((int)tail - 1) ?? "Nobody says anything.";
        balloon.SetTailType(tail);
    }

    /// <summary>Creates a card with a tail at its lower edge, and a pink line on both sides of the tail.</summary>
    Widget Balloon()
    {
        const float height = 170;
        const float line = 6;
        const float radius = Theme.Popups.Radius;
        // The square of 56 stands on a corner, and its diagonal is about 79. Its centre lies on
        // the lower edge of the card, so a little less than 40 hangs out as the tail, while the
        // upper half merges with the white card.
        var arrow = new Shape(56, 56, SKColors.White, 10) { Object = { EulerAngles = new(0, 0, 45) } };
        // Both lines start with a width of 0 and have their pivot at the outer end, so that a
        // width set later grows toward the middle.
        var left = new Shape(0, line, Theme.Pink) { Pivot = Pivot.Left };
        var right = new Shape(0, line, Theme.Pink) { Pivot = Pivot.Right };
        var tailed = new Widget().With(
            left.At(-BalloonWidth / 2 + radius, -height / 2),
            right.At(BalloonWidth / 2 - radius, -height / 2),
            arrow.At(0, -height / 2)
        );
        balloon.u_LeftLine = left;
        balloon.u_RightLine = right;
        balloon.o_ArrowObj = arrow.Object;
        balloon.TailObj = tailed.Object;
        return new Shape(BalloonWidth, height, SKColors.White, radius) { Shadows = [Theme.Cards.Shadow] }.With(
            tailed,
            speech,
            balloon
        );
    }

    static Image FlipBook(string prefix, float size)
    {
        var image = new Image
        {
            Width = size,
            Height = size,
            Atlas = atlas,
        };
        var book = image.Object.Add<VL2SpriteAnimation>();
        book.namePrefix = prefix;
        book.fps = 5;
        book.mSnap = false;
        return image;
    }

    /// <summary>Draws the atlas that contains the small stars.</summary>
    static Atlas CreateAtlas()
    {
        // First throws if no job has this ending, and the job must have sprites. Their names have
        // to begin with the prefixes that FlipBook sets, or an animation finds no pictures.
        var job = new PictureTable(Repository.Content)
            .CreateJobs()
            .First(static candidate => candidate.Path.EndsWith("Atlas_ZQ3_NewMainScene", StringComparison.Ordinal));
        var texture = Texture.FromImage(job.Draw(), job.Path);
        return new(
            job.Path,
            texture,
            job.Sprites!.Select(sprite => new Sprite(sprite.Name, texture, sprite.Area, sprite.Border))
        );
    }
}
