using System.Text;
using AngleSharp.Dom;
using AngleSharp.Html.Parser;
using Orrik.Host;

namespace Velmora;

/// <summary>A paragraph or an image of a web page.</summary>
/// <param name="Text">The text with the game's own markup, or an empty text for an image.</param>
/// <param name="Heading">The level of a heading, from 1 to 6, or 0 for other text.</param>
/// <param name="Indent">The number of lists around the list that contains the text.</param>
/// <param name="ImageUri">The URL of an image, or null for text.</param>
/// <param name="Link">The URL that an image links to. The links of a text are part of its markup.</param>
public sealed record WebPagePart(
    string Text,
    int Heading = 0,
    int Indent = 0,
    Uri? ImageUri = null,
    string? Link = null
);

/// <summary>
/// Extracts the headings, texts, lists, links and images of an HTML page. Scripts and styles are ignored, and invalid
/// HTML is read in the same way as by browsers. A page can neither refer to files of this device nor use the game's own
/// markup.
/// </summary>
public sealed class WebPage
{
    /// <summary>The scheme of links that contain a message for the game instead of an address.</summary>
    public const string MessageScheme = "game";

    const string Bullet = "• ";
    const int MaxParts = 500;
    const int MaxCharacters = 100_000;

    /// <summary>Elements whose content is not shown.</summary>
    static readonly HashSet<string> ignoredElements =
    [
        "head",
        "script",
        "style",
        "template",
        "noscript",
        "svg",
        "math",
        "iframe",
        "object",
        "video",
        "audio",
        "canvas",
        "select",
        "textarea",
        "button",
    ];

    /// <summary>Elements that start and end a paragraph.</summary>
    static readonly HashSet<string> blockElements =
    [
        "address",
        "article",
        "aside",
        "blockquote",
        "body",
        "dd",
        "div",
        "dl",
        "dt",
        "figcaption",
        "figure",
        "footer",
        "form",
        "header",
        "hr",
        "main",
        "nav",
        "ol",
        "p",
        "pre",
        "section",
        "table",
        "tr",
        "ul",
    ];

    readonly Uri address;
    readonly List<WebPagePart> parts = [];
    readonly StringBuilder line = new();
    int characterCount;

    /// <summary>The level of the current heading, or 0 outside of headings.</summary>
    int headingLevel;

    /// <summary>The number of lists that contain the current position.</summary>
    int listDepth;

    /// <summary>The URL of the current link, or null outside of links.</summary>
    string? link;

    /// <summary>Whether the markup of the current link has been started on this line.</summary>
    bool isLinkOpen;

    /// <summary>Whether a space has to be inserted before the next word.</summary>
    bool needsSpace;

    WebPage(Uri address) => this.address = address;

    public string Title { get; private set; } = "";
    public IReadOnlyList<WebPagePart> Parts => parts;

    /// <summary>Parses an HTML page. Can be called on any thread.</summary>
    /// <param name="address">The URL of the page, to which its links are relative.</param>
    public static WebPage Read(byte[] html, Uri address)
    {
        using var stream = new MemoryStream(html);
        using var document = new HtmlParser().ParseDocument(stream);
        var page = new WebPage(address) { Title = document.Title ?? "" };
        if (document.Body is { } body)
            page.ReadElements(body);
        page.EndLine();
        return page;
    }

    /// <summary>
    /// Reads all elements in the order of the document. This is not recursive, so deeply nested pages can't cause a
    /// stack overflow.
    /// </summary>
    void ReadElements(INode body)
    {
        var pending = new Stack<(INode Node, bool IsEnd)>([(body, false)]);
        while (pending.TryPop(out var next) && parts.Count < MaxParts && characterCount < MaxCharacters)
        {
            if (next.Node is IText text)
            {
                AppendText(text.Data);
                continue;
            }
            if (next.Node is not IElement element || ignoredElements.Contains(element.LocalName))
                continue;
            if (next.IsEnd)
            {
                EndElement(element);
                continue;
            }
            StartElement(element);
            pending.Push((element, true));
            for (var child = element.LastChild; child != null; child = child.PreviousSibling)
                pending.Push((child, false));
        }
    }

