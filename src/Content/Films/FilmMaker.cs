using System.Security.Cryptography;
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
    public IEnumerable<string> Packing => [IMaker.CodeIn("FilmMaker.cs"), IMaker.CodeIn("../Pictures/Picture.cs"), IMaker.CodeIn("../../Host/Video/FilmWriter.cs")];

    public void Make(IOutput output)
    {
        Add(output, "Master_Ingame_Insert", Insert.Seconds, Insert.At);
        foreach (var (grade, colors) in Curtain.Kinds) Add(output, $"CastingResult_{grade}", Curtain.Seconds, time => Curtain.At(time, colors));
    }

    static void Add(IOutput output, string name, double seconds, Func<double, Shape> at)
    {
        var pictures = Enumerable.Range(0, (int)(seconds * PicturesPerSecond)).Select(i => Scaled(at(i / (double)PicturesPerSecond))).ToList();
        var steps = pictures.AsParallel().AsOrdered().Select(static picture => MD5.HashData(picture.Record()));
        output.AddPart(name, Convert.ToHexStringLower(MD5.HashData([.. steps.SelectMany(static step => step)])), part => part.AddBuiltIn($"Video/{name}.clip", Film(pictures)));
    }

    static byte[] Film(List<Pictures.Picture> pictures)
    {
        var film = new FilmWriter(PicturesPerSecond);
        foreach (var picture in pictures.AsParallel().AsOrdered().Select(static picture => picture.Render())) film.Add(picture);
        return film.ToArray();
    }

    static Pictures.Picture Scaled(Shape picture) => new(Width, Height, Shapes.Move(picture, Shapes.Scale(Width / 1920.0)));
}
