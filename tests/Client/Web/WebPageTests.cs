/*
 * Checks how HTML pages are turned into parts the game can draw, and how the web view and its
 * popups load, show and leave them. A scripted web answers by path and a memory device records
 * which addresses go to the browser. Read tests the parser alone, while the other tests open real
 * components in a PopupWorld. Loading takes several frames, so those tests wait with Until, which
 * moves the world on until a condition holds.
 */
using System.Text;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class WebPageTests : IDisposable
{
    const string First = "https://server/first";
    const string Second = "https://server/second";

    readonly PopupWorld world = new();
    readonly MemoryDevice device = new();
    readonly ScriptedHttp web = new();

    public WebPageTests()
    {
        SceneObject.Root.Need<RoutineTaskManager>();
        (Machine.Device, Machine.Http) = (device, web);
        // Only the path decides the reply, so an address with parameters behind it still gets its
        // page. Other paths get a 404, which the tests of failures rely on.
        web.Reply = static request =>
            new Uri(request.Url).AbsolutePath switch
            {
                "/first" => Page("<h1>First</h1><a href=second>On</a>"),
                "/second" => Page("<p>Second</p><a href='game:gift%20please'>A word</a>"),
                _ => new HttpReply().Answer(404, []),
            };
    }

    /// <summary>
    /// The device, the web and the policies address are static, so they are replaced before the
    /// world goes, and no later test meets this one's pages.
    /// </summary>
    public void Dispose()
    {
        ServiceInfo.Instance.PoliciesUrl = null;
        (Machine.Device, Machine.Http) = (new MemoryDevice(), new ScriptedHttp());
        world.Dispose();
    }

    /// <summary>
    /// The expected text joins the parts with "|". Each part shows its indent as "&gt;", then its
    /// heading level, then its text, or its picture in parentheses with the link around it. In the
    /// fourth row one link spans a heading and a picture, so both parts carry it, and "Two" after
    /// it does not. Links to file: or javascript: keep their words but lose the link, and pictures
    /// from file: or data: are left out.
    /// </summary>
    [Theory]
    [InlineData(
        "<title>T</title><h1>One</h1><p>Two <b>three</b>\n four<script>five</script><style>p {}</style>",
        "1 One|Two three four"
    )]
    [InlineData("<ul><li>One<ul><li>Two</ul><li>Three", "• One|> • Two|• Three")]
    [InlineData("<ul><li><p>One</p><p>Two</p><li></li></ul><p>Three</p>", "• One|Two|Three")]
    [InlineData(
        "<a href=on> <h2> One</h2> <img src=a.png></a> Two",
        "2 [url=https://server/on][u]One[/u][/url]|(https://server/a.png to https://server/on)|Two"
    )]
    [InlineData("<p>One<div>Two</p></b>Three<br>Four", "One|Two|Three|Four")]
    [InlineData(
        "<a href='next?a=[1]'>On</a> <a href='file:///etc/passwd'>Off</a> <a href='javascript:x()'>Out</a>",
        "[url=https://server/next?a=%5B1%5D][u]On[/u][/url] Off Out"
    )]
    [InlineData(
        "<img src=a.png><img src='file:///a.png'><img src='data:image/png;base64,AA'>",
        "(https://server/a.png)"
    )]
    [InlineData("<table><tr><td>One<td>Two<tr><td>Three</table>", "One Two|Three")]
    public void APageIsReadAsBrowsersDo(string html, string expected) =>
        Assert.Equal(
            expected,
            string.Join(
                '|',
                Read(html)
                    .Select(static part =>
                        $"{new string('>', part.Indent)}{(part.Indent > 0 ? " " : "")}{(part.Heading > 0 ? $"{part.Heading} " : "")}{(part.Picture is { } picture ? $"({picture}{(part.Link is { } link ? $" to {link}" : "")})" : part.Text)}"
                    )
            )
        );

    /// <summary>A page has no say in colours and pictures of the game.</summary>
    [Fact]
    public void TheGamesOwnMarkupIsPlainTextInAPage() =>
        Assert.Equal("[url=x]Gift[/url]", Markup.Strip(Assert.Single(Read("[url=x]Gift[/url]")).Text));

    [Fact]
    public void APageOfAnySizeAndDepthIsReadInATime()
    {
        // Nobody closes these 10,000 elements. A reader that calls itself for each level could run
        // out of stack here.
        Assert.Equal("deep", Assert.Single(Read(string.Concat(Enumerable.Repeat("<div>", 10_000)) + "deep")).Text);
        // A huge page must not become as many labels: 100,000 paragraphs have to end up as 100 to
        // 1000 parts.
        Assert.InRange(Read(string.Concat(Enumerable.Repeat("<p>line</p>", 100_000))).Count, 100, 1000);
    }

    [Fact]
    public void LinksLeadOnAndBack()
    {
        // The three callbacks write to one list, so Next can wait for whichever comes, be it a
        // page, an error or a message.
        var told = new List<string>();
        var view = new WebViewAdaptor(800, 600)
        {
            Url = First,
            OnLoaded = told.Add,
            OnError = told.Add,
            OnMessageFromJS = told.Add,
        };
        GameHost.Current!.Ui.With(view);

        view.Open();
        Assert.Equal(First, Next());
        Assert.False(view.CanGoBack || view.CanGoForward);
        Click(view, "On");
        Assert.Equal(Second, Next());
        Click(view, "A word");
        // A link with the scheme "game:" is not loaded. Its rest is unescaped and handed over as a
        // message, and the view stays on the second page, which is why GoBack leads to the first.
        Assert.Equal("gift please", Next());
        view.GoBack();
        // A tuple is evaluated from left to right, so Next has waited for the page before the two
        // flags are read.
        Assert.Equal((First, false, true), (Next(), view.CanGoBack, view.CanGoForward));
        view.GoForward();
        Assert.Equal((Second, true, false), (Next(), view.CanGoBack, view.CanGoForward));
        view.LoadURL("https://server/none");
        Next();
        Assert.Contains("Second", TextsOf(view)); // a failure leaves the page before
        view.Object.Destroy();

        // Clears the list after reading it, so the next call waits for something new instead of
        // returning an old message.
        string Next()
        {
            Until(() => told.Count > 0);
            string last = told[^1];
            told.Clear();
            return last;
        }
    }

    /// <summary>
    /// An address may carry a login behind its question mark, which nobody should read over the player's shoulder.
    /// </summary>
    [Fact]
    public void APopupShowsAPageAndOpensItInTheBrowser()
    {
        var told = "";
        var popup = NewWebViewPopup.Create(
            First,
            [new("a", "x y"), new("b", "1")],
            "Event",
            () => told += "closed",
            _ => told += "loaded "
        );
        // The caller holds a lock while the popup opens. The popup must suspend it, or the player
        // could not touch the page, and it is in force again once the popup has closed.
        using var locked = InputLock.Take();
        popup.Open();
        Until(() => told != "");
        // Contains on the list compares whole texts, so it finds the address only if it is shown
        // without its parameters.
        Assert.Equal(
            (true, true, false, "loaded "),
            (TextsOf(popup).Contains(First), TextsOf(popup).Contains("First"), InputLock.LockInputState, told)
        );

        OpenButton(popup).OnClickTrigger();
        world.Pass();

        // The browser gets the full address with the parameters escaped: "x y" becomes "x%20y".
        Assert.Equal([$"{First}?a=x%20y&b=1"], device.Opened);
        Assert.Equal((false, true, "loaded closed"), (popup.Alive, InputLock.LockInputState, told));
    }

    [Fact]
    public void APageThatNobodySentAheadIsAskedForAgain()
    {
        var known = web.Reply;
        web.Reply = static _ => new HttpReply().Answer(503, []);
        var popup = NewWebViewPopup.Create(First);
        // Gives a request made by Create the time to fail before the web recovers, so that Open
        // has to ask again.
        world.Pass();
        web.Reply = known;

        popup.Open();
        Until(() => TextsOf(popup).Contains("First"));
        popup.CloseAndDestroy();
    }

    [Fact]
    public void WithoutAnAddressThereIsNothingToOpen()
    {
        ServiceInfo.Instance.PoliciesUrl = "";

        var popup = VL2WebViewPopupLauncher.Create(VL2WebViewPopupLauncher.WebViewType.Policies);

        Assert.False(OpenButton(popup).EnabledFlag);
        Assert.Empty(web.Sent);
        popup.CloseAndDestroy();
    }

    [Theory]
    [InlineData(First, true)]
    [InlineData("https://server/none", false)]
    public void ATextIsFetchedWhileThePlayerWaits(string url, bool comes)
    {
        (bool, string)? told = null;
        SimpleWeb.Get(url, (hasCome, text) => told = (hasCome, text));
        Until(() => told != null);
        // The callback may run before the lock is released, so one more pass comes before the lock
        // is checked.
        world.Pass();

        Assert.Equal((comes, comes), (told!.Value.Item1, told.Value.Item2.Contains("<h1>")));
        Assert.False(InputLock.LockInputState);
    }

    static IReadOnlyList<WebPagePart> Read(string html) => WebPage.Read(Encoding.UTF8.GetBytes(html), new(First)).Parts;

    static HttpReply Page(string html) => new HttpReply().Answer(200, Encoding.UTF8.GetBytes(html));

    /// <summary>
    /// Looks for the button by the key of its words, not by the translated text, and includes
    /// inactive objects. Single throws if there is none or more than one.
    /// </summary>
    static VL2ButtonDirection OpenButton(Popup popup) =>
        popup
            .Object.AllBelow<VL2LabelLocalize>(inactive: true)
            .Single(static words => words.key == "WEB_PAGE_OPEN")
            .Object.Get<VL2ButtonDirection>()!;

    static List<string> TextsOf(Component shown) =>
        [.. shown.Object.AllBelow<Label>().Select(static label => Markup.Strip(label.Text))];

    /// <summary>Touches the link of a text, wherever that stands.</summary>
    void Click(WebViewAdaptor view, string text)
    {
        var label = view.Object.AllBelow<Label>().Single(label => Markup.Strip(label.Text) == text);
        // The link's place within the label depends on the layout, so a grid of points 10 units
        // apart is tried, from -395 to 395 across and -95 to 95 up, and the first one on a link is
        // touched.
        var places =
            from x in Enumerable.Range(-40, 80)
            from y in Enumerable.Range(-10, 20)
            select label.Object.ToWorld(new(10 * x + 5, 10 * y + 5, 0));
        var place = Camera.Of(label.Object)!.ToScreen(places.First(place => label.LinkAt(place) != null));
        int touch = Touches.Press(new(place.X, place.Y));
        world.Pass(0.05);
        Touches.Release(touch);
        world.Pass(0.5); // she reads the next page first
    }

    /// <summary>
    /// Waits for at most 500 frames, a little over 8 seconds of game time. The short sleep gives
    /// work on other threads real time to finish. The condition is called once more at the end, so
    /// it must not change anything.
    /// </summary>
    void Until(Func<bool> done)
    {
        for (int i = 0; i < 500 && !done(); i++)
        {
            world.Pass(1 / 60.0);
            Thread.Sleep(2);
        }
        Assert.True(done());
    }
}
