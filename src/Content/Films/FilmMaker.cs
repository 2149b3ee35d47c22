using Orrik.Host;
using SkiaSharp;
using Velmora.Content.Pictures;

namespace Velmora.Content.Films;

/// <summary>Makes the film before a play.</summary>
sealed class FilmMaker : IMaker
{
    const int PicturesPerSecond = 30, Width = 1280, Height = 720;

    public string Name => "Film";
    public IEnumerable<string> Code => [IMaker.CodeIn(), IMaker.CodeIn("../Pictures")];
    public IEnumerable<string> Inputs => [];

    public void Make(IOutput output)
    {
        var film = new FilmWriter(PicturesPerSecond);
        var pictures = new SKImage[(int)(Insert.Seconds * PicturesPerSecond)];
        Parallel.For(0, pictures.Length, i => pictures[i] = Draw(i / (double)PicturesPerSecond));
        foreach (var picture in pictures) film.Add(picture);
        output.AddBuiltIn("Video/Master_Ingame_Insert.clip", film.ToArray());
    }

    public static SKImage Draw(double time) =>
        new Pictures.Picture(Width, Height, Shapes.Move(Insert.At(time), Shapes.Scale(Width / 1920.0))).Render();
}
