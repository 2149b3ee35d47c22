using Orrik.Host;
using SkiaSharp;
using Velmora.Content.Pictures;
using Shape = Velmora.Content.Pictures.Shape;

namespace Velmora.Content.Films;

/// <summary>Makes the films before a play, before new stars, and of the stories.</summary>
sealed class FilmMaker : IMaker
{
    const int PicturesPerSecond = 30, InStories = 15, Width = 1280, Height = 720;

    /// <summary>What scripts can show, by the path without its ending.</summary>
    public static readonly IReadOnlyDictionary<string, Func<double, Shape>> Stories = new Dictionary<string, Func<double, Shape>>
    {
        ["Video/Story_Silence"] = Lanterns.At, ["Video/Story_Song"] = static time => Lanterns.At(Lanterns.Seconds - time),
    };

    public string Name => "Films";
    public IEnumerable<string> Code => [IMaker.CodeIn(), IMaker.CodeIn("../Pictures")];
    public IEnumerable<string> Inputs => [];

    public void Make(IOutput output)
    {
        output.AddBuiltIn("Video/Master_Ingame_Insert.clip", Film(Insert.Seconds, Insert.At));
        foreach (var (name, at) in Stories) output.AddBuiltIn($"{name}.clip", Film(Lanterns.Seconds, at, InStories));
        foreach (var (grade, colors) in Curtain.Kinds) output.AddBuiltIn($"Video/CastingResult_{grade}.clip", Film(Curtain.Seconds, time => Curtain.At(time, colors)));
    }

    /// <summary>How far a value has come on its way, from 0 to 1.</summary>
    public static double Share(double value, double from, double to) => Math.Clamp((value - from) / (to - from), 0, 1);

    static byte[] Film(double seconds, Func<double, Shape> at, int picturesPerSecond = PicturesPerSecond)
    {
        var film = new FilmWriter(picturesPerSecond);
        var pictures = new SKImage[(int)(seconds * picturesPerSecond)];
        Parallel.For(0, pictures.Length, i => pictures[i] = Draw(at(i / (double)picturesPerSecond)));
        foreach (var picture in pictures) film.Add(picture);
        return film.ToArray();
    }

    static SKImage Draw(Shape picture) => new Pictures.Picture(Width, Height, Shapes.Move(picture, Shapes.Scale(Width / 1920.0))).Render();
}
