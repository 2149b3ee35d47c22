using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class LoadingSection
{
    const float FigureWidth = 432;
    const float FigureHeight = 972;
    const float Moon = 700;
    const float IdolAside = 400;
    const float WordsAside = 380;
    const float WordsWidth = 860;

    readonly StarIris iris = new();
    readonly Widget scene = new();
    readonly Widget idol = new();
    readonly Image figure = new() { Width = FigureWidth, Height = FigureHeight };
    readonly Shape moon = new(Moon, Moon, Theme.Pink, Shape.Round) { Alpha = 0.55f };
    readonly Label elementLabel = Title("", SKColors.White);

    readonly Label nameLabel = new()
    {
        Size = 130,
        Color = SKColors.White,
        Outline = (Theme.Night, 12),
        Width = WordsWidth,
        Height = 180,
        Overflow = Overflow.Shrink,
    };

    readonly HoppingStar gold = new();

    protected override void Build()
    {
        var ground = new Mountains();
        var words = Column(0, nameLabel, elementLabel);
        Object.With(
            iris,
            scene.With(
                new Sparkles(),
                moon.At(side * IdolAside, 0),
                ground,
                gold,
                idol.With(words.At(-side * WordsAside, 40), figure.At(side * IdolAside, 0))
            )
        );

        clips = Object.Add<ClipPlayer>();
        clips.Add(
            new Clip("Open", 0.8)
                .Number(SetHole, 1, 0, Ease.OutCubic, (0, 0.45))
                .Fade(scene, 0, 1, during: (0.4, 0.6))
                .Slide(ground, new(0, -260), default, Ease.OutCubic, (0.4, 0.8))
                .Scale(scene, 0.7f, 1, Ease.OutBack, (0.42, 0.75))
        );
        clips.Add(
            new Clip("Close", 0.6)
                .Fade(scene, 1, 0, during: (0, 0.18))
                .Scale(scene, 1, 1.3f, Ease.InCubic, (0, 0.2))
                .Number(SetHole, 0, 1, Ease.InCubic, (0.12, 0.6))
        );

        idolHops = idol.Object.Add<ClipPlayer>();
        idolHops.Add(HoppingStar.Hop(figure, 46));
        idolHops.Add(
            new Clip("Enter", 0.7)
                .Slide(figure, new(side * 620, 0), new(side * 310, 110), Ease.OutQuad, (0, 0.18))
                .Slide(figure, new(side * 310, 110), default, Ease.InQuad, (0.18, 0.36))
                .Slide(figure, default, new(0, 60), Ease.OutQuad, (0.4, 0.55))
                .Slide(figure, new(0, 60), default, Ease.InQuad, (0.55, 0.7))
                .Scale(moon, 0, 1, Ease.OutBack, (0.1, 0.45))
                .Fade(words, 0, 1, during: (0.3, 0.5))
                .Slide(words, new(0, -40), default, Ease.OutCubic, (0.3, 0.6))
        );
    }

    void SetHole(float share)
    {
        iris.Hole = share * StarIris.WholeWindow;
        iris.Turn = share * 50;
    }
}
