namespace Velmora;

/// <summary>The pool of sources. Sources that have ended return to it with the next update.</summary>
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

    /// <summary>Whether all streams have decoded as far ahead as they can.</summary>
    internal bool AreBuffered => activeSources.TrueForAll(static source => source.IsBuffered);
    public int ActiveCount => activeSources.Count;
    public int FreeCount => usableSources.Count;
    public int ReleaseCandidateCount => releaseCandidateList.Count;

    /// <summary>
    /// Returns the source that has been free for the longest time, or null if all sources are in use. It has to be
    /// started before the next update, which otherwise returns it to the pool.
    /// </summary>
    public AUDELSource? AllocSource()
    {
        if (!usableSources.TryDequeue(out var source))
            return null;
        activeSources.Add(source);
        return source;
    }

    /// <summary>Updates all sources and returns those that have ended to the pool. Called once per frame.</summary>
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

    /// <summary>Stops all sources. The next update returns them to the pool.</summary>
    public void StopAll()
    {
        foreach (var source in activeSources)
            source.Stop();
    }

    /// <summary>Stops all sources and returns them to the pool immediately.</summary>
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
