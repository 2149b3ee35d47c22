using Orrik.Host;
using SkiaSharp;
using Velmora.Content.Pictures;
using Shape = Velmora.Content.Pictures.Shape;

namespace Velmora.Content.Films;

/// <summary>Makes the films before a play and before new stars.</summary>
sealed class FilmMaker : IMaker
{
    const int PicturesPerSecond = 30, Width = 1280, Height = 720;

    public string Name => "Films";
    public IEnumerable<string> Code => [IMaker.CodeIn(), IMaker.CodeIn("../Pictures")];
    public IEnumerable<string> Inputs => [];

    public void Make(IOutput output)
    {
        output.AddBuiltIn("Video/Master_Ingame_Insert.clip", Film(Insert.Seconds, Insert.At));
        foreach (var (grade, colors) in Curtain.Kinds) output.AddBuiltIn($"Video/CastingResult_{grade}.clip", Film(Curtain.Seconds, time => Curtain.At(time, colors)));
    }

    static byte[] Film(double seconds, Func<double, Shape> at)
    {
        var film = new FilmWriter(PicturesPerSecond);
        var pictures = new SKImage[(int)(seconds * PicturesPerSecond)];
        Parallel.For(0, pictures.Length, i => pictures[i] = Draw(at(i / (double)PicturesPerSecond)));
        foreach (var picture in pictures) film.Add(picture);
        return film.ToArray();
    }

    static SKImage Draw(Shape picture) => new Pictures.Picture(Width, Height, Shapes.Move(picture, Shapes.Scale(Width / 1920.0))).Render();
}
