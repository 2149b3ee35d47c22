/*
 * Runs a Workshop over a temporary source folder and checks which makers it calls again, what it
 * leaves in the made folder and what the patch list says. The constructor writes three small
 * sources, and most tests then change a source or a made file, call Run and look at the result.
 * The two nested makers log their work in the shared list, which Run clears first, so the list
 * shows what the last run has made. Each run creates a new Workshop on the same two folders. The
 * last test instead builds content of the repository twice and compares the bytes.
 */
using Velmora.Content;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// xUnit creates an instance for each test, so no test sees the folder, list or report of another.
/// </summary>
public sealed class WorkshopTests : IDisposable
{
    readonly TestFolder folder = new();
    /// <summary>
    /// The makers hold a reference to this list, so it must be cleared between runs and not
    /// replaced.
    /// </summary>
    readonly List<string> made = [];
    readonly StringWriter report = new();

    public WorkshopTests()
    {
        // A thousand equal letters shrink when compressed, but the single byte of b.txt can't. The
        // tests need one file of each kind.
        Write("words/a.txt", new string('a', 1000));
        Write("words/b.txt", "b");
        Write("songs.txt", "la la");
    }

    public void Dispose() => folder.Dispose();

    /// <summary>Makes a patch file of each text file that it reads.</summary>
    sealed class Copier(string input, List<string> made, bool onDemand = false, string? code = null) : IMaker
    {
        /// <summary>
        /// The input is also the name that the report shows, as in "words failed.", and the first
        /// folder of the files that are made.
        /// </summary>
        public string Name => input;
        public IEnumerable<string> Code => code == null ? [] : [code];
        public IEnumerable<string> Inputs => [input];

        public void Make(IOutput output)
        {
            // The copiers of a run share the list, and a List can't take additions from several
            // threads at once. The entry is made before any file is read, so a call that fails
            // later is logged too.
            lock (made)
                made.Add(input);
            // The input may be a folder or a single file. The file songs.txt becomes
            // "songs.txt/songs.txt".
            var path = Path.Combine(output.Source, input);
            foreach (
                var file in Directory.Exists(path)
                    ? Directory.GetFiles(path).Order(StringComparer.Ordinal).ToArray()
                    : [path]
            )
            {
                var text = File.ReadAllBytes(file);
                // Tests write an empty file to make this maker fail. The files are sorted, so
                // a.txt has already been added when an empty b.txt throws.
                if (text.Length == 0)
                    throw new InvalidDataException($"{Path.GetFileName(file)} is empty.");
                // Patch files go to server/patch and, unless they are on demand, to InstallPack as
                // well. The built-in copy goes to assets under the same path.
                output.AddPatchFile($"{input}/{Path.GetFileName(file)}", text, onDemand);
                output.AddBuiltIn($"{input}/{Path.GetFileName(file)}", text);
            }
        }
    }

    /// <summary>Makes a part of each word.</summary>
    sealed class Speller(List<string> made) : IMaker
    {
        public string Name => "words";
        public IEnumerable<string> Code => ["code"];
        public IEnumerable<string> Inputs => ["words"];
        /// <summary>
        /// A change of this file makes all parts again, whereas a change of another file in the
        /// code folder leaves them as they are.
        /// </summary>
        public IEnumerable<string> Packing => ["code/Packer.cs"];

        public void Make(IOutput output)
        {
            foreach (var file in Directory.GetFiles(Path.Combine(output.Source, "words")).Order(StringComparer.Ordinal))
                output.AddPart(
                    Path.GetFileName(file),
                    File.ReadAllText(file),
                    part =>
                    {
                        // Logged in the callback and not in Make, so the list shows the parts that
                        // were made again, even if Make itself runs for all words.
                        made.Add(Path.GetFileName(file));
                        if (new FileInfo(file).Length == 0)
                            throw new InvalidDataException("A word is empty.");
                        part.AddPatchFile(Path.GetFileName(file), File.ReadAllBytes(file));
                    }
                );
        }
    }

