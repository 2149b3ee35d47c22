// Makes the sample content: Velmora.Content [FROM TO]. FROM holds what people edit, TO what the game reads and sheets to look at.
// With --charts FROM it drafts the charts that are missing there, and counts the notes of all for the tables.
// With --sound SCORE FILE.wav it plays one score or effect into a WAV file to listen to.
using Velmora.Content;
using Velmora.Content.Charts;
using Velmora.Content.Films;
using Velmora.Content.Pictures;
using Velmora.Content.Songs;
using Velmora.Content.Sound;
using Velmora.Content.Tables;

if (args is ["--sound", var score, var wav])
{
    Studio.Write(score, wav);
    return 0;
}

if (args is ["--charts", var edited])
{
    var (charts, tables) = (new ChartFolder(edited), new ChartTables(edited));
    foreach (var song in tables.Offered) charts.DraftMissing(song.Key, song);
    tables.Update(charts.All());
    return 0;
}

if (args.Length == 0) args = ["content", "artifacts/content"];
if (args is not [var from, var to] || !Directory.Exists(from))
{
    Console.Error.WriteLine("Two folders are needed: the one to read and the one to write.");
    return 2;
}

// The slowest first.
IMaker[] makers = [.. SongMaker.All(from), new PictureMaker(from), .. LoopMaker.All(from), new FilmMaker(), new VoiceMaker(), new EffectMaker(), new ChartMaker(), new TableMaker()];
return new Workshop(from, Path.GetFullPath(to), Console.Out).Run(makers) ? 0 : 1;
