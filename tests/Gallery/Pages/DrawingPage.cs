/*
 * Shows drawing features on four white cards, one in each quarter of the page. Build draws the
 * cover texture first, because the images on two of the cards share it, and then passes a new card
 * to each helper to fill. Frame animates the few widgets that the helpers keep in fields, using
 * only the clock. Check reads single pixels of the card with the panels, so its coordinates depend
 * on the positions and sizes in Card and BuildPanels.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>
/// Shapes in the styles of all buttons, every icon, images with all their options, and panels that clip, soften, fade
/// and mask.
/// </summary>
public sealed class DrawingPage : Page
{
    const float ImageSize = 150;

    Texture texture = null!;
    /// <summary>
    /// This field and those below are set by the helpers of Build, which must have run before Frame
    /// uses them without a null check.
    /// </summary>
    Image scrollingImage = null!;
    Image gauge = null!;
    Image bar = null!;
    SceneObject ribbon = null!;

    protected override void Build()
    {
        texture = Own(Texture.FromImage(DrawCover(), "cover"));
        BuildShapes(Card(-480, 270));
        BuildIcons(Card(480, 270));
        BuildImages(Card(-480, -270));
        BuildPanels(Card(480, -270));
    }

    protected override void Frame()
    {
        float time = (float)Clock.Time;
        // The source moves by a quarter of its width per second, so it has shifted by one whole
        // width after 4 seconds.
        scrollingImage.SourceRect = SKRect.Create(time / 4, 0, 1, 1);
        // Swings between 0.4 and 1. At 0.5 seconds the sine is 0, so the gauge is at 0.7 and the
        // ribbon below is centred.
        gauge.FillAmount = 0.7f + 0.3f * MathF.Sin(time - 0.5f);
        bar.FillAmount = gauge.FillAmount;
        ribbon.X = 60 * MathF.Sin(time - 0.5f);
    }

    protected internal override void Check(Pixels pixels)
    {
        Assert.Equal(SKColors.White, pixels[30, -40]); // The card, above the soft panel.
        // The panel reaches from x = 60 to x = 900. So 90 lies 30 into its soft edge, where the
        // white card shows through and raises the green, and 240 lies beyond that edge. With the
        // ribbon centred, 240 hits the tile from 206 to 306 and not a gap.
        Assert.True(pixels[90, -120].Green > pixels[240, -120].Green + 40, "the panel's left edge is soft");

        // Widgets in a faded group don't shine through each other.
        Assert.Equal(pixels[770, -300], pixels[790, -300]);
    }

    Shape Card(float x, float y)
    {
        // With centres 480 and 270 away from the middle, this size leaves 48 between neighbouring
        // cards.
        var card = new Shape(912, 492, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] }.At(x, y);
        Object.With(card);
        return card;
    }

    static void BuildShapes(Shape card)
    {
        float y = 180;
        foreach (var style in (ButtonStyle[])[Theme.Buttons.Primary, Theme.Buttons.Secondary, Theme.Buttons.Plain])
        {
            // The columns are at -330, -110, 110 and 330, which centres four buttons of 200 with
            // gaps of 20.
            float x = -330;
            foreach (var surface in (SurfaceStyle[])[style.Normal, style.Pressed, style.Disabled, style.Locked])
            {
                var button = new Shape(200, Theme.Buttons.Height, null, Shape.Round);
                card.With(new Widget().At(x, y).With(button));
                button.ApplyStyle(surface);
                x += 220;
            }
            y -= 112;
        }
        var rainbow = new Gradient(
            90,
            (0, Theme.ErrorColor),
            (0.33f, Theme.Gold),
            (0.66f, Theme.SuccessColor),
            (1, Theme.Elements.Dance)
        );
        card.With(
            new Shape(120, 120, Theme.BoxColor, 30) { Stroke = new(7, rainbow) }.At(-370, -165),
            new Shape(120, 120, Theme.Gold, Shape.Round) { Shadows = [new(0, 50, Theme.Gold)] }.At(-210, -165),
            new Shape(
                180,
                90,
                new Gradient(0, (0, SKColors.White), (1, Theme.Pink)) { Around = (0.35f, 0.3f, 120, 80) }
            )
            {
                IsEllipse = true,
            }.At(-30, -165),
            new Shape(120, 120, Theme.BoxColor, 30)
            {
                Shadows = [new(6, 16, Theme.TextColor.WithAlpha(0x80)) { Inside = true }],
            }.At(150, -165),
            Shape
                .Line(new(12, Theme.SecondaryGradient), new(0, 40), new(60, -40), new(110, 30), new(160, -40))
                .At(260, -165)
        );
    }

    static void BuildIcons(Shape card)
    {
        int i = 0;
        foreach (string name in Icons.Names)
        {
            var icon = new Icon(name, 60, Theme.TextColor);
            if (i % 4 == 3)
                icon.Shadows = [new(0, 0, SKColors.White) { Spread = 5 }, new(4, 0, Theme.Pink) { Spread = 6 }];
            // Ten icons fill a row: number 23 is in column 3 of row 2, at (-132, -20). Four rows
            // fit on the card, as a fifth would reach down to -250, past the edge at -246.
            card.With(icon.At(-396 + i % 10 * 88, 180 - i / 10 * 100));
            i++;
        }
    }

    void BuildImages(Shape card)
    {
        // Adds a plain image to the card and returns it, so that each call below can change a
        // single option.
        Image Put(float x, float y, float width = ImageSize)
        {
            var image = new Image(texture) { Width = width, Height = ImageSize }.At(x, y);
            card.With(image);
            return image;
        }

        Put(-350, 130);
        Put(-180, 130).FlipX = true;
        Put(-10, 130).Color = Theme.Elements.Dance;
        scrollingImage = Put(160, 130);
        Put(330, 130).Fade = (-60, 60);

        gauge = Put(-350, -80);
        gauge.FillDirection = FillDirection.Clockwise;
        bar = Put(-180, -80);
        var turned = Put(0, -80);
        turned.Object.EulerAngles = new(0, 50, 15);
        var framed = Put(250, -80, 300);
        framed.Sprite = new("framed", texture, SKRectI.Create(texture.Width, texture.Height), new(60, 60, 60, 60));
        // Additive drawing can only brighten what is behind it, so the image needs this dark bar
        // to be visible on a white card.
        card.With(
            new Shape(400, 40, Theme.Night, 20)
                .At(-200, -200)
                .With(
                    new Image(texture)
                    {
                        Width = 300,
                        Height = 30,
                        IsAdditive = true,
                    }
                )
        );
    }

    void BuildPanels(Shape card)
    {
        // A row that is wider than its panel, which softens both edges.
        var row = new Widget();
        // Frame moves the row itself while the panel around it stays, so the tiles slide under the
        // soft edges.
        ribbon = row.Object;
        // The 13 tiles reach 722 to each side. Even when the ribbon is 60 off centre, 662 remain,
        // more than the panel's half width of 420.
        for (int i = -6; i <= 6; i++)
            row.With(new Shape(100, 100, i % 2 == 0 ? Theme.Pink : Theme.Elements.Dance, 24).At(i * 112, 0));
        card.With(
            new Panel
            {
                Clipping = Clipping.Soft,
                RegionSize = new(840, 120),
                Softness = new(90, 0),
            }
                .At(0, 150)
                .With(row)
        );

        // A panel with a turned region, one with a star as its mask, and one that fades its widgets as a group.
        var cutting = new Panel { Clipping = Clipping.Hard, RegionSize = new(150, 150) }.At(-330, -80);
        // The image inside turns back by the same angle, so only the cut edges look tilted. The
        // turned square of 150 is about 192 wide, which an image of 260 covers.
        cutting.Object.EulerAngles = new(0, 0, 20);
        var upright = new Image(texture) { Width = 260, Height = 260 };
        upright.Object.EulerAngles = new(0, 0, -20);
        var star = Own(Texture.FromImage(DrawStar(), "star"));
        card.With(
            cutting.With(upright),
            new Panel { RegionSize = new(200, 200), Mask = star }
                .At(-110, -80)
                .With(new Image(texture) { Width = 200, Height = 200 }),
            new Panel { Alpha = 0.4f }
                .At(330, -80)
                .With(
                    new Shape(150, 150, Theme.Pink, 30).At(-30, 30),
                    new Shape(150, 150, Theme.Elements.Dance, 30).At(30, -30)
                )
        );

        // The colours belong to the points by index, so both lists need the same length and order.
        var fan = new Mesh().At(110, -80);
        fan.SetGeometry([new(0, -90), new(90, 70), new(-90, 70)], [Theme.Pink, Theme.Gold, Theme.Elements.Dance]);
        card.With(fan);
    }

    /// <summary>Draws a sun over two mountains.</summary>
    static SKImage DrawCover()
    {
        using var surface = SKSurface.Create(new SKImageInfo(300, 300));
        using var paint = new SKPaint { IsAntialias = true };
        // The paint holds its own reference to the native shader, so the gradient's wrapper can be
        // disposed before the paint is used.
        using (
            var sky = new Gradient(160, (0, Theme.LightNight), (1, Theme.Pink)).CreateShader(SKRect.Create(300, 300))
        )
            paint.Shader = sky;
        surface.Canvas.DrawPaint(paint);
        // A shader takes precedence over the paint's colour. If it stayed, the sun and the
        // mountains would be filled with the sky.
        paint.Shader = null;
        // The arc ends 0.1 beside its start, because an arc between identical points draws
        // nothing. The result is practically a full circle around (206, 96).
        Fill("M206 44 a52 52 0 1 0 0.1 0 Z", Theme.Gold);
        Fill("M-10 300 L70 150 L112 208 L176 104 L320 300 Z", Theme.TextColor.WithAlpha(0x90));
        Fill("M-10 310 L58 214 L112 262 L190 186 L310 310 Z", Theme.Night);
        return surface.Snapshot();

        void Fill(string path, SKColor color)
        {
            paint.Color = color;
            using var drawn = SKPath.ParseSvgPathData(path);
            surface.Canvas.DrawPath(drawn, paint);
        }
    }

    static SKImage DrawStar()
    {
        using var surface = SKSurface.Create(new SKImageInfo(240, 240));
        using var paint = new SKPaint { IsAntialias = true };
        surface.Canvas.Clear();
        // Scales the path from the icon's own units to the 240 pixels of the surface, which is
        // transparent around the star.
        surface.Canvas.Scale(240 / Icons.Size);
        surface.Canvas.DrawPath(Icons.Find("star"), paint);
        return surface.Snapshot();
    }
}
