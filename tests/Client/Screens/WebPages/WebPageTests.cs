using System.Text;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class WebPageTests : IDisposable
{
    const string First = "https://server/first";
    const string Second = "https://server/second";

    readonly PopupFixture fixture = new();
    readonly MemoryDevice device = new();
    readonly ScriptedHttp http = new();

    public WebPageTests()
    {
        SceneObject.Root.GetOrAdd<RoutineTaskManager>();
        Platform.Device = device;
        Platform.Http = http;
        http.Reply = static request =>
            new Uri(request.Url).AbsolutePath switch
            {
                "/first" => CreatePage("<h1>First</h1><a href=second>On</a>"),
                "/second" => CreatePage("<p>Second</p><a href='game:open%20shop'>Message</a>"),
                _ => new HttpResponse().Complete(404, []),
            };
    }

    public void Dispose()
    {
        ServiceInfo.Instance.PoliciesUrl = null;
        Platform.Device = new MemoryDevice();
        Platform.Http = new ScriptedHttp();
        fixture.Dispose();
    }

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
    public void Pages_are_parsed_as_in_a_browser(string html, string expected) =>
        Assert.Equal(expected, string.Join('|', Parse(html).Select(Describe)));

    /// <summary>If a page could use the markup, it could show images of the game or imitate its links.</summary>
    [Fact]
    public void Markup_of_the_game_is_plain_text_in_a_page() =>
        Assert.Equal("[url=x]Gift[/url]", Markup.Strip(Assert.Single(Parse("[url=x]Gift[/url]")).Text));

    [Fact]
    public void Deeply_nested_and_very_long_pages_can_be_parsed()
    {
        Assert.Equal("deep", Assert.Single(Parse(string.Concat(Enumerable.Repeat("<div>", 10_000)) + "deep")).Text);
        Assert.InRange(Parse(string.Concat(Enumerable.Repeat("<p>line</p>", 100_000))).Count, 100, 1000);
    }

    [Fact]
    public void Links_can_be_followed_and_the_history_leads_back()
    {
        var events = new List<string>();
        var view = new WebViewAdaptor(800, 600)
        {
            Url = First,
            OnLoaded = events.Add,
            OnError = events.Add,
            OnMessageFromJS = events.Add,
        };
        GameHost.Current!.UiRoot.With(view);

        view.Open();
        Assert.Equal(First, WaitForEvent());
        Assert.False(view.CanGoBack || view.CanGoForward);
        Click(view, "On");
        Assert.Equal(Second, WaitForEvent());
        Click(view, "Message");
        Assert.Equal("open shop", WaitForEvent());
        view.GoBack();
        Assert.Equal((First, false, true), (WaitForEvent(), view.CanGoBack, view.CanGoForward));
        view.GoForward();
        Assert.Equal((Second, true, false), (WaitForEvent(), view.CanGoBack, view.CanGoForward));
        view.LoadURL("https://server/none");
        WaitForEvent();
        Assert.Contains("Second", GetTexts(view)); // A page that can't be loaded doesn't replace the current one.
        view.Object.Destroy();

        string WaitForEvent()
        {
            WaitUntil(() => events.Count > 0);
            string lastEvent = events[^1];
            events.Clear();
            return lastEvent;
        }
    }

    /// <summary>
    /// The popup shows the URL without its query, because that may contain the player's access token.
    /// </summary>
    [Fact]
    public void A_popup_shows_a_page_and_can_open_it_in_the_browser()
    {
        var events = "";
        var popup = NewWebViewPopup.Create(
            First,
            [new("a", "x y"), new("b", "1")],
            "Event",
            () => events += "closed",
            _ => events += "loaded "
        );
        using var locked = InputLock.Acquire(); // The popup can be used even while the input is locked.
        popup.Open();
        fixture.Advance();
        WaitUntil(() => events != "");
        Assert.Equal(
            (true, true, false, "loaded "),
            (GetTexts(popup).Contains(First), GetTexts(popup).Contains("First"), InputLock.LockInputState, events)
        );

        FindOpenButton(popup).OnClickTrigger();
        fixture.Advance();

        Assert.Equal([$"{First}?a=x%20y&b=1"], device.OpenedUrls);
        Assert.Equal((false, true, "loaded closed"), (popup.IsAlive, InputLock.LockInputState, events));
    }

    [Fact]
    public void A_page_that_could_not_be_preloaded_is_loaded_when_the_popup_opens()
    {
        var workingReply = http.Reply;
        http.Reply = static _ => new HttpResponse().Complete(503, []);
        var popup = NewWebViewPopup.Create(First);
        fixture.Advance();
        http.Reply = workingReply;

        popup.Open();
        WaitUntil(() => GetTexts(popup).Contains("First"));
        popup.CloseAndDestroy();
    }

    [Fact]
    public void Without_a_URL_the_button_for_the_browser_is_disabled()
    {
        ServiceInfo.Instance.PoliciesUrl = "";

        var popup = VL2WebViewPopupLauncher.Create(VL2WebViewPopupLauncher.WebViewType.Policies);

        Assert.False(FindOpenButton(popup).EnabledFlag);
        Assert.Empty(http.Sent);
        popup.CloseAndDestroy();
    }

    [Theory]
    [InlineData(First, true)]
    [InlineData("https://server/none", false)]
    public void A_text_is_downloaded_while_the_input_is_locked(string url, bool isFound)
    {
        (bool, string)? result = null;
        SimpleWeb.Get(url, (isSuccessful, text) => result = (isSuccessful, text));
        WaitUntil(() => result != null);
        fixture.Advance();

        Assert.Equal((isFound, isFound), (result!.Value.Item1, result.Value.Item2.Contains("<h1>")));
        Assert.False(InputLock.LockInputState);
    }

    /// <summary>Returns the indent as ">", the level of a heading, and the text or image of a part.</summary>
    static string Describe(WebPagePart part)
    {
        string indent = part.Indent > 0 ? $"{new string('>', part.Indent)} " : "";
        string heading = part.Heading > 0 ? $"{part.Heading} " : "";
        string content = part switch
        {
            { ImageUri: null } => part.Text,
            { Link: null } => $"({part.ImageUri})",
            _ => $"({part.ImageUri} to {part.Link})",
        };
        return indent + heading + content;
    }

    static IReadOnlyList<WebPagePart> Parse(string html) =>
        WebPage.Read(Encoding.UTF8.GetBytes(html), new(First)).Parts;

    static HttpResponse CreatePage(string html) => new HttpResponse().Complete(200, Encoding.UTF8.GetBytes(html));

    static VL2ButtonDirection FindOpenButton(Popup popup) =>
        popup
            .Object.FindAllInChildren<VL2LabelLocalize>(includeInactive: true)
            .Single(static label => label.key == "WEB_PAGE_OPEN")
            .Object.Get<VL2ButtonDirection>()!;

    static List<string> GetTexts(Component component) =>
        [.. component.Object.FindAllInChildren<Label>().Select(static label => Markup.Strip(label.Text))];

    /// <summary>Touches the link in the label with this text.</summary>
    void Click(WebViewAdaptor view, string text)
    {
        var label = view.Object.FindAllInChildren<Label>().Single(label => Markup.Strip(label.Text) == text);
        var points =
            from x in Enumerable.Range(-40, 80)
            from y in Enumerable.Range(-10, 20)
            select label.Object.ToWorld(new(10 * x + 5, 10 * y + 5, 0));
        var point = Camera.FindFor(label.Object)!.ToScreen(points.First(point => label.FindLink(point) != null));
        int finger = Touches.Press(new(point.X, point.Y));
        fixture.Advance(0.05);
        Touches.Release(finger);
        fixture.Advance(0.5); // Otherwise, the next touch could count as an accidental double click.
    }

    /// <summary>Runs frames until a condition is true.</summary>
    void WaitUntil(Func<bool> condition)
    {
        for (int i = 0; i < 10_000 && !condition(); i++)
        {
            fixture.Advance(1 / 60.0);
            Thread.Sleep(2);
        }
        Assert.True(condition());
    }
}
