using System.Collections.Concurrent;
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;

namespace Velmora.Content;

/// <summary>
/// Keeps a folder of made content in line with what people edit: makers run side by side, those with nothing new to
/// read rest, and what nothing makes any more is removed.
/// </summary>
sealed class Workshop(string source, string target, TextWriter report)
{
    readonly MadeFolder folder = new(target);

    /// <summary>False when a maker failed. What it made before stays.</summary>
    public bool Run(IReadOnlyCollection<IMaker> makers)
    {
        var ledger = Ledger.Read(target);
        var made = new ConcurrentDictionary<string, Work>();
        var failures = new ConcurrentQueue<string>();
        var waiting = makers.Where(maker => !IsUpToDate(maker, ledger)).ToList();
        bool changed = waiting.Count > 0 || ledger.Keys.Except(makers.Select(static maker => maker.Name)).Any();

        if (changed)
        {
            // Whoever is stopped half-way begins anew the next time.
            var begun = new Dictionary<string, Work>(ledger);
            foreach (var maker in waiting)
                begun[maker.Name] = ledger.GetValueOrDefault(maker.Name, Work.None).Unfinished();
            Ledger.Write(target, begun);

            Parallel.ForEach(
                Partitioner.Create(waiting, EnumerablePartitionerOptions.NoBuffering),
                maker => made[maker.Name] = Make(maker, ledger.GetValueOrDefault(maker.Name, Work.None), failures)
            );
            var now = makers.ToDictionary(
                static maker => maker.Name,
                maker => made.GetValueOrDefault(maker.Name) ?? ledger[maker.Name]
            );
            Remove(FilesOf(ledger).Except(FilesOf(now)));
            folder.Publish(now.Values.SelectMany(static work => work.ReadList()));
            Ledger.Write(target, now);
        }

        foreach (var failure in failures)
            report.WriteLine(failure);
        if (!changed)
            report.WriteLine("Nothing has changed.");
        return failures.IsEmpty;
    }

    bool IsUpToDate(IMaker maker, Dictionary<string, Work> ledger)
    {
        try
        {
            return ledger.TryGetValue(maker.Name, out var work) && work.Inputs == Fingerprint(maker) && AreThere(work);
        }
        catch (InvalidDataException)
        {
            return false; // it will say why when it tries to make something
        }
    }

    bool AreThere(Work work) => work.Files.All(file => File.Exists(Path.Combine(target, file)));

    Work Make(IMaker maker, Work before, ConcurrentQueue<string> failures)
    {
        var clock = Stopwatch.StartNew();
        var left = before with { Inputs = "" }; // when this fails
        try
        {
            var inputs = Fingerprint(maker); // first: what changes meanwhile is made the next time
            var output = new Output(
                source,
                Fingerprint(maker.Packing),
                before.Parts?.Where(part => AreThere(part.Value)).ToDictionary()
            );
            maker.Make(output);
            left = before.Unfinished();
            foreach (var (path, content) in output.Files)
                folder.Write(path, content);
            report.WriteLine(
                $"{maker.Name, -36} {output.Count, 4} files {output.Size / 1e6, 8:0.0} MB {clock.Elapsed.TotalSeconds, 6:0.0} s"
            );
            return output.ToWork(inputs);
        }
        catch (Exception error)
        {
            failures.Enqueue(
                $"{maker.Name} failed. {(error as AggregateException)?.InnerException?.Message ?? error.Message}"
            );
            return left;
        }
    }

    /// <summary>Changes with the maker's code and with every byte that it reads.</summary>
    string Fingerprint(IMaker maker) => Fingerprint([.. maker.Code, .. maker.Packing, .. maker.Inputs]);

    string Fingerprint(IEnumerable<string> inputs)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
        // By their places as seen from the source, so that it doesn't matter how the tool was told of that.
        foreach (
            var name in inputs
                .SelectMany(FilesBelow)
                .Select(file => Path.GetRelativePath(source, file))
                .Distinct()
                .Order(StringComparer.Ordinal)
        )
        {
            hash.AppendData(Encoding.UTF8.GetBytes(name));
            hash.AppendData(MD5.HashData(File.ReadAllBytes(Path.Combine(source, name))));
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }

    IEnumerable<string> FilesBelow(string input)
    {
        var path = Path.Combine(source, input);
        return Directory.Exists(path) ? Directory.EnumerateFiles(path, "*", SearchOption.AllDirectories)
            : File.Exists(path) ? [path]
            : [];
    }

    static IEnumerable<string> FilesOf(Dictionary<string, Work> ledger) =>
        ledger.Values.SelectMany(static work => work.Files);

    void Remove(IEnumerable<string> files)
    {
        foreach (var file in files)
        {
            var path = Path.Combine(target, file);
            File.Delete(path);
            while ((path = Path.GetDirectoryName(path)!) != target && !Directory.EnumerateFileSystemEntries(path).Any())
                Directory.Delete(path);
        }
    }
}
