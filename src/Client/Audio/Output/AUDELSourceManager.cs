namespace Velmora;

/// <summary>The pool of sources. Those that have ended come back by themselves.</summary>
public sealed class AUDELSourceManager : IDisposable
{
    readonly Queue<AUDELSource> usableSources;
    readonly List<AUDELSource> activeSources;
    readonly List<AUDELSource> releaseCandidateList;

    public AUDELSourceManager(TrillDevice device)
    {
        MaxSourceCount = device.Sources.Count;
        usableSources = new(device.Sources.Select(static source => new AUDELSource(source)));
        activeSources = new(MaxSourceCount);
        releaseCandidateList = new(MaxSourceCount);
    }

    public int MaxSourceCount { get; }
    internal bool AreBuffered => activeSources.TrueForAll(static source => source.IsBuffered);
    public int ActiveCount => activeSources.Count;
    public int FreeCount => usableSources.Count;
    public int ReleaseCandidateCount => releaseCandidateList.Count;

    /// <summary>
    /// The source that has been free for the longest time; null when all are in use. One that doesn't play by the next
    /// update is taken back.
    /// </summary>
    public AUDELSource? AllocSource()
    {
        if (!usableSources.TryDequeue(out var source))
            return null;
        activeSources.Add(source);
        return source;
    }

    public void Update()
    {
        foreach (var source in activeSources)
        {
            source.Update();
            if (!source.IsInUse)
                releaseCandidateList.Add(source);
        }
        ProcessRelease();
    }

    public void PauseAll()
    {
        foreach (var source in activeSources)
            source.Pause(global: true);
    }

    public void ResumeAll()
    {
        foreach (var source in activeSources)
            source.Resume(global: true);
    }

    /// <summary>The next update takes them back.</summary>
    public void StopAll()
    {
        foreach (var source in activeSources)
            source.Stop();
    }

    public void ReleaseAll()
    {
        releaseCandidateList.AddRange(activeSources);
        ProcessRelease();
    }

    public void Dispose()
    {
        ReleaseAll();
        if (ActiveCount + FreeCount != MaxSourceCount)
            throw new AUDELException("Source leak");
    }

    void ProcessRelease()
    {
        for (int i = 0; i < releaseCandidateList.Count; i++)
        {
            var source = releaseCandidateList[i];
            activeSources.Remove(source);
            source.Stop();
            source.Reset();
            usableSources.Enqueue(source);
        }
        releaseCandidateList.Clear();
    }
}
