using Orrik.Host;

namespace Velmora.Tests;

/// <summary>What the publisher's services ask the player.</summary>
public sealed class PlatformPopupTests : IDisposable
{
    readonly PopupWorld world = new();
    readonly MemoryDevice device = new();
    readonly List<HttpReply> coming = [];

    public PlatformPopupTests() =>
        (Machine.Device, Machine.Http) = (
            device,
            new ScriptedHttp
            {
                Reply = _ =>
                {
                    coming.Add(new());
                    return coming[^1];
                },
            }
        );

    public void Dispose()
    {
        world.Dispose();
        (Machine.Device, Machine.Http) = (new MemoryDevice(), new ScriptedHttp());
    }

    [Fact]
    public void Only_a_click_is_a_rating()
    {
        List<ReviewPopup.POPUP_RESULT> results = [];
        foreach (
            Action<ReviewPopup> answer in (Action<ReviewPopup>[])
                [static asked => asked.OnClickOk(), static asked => asked.OnClickSorry(), static asked => asked.Close()]
        )
        {
            var popup = ReviewPopup.Create(results.Add);
            popup.Open();
            world.Pass();
            answer(popup);
            world.Pass();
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

    /// <summary>An error of the line may close all messages before she has answered.</summary>
    [Fact]
    public void Nothing_is_bought_without_a_yes()
    {
        List<bool> answers = [];
        foreach (
            Action<NewCommonPopup> answer in (Action<NewCommonPopup>[])
                [
                    static asked => asked.OnClickedRight(),
                    static asked => asked.OnClickedLeft(),
                    _ => new WebFront().ClearScreen(),
                ]
        )
        {
            PaymentQuestion.Ask(new(600, "gems", "CNY", "Gems", 1, "", ""), answers.Add);
            world.Pass();
            answer(Assert.IsType<NewCommonPopup>(world.Track.Current));
            world.Pass();
        }
        Assert.Equal([true, false, false], answers);
    }

    [Fact]
    public void Other_games_appear_once_their_pictures_are_there()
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
        world.Pass();
        popup.OnClickDownload();
        Assert.Single(coming);
        coming[0].Fail("No line");
        world.Pass();
        Assert.Equal(2, popup.Object.AllBelow<UIReuseScrollViewCell>().Count());
        Assert.Equal(["https://second"], device.Opened); // it had nothing to wait for

        popup.OnClickMoreGamesCSlot(new(new()) { Url = "http://page" });
        world.Pass();
        Assert.Equal("http://page", popup.Object.AllBelow<WebViewAdaptor>().Single().Url); // in place of its picture
        Assert.Equal(2, coming.Count);

        var closed = MoreGamesCPopup.Create([new() { IconUrl = "http://late" }]);
        closed.Close();
        coming[2].Fail("No line");
        world.Pass();
        Assert.Empty(world.Errors);
    }
}
