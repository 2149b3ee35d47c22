using System.Text;
using AngleSharp.Dom;
using AngleSharp.Html.Parser;
using Orrik.Host;

namespace Velmora;

/// <summary>A line of text with its markup, or a picture, of a page of the web.</summary>
/// <param name="Heading">1 to 6; 0 is ordinary text.</param>
/// <param name="Indent">Of a list in a list.</param>
/// <param name="Link">Where the picture leads; texts have theirs in their markup.</param>
public sealed record WebPagePart(
    string Text,
    int Heading = 0,
    int Indent = 0,
    Uri? ImageUri = null,
    string? Link = null
);

/// <summary>
/// Reads what a page says, as browsers do, however broken it is: headings, text, lists, links and pictures.
/// Scripts and styles don't count, and a page can neither name files of this machine nor write markup of its own.
/// </summary>
public sealed class WebPage
{
    /// <summary>A link of this scheme is a word of the page to the game.</summary>
    public const string MessageScheme = "game";

    const string Bullet = "• ";
    const int MaxParts = 500;
    const int MaxCharacters = 100_000;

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
    int heading;
    int indent;
    int listDepth;
    string? link;
    bool needsSpace;
    bool isLinked;

    WebPage(Uri address) => this.address = address;

    public string Title { get; private set; } = "";
    public IReadOnlyList<WebPagePart> Parts => parts;

    /// <summary>Any thread may call it.</summary>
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

    /// <summary>Pages may lie in each other as deep as they like: this needs no stack for it.</summary>
    void ReadElements(INode body)
    {
        var pending = new Stack<(INode Node, bool IsOver)>([(body, false)]);
        while (pending.TryPop(out var next) && parts.Count < MaxParts && listDepth < MaxCharacters)
        {
            if (next.Node is IText text)
            {
                Add(text.Data);
                continue;
            }
            if (next.Node is not IElement element || ignoredElements.Contains(element.LocalName))
                continue;
            if (next.IsOver)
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
        if (GetHeadingLevel(name) is > 0 and var level)
        {
            StartBlock();
            heading = level;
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
        else if (
            name == "img"
            && ResolveUri(element.GetAttribute("src")) is { } picture
            && picture.Scheme != MessageScheme
        )
        {
            EndLine();
            parts.Add(new("", ImageUri: picture, Link: link));
        }
        if (name is "ul" or "ol")
            indent++;
    }

    void EndElement(IElement element)
    {
        string name = element.LocalName;
        if (name == "a")
        {
            if (isLinked)
                line.Append("[/u][/url]");
            (link, isLinked) = (null, false);
        }
        if (GetHeadingLevel(name) > 0 || name == "li" || blockElements.Contains(name))
            EndLine();
        if (GetHeadingLevel(name) > 0)
            heading = 0;
        if (name is "ul" or "ol")
            indent--;
    }

    /// <summary>Any white space between words is one blank.</summary>
    void Add(string text)
    {
        listDepth += text.Length;
        foreach (var word in text.Split((char[]?)null))
        {
            if (word.Length == 0)
            {
                needsSpace = true;
                continue;
            }
            AppendWord(Markup.Escape(word));
            needsSpace = true;
        }
        needsSpace = text.Length > 0 && char.IsWhiteSpace(text[^1]);
    }

    void AppendWord(string word)
    {
        if (needsSpace && line.Length > 0 && line[^1] != ' ')
            line.Append(' ');
        needsSpace = false;
        if (link != null && !isLinked)
            line.Append($"[url={link}][u]");
        isLinked = link != null;
        line.Append(word);
    }

    /// <summary>The first one of a list's entry stands beside its point.</summary>
    void StartBlock()
    {
        if (line.ToString() != Bullet)
            EndLine();
    }

    void EndLine()
    {
        string text = Markup.Close(line.ToString()).Trim();
        if (Markup.Strip(text).Trim().Length > 0 && text != Bullet.Trim())
            parts.Add(new(text, heading, Math.Max(0, indent - 1)));
        line.Clear();
        needsSpace = isLinked = false;
    }

    string? GetLink(IElement anchor) =>
        ResolveUri(anchor.GetAttribute("href"))?.AbsoluteUri.Replace("[", "%5B").Replace("]", "%5D");

    /// <summary>Null for what the game doesn't follow, such as files of this machine.</summary>
    Uri? ResolveUri(string? reference) =>
        !string.IsNullOrWhiteSpace(reference)
        && !reference.StartsWith('#')
        && Uri.TryCreate(address, reference.Trim(), out var uri)
        && uri.Scheme is "http" or "https" or MessageScheme
            ? uri
            : null;

    static int GetHeadingLevel(string name) => name is ['h', >= '1' and <= '6' and var level] ? level - '0' : 0;
}