    void StartElement(IElement element)
    {
        string name = element.LocalName;
        int level = GetHeadingLevel(name);
        if (level > 0)
        {
            StartBlock();
            headingLevel = level;
        }
        else if (name == "li")
        {
            EndLine();
            line.Append(Bullet);
        }
        else if (name == "br" || blockElements.Contains(name))
            StartBlock();
        else if (name is "td" or "th")
            needsSpace = true;
        else if (name == "a")
            link = GetLink(element);
        else if (name == "img")
            AddImage(element);

        if (name is "ul" or "ol")
            listDepth++;
    }

    void EndElement(IElement element)
    {
        string name = element.LocalName;
        bool isHeading = GetHeadingLevel(name) > 0;
        if (name == "a")
        {
            if (isLinkOpen)
                line.Append("[/u][/url]");
            link = null;
            isLinkOpen = false;
        }
        if (isHeading || name == "li" || blockElements.Contains(name))
            EndLine();
        if (isHeading)
            headingLevel = 0;
        if (name is "ul" or "ol")
            listDepth--;
    }

    void AddImage(IElement element)
    {
        if (ResolveUri(element.GetAttribute("src")) is not { } source || source.Scheme == MessageScheme)
            return;
        EndLine();
        parts.Add(new("", ImageUri: source, Link: link));
    }

    /// <summary>Appends a text. Any white space between words becomes a single space.</summary>
    void AppendText(string text)
    {
        characterCount += text.Length;
        foreach (string word in text.Split((char[]?)null))
        {
            if (word.Length > 0)
                AppendWord(Markup.Escape(word));
            needsSpace = true;
        }
        needsSpace = text.Length > 0 && char.IsWhiteSpace(text[^1]);
    }

    /// <summary>Appends a word, and starts the markup of its link if it is the first word of one.</summary>
    void AppendWord(string word)
    {
        if (needsSpace && line.Length > 0 && line[^1] != ' ')
            line.Append(' ');
        needsSpace = false;
        if (link != null && !isLinkOpen)
            line.Append($"[url={link}][u]");
        isLinkOpen = link != null;
        line.Append(word);
    }

    /// <summary>
    /// Starts a new paragraph, except directly after the bullet of a list item: its text belongs on the same line.
    /// </summary>
    void StartBlock()
    {
        if (line.ToString() != Bullet)
            EndLine();
    }

    /// <summary>Adds the current line to the page, unless it is empty.</summary>
    void EndLine()
    {
        string text = Markup.Close(line.ToString()).Trim();
        bool isEmpty = Markup.Strip(text).Trim().Length == 0 || text == Bullet.Trim();
        if (!isEmpty)
            parts.Add(new(text, headingLevel, Math.Max(0, listDepth - 1)));
        line.Clear();
        needsSpace = false;
        isLinkOpen = false;
    }

    /// <summary>Returns the URL of a link. Brackets are encoded, because they would end the markup.</summary>
    string? GetLink(IElement anchor) =>
        ResolveUri(anchor.GetAttribute("href"))?.AbsoluteUri.Replace("[", "%5B").Replace("]", "%5D");

    /// <summary>
    /// Returns the full URL of a link or an image. Returns null for URLs that the game doesn't open, such as files of
    /// this device or positions on the same page.
    /// </summary>
    Uri? ResolveUri(string? reference)
    {
        if (string.IsNullOrWhiteSpace(reference) || reference.StartsWith('#'))
            return null;
        if (!Uri.TryCreate(address, reference.Trim(), out var uri))
            return null;
        return uri.Scheme is "http" or "https" or MessageScheme ? uri : null;
    }

    /// <summary>Returns the level of a heading such as "h1", or 0 for other elements.</summary>
    static int GetHeadingLevel(string name) => name is ['h', >= '1' and <= '6' and var level] ? level - '0' : 0;
}
