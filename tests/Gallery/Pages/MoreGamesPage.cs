using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>The popup with other games of the publisher. A simulated HTTP client provides their images.</summary>
sealed class MoreGamesPage : MessagesPage
{
    /// <summary>
    /// The names of the games and the colors of their images. The images of the last one are missing.
    /// </summary>
    static readonly (string Name, SKColor? Color)[] games =
    [
        ("Saturn Bakery", Theme.Elements.Dance),
        ("Petal Post", Theme.Elements.Vocal),
        ("Deep Sea Disco", Theme.Elements.Session),
        ("Moss & Mountains", Theme.SuccessColor),
        ("A Cat's Calendar", Theme.Pink),
        ("The Invisible Circus", null),
    ];

    readonly IHttpClient originalHttp = Platform.Http;

    protected override Popup CreateFirst()
    {
        Platform.Http = new ScriptedHttp { Reply = static request => DrawImage(new Uri(request.Url)) };
        return MoreGamesCPopup.Create(
            games.Select(
                static (game, index) =>
                    new MoreGamesContentList
                    {
                        AppId = index,
                        MaterialName = game.Name,
                        LinkUrliOS = "https://velmora.example/games",
                        IconUrl = $"http://games/{index}/400/400",
                        ThumbnailUrl = $"http://games/{index}/1280/720",
                    }
            )
        );
    }

    protected override void Destroyed()
    {
        Platform.Http = originalHttp;
        base.Destroyed();
    }

    /// <summary>The large image is that of the first game.</summary>
    protected internal override void Check(Pixels pixels) => Assert.Equal(games[0].Color, pixels[0, 100]);

    /// <summary>Draws the image for an address in the form "http://games/INDEX/WIDTH/HEIGHT".</summary>
    static HttpResponse DrawImage(Uri address)
    {
        int[] values = [.. address.Segments[1..].Select(static segment => int.Parse(segment.TrimEnd('/')))];
        int width = values[1];
        int height = values[2];
        if (games[values[0]].Color is not { } color)
            return new HttpResponse().Fail("The game has no images.");
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.Clear(color);
        using var light = new SKPaint { Color = Theme.White(0x60), IsAntialias = true };
        surface.Canvas.DrawCircle(width / 2f, height * 0.6f, height * 0.3f, light);
        using var image = surface.Snapshot();
        return new HttpResponse().Complete(200, image.Encode(SKEncodedImageFormat.Png, 100).ToArray());
    }
}

/// <summary>The popup that asks the player to rate the game.</summary>
sealed class ReviewPage : MessagesPage
{
    protected override Popup CreateFirst() =>
        ReviewPopup.Create(static answer => Debug.Log($"The player says {answer}."));

    protected internal override void Check(Pixels pixels) =>
        Assert.True(pixels[180, -70] is { Red: > 200, Green: < 160 }, "The pink button isn't at the right.");
}

/// <summary>The confirmation of a purchase in the local shop, in front of the game's loading indicator.</summary>
sealed class PaymentPage : MessagesPage
{
    protected override Popup CreateFirst()
    {
        var busy = Own(LoadingIndicator.Show(null, 0));
        return PaymentConfirmation.Create(
            new(
                UnitPrice: 600,
                "velmora.101",
                "CNY",
                "A handful of gems 60 gems",
                Count: 1,
                CallbackInfo: "",
                CallbackAddress: ""
            ),
            _ => busy.Dispose()
        );
    }
}
