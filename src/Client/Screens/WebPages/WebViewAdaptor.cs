/*
 * Downloads a page over HTTP, parses it on a background thread and turns its parts into labels and
 * images in a scrolling column. Open and clicked links go through LoadURL, which records the
 * address in the history; GoBack, GoForward and Refresh call Load directly and add no entry. Load
 * stops the routine of the previous page load before it starts another. The outcome is reported
 * through OnLoaded or OnError, while links with the message scheme go to OnMessageFromJS instead
 * of being loaded.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Shows the text and the images of web pages, with a history to go back and forward.</summary>
public sealed class WebViewAdaptor : Widget
{
    /// <summary>
    /// Passed with the request of the page and again with that of each image, so it is not a total
    /// for the page.
    /// </summary>
    const int MaxBytes = 4 * 1024 * 1024;
    const int MaxImages = 20;
    const float LineGap = 16;
    const float IndentWidth = 36;
    const float TextSize = 26;

    static readonly TimeSpan timeout = TimeSpan.FromSeconds(20);

    /// <summary>The font size of each heading level. The first one is for ordinary text.</summary>
    static readonly float[] fontSizes = [TextSize, 44, 36, 32, 30, 28, 28];

    readonly ScrollView scrollView;
    readonly Column content;
    readonly List<string> history = [];
    /// <summary>
    /// Textures of the images on the current page. This widget owns them, and Clear disposes them.
    /// </summary>
    readonly List<Texture> textures = [];

    /// <summary>The index of the current page in the history, or -1 before the first page.</summary>
    int historyIndex = -1;
    /// <summary>
    /// Kept so that Close or the next load can stop a load that is still running.
    /// </summary>
    Routine? loading;

    public WebViewAdaptor(float width, float height)
    {
        this.Sized(width, height);
        scrollView = new() { Size = new(width, height) };
        // The column is narrower than the view, which leaves room for the scroll bar and its gap.
        content = new Column
        {
            Gap = LineGap,
            Align = Align.Start,
            Width = width - Theme.Lists.ScrollBarWidth - Theme.Lists.ScrollBarGap,
            Pivot = Pivot.TopLeft,
        };
    }

    /// <summary>
    /// Load sets this before the request is sent, so after a failure Refresh tries the failed
    /// address again, not the page that is still visible.
    /// </summary>
    public string Url { get; set; } = "";
    public bool IsOpen { get; private set; }

    /// <summary>Called with the message of a link that addresses the game.</summary>
    public Action<string>? OnMessageFromJS { get; set; }

    /// <summary>Called with an error message if a page could not be loaded.</summary>
    public Action<string>? OnError { get; set; }

    /// <summary>Called with the URL of a page that has been loaded.</summary>
    public Action<string>? OnLoaded { get; set; }

    public bool CanGoBack => historyIndex > 0;
    public bool CanGoForward => historyIndex < history.Count - 1;

    /// <summary>Starts to load the page at <see cref="Url"/>, even if this widget is not visible yet.</summary>
    public void Open()
    {
        if (IsOpen)
            return;
        IsOpen = true;
        Debug.Log($"WebView.Open() - url: {WebLog.RemoveQuery(Url)}");
        LoadURL(Url);
    }

    public void Close()
    {
        Debug.Log("WebView.Close()");
        IsOpen = false;
        loading?.Stop();
        Clear();
    }

    public void LoadURL(string url)
    {
        // Drops the pages ahead of the current one, as a browser does. With three entries and
        // index 0, the last two are removed and the new page gets index 1. Before the first page,
        // index -1 removes nothing.
        history.RemoveRange(historyIndex + 1, history.Count - historyIndex - 1);
        history.Add(url);
        historyIndex++;
        Load(url);
    }

    public void Refresh() => Load(Url);

    public void GoBack() => NavigateHistory(-1);

    public void GoForward() => NavigateHistory(1);

    protected override void Build() => Object.With(scrollView.With(content.At(-Width / 2, Height / 2)));

    /// <summary>
    /// The load is not stopped here; LoadPage ends itself through its IsAlive checks.
    /// </summary>
    protected override void Destroyed() => Clear();

    void NavigateHistory(int offset)
    {
        int index = historyIndex + offset;
        if (index < 0 || index >= history.Count)
            return;
        // Moves before the outcome is known, so the index stays on the new entry even if its page
        // fails to load.
        historyIndex = index;
        Load(history[index]);
    }

    /// <summary>Loads a page. The previous one stays visible until then, or if loading fails.</summary>
    void Load(string url)
    {
        Url = url;
        // Without this, a slow earlier reply could replace the page that was requested last.
        loading?.Stop();
        loading = Routine.Start(LoadPage(url));
    }

    IEnumerator<object?> LoadPage(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
        {
            OnError?.Invoke($"The page can't be opened, because '{url}' is not an HTTP or HTTPS URL.");
            yield break;
        }
        var reply = Platform.Http.Send(new(url) { MaxBytes = MaxBytes, Timeout = timeout });
        yield return reply;
        // The widget can be destroyed during the wait, and then there is no content left to fill.
        if (!IsAlive)
            yield break;
        if (reply.IsExtError())
        {
            Debug.Log($"CallOnError[{reply.GetExtErrorString()}]");
            OnError?.Invoke(reply.GetExtErrorString());
            yield break;
        }
        var page = Background.Run(() => WebPage.Read(reply.Bytes, address));
        yield return page;
        if (!IsAlive)
            yield break;
        Show(page.Result);
        OnLoaded?.Invoke(url);
    }

    void Show(WebPage page)
    {
        // Runs only after the new page has been parsed, which keeps the old one visible while
        // loading.
        Clear();
        int imageCount = 0;
        foreach (var part in page.Parts)
        {
            if (part.ImageUri is { } source)
            {
                if (imageCount < MaxImages)
                    AddImage(source, part.Link);
                // Images over the limit are left out, but the texts after them are still shown.
                imageCount++;
                continue;
            }
            bool isHeading = part.Heading > 0;
            // The heading level is the index: 0 gives 26 for ordinary text, 1 gives 44 and 6 gives
            // 28.
            float fontSize = fontSizes[part.Heading];
            // A text at indent 2 moves 72 to the right, and its label becomes 72 narrower to stay
            // within the column.
            float indent = part.Indent * IndentWidth;
            var label = new Label(part.Text)
            {
                Markup = true,
                Size = fontSize,
                Bold = isHeading,
                Color = Theme.TextColor,
                Align = TextAlign.Left,
                Width = content.Width - indent,
                Overflow = Overflow.GrowVertically,
                LineSpacing = 0.3f * fontSize,
            };
            // The touched link is read at the time of the click; OpenLink ignores null.
            label.Object.GetOrAdd<Trigger>().Clicked.Add(() => OpenLink(label.TouchedLink));
            float topPadding = isHeading ? LineGap / 2 : 0;
            content.With(Row(0, label).Padded(indent, topPadding, 0, 0));
        }
        scrollView.ResetPosition();
    }

    /// <summary>Adds an image, which stays hidden and takes up no space until it has been loaded.</summary>
    void AddImage(Uri source, string? link)
    {
        var image = new Image { Radius = Theme.Cards.BoxRadius };
        image.Object.Active = false;
        if (link != null)
            image.Object.GetOrAdd<Trigger>().Clicked.Add(() => OpenLink(link));
        content.With(image);
        image.Run(LoadImage());

        IEnumerator<object?> LoadImage()
        {
            var reply = Platform.Http.Send(new(source.AbsoluteUri) { MaxBytes = MaxBytes, Timeout = timeout });
            yield return reply;
            // A failed image just stays hidden and isn't reported through OnError, because the
            // page itself is usable.
            if (reply.IsExtError())
                yield break;
            if (Texture.FromBytes(reply.Bytes, WebLog.RemoveQuery(source.AbsoluteUri)) is not { } texture)
                yield break;
            textures.Add(texture);
            image.Texture = texture;
            // Shrinks wide images to the column and keeps their proportions, but doesn't enlarge
            // small ones. In a column of 1000, an image of 2000 x 500 becomes 1000 x 250.
            float width = Math.Min(content.Width, texture.Width);
            image.SetSize(width, width * texture.Height / texture.Width);
            image.Object.Active = true;
        }
    }

    void OpenLink(string? link)
    {
        if (link == null)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        bool isMessage =
            Uri.TryCreate(link, UriKind.Absolute, out var address) && address.Scheme == WebPage.MessageScheme;
        // Cuts off the scheme and its colon, then decodes the rest: "game:a%20b" is passed on as
        // "a b".
        if (isMessage)
            OnMessageFromJS?.Invoke(Uri.UnescapeDataString(link[(WebPage.MessageScheme.Length + 1)..]));
        else
            LoadURL(link);
    }

    void Clear()
    {
        // Loops over a copy, because destroying a child can change the list. The images go before
        // the textures they use are disposed.
        foreach (var child in content.Object.Children.ToArray())
            child.Destroy();
        foreach (var texture in textures)
            texture.Dispose();
        textures.Clear();
    }
}
