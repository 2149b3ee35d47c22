// Makes the sample content: Velmora.Content FROM TO. FROM holds what people edit, TO what the game reads.
// With --pictures before them it draws every picture into TO, as PNG files and sheets to look at.
// With --sound SCORE FILE.wav it plays one score or effect into a WAV file to listen to.
using Velmora.Content.Pictures;
using Velmora.Content.Sound;

if (args is ["--pictures", var looks, var sheets])
{
    var jobs = new PictureTable(looks).Jobs();
    Gallery.Write(jobs, sheets);
    Console.WriteLine($"{jobs.Count} pictures");
    return 0;
}

if (args is ["--sound", var score, var wav])
{
    Studio.Write(score, wav);
    return 0;
}

if (args is not [var from, var to])
{
    Console.Error.WriteLine("Two folders are needed: the one to read and the one to write.");
    return 2;
}

Directory.CreateDirectory(to);
return 0;
