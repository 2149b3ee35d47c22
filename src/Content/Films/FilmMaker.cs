using System.Security.Cryptography;
using Orrik.Host;
using Velmora.Content.Pictures;
using Shape = Velmora.Content.Pictures.Shape;

namespace Velmora.Content.Films;

/// <summary>Makes the films before a play, before new stars, and of the stories.</summary>
sealed class FilmMaker : IMaker
{
    const int PicturesPerSecond = 30;
    const int InStories = 15;
    const int Width = 1280;
    const int Height = 720;

    /// <summary>What scripts can show, by the path without its ending.</summary>
    public static readonly IReadOnlyDictionary<string, Func<double, Shape>> Stories = new Dictionary<
        string,
        Func<double, Shape>
    >
    {
        ["Video/Story_Silence"] = Lanterns.At,
        ["Video/Story_Song"] = static time => Lanterns.At(Lanterns.Seconds - time),
    };

    public string Name => "Films";
    public IEnumerable<string> Code => [IMaker.CodeIn(), IMaker.CodeIn("../Pictures")];
    public IEnumerable<string> Inputs => [];
    public IEnumerable<string> Packing =>
        [
            IMaker.CodeIn("FilmMaker.cs"),
            IMaker.CodeIn("../Pictures/Picture.cs"),
            IMaker.CodeIn("../../Host/Video/FilmWriter.cs"),
        ];

    public void Make(IOutput output)
    {
        Add(output, "Video/Master_Ingame_Insert", Insert.Seconds, Insert.At);
        foreach (var (name, at) in Stories)
            Add(output, name, Lanterns.Seconds, at, InStories);
        foreach (var (grade, colors) in Curtain.Kinds)
            Add(output, $"Video/CastingResult_{grade}", Curtain.Seconds, time => Curtain.At(time, colors));
    }

    /// <summary>How far a value has come on its way, from 0 to 1.</summary>
    public static double Share(double value, double from, double to) => Math.Clamp((value - from) / (to - from), 0, 1);

    static void Add(
        IOutput output,
        string name,
        double seconds,
        Func<double, Shape> at,
        int picturesPerSecond = PicturesPerSecond
    )
    {
        var pictures = Enumerable
            .Range(0, (int)(seconds * picturesPerSecond))
            .Select(i => Scaled(at(i / (double)picturesPerSecond)))
            .ToList();
        var steps = pictures.AsParallel().AsOrdered().Select(static picture => MD5.HashData(picture.Record()));
        var origin =
            $"{picturesPerSecond} {Convert.ToHexStringLower(MD5.HashData([.. steps.SelectMany(static step => step)]))}";
        output.AddPart(name, origin, part => part.AddBuiltIn($"{name}.clip", Film(pictures, picturesPerSecond)));
    }

    static byte[] Film(List<Pictures.Picture> pictures, int picturesPerSecond)
    {
        var film = new FilmWriter(picturesPerSecond);
        foreach (var picture in pictures.AsParallel().AsOrdered().Select(static picture => picture.Render()))
            film.Add(picture);
        return film.ToArray();
    }

    static Pictures.Picture Scaled(Shape picture) =>
        new(Width, Height, Shapes.Move(picture, Shapes.Scale(Width / 1920.0)));
}
