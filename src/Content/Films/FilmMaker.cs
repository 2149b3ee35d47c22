using System.Security.Cryptography;
using Orrik.Host;
using Velmora.Content.Pictures;
using Shape = Velmora.Content.Pictures.Shape;

namespace Velmora.Content.Films;

/// <summary>Makes the films that the game shows before a play, before new stars appear, and in stories.</summary>
sealed class FilmMaker : IMaker
{
    const int FramesPerSecond = 30;
    const int StoryFramesPerSecond = 15;
    const int Width = 1280;
    const int Height = 720;

    /// <summary>
    /// The films that scripts of stories can show, by path without extension. Each function draws the frame at a time
    /// in seconds.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Func<double, Shape>> Stories = new Dictionary<
        string,
        Func<double, Shape>
    >
    {
        ["Video/Story_Silence"] = Lanterns.DrawFrame,
        ["Video/Story_Song"] = static time => Lanterns.DrawFrame(Lanterns.Seconds - time),
    };

    public string Name => "Films";
    public IEnumerable<string> Code =>
        [IMaker.GetCodePath(), IMaker.GetCodePath("../Pictures"), IMaker.GetCodePath("../../Host/Drawing/Icons.cs")];
    public IEnumerable<string> Inputs => [];
    public IEnumerable<string> PackagingCode =>
        [
            IMaker.GetCodePath("FilmMaker.cs"),
            IMaker.GetCodePath("../Pictures/Picture.cs"),
            IMaker.GetCodePath("../../Host/Video/FilmWriter.cs"),
        ];

    public void Make(IOutput output)
    {
        Add(output, "Video/Master_Ingame_Insert", PlayIntro.Seconds, PlayIntro.DrawFrame);
        foreach (var (name, drawFrame) in Stories)
            Add(output, name, Lanterns.Seconds, drawFrame, StoryFramesPerSecond);
        foreach (var (grades, colors) in Curtain.Films)
            Add(output, $"Video/CastingResult_{grades}", Curtain.Seconds, time => Curtain.DrawFrame(time, colors));
    }

    /// <summary>Returns how far a value is between two bounds, from 0 to 1.</summary>
    public static double GetProgress(double value, double from, double to) =>
        Math.Clamp((value - from) / (to - from), 0, 1);

    static void Add(
        IOutput output,
        string name,
        double seconds,
        Func<double, Shape> drawFrame,
        int framesPerSecond = FramesPerSecond
    )
    {
        var frames = Enumerable
            .Range(0, (int)(seconds * framesPerSecond))
            .Select(i => CreateFrame(drawFrame(i / (double)framesPerSecond)))
            .ToList();
        var frameHashes = frames.AsParallel().AsOrdered().Select(static frame => MD5.HashData(frame.Serialize()));
        var filmHash = MD5.HashData([.. frameHashes.SelectMany(static hash => hash)]);
        var fingerprint = $"{framesPerSecond} {Convert.ToHexStringLower(filmHash)}";
        output.AddPart(name, fingerprint, part => part.AddBuiltIn($"{name}.clip", Encode(frames, framesPerSecond)));
    }

    static byte[] Encode(List<Pictures.Picture> frames, int framesPerSecond)
    {
        var film = new FilmWriter(framesPerSecond);
        foreach (var image in frames.AsParallel().AsOrdered().Select(static frame => frame.Render()))
            film.Add(image);
        return film.ToArray();
    }

    static Pictures.Picture CreateFrame(Shape drawing) =>
        new(Width, Height, Shapes.Transform(drawing, Shapes.Scale(Width / 1920.0)));
}
