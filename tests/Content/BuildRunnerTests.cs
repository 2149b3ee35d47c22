/*
 * Runs BuildRunner on a small source folder and checks which makers and parts it runs again and
 * which files it leaves behind. CopyMaker and PartMaker note their work in the shared list
 * "completed", which Run clears before each build, so the list tells what the last build did. Each
 * call of Run creates a new BuildRunner, so what it knows of earlier builds can only come from the
 * folder "made". The tests therefore build once, change a source, a code file or an output, and
 * build again.
 */
using Velmora.Content;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class BuildRunnerTests : IDisposable
{
    readonly TestFolder folder = new();

    /// <summary>The makers that ran in the last build, or the parts that were made.</summary>
    readonly List<string> completed = [];
    readonly StringWriter report = new();

    public BuildRunnerTests()
    {
        // A thousand equal letters shrink when compressed and a single letter does not, so the two
        // files cover both ways of storing a patch file.
        Write("words/a.txt", new string('a', 1000));
        Write("words/b.txt", "b");
        Write("songs.txt", "la la");
    }

    public void Dispose() => folder.Dispose();

    /// <summary>A maker that copies text files to the patch files and to the built-in assets.</summary>
    sealed class CopyMaker(string input, List<string> completed, bool onDemand = false, string? code = null) : IMaker
    {
        public string Name => input;
        public IEnumerable<string> Code => code == null ? [] : [code];
        public IEnumerable<string> Inputs => [input];

        public void Make(IOutput output)
        {
            // Makers may run at the same time and share this list.
            lock (completed)
                completed.Add(input);
            var path = Path.Combine(output.Source, input);
            var files = Directory.Exists(path) ? Directory.GetFiles(path) : [path];
            foreach (var file in files.Order(StringComparer.Ordinal))
            {
                var name = Path.GetFileName(file);
                var text = File.ReadAllBytes(file);
                // The files come in ordinal order, so when b.txt is empty, a.txt has already been
                // added. The runner must then drop what this maker has produced so far.
                if (text.Length == 0)
                    throw new InvalidDataException($"{name} is empty.");
                output.AddPatchFile($"{input}/{name}", text, onDemand);
                output.AddBuiltIn($"{input}/{name}", text);
            }
        }
    }

    /// <summary>A maker that makes a separate part from each file in the folder "words".</summary>
    sealed class PartMaker(List<string> completed) : IMaker
    {
        public string Name => "words";
        public IEnumerable<string> Code => ["code"];
        public IEnumerable<string> Inputs => ["words"];
        /// <summary>
        /// The code folder as a whole belongs to the maker, but only this file affects finished
        /// parts. A change to code/Other.cs reuses them, while a change to code/Packer.cs makes
        /// them again.
        /// </summary>
        public IEnumerable<string> PackagingCode => ["code/Packer.cs"];

        public void Make(IOutput output)
        {
            // The text of the file is passed along as what the part depends on. The callback runs
            // only if that has changed, the packaging code has changed or an output is missing, so
            // "completed" lists the parts made and not the runs of the maker.
            foreach (var file in Directory.GetFiles(Path.Combine(output.Source, "words")).Order(StringComparer.Ordinal))
                output.AddPart(
                    Path.GetFileName(file),
                    File.ReadAllText(file),
                    part =>
                    {
                        completed.Add(Path.GetFileName(file));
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
        completed.Clear();
        report.GetStringBuilder().Clear();
        // The report is wrapped because a StringWriter is not thread-safe and makers may write to
        // it at the same time.
        return new BuildRunner(folder.File("source"), folder.File("made"), TextWriter.Synchronized(report)).Run(makers);
    }

    bool RunAll() => Run(new CopyMaker("words", completed), new CopyMaker("songs.txt", completed, onDemand: true));

    string[] GetOutputFiles(string subfolder) =>
        [
            .. Directory
                .GetFiles(folder.File("made/" + subfolder), "*", SearchOption.AllDirectories)
                .Select(file => Path.GetRelativePath(folder.File("made/" + subfolder), file))
                .Order(StringComparer.Ordinal),
        ];

    /// <summary>
    /// Reads the list as a client would, decompressing it and keeping the Android entries, so the
    /// tests check what is really delivered.
    /// </summary>
    Dictionary<string, PatchFileEntry> ReadPatchList()
    {
        var text = new MemoryStream();
        ChunkStream.Decode(File.ReadAllBytes(folder.File("made/server/patch/patch_new_android.csv.lz4")), text, 10_000);
        var entries = new Dictionary<string, PatchFileEntry>();
        PatchList.Read(text.ToArray(), PatchPlatform.Android, "cn", entries);
        return entries;
    }

    [Fact]
    public void Patch_files_are_listed_and_installed_with_the_game_unless_they_are_on_demand()
    {
        Assert.True(RunAll());
        var list = ReadPatchList();
        Assert.Equal(["songs.txt/songs.txt", "words/a.txt", "words/b.txt"], list.Keys);
        Assert.Equal(
            (true, false, false),
            (list["words/a.txt"].Compressed, list["words/b.txt"].Compressed, list["words/a.txt"].AcquireOnDemand)
        );
        Assert.True(list["songs.txt/songs.txt"].AcquireOnDemand);
        // On the server a compressed file has the suffix .lz4, but the list above names it
        // without. b.txt is stored as it is.
        Assert.Equal(
            ["patch_new_android.csv.lz4", "songs.txt/songs.txt", "words/a.txt.lz4", "words/b.txt"],
            GetOutputFiles("server/patch")
        );
        // The files installed with the game have no .lz4 suffix, and songs.txt is missing because
        // it is on demand. The list of the pack does not name itself.
        Assert.Equal(["InstallPack.vl2a", "words/a.txt", "words/b.txt"], GetOutputFiles("assets/InstallPack/android"));
        Assert.Equal(
            ["InstallPack/android/words/a.txt", "InstallPack/android/words/b.txt"],
            File.ReadAllLines(folder.File("made/assets/InstallPack/android/InstallPack.vl2a"))
        );
    }

    [Fact]
    public void Only_makers_with_changed_inputs_or_missing_files_run_again()
    {
        RunAll();
        Assert.True(RunAll());
        Assert.Empty(completed);
        Assert.Equal("Nothing has changed.", report.ToString().Trim());

        Write("songs.txt", "la la la");
        RunAll();
        Assert.Equal(["songs.txt"], completed);
        // "la la la" has 8 characters, so the list must come from the new build and not from the
        // stored one.
        Assert.Equal(8, ReadPatchList()["songs.txt/songs.txt"].FileSize);

        // The inputs are unchanged here, so the runner must also notice that an output is gone.
        File.Delete(folder.File("made/assets/words/b.txt"));
        RunAll();
        Assert.Equal(["words"], completed);
    }

    [Fact]
    public void Makers_run_again_when_their_code_has_changed()
    {
        string code = folder.File("source/code");
        Write("code/Painter.cs", "red");
        Assert.True(Run(new CopyMaker("words", completed, code: code)));
        Write("code/Painter.cs", "blue");
        // The first maker runs because its code has changed, the second because it has never run.
        // They may finish in either order, so the list is sorted before it is compared.
        Run(new CopyMaker("words", completed, code: code), new CopyMaker("songs.txt", completed));
        Assert.Equal(["songs.txt", "words"], completed.Order());
        Run(new CopyMaker("words", completed, code: code), new CopyMaker("songs.txt", completed));
        Assert.Empty(completed);
        // The default code path must lead to real source files, or changes to the code of a maker
        // could go unnoticed.
        Assert.True(File.Exists(Path.Combine(IMaker.GetCodePath(), "BuildRunnerTests.cs")));
    }

    [Fact]
    public void Unchanged_parts_are_reused()
    {
        // Returns a copy, because the next Run clears the shared list.
        string[] RunAfterChange(string path, string text)
        {
            Write(path, text);
            Run(new PartMaker(completed));
            return [.. completed];
        }

        Assert.Equal(["a.txt", "b.txt"], RunAfterChange("code/Packer.cs", "loose"));
        Assert.Equal(["b.txt"], RunAfterChange("words/b.txt", "bee"));
        Assert.Equal((1000, 3), (ReadPatchList()["a.txt"].FileSize, ReadPatchList()["b.txt"].FileSize));
        // The part is noted before it throws, so a failed part appears in the list too.
        Assert.Equal(["b.txt"], RunAfterChange("words/b.txt", ""));
        Assert.Empty(RunAfterChange("words/b.txt", "bee")); // The failure has not changed the stored part.
        Assert.Empty(RunAfterChange("code/Other.cs", "new"));
        Assert.Equal(["a.txt", "b.txt"], RunAfterChange("code/Packer.cs", "tight"));
        // Only the part whose file is missing is made again, although both belong to the same
        // maker.
        File.Delete(folder.File("made/assets/InstallPack/android/a.txt"));
        Assert.Equal(["a.txt"], RunAfterChange("words/b.txt", "bee"));
        // Nothing has to be made when a source disappears, but its part must still leave the patch
        // list.
        File.Delete(folder.File("source/words/a.txt"));
        Assert.Empty(RunAfterChange("words/b.txt", "bee"));
        Assert.Equal(["b.txt"], ReadPatchList().Keys);
    }

    [Fact]
    public void Files_that_no_maker_produces_any_more_are_deleted()
    {
        RunAll();
        File.Delete(folder.File("source/words/b.txt"));
        // The maker of songs.txt is left out, so its files must go as well as the one of the
        // deleted source b.txt, including the folder that they leave empty.
        Run(new CopyMaker("words", completed));
        Assert.Equal(["words/a.txt"], ReadPatchList().Keys);
        Assert.Equal(["patch_new_android.csv.lz4", "words/a.txt.lz4"], GetOutputFiles("server/patch"));
        Assert.False(Directory.Exists(folder.File("made/assets/songs.txt")));
    }

    [Fact]
    public void A_failed_maker_is_reported_and_its_old_files_are_kept()
    {
        RunAll();
        Write("words/b.txt", "");
        Write("words/a.txt", "new");
        // The second build has the same broken sources. It must fail again and not take them for
        // unchanged.
        for (int i = 0; i < 2; i++)
        {
            Assert.False(RunAll());
            Assert.Contains("words failed. b.txt is empty.", report.ToString());
            Assert.Equal(3, ReadPatchList().Count);
            // The new a.txt is fine in itself, but its maker failed on b.txt, so the old version
            // of 1000 bytes stays. A maker's files are replaced together or not at all.
            Assert.Equal(1000, new FileInfo(folder.File("made/assets/words/a.txt")).Length);
        }
        Write("words/b.txt", "b");
        Assert.True(RunAll());
    }

    [Fact]
    public void Two_builds_produce_the_same_files()
    {
        // Uses the real content of the repository. The two builds write to separate folders, so
        // the second cannot reuse the files of the first, and a time or a random order in the
        // output would show up as a difference.
        var makers = new IMaker[] { new Velmora.Content.Tables.TableMaker(), new CopyMaker("pictures", completed) };
        foreach (var name in new[] { "one", "two" })
            Assert.True(
                new BuildRunner(Repository.Content, folder.File(name), TextWriter.Synchronized(report)).Run(makers)
            );
        foreach (var file in Directory.GetFiles(folder.File("one"), "*", SearchOption.AllDirectories))
        {
            var otherFile = folder.File("two/" + Path.GetRelativePath(folder.File("one"), file));
            // The path is passed as the message, so a failure names the file that differs.
            Assert.True(File.ReadAllBytes(file).AsSpan().SequenceEqual(File.ReadAllBytes(otherFile)), file);
        }
    }
}
