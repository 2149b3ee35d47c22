/*
 * Runs the makers of songs, loops, effects and voices on a small source folder and checks the
 * paths and lengths of the files they make. The constructor creates the folder and an output that
 * names it as the source. The test writes the sources first, because the makers of songs and loops
 * are listed from that folder. What they make stays in memory, under a prefix that tells which
 * method of the output received it.
 */
using System.Collections.Concurrent;
using Velmora.Content;
using Velmora.Content.Songs;
using Velmora.Content.Sound;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class SoundMakerTests : IDisposable
{
    sealed class Output(string source) : IOutput
    {
        /// <summary>
        /// Makers may add files from several threads. If a path is added twice, the first content
        /// stays.
        /// </summary>
        public readonly ConcurrentDictionary<string, byte[]> Files = [];

        public string Source => source;

        public void AddPatchFile(string path, byte[] content, bool onDemand) => Files.TryAdd("patch/" + path, content);

        public void AddBuiltIn(string path, byte[] content) => Files.TryAdd("built-in/" + path, content);

        public void AddImage(string path, byte[] content) => Files.TryAdd("images/" + path, content);
    }

    readonly TestFolder folder = new();
    readonly Output output;

    public SoundMakerTests() => output = new(folder.Path);

    public void Dispose() => folder.Dispose();

    [Fact]
    public void Sound_files_have_the_paths_that_the_game_uses()
    {
        // At tempo 150, a bar of four beats lasts 1.6 seconds. The verse and the chorus have 3
        // bars together, so the song lasts 4.8 seconds, and its preview of one bar 1.6.
        const string score =
            "title Test\ntempo 150\npreview chorus 1\nmelody lead lead\nsection verse 1\nlead 1 2 3 4\nsection chorus 2\nlead 5 6 7 8\n";
        Write("songs/first.txt", score);
        Write("sounds/music/bgm_shop.txt", score);
        Write("sounds/music/Scenario/bgm_story01.txt", score);
        Write("sounds/effects.txt", "sfx_com_ok level -2\n  glass c5@0+60\n");
        Write(
            "tables/Scenario/Talk_cn/prologue_script.csv",
            "KEY,CHARACTER_ID,CONTEXT\n1,0,It is late.\n2,4,Evening!\n3,4,\"Mind the third step, will you? It bites.\"\n"
        );
        IMaker[] makers =
        [
            .. SongMaker.All(output.Source),
            .. LoopMaker.All(output.Source),
            new EffectMaker(),
            new VoiceMaker(),
        ];
        foreach (var maker in makers)
        {
            // Inputs are relative to the source folder and may be files or folders. The path is
            // also passed as the message, so that a failure names it.
            Assert.All(maker.Inputs, input => Assert.True(Path.Exists(Path.Combine(output.Source, input)), input));
            maker.Make(output);
        }

        // Ordinal order puts capitals first, so Scenario comes before bgm_shop.
        Assert.Equal(
            [
                "built-in/BGM/Scenario/bgm_story01.opus",
                "built-in/BGM/bgm_shop.opus",
                "built-in/SFX/sfx_com_ok.wav",
                "patch/Music/CN/first.opus",
                "patch/Preview/CN/first.opus",
                "patch/Voice/CN/Scenario/prologue.fpk",
            ],
            output.Files.Keys.Order(StringComparer.Ordinal)
        );
        Assert.Equal(4.8, GetSeconds(output.Files["patch/Music/CN/first.opus"]), 6);
        Assert.Equal(1.6, GetSeconds(output.Files["patch/Preview/CN/first.opus"]), 6);
        Assert.Equal(4.8, GetSeconds(output.Files["built-in/BGM/bgm_shop.opus"]), 6);

        // Line 1 has no speaker, so there is no voice for it. Longer lines have longer voices.
        var voices = new FPKFile();
        Assert.True(voices.Open(new MemoryStream(output.Files["patch/Voice/CN/Scenario/prologue.fpk"])));
        Assert.Equal(["2.opus", "3.opus"], Enumerable.Range(0, voices.FileCount).Select(voices.GetFileName));
        // The first voice lasts at least 0.4 seconds, and the second at least 1.5 times as long as
        // the first: if the second lasts 3 seconds, the first may last 2 at most.
        Assert.InRange(GetSeconds(voices.GetFileData(0)!), 0.4, GetSeconds(voices.GetFileData(1)!) / 1.5);
    }

    void Write(string path, string text)
    {
        var file = Path.Combine(output.Source, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    static double GetSeconds(byte[] file)
    {
        var reader = new QOPUS();
        reader.OpenBuffer(file, looping: false);
        double seconds = reader.LengthInSeconds;
        reader.Close();
        return seconds;
    }
}
