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
        var made = new ConcurrentDictionary<string, BuildRecord>();
        var failures = new ConcurrentQueue<string>();
        var outdatedMakers = makers.Where(maker => !IsUpToDate(maker, oldRecords)).ToList();
        bool hasObsoleteFiles =
            outdatedMakers.Count > 0 || oldRecords.Keys.Except(makers.Select(static maker => maker.Name)).Any();

        if (hasObsoleteFiles)
        {
            // If the build is interrupted, the next one runs all of these makers again.
            var incompleteRecords = new Dictionary<string, BuildRecord>(oldRecords);
            foreach (var maker in outdatedMakers)
                incompleteRecords[maker.Name] = oldRecords
                    .GetValueOrDefault(maker.Name, BuildRecord.Empty)
                    .AsIncomplete();
            BuildRecordFile.Write(target, incompleteRecords);

            Parallel.ForEach(
                Partitioner.Create(outdatedMakers, EnumerablePartitionerOptions.NoBuffering),
                maker =>
                    made[maker.Name] = Make(
                        maker,
                        oldRecords.GetValueOrDefault(maker.Name, BuildRecord.Empty),
                        failures
                    )
            );
            var records = makers.ToDictionary(
                static maker => maker.Name,
                maker => made.GetValueOrDefault(maker.Name) ?? oldRecords[maker.Name]
            );
            DeleteFiles(GetFiles(oldRecords).Except(GetFiles(records)));
            folder.WriteLists(records.Values.SelectMany(static record => record.ReadPatchList()));
            BuildRecordFile.Write(target, records);
        }

        foreach (var failure in failures)
            report.WriteLine(failure);
        if (!hasObsoleteFiles)
            report.WriteLine("Nothing has changed.");
        return failures.IsEmpty;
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
        var recordOnFailure = oldRecord with { Inputs = "" };
        try
        {
            // Compute this before the maker reads its inputs, so that the next build notices files that change
            // meanwhile.
            var inputs = GetFingerprint(maker);
            var output = new Output(
                source,
                GetFingerprint(maker.PackagingCode),
                oldRecord.Parts?.Where(part => HasAllFiles(part.Value)).ToDictionary()
            );
            maker.Make(output);
            recordOnFailure = oldRecord.AsIncomplete();
            foreach (var (path, content) in output.Files)
                folder.Write(path, content);
            report.WriteLine(
                $"{maker.Name, -36} {output.Count, 4} files {output.Size / 1e6, 8:0.0} MB {clock.Elapsed.TotalSeconds, 6:0.0} s"
            );
            return output.ToRecord(inputs);
        }
        catch (Exception error)
        {
            failures.Enqueue(
                $"{maker.Name} failed. {(error as AggregateException)?.InnerException?.Message ?? error.Message}"
            );
            return recordOnFailure;
        }
    }

    /// <summary>Returns a hash of the maker's code and of all files that it reads.</summary>
    string GetFingerprint(IMaker maker) => GetFingerprint([.. maker.Code, .. maker.PackagingCode, .. maker.Inputs]);

    /// <summary>Returns a hash of the names and contents of files. A folder stands for all files in it.</summary>
    string GetFingerprint(IEnumerable<string> inputs)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
        // By their places as seen from the source, so that it doesn't matter how the tool was told of that.
        foreach (
            var name in inputs
                .SelectMany(FindFiles)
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

    IEnumerable<string> FindFiles(string input)
    {
        var path = Path.Combine(source, input);
        return Directory.Exists(path) ? Directory.EnumerateFiles(path, "*", SearchOption.AllDirectories)
            : File.Exists(path) ? [path]
            : [];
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
            while ((path = Path.GetDirectoryName(path)!) != target && !Directory.EnumerateFileSystemEntries(path).Any())
                Directory.Delete(path);
        }
    }
}
