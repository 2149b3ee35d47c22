// Builds the sample content. Without arguments it reads "content" and writes "artifacts/content".
//
//   Velmora.Content SOURCE TARGET            Builds the files of the game and the server, and overviews to check them.
//   Velmora.Content --charts SOURCE          Drafts missing charts, updates the levels and the numbers of notes in the
//                                            tables, and lists the faults of all charts.
//   Velmora.Content --sound SCORE FILE.wav   Renders a score or a sound effect as a WAV file.
using Velmora.Content;
using Velmora.Content.Charts;
using Velmora.Content.Films;
using Velmora.Content.Pictures;
using Velmora.Content.Songs;
using Velmora.Content.Sound;
using Velmora.Content.Tables;

try
{
    return Run(args);
}
catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}

static int Run(string[] args)
{
    switch (args)
    {
        case ["--sound", var score, var wav]:
            WavExport.Export(score, wav);
            return 0;
        case ["--charts", var source]:
            UpdateCharts(source);
            return 0;
        case []:
            return Make("content", "artifacts/content");
        case [var source, var target] when Directory.Exists(source):
            return Make(source, target);
        default:
            Console.Error.WriteLine("Name two folders: one to read, which must exist, and one to write.");
            return 2;
    }
}

static void UpdateCharts(string source)
{
    var folder = new ChartFolder(source);
    var tables = new ChartTables(source);
    foreach (var song in tables.Difficulties)
        folder.DraftMissing(song.Key, song);
    var charts = folder.ReadAll().ToList();
    tables.Update(charts);

    foreach (var song in tables.Difficulties)
    foreach (var fault in ChartReview.FindFaults(charts.Where(chart => chart.Folder == song.Key)))
        Console.WriteLine($"Fault: {fault}.");
}

static int Make(string source, string target)
{
    // The slowest makers come first, so that none of them runs alone at the end.
    IMaker[] makers =
    [
        new FilmMaker(),
        .. SongMaker.All(source),
        new PictureMaker(source),
        new VoiceMaker(),
        .. LoopMaker.All(source),
        new EffectMaker(),
        new ChartMaker(),
        new TableMaker(),
    ];
    var runner = new BuildRunner(source, Path.GetFullPath(target), Console.Out);
    return runner.Run(makers) ? 0 : 1;
}
