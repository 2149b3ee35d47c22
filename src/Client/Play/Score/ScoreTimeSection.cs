using Velmora.Data.Charts;

namespace Velmora;

/// <summary>Turns ticks of a chart into milliseconds and back, through all its tempos.</summary>
public sealed class ScoreTimeSection
{
    readonly List<Section> sections = [];

    /// <summary>From its first tick on, a section runs at one tempo.</summary>
    readonly record struct Section(uint StartTick, double StartMs, float Tempo, double TicksPerMinute)
    {
        public double GetMs(double tick) => StartMs + (tick - StartTick) * 60_000 / TicksPerMinute;

        public double GetTick(double ms) => StartTick + (ms - StartMs) * TicksPerMinute / 60_000;
    }

    /// <summary>The time of a tick, and the tick at a time, both without their fractions.</summary>
    public long CalcTickToTime(uint tick) => (long)CalcTickToPrecTime(tick);

    public uint CalcTimeToTick(long time) => (uint)CalcTimeToPrecTick(time);

    public double CalcTickToPrecTime(double tick)
    {
        int i = sections.Count - 1;
        while (i > 0 && sections[i].StartTick > tick)
            i--;
        return sections[i].GetMs(tick);
    }

    public double CalcTimeToPrecTick(double time)
    {
        int i = sections.Count - 1;
        while (i > 0 && sections[i].StartMs > time)
            i--;
        return sections[i].GetTick(time);
    }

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
            if (scoreEvent.Tick == sections[^1].StartTick)
                sections[^1] = section; // of two at one tick the later holds
            else
                sections.Add(section);
        }
    }

    internal void Close() => sections.Clear();
}
