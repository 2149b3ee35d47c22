/*
 * Loads a page over HTTP, has WebPage reduce it to texts and pictures, and lays these out as
 * labels and images in a scrolling column. LoadURL, Step and Refresh all lead to Load, which stops
 * the running routine and starts Loading; that ends in OnError or in Show and OnLoaded. Touched
 * links come back through Follow, either as a message to the game or as a new entry of the
 * history. The history and the place in it decide where the player can go back or forward.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Shows pages of the web inside the game, with a way back and forward through them.</summary>
public sealed class WebViewAdaptor : Widget
{
    /// <summary>
    /// 4 &lt;&lt; 20 is 4,194,304 bytes; the limit holds for the page and for each picture
    /// separately.
    /// </summary>
    const int MostBytes = 4 << 20;
    const int MostPictures = 20;
    const float LineGap = 16;
    const float IndentWidth = 36;
    const float TextSize = 26;

    static readonly TimeSpan patience = TimeSpan.FromSeconds(20);
    /// <summary>
    /// Indexed by WebPagePart.Heading: entry 0 is ordinary text, 1 to 6 are the heading levels.
    /// </summary>
    static readonly float[] headings = [TextSize, 44, 36, 32, 30, 28, 28];

    readonly ScrollView view;
    readonly Column page;
    readonly List<string> history = [];
    readonly List<Picture> pictures = [];
    /// <summary>
    /// Index of the current entry in the history, -1 before the first one.
    /// </summary>
    int place = -1;
    Routine? loading;

    public WebViewAdaptor(float width, float height)
    {
        this.Sized(width, height);
        view = new() { Size = new(width, height) };
        page = new Column
        {
            Gap = LineGap,
            Align = Align.Start,
            Width = width - Theme.Lists.BarWidth - Theme.Lists.BarGap,
            Pivot = Pivot.TopLeft,
        };
    }

    public string Url { get; set; } = "";
    public bool IsOpen { get; private set; }

    /// <summary>
    /// Told with what a link of the page says to the game, with an error, and with the address of a page that is there.
    /// </summary>
    public Action<string>? OnMessageFromJS { get; set; }
    public Action<string>? OnError { get; set; }
    public Action<string>? OnLoaded { get; set; }

    public bool CanGoBack => place > 0;
    public bool CanGoForward => place < history.Count - 1;

    /// <summary>Begins to load, seen or not.</summary>
    public void Open()
    {
        // A second call would load the page again and add it to the history twice.
        if (IsOpen)
            return;
        IsOpen = true;
        Debug.Log($"WebView.Open() - url: {WebLog.WithoutQuery(Url)}");
        LoadURL(Url);
    }

    public void Close()
    {
        Debug.Log("WebView.Close()");
        IsOpen = false;
        // Stopped before emptying, so that a late reply can't fill the page again. The history
        // stays.
        loading?.Stop();
        Empty();
    }

    public void LoadURL(string url)
    {
        // Drops what lay ahead, as browsers do. With three entries and place 0, RemoveRange(1, 2)
        // leaves the first, and the new address gets index 1.
        history.RemoveRange(place + 1, history.Count - place - 1);
        history.Add(url);
        place++;
        Load(url);
    }

    public void Refresh() => Load(Url);

    public void GoBack() => Step(-1);

    public void GoForward() => Step(1);

    protected override void Build() => Object.With(view.With(page.At(-Width / 2, Height / 2)));

    protected override void Destroyed() => Empty();

    void Step(int way)
    {
        if (place + way < 0 || place + way >= history.Count)
            return;
        Load(history[place += way]);
    }

    /// <summary>The old page stays until the new one is there, and after a failure.</summary>
    void Load(string url)
    {
        // Set before the reply is known, so that Refresh repeats a failed load as well.
        Url = url;
        loading?.Stop();
        loading = Routine.Start(Loading(url));
    }

    IEnumerator<object?> Loading(string url)
    {
        // Relative addresses and other schemes end here without a request; the shown page remains.
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
        {
            OnError?.Invoke("The address is none of the web.");
            yield break;
        }
        var reply = Machine.Http.Send(new(url) { MaxBytes = MostBytes, Timeout = patience });
        yield return reply;
        // The widget may have been destroyed during the wait; this is checked after each one.
        if (!Alive)
            yield break;
        if (reply.IsExtError())
        {
            Debug.Log($"CallOnError[{reply.GetExtErrorString()}]");
            OnError?.Invoke(reply.GetExtErrorString());
            yield break;
        }
        // Parsing needs nothing of the widget, so it runs in the background; only Show touches the
        // controls.
        var reading = Background.Run(() => WebPage.Read(reply.Bytes, address));
        yield return reading;
        if (!Alive)
            yield break;
        Show(reading.Result);
        OnLoaded?.Invoke(url);
    }

    void Show(WebPage read)
    {
        Empty();
        int shown = 0;
        foreach (var part in read.Parts)
        {
            if (part.Picture is { } source)
            {
                // From the 21st on, pictures are left out, but the texts after them still appear.
                if (shown++ < MostPictures)
                    ShowPicture(source, part.Link);
                continue;
            }
            // The label gets narrower by the same amount, so the right edge stays put: an indent
            // of 2 moves the left one by 72.
            float left = part.Indent * IndentWidth;
            var text = new Label(part.Text)
            {
                Markup = true,
                Size = headings[part.Heading],
                Bold = part.Heading > 0,
                Color = part.Heading > 0 ? Theme.Ink : Theme.SoftInk,
                Align = TextAlign.Left,
                Width = page.Width - left,
                Overflow = Overflow.GrowDown,
                LineSpacing = 0.3f * headings[part.Heading],
            };
            // The link is read at the time of the click, since one label can hold several; beside
            // them it is null and Follow does nothing.
            text.Object.Need<Trigger>().Clicked.Add(() => Follow(text.TouchedLink));
            page.With(Row(0, text).Padded(left, part.Heading > 0 ? LineGap / 2 : 0, 0, 0));
        }
        view.ResetPosition();
    }

    /// <summary>It comes when it is there; until then it takes no room.</summary>
    void ShowPicture(Uri source, string? link)
    {
        var image = new Image { Radius = Theme.Cards.BoxRadius };
        image.Object.Active = false;
        if (link != null)
            image.Object.Need<Trigger>().Clicked.Add(() => Follow(link));
        // Added before its bytes arrive, so it keeps its position among the texts in whatever
        // order the replies come.
        page.With(image);
        image.Run(Fetch());

        IEnumerator<object?> Fetch()
        {
            var reply = Machine.Http.Send(new(source.AbsoluteUri) { MaxBytes = MostBytes, Timeout = patience });
            yield return reply;
            if (
                reply.IsExtError()
                || Picture.FromBytes(reply.Bytes, WebLog.WithoutQuery(source.AbsoluteUri)) is not { } picture
            )
                yield break;
            // Listed here so that Empty disposes of it.
            pictures.Add(picture);
            image.Picture = picture;
            // Wide pictures shrink to the column, small ones aren't enlarged. At a column width of
            // 1000, 2000 x 1000 becomes 1000 x 500.
            float width = Math.Min(page.Width, picture.Width);
            image.SetSize(width, width * picture.Height / picture.Width);
            image.Object.Active = true;
        }
    }

    void Follow(string? link)
    {
        if (link == null)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        // Cuts off the scheme and its colon, 4 + 1 characters: "game:a%20b" is told as "a b".
        if (Uri.TryCreate(link, UriKind.Absolute, out var address) && address.Scheme == WebPage.MessageScheme)
            OnMessageFromJS?.Invoke(Uri.UnescapeDataString(link[(WebPage.MessageScheme.Length + 1)..]));
        else
            LoadURL(link);
    }

    void Empty()
    {
        // Copied first, as destroying may change the list being walked. The images go before the
        // pictures they show are disposed of.
        foreach (var child in page.Object.Children.ToArray())
            child.Destroy();
        foreach (var picture in pictures)
            picture.Dispose();
        pictures.Clear();
    }
}
