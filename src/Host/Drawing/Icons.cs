using System.Collections.Concurrent;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>The game's small pictures: each one path in a box of 24 x 24, y down, to be filled with any one colour.</summary>
public static class Icons
{
    /// <summary>The side of the box that every icon is drawn in.</summary>
    public const float Size = 24;

    // A part that starts with '-' is a line (round ends, 3 wide), any other a filled shape whose holes are even-odd.
    static readonly Dictionary<string, string[]> parts = new()
    {
        ["back"] = ["-M15 4.5 L7.5 12 L15 19.5"],
        ["next"] = ["-M9 4.5 L16.5 12 L9 19.5"],
        ["up"] = ["-M4.5 15 L12 7.5 L19.5 15"],
        ["down"] = ["-M4.5 9 L12 16.5 L19.5 9"],
        ["close"] = ["-M6 6 L18 18", "-M18 6 L6 18"],
        ["plus"] = ["-M12 5 V19", "-M5 12 H19"],
        ["minus"] = ["-M5 12 H19"],
        ["check"] = ["-M5 12.5 L10 17.5 L19.5 7"],
        ["star"] = ["M12 1.8 L15 8.5 L22.3 9.3 L16.9 14.2 L18.4 21.4 L12 17.8 L5.6 21.4 L7.1 14.2 L1.7 9.3 L9 8.5 Z"],
        ["bolt"] = ["M13.6 1.5 L4.5 13.6 H10.8 L9.4 22.5 L19.5 9.8 H12.9 Z"],
        ["gem"] = ["M6.2 3.5 H17.8 L22.5 9.5 L12 21.5 L1.5 9.5 Z"],
        ["heart"] = ["M12 21 C4 15 1.5 11.5 1.5 7.9 C1.5 4.9 3.8 3 6.5 3 C8.9 3 10.9 4.3 12 6.4 C13.1 4.3 15.1 3 17.5 3 C20.2 3 22.5 4.9 22.5 7.9 C22.5 11.5 20 15 12 21 Z"],
        ["lock"] = ["M6 10 H18 A2.5 2.5 0 0 1 20.5 12.5 V19.5 A2.5 2.5 0 0 1 18 22 H6 A2.5 2.5 0 0 1 3.5 19.5 V12.5 A2.5 2.5 0 0 1 6 10 Z M12 13.6 A2 2 0 0 0 11 17.3 V19.2 H13 V17.3 A2 2 0 0 0 12 13.6 Z", "-M7.5 9.8 V7.2 A4.5 4.5 0 0 1 16.5 7.2 V9.8"],
        ["crown"] = ["M2 7.5 L7.2 11.5 L12 3.5 L16.8 11.5 L22 7.5 L19.8 17.5 H4.2 Z M4.5 19 H19.5 V21.5 H4.5 Z"],
        ["play"] = ["M6 3.2 C6 2.2 7.1 1.7 8 2.2 L21 10.8 C21.9 11.4 21.9 12.6 21 13.2 L8 21.8 C7.1 22.3 6 21.8 6 20.8 Z"],
        ["retry"] = ["-M19.5 12 A7.5 7.5 0 1 1 16.6 6.1", "M14 2 L21.5 3.6 L18.3 10.4 Z"],
        ["home"] = ["M12 2 L23 11.5 H20 V21 H14.5 V15 H9.5 V21 H4 V11.5 H1 Z"],
        ["sort"] = ["-M4 6.5 H20", "-M4 12 H15", "-M4 17.5 H10"],
        ["clock"] = ["-M12 3 A9 9 0 1 1 11.99 3 Z", "-M12 7.5 V12.5 L15.5 14.5"],
        ["gear"] = ["M10 1.5 H14 L14.6 4.6 L16.8 5.9 L19.8 4.8 L21.8 8.3 L19.4 10.4 V13.6 L21.8 15.7 L19.8 19.2 L16.8 18.1 L14.6 19.4 L14 22.5 H10 L9.4 19.4 L7.2 18.1 L4.2 19.2 L2.2 15.7 L4.6 13.6 V10.4 L2.2 8.3 L4.2 4.8 L7.2 5.9 L9.4 4.6 Z M12 8.2 A3.8 3.8 0 1 0 12 15.8 A3.8 3.8 0 1 0 12 8.2 Z"],
        ["gift"] = ["M2.5 7 H21.5 V11.5 H2.5 Z M4 13 H10.8 V22 H4 Z M13.2 13 H20 V22 H13.2 Z", "-M12 7 C9 1 4.5 2.5 6.5 5.5 C7.5 6.8 10 7 12 7 C14 7 16.5 6.8 17.5 5.5 C19.5 2.5 15 1 12 7"],
        ["mail"] = ["M3.5 4.5 H20.5 L12 11.8 Z M1.8 6 L12 14.8 L22.2 6 V18.2 A1.8 1.8 0 0 1 20.4 20 H3.6 A1.8 1.8 0 0 1 1.8 18.2 Z"],
        ["info"] = ["M10.3 10 H13.7 V20 H10.3 Z M12 3.5 A2.2 2.2 0 1 0 12 7.9 A2.2 2.2 0 1 0 12 3.5 Z"],
        ["warn"] = ["M10.2 3.5 H13.8 L13.2 14.5 H10.8 Z M12 16.3 A2.1 2.1 0 1 0 12 20.5 A2.1 2.1 0 1 0 12 16.3 Z"],
        ["deck"] = ["M2 6.5 L10.5 4.2 L14 18 L5.5 20.3 Z M13 3 H22 V18 H15.9 Z"],
        ["chart"] = ["M3 13 H7.5 V21.5 H3 Z M9.8 8 H14.3 V21.5 H9.8 Z M16.6 2.5 H21.1 V21.5 H16.6 Z"],
        ["list"] = ["-M10 5.5 H20.5", "-M10 12 H20.5", "-M10 18.5 H20.5", "M2.5 3.5 H6.5 V7.5 H2.5 Z M2.5 10 H6.5 V14 H2.5 Z M2.5 16.5 H6.5 V20.5 H2.5 Z"],
        ["book"] = ["M2 4.5 C6 3 9.5 3.5 11 5.5 V20.5 C9 19 5.5 18.5 2 19.5 Z", "M22 4.5 C18 3 14.5 3.5 13 5.5 V20.5 C15 19 18.5 18.5 22 19.5 Z"],
        ["flag"] = ["-M5 3 V21.5", "M7 3.5 C11 1.5 14 6 21 3.5 V13.5 C14 16 11 11.5 7 13.5 Z"],
        ["wand"] = ["-M3.5 20.5 L12 12", "M16 1 L17.9 6.1 L23 8 L17.9 9.9 L16 15 L14.1 9.9 L9 8 L14.1 6.1 Z"],
        ["bag"] = ["M4 8.5 H20 L21.5 21.5 H2.5 Z", "-M8.5 8.5 V6.5 A3.5 3.5 0 0 1 15.5 6.5 V8.5"],
        ["piece"] = ["M3.5 8 H8 A3.1 3.1 0 1 1 13 8 H17.5 V12.5 A3.1 3.1 0 1 1 17.5 17.5 V22 H3.5 Z"],
        // The four kinds of notes.
        ["tap"] = ["M12 2 A10 10 0 1 0 12 22 A10 10 0 1 0 12 2 Z M12 5.4 A6.6 6.6 0 1 1 12 18.6 A6.6 6.6 0 1 1 12 5.4 Z", "M12 8 A4 4 0 1 0 12 16 A4 4 0 1 0 12 8 Z"],
        ["long"] = ["M12 1.5 A5 5 0 0 1 17 6.5 V17.5 A5 5 0 0 1 7 17.5 V6.5 A5 5 0 0 1 12 1.5 Z M12 4.5 A2.2 2.2 0 0 0 9.8 6.7 V17.3 A2.2 2.2 0 0 0 14.2 17.3 V6.7 A2.2 2.2 0 0 0 12 4.5 Z"],
        ["slide"] = ["-M4 18 C4 11 20 13 20 6", "M4 14.4 A3.6 3.6 0 1 0 4.01 21.6 Z M4 14.4 A3.6 3.6 0 0 1 4 21.6 Z", "M20 2.4 A3.6 3.6 0 1 0 20.01 9.6 Z M20 2.4 A3.6 3.6 0 0 1 20 9.6 Z"],
        ["flick"] = ["M12 1.5 L21.5 11.5 H16 V14.5 H8 V11.5 H2.5 Z", "M8 16.2 H16 V18.4 H8 Z", "M8 20.1 H16 V22.3 H8 Z"],
        // The elements of songs and stars.
        ["vocal"] = ["M12 1.5 A4.2 4.2 0 0 1 16.2 5.7 V11 A4.2 4.2 0 0 1 7.8 11 V5.7 A4.2 4.2 0 0 1 12 1.5 Z", "-M4.8 11 A7.2 7.2 0 0 0 19.2 11", "-M12 18.5 V21.5"],
        ["dance"] = ["M13.5 1.5 A2.7 2.7 0 1 0 13.51 1.5 Z", "-M4.5 6 L10.5 9.5 L17 8 L20.5 4", "-M11 10 L11.5 14.5 L7 21", "-M11.5 14.5 L17 16 L18.5 21"],
        ["session"] = ["M9 3.8 L21 1.5 V16.5 A3.6 3.1 0 1 1 18 13.5 V7.2 L12 8.4 V19 A3.6 3.1 0 1 1 9 16 Z"],
        ["support"] = ["M12 12 C7 12 3 9 5 5 C7 2 11 4 12 8 C13 4 17 2 19 5 C21 9 17 12 12 12 Z M12 12 C7 12 3 15 5 19 C7 22 11 20 12 16 C13 20 17 22 19 19 C21 15 17 12 12 12 Z"],
    };

    static readonly ConcurrentDictionary<string, SKPath> paths = new();

    public static IReadOnlyCollection<string> Names => parts.Keys;

    /// <summary>The icon's path, or null when there is none of this name. It is shared: don't change or dispose it.</summary>
    public static SKPath? Find(string name) =>
        parts.TryGetValue(name, out var drawing) ? paths.GetOrAdd(name, _ => Join(drawing)) : null;

    static SKPath Join(string[] drawing) => drawing.Select(Outline).Aggregate((all, part) => all.Op(part, SKPathOp.Union));

    static SKPath Outline(string part)
    {
        if (part[0] != '-') return Parse(part);

        using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = 3, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        return pen.GetFillPath(Parse(part[1..]), resScale: 32); // as exact as an icon that fills the screen needs
    }

    static SKPath Parse(string data)
    {
        var path = SKPath.ParseSvgPathData(data);
        path.FillType = SKPathFillType.EvenOdd;
        return path;
    }
}
