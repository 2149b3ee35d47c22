using System.Diagnostics;
using Velmora.Content.Pictures;

// pictures <folder>: draws every picture of the game into a folder, to look at them.
if (args is not ["pictures", var output])
{
    Console.Error.WriteLine("Usage: pictures <folder>");
    return 1;
}

var clock = Stopwatch.StartNew();
var jobs = new PictureTable("content").Jobs();
Gallery.Write(jobs, output);
Console.WriteLine($"{jobs.Count} pictures in {clock.Elapsed.TotalSeconds:0.0} s");
return 0;
