using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>Other games of the publisher, whose pictures come from a net without a cable.</summary>
sealed class MoreGamesPage : MessagesPage
{
    /// <summary>The last one's pictures can't be had.</summary>
    static readonly (string Name, SKColor? Color)[] others =
    [
        ("Saturn Bakery", Theme.Elements.Dance),
        ("Petal Post", Theme.Elements.Vocal),
        ("Deep Sea Disco", Theme.Elements.Session),
        ("Moss & Mountains", Theme.Good),
        ("A Cat's Calendar", Theme.Pink),
        ("The Invisible Circus", null),
    ];

    readonly IHttp usual = Machine.Http;

    protected override Popup First()
    {
        Machine.Http = new ScriptedHttp { Reply = static request => PictureOf(new Uri(request.Url)) };
        return MoreGamesCPopup.Create(
            others.Select(
                static (game, at) =>
                    new MoreGamesContentList
                    {
                        AppId = at,
                        MaterialName = game.Name,
                        LinkUrliOS = "https://velmora.example/games",
                        IconUrl = $"http://games/{at}/400/400",
                        ThumbnailUrl = $"http://games/{at}/1280/720",
                    }
            )
        );
    }

    protected override void Destroyed()
    {
        Machine.Http = usual;
        base.Destroyed();
    }

    /// <summary>The first game stands large on the card.</summary>
    protected internal override void Check(Pixels pixels) => Assert.Equal(others[0].Color, pixels[0, 100]);

    static HttpReply PictureOf(Uri address)
    {
        if (others[int.Parse(address.Segments[1].TrimEnd('/'))].Color is not { } color)
            return new HttpReply().Fail("It has none.");
        var (width, height) = (int.Parse(address.Segments[2].TrimEnd('/')), int.Parse(address.Segments[3]));
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.Clear(color);
        using var light = new SKPaint { Color = Theme.White(0x60), IsAntialias = true };
        surface.Canvas.DrawCircle(width / 2f, height * 0.6f, height * 0.3f, light);
        using var picture = surface.Snapshot();
        return new HttpReply().Answer(200, picture.Encode(SKEncodedImageFormat.Png, 100).ToArray());
    }
}

/// <summary>Asks the player to rate the game.</summary>
sealed class ReviewPage : MessagesPage
{
    protected override Popup First() => ReviewPopup.Create(static answer => Debug.Log($"The player says {answer}."));

    protected internal override void Check(Pixels pixels) =>
        Assert.True(pixels[180, -70] is { Red: > 200, Green: < 160 }, "The pink button isn't at the right.");
}

/// <summary>The shop of this machine asks before it sells. The game's busy mark lies below its question.</summary>
sealed class PaymentPage : MessagesPage
{
    protected override Popup First()
    {
        var busy = Own(LoadingIndicator.Show(null, 0));
        return PaymentQuestion.Create(
            new(600, "velmora.101", "CNY", "A handful of gems 60 gems", 1, "", ""),
            _ => busy.Dispose()
        );
    }
}