    void Write(string path, string text)
    {
        var file = folder.File("source/" + path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    bool Run(params IMaker[] makers)
    {
        made.Clear();
        report.GetStringBuilder().Clear();
        // The wrapper lets several threads write, and the text still ends up in the report that
        // the tests read.
        return new Workshop(folder.File("source"), folder.File("made"), TextWriter.Synchronized(report)).Run(makers);
    }

    bool RunAll() => Run(new Copier("words", made), new Copier("songs.txt", made, onDemand: true));

    string[] Files(string below) =>
        [
            .. Directory
                .GetFiles(folder.File("made/" + below), "*", SearchOption.AllDirectories)
                .Select(file => Path.GetRelativePath(folder.File("made/" + below), file))
                .Order(StringComparer.Ordinal),
        ];

    /// <summary>
    /// Reads back the list for Android that the last run wrote. Its keys are paths without the
    /// ending .lz4, even for compressed files.
    /// </summary>
    Dictionary<string, PatchFileEntry> List()
    {
        var text = new MemoryStream();
        ChunkStream.Decode(File.ReadAllBytes(folder.File("made/server/patch/patch_new_android.csv.lz4")), text, 10_000);
        var entries = new Dictionary<string, PatchFileEntry>();
        PatchList.Read(text.ToArray(), PatchPlatform.Android, "cn", entries);
        return entries;
    }

    [Fact]
    public void What_players_fetch_is_listed_and_what_isn_t_on_demand_comes_with_the_game()
    {
        Assert.True(RunAll());
        var list = List();
        Assert.Equal(["songs.txt/songs.txt", "words/a.txt", "words/b.txt"], list.Keys);
        Assert.Equal(
            (true, false, false),
            (list["words/a.txt"].Compressed, list["words/b.txt"].Compressed, list["words/a.txt"].AcquireOnDemand)
        );
        Assert.True(list["songs.txt/songs.txt"].AcquireOnDemand);
        Assert.Equal(
            ["patch_new_android.csv.lz4", "songs.txt/songs.txt", "words/a.txt.lz4", "words/b.txt"],
            Files("server/patch")
        );
        // The song is on demand, so it is on the server but neither here nor in the index
        // InstallPack.vl2a.
        Assert.Equal(["InstallPack.vl2a", "words/a.txt", "words/b.txt"], Files("assets/InstallPack/android"));
        Assert.Equal(
            ["InstallPack/android/words/a.txt", "InstallPack/android/words/b.txt"],
            File.ReadAllLines(folder.File("made/assets/InstallPack/android/InstallPack.vl2a"))
        );
    }

    [Fact]
    public void Only_what_has_changed_is_made_again()
    {
        RunAll();
        Assert.True(RunAll());
        Assert.Empty(made);
        Assert.Equal("Nothing has changed.", report.ToString().Trim());

        Write("songs.txt", "la la la");
        RunAll();
        Assert.Equal(["songs.txt"], made);
        // "la la la" has 8 bytes and the old text had 5, so the list must have been written again
        // too.
        Assert.Equal(8, List()["songs.txt/songs.txt"].FileSize);

        // The sources are unchanged here. A missing made file is enough to call its maker again.
        File.Delete(folder.File("made/assets/words/b.txt"));
        RunAll();
        Assert.Equal(["words"], made);
    }

    [Fact]
    public void A_maker_whose_code_has_changed_makes_its_files_again()
    {
        string code = folder.File("source/code");
        Write("code/Painter.cs", "red");
        Assert.True(Run(new Copier("words", made, code: code)));
        Write("code/Painter.cs", "blue");
        // The words are made again because their code went from red to blue, and the songs because
        // no earlier run had this maker.
        Run(new Copier("words", made, code: code), new Copier("songs.txt", made));
        // Sorted because the order in which the two makers log isn't part of the test.
        Assert.Equal(["songs.txt", "words"], made.Order());
        Run(new Copier("words", made, code: code), new Copier("songs.txt", made));
        Assert.Empty(made);
        Assert.True(File.Exists(Path.Combine(IMaker.CodeIn(), "WorkshopTests.cs")));
    }

    [Fact]
    public void Parts_stay_while_others_are_made_again()
    {
        string[] Spell(string path, string text)
        {
            Write(path, text);
            Run(new Speller(made));
            // Returns a copy, since the next run clears the list.
            return [.. made];
        }

        Assert.Equal(["a.txt", "b.txt"], Spell("code/Packer.cs", "loose"));
        Assert.Equal(["b.txt"], Spell("words/b.txt", "bee"));
        // The part for a.txt was not made in the last run, but its entry with 1000 bytes must
        // still be listed beside the 3 bytes of "bee".
        Assert.Equal((1000, 3), (List()["a.txt"].FileSize, List()["b.txt"].FileSize));
        // The part is logged before it throws, so the failed attempt appears here.
        Assert.Equal(["b.txt"], Spell("words/b.txt", ""));
        Assert.Empty(Spell("words/b.txt", "bee")); // what failed has changed nothing
        Assert.Empty(Spell("code/Other.cs", "new"));
        Assert.Equal(["a.txt", "b.txt"], Spell("code/Packer.cs", "tight"));
        File.Delete(folder.File("made/assets/InstallPack/android/a.txt"));
        Assert.Equal(["a.txt"], Spell("words/b.txt", "bee"));
        File.Delete(folder.File("source/words/a.txt"));
        // Removing a word calls no part, but its entry must leave the list.
        Assert.Empty(Spell("words/b.txt", "bee"));
        Assert.Equal(["b.txt"], List().Keys);
    }

    [Fact]
    public void What_nothing_makes_any_more_is_removed()
    {
        RunAll();
        File.Delete(folder.File("source/words/b.txt"));
        // The maker of the songs is left out, so its files must go, as must those of the deleted
        // word.
        Run(new Copier("words", made));
        Assert.Equal(["words/a.txt"], List().Keys);
        Assert.Equal(["patch_new_android.csv.lz4", "words/a.txt.lz4"], Files("server/patch"));
        Assert.False(Directory.Exists(folder.File("made/assets/songs.txt")));
    }

    [Fact]
    public void A_maker_that_fails_is_named_and_its_old_files_stay_until_it_works_again()
    {
        RunAll();
        Write("words/b.txt", "");
        Write("words/a.txt", "new");
        // The second round proves that a failure isn't taken for a finished state: the maker is
        // tried again and the old files survive again.
        for (int i = 0; i < 2; i++)
        {
            Assert.False(RunAll());
            Assert.Contains("words failed. b.txt is empty.", report.ToString());
            Assert.Equal(3, List().Count);
            // The new a.txt has 3 bytes and was added before b.txt failed. The old 1000 bytes show
            // that nothing of a failed run is kept.
            Assert.Equal(1000, new FileInfo(folder.File("made/assets/words/a.txt")).Length);
        }
        Write("words/b.txt", "b");
        Assert.True(RunAll());
    }

    [Fact]
    public void Two_folders_get_the_same_bytes()
    {
        var makers = new IMaker[] { new Velmora.Content.Tables.TableMaker(), new Copier("pictures", made) };
        // The same makers build into two folders, so their files must not depend on the target
        // folder or on anything that differs between runs.
        foreach (var name in new[] { "one", "two" })
            Assert.True(
                new Workshop(Repository.Content, folder.File(name), TextWriter.Synchronized(report)).Run(makers)
            );
        foreach (var file in Directory.GetFiles(folder.File("one"), "*", SearchOption.AllDirectories))
            Assert.True(
                File.ReadAllBytes(file)
                    .AsSpan()
                    .SequenceEqual(
                        File.ReadAllBytes(folder.File("two/" + Path.GetRelativePath(folder.File("one"), file)))
                    ),
                file
            );
    }
}
