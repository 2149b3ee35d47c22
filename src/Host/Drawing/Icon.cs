using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// Shows one of the <see cref="Icons"/> in a single color. Shows nothing, and logs an error, if there is no icon with
/// that name.
/// </summary>
public class Icon : Shape
{
    public Icon()
        : this("") { }

    public Icon(string name, float size = 48, SKColor? color = null)
        : base(size, size, SKColors.White)
    {
        Name = name;
        Color = color ?? SKColors.White;
        PathBox = SKRect.Create(Icons.Size, Icons.Size);
    }

    public string Name
    {
        get;
        set
        {
            field = value;
            var path = Icons.Find(value);
            if (path == null && value != "")
                Log.Error($"There is no icon '{value}'. Add it to Icons, or correct the name.");
            Path = path ?? emptyPath;
        }
    }

    static readonly SKPath emptyPath = new();
}
