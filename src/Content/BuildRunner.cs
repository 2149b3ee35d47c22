using System.Collections.Concurrent;
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;

namespace Velmora.Content;

/// <summary>
/// Builds the content incrementally: runs the makers whose inputs or code have changed, in parallel, and deletes the
/// files that no maker produces anymore.
/// </summary>
/// <param name="source">Folder with the files that people edit.</param>
/// <param name="target">Full path of the output folder.</param>
/// <param name="report">Receives a line for each maker that ran, and the errors. Must be thread-safe.</param>
sealed class BuildRunner(string source, string target, TextWriter report)
{
    readonly OutputFolder folder = new(target);

    /// <summary>
    /// Runs the makers that are not up to date. Returns whether all of them succeeded. The files that a failed maker
    /// has produced earlier are kept.
    /// </summary>
    public bool Run(IReadOnlyCollection<IMaker> makers)
    {
        var oldRecords = BuildRecordFile.Read(target);
        var outdatedMakers = makers.Where(maker => !IsUpToDate(maker, oldRecords)).ToList();
        bool hasObsoleteFiles = oldRecords.Keys.Except(makers.Select(static maker => maker.Name)).Any();
        if (outdatedMakers.Count == 0 && !hasObsoleteFiles)
        {
            report.WriteLine("Nothing has changed.");
            return true;
        }

        // If the build is interrupted, the next one runs all of these makers again.
        var incompleteRecords = new Dictionary<string, BuildRecord>(oldRecords);
        foreach (var maker in outdatedMakers)
            incompleteRecords[maker.Name] = GetOldRecord(maker).AsIncomplete();
        BuildRecordFile.Write(target, incompleteRecords);

        // Without buffering, each thread takes the next maker only when it is free. Without the limit, there would be more
        // and more threads, and the songs that they make would need all memory.
        var newRecords = new ConcurrentDictionary<string, BuildRecord>();
        var failures = new ConcurrentQueue<string>();
        Parallel.ForEach(
            Partitioner.Create(outdatedMakers, EnumerablePartitionerOptions.NoBuffering),
            new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount },
            maker => newRecords[maker.Name] = Make(maker, GetOldRecord(maker), failures)
        );

        var records = makers.ToDictionary(
            static maker => maker.Name,
            maker => newRecords.GetValueOrDefault(maker.Name) ?? oldRecords[maker.Name]
        );
        DeleteFiles(GetFiles(oldRecords).Except(GetFiles(records)));
        folder.WriteLists(records.Values.SelectMany(static record => record.ReadPatchList()));
        BuildRecordFile.Write(target, records);

        foreach (var failure in failures)
            report.WriteLine(failure);
        return failures.IsEmpty;

        BuildRecord GetOldRecord(IMaker maker) => oldRecords.GetValueOrDefault(maker.Name, BuildRecord.Empty);
    }

    bool IsUpToDate(IMaker maker, Dictionary<string, BuildRecord> records)
    {
        try
        {
            return records.TryGetValue(maker.Name, out var record)
                && record.Inputs == GetFingerprint(maker)
                && HasAllFiles(record);
        }
        catch (InvalidDataException)
        {
            return false; // The maker will fail with the same error, which is then reported.
        }
    }

    bool HasAllFiles(BuildRecord record) => record.Files.All(file => File.Exists(Path.Combine(target, file)));

    /// <summary>Runs a maker and writes its files. If it fails, adds a message to the failures.</summary>
    /// <returns>The new record of the maker, or the old one, marked as outdated, if it failed.</returns>
    BuildRecord Make(IMaker maker, BuildRecord oldRecord, ConcurrentQueue<string> failures)
    {
        var clock = Stopwatch.StartNew();
        // Until the first file is written, the parts of the last build stay valid.
        var recordOnFailure = oldRecord with
        {
            Inputs = "",
        };
        try
        {
            // Compute this before the maker reads its inputs, so that the next build notices files that change
            // meanwhile.
            var inputs = GetFingerprint(maker);
            var reusableParts = oldRecord.Parts?.Where(part => HasAllFiles(part.Value)).ToDictionary();
            var output = new Output(source, GetFingerprint(maker.PackagingCode), reusableParts);
            maker.Make(output);

            recordOnFailure = oldRecord.AsIncomplete();
            foreach (var (path, content) in output.Files)
                folder.Write(path, content);

            double megabytes = output.Size / 1e6;
            double seconds = clock.Elapsed.TotalSeconds;
            report.WriteLine($"{maker.Name, -36} {output.Count, 4} files {megabytes, 8:0.0} MB {seconds, 6:0.0} s");
            return output.ToRecord(inputs);
        }
        catch (Exception error)
        {
            var cause = (error as AggregateException)?.InnerException ?? error;
            failures.Enqueue($"{maker.Name} failed. {cause.Message}");
            return recordOnFailure;
        }
    }

    /// <summary>Returns a hash of the maker's code and of all files that it reads.</summary>
    string GetFingerprint(IMaker maker) => GetFingerprint([.. maker.Code, .. maker.PackagingCode, .. maker.Inputs]);

    /// <summary>Returns a hash of the names and contents of files. A folder stands for all files in it.</summary>
    string GetFingerprint(IEnumerable<string> inputs)
    {
        // Use relative paths, so that the result doesn't depend on how the source folder was written.
        var files = inputs
            .SelectMany(FindFiles)
            .Select(file => Path.GetRelativePath(source, file))
            .Distinct()
            .Order(StringComparer.Ordinal);

        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
        foreach (var file in files)
        {
            hash.AppendData(Encoding.UTF8.GetBytes(file));
            hash.AppendData(MD5.HashData(File.ReadAllBytes(Path.Combine(source, file))));
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }

    IEnumerable<string> FindFiles(string input)
    {
        var path = Path.Combine(source, input);
        if (Directory.Exists(path))
            return Directory.EnumerateFiles(path, "*", SearchOption.AllDirectories);
        return File.Exists(path) ? [path] : [];
    }

    static IEnumerable<string> GetFiles(Dictionary<string, BuildRecord> records) =>
        records.Values.SelectMany(static record => record.Files);

    /// <summary>Deletes files from the output folder, and the folders that become empty.</summary>
    void DeleteFiles(IEnumerable<string> files)
    {
        foreach (var file in files)
        {
            var path = Path.Combine(target, file);
            File.Delete(path);
            var parent = Path.GetDirectoryName(path)!;
            while (parent != target && !Directory.EnumerateFileSystemEntries(parent).Any())
            {
                Directory.Delete(parent);
                parent = Path.GetDirectoryName(parent)!;
            }
        }
    }
}
