using Velmora.Data.Charts;

namespace Velmora;

/// <summary>Converts ticks of a chart to milliseconds and back, considering all changes of the tempo.</summary>
public sealed class ScoreTimeSection
{
    readonly List<Section> sections = [];

    /// <summary>A part of the chart with a constant tempo. It ends where the next section starts.</summary>
    readonly record struct Section(uint StartTick, double StartMs, float Tempo, double TicksPerMinute)
    {
        public double GetMs(double tick) => StartMs + (tick - StartTick) * 60_000 / TicksPerMinute;

        public double GetTick(double ms) => StartTick + (ms - StartMs) * TicksPerMinute / 60_000;
    }

    /// <summary>Returns the time of a tick in milliseconds, rounded down.</summary>
    public long CalcTickToTime(uint tick) => (long)CalcTickToPrecTime(tick);

    /// <summary>Returns the tick at a time in milliseconds, rounded down.</summary>
    public uint CalcTimeToTick(long time) => (uint)CalcTimeToPrecTick(time);

    /// <summary>Returns the time of a tick in milliseconds, with its fraction.</summary>
    public double CalcTickToPrecTime(double tick)
    {
        int i = sections.Count - 1;
        while (i > 0 && sections[i].StartTick > tick)
            i--;
        return sections[i].GetMs(tick);
    }

    /// <summary>Returns the tick at a time in milliseconds, with its fraction.</summary>
    public double CalcTimeToPrecTick(double time)
    {
        int i = sections.Count - 1;
        while (i > 0 && sections[i].StartMs > time)
            i--;
        return sections[i].GetTick(time);
    }

    /// <summary>Returns the tempo at a tick in beats per minute.</summary>
    public float GetTempo(uint tick) => sections.FindLast(section => section.StartTick <= tick).Tempo;

    internal void Open(ScoreBase score)
    {
        sections.Clear();
        sections.Add(new(0, 0, score.Tempo, (double)score.Tempo * score.TPB));
        foreach (var scoreEvent in score.Events)
        {
            if (scoreEvent.Type != EventType.Tempo)
                continue;
            if (scoreEvent.Tick > score.EndTick)
                throw new InvalidDataException(
                    $"ERROR: bad tempo({scoreEvent.Tempo}) tick = {scoreEvent.Tick}, score end tick = {score.EndTick}"
                );
            var section = new Section(
                scoreEvent.Tick,
                sections[^1].GetMs(scoreEvent.Tick),
                scoreEvent.Tempo,
                (double)scoreEvent.Tempo * score.TPB
            );
            // If two tempos are set at the same tick, the later one applies.
            if (scoreEvent.Tick == sections[^1].StartTick)
                sections[^1] = section;
            else
                sections.Add(section);
        }
    }

    internal void Close() => sections.Clear();
}
