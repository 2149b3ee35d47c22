/*
 * Opens the popups for ratings, payments and other games on a PopupFixture, closes or clicks them
 * in code, and checks what their callbacks, the device and the requests received. The constructor
 * replaces the static Platform.Device and Platform.Http, and Dispose puts fresh ones in their
 * place. HTTP responses stay open in a list until a test fails them, which lets a test act while
 * an image is still loading. Tests call fixture.Advance between an action and the check of its
 * effect.
 */
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>The popups of the publisher's services: ratings, payments and other games.</summary>
public sealed class PlatformPopupTests : IDisposable
{
    readonly PopupFixture fixture = new();
    readonly MemoryDevice device = new();

    /// <summary>The responses to all requests, which tests complete.</summary>
    readonly List<HttpResponse> responses = [];

    public PlatformPopupTests()
    {
        Platform.Device = device;
        Platform.Http = new ScriptedHttp
        {
            Reply = _ =>
            {
                responses.Add(new());
                // Returns the very object just added to the list, so failing responses[0] in a
                // test reaches whoever made the first request.
                return responses[^1];
            },
        };
    }

    public void Dispose()
    {
        fixture.Dispose();
        Platform.Device = new MemoryDevice();
        Platform.Http = new ScriptedHttp();
    }

    [Fact]
    public void Closing_the_popup_for_ratings_is_not_a_rating()
    {
        // Collects one result per closing, in the order of the array below: Close without a click
        // has to arrive as RESULT_CANCEL, not as RESULT_OK.
        List<ReviewPopup.POPUP_RESULT> results = [];
        foreach (
            Action<ReviewPopup> closePopup in (Action<ReviewPopup>[])
                [
                    static openPopup => openPopup.OnClickOk(),
                    static openPopup => openPopup.OnClickSorry(),
                    static openPopup => openPopup.Close(),
                ]
        )
        {
            var popup = ReviewPopup.Create(results.Add);
            popup.Open();
            fixture.Advance();
            closePopup(popup);
            fixture.Advance();
        }
        Assert.Equal(
            [
                ReviewPopup.POPUP_RESULT.RESULT_OK,
                ReviewPopup.POPUP_RESULT.RESULT_SORRY,
                ReviewPopup.POPUP_RESULT.RESULT_CANCEL,
            ],
            results
        );
    }

    /// <summary>A connection error can close all popups before the player has answered.</summary>
    [Fact]
    public void Nothing_is_bought_without_confirmation()
    {
        var order = new PublisherOrder(
            UnitPrice: 600,
            ProductId: "gems",
            Currency: "CNY",
            UnitName: "Gems",
            Count: 1,
            CallbackInfo: "",
            CallbackAddress: ""
        );
        List<bool> results = [];
        // The third way closes the popup without any click, through WebUI.ClearScreen. It must
        // still report, and report false, otherwise the payment would wait forever or go through
        // unconfirmed.
        foreach (
            Action<NewCommonPopup> closePopup in (Action<NewCommonPopup>[])
                [
                    static popup => popup.OnClickedRight(),
                    static popup => popup.OnClickedLeft(),
                    _ => new WebUI().ClearScreen(),
                ]
        )
        {
            PaymentConfirmation.Confirm(order, results.Add);
            fixture.Advance();
            // Confirm hands back no popup here, so it is taken from the track; IsType fails if a
            // popup of another type is current.
            closePopup(Assert.IsType<NewCommonPopup>(fixture.Track.Current));
            fixture.Advance();
        }
        Assert.Equal([true, false, false], results);
    }

    [Fact]
    public void Other_games_appear_once_their_images_are_loaded()
    {
        var popup = MoreGamesCPopup.Create([
            new()
            {
                MaterialName = "First",
                LinkUrliOS = "https://first",
                IconUrl = "http://icon",
            },
            new()
            {
                MaterialName = "Second",
                LinkUrliOS = "https://second",
                IconUrl = "file:///etc/passwd",
            },
        ]);
        popup.Open();
        fixture.Advance();
        popup.OnClickDownload();
        // Only the http icon leads to a request; the file address does not reach Platform.Http.
        Assert.Single(responses);
        // A failed image still lets its game appear, hence two cells afterwards.
        responses[0].Fail("No connection");
        fixture.Advance();
        Assert.Equal(2, popup.Object.FindAllInChildren<UIReuseScrollViewCell>().Count());
        // The second game was shown first, because it has no valid image to load.
        Assert.Equal(["https://second"], device.OpenedUrls);

        popup.OnClickMoreGamesCSlot(new(new()) { Url = "http://page" });
        fixture.Advance();
        // The page is shown instead of an image.
        Assert.Equal("http://page", popup.Object.FindAllInChildren<WebViewAdaptor>().Single().Url);
        // Pins the number of requests so far, so that the next popup's request is at index 2.
        Assert.Equal(2, responses.Count);

        // This popup is closed without having been opened, yet its image was already requested.
        // The late failure must not cause an error.
        var closed = MoreGamesCPopup.Create([new() { IconUrl = "http://late" }]);
        closed.Close();
        responses[2].Fail("No connection");
        fixture.Advance();
        Assert.Empty(fixture.Errors);
    }
}
