using static Velmora.KDJudgementDebugData;
using static Velmora.VLDefine;

namespace Velmora;

/// <summary>The judges of notes that are held: a start, a step of combo from time to time, and an end.</summary>
partial class VLScorePlayer
{
    float durJudgementOneTick; // ticks of a step

    /// <summary>The window of a good hit in ticks: how early and late one may let go.</summary>
    uint GoodTicks => TimeSection.CalcTimeToTick(Window(ENUM_JUDGEMENT_GOOD));

    bool Judge_Long(VLScoreEvent note)
    {
        var hand = HandOf(note);
        uint track = note.TranslatedTrackIdx;
        if (note.JudgementStartTick == 0) return JudgeStart(note, hand, input.GetPressMsTime(track), breakFinishes: hand == Hand.Player);
        if (hand != Hand.Player || input.IsPressing(track)) return HoldOn(note);
        return LetGo(note, note.EndTick - GoodTicks < CurTick && CurTick < note.EndTick + GoodTicks);
    }

    /// <summary>A hold during which the finger must keep moving.</summary>
    bool Judge_Vibrato(VLScoreEvent note)
    {
        var hand = HandOf(note);
        uint track = VLScoreEvent.GetSubTouchIndexByTrackIndex(note.TranslatedTrackIdx);
        if (note.JudgementStartTick == 0)
        {
            bool isFinished = JudgeStart(note, hand, inputSub.GetPressMsTime(track), breakFinishes: true);
            if (isFinished) m_JudgeDebug.Add(eJudgementBreak.Vibrato_FirstBreak);
            return isFinished;
        }
        if (hand != Hand.Player) return HoldOn(note);
        if (inputSub.IsPressing(track))
        {
            if (inputSub.GetLastMoveScalarByTrack(track) >= CONST_TOUCH_MOVEMENTSCALAR_THRESHOULD) return HoldOn(note);
            m_JudgeDebug.Add(eJudgementBreak.Vibrato_Scalar);
            return LetGo(note, isHit: false);
        }
        bool isHit = note.EndTick < CurTick || 0.2f * note.Duration > note.EndTick - CurTick;
        if (!isHit) m_JudgeDebug.Add(eJudgementBreak.Vibrato_TouchOut);
        return LetGo(note, isHit);
    }

    bool JudgeStart(VLScoreEvent note, Hand hand, long? pressMs, bool breakFinishes)
    {
        int judgement = JudgeTime(note, pressMs, hand);
        bool isBreak = judgement == ENUM_JUDGEMENT_BREAK;
        note.IsFirstLongJudgement = true;
        if (!isBreak && judgement != ENUM_JUDGEMENT_NONE) note.IsHitStart = true;
        return PlayJudgement(note, judgement, isBreak ? 0u : 1u, CurTick, isBreak && breakFinishes);
    }

    bool HoldOn(VLScoreEvent note)
    {
        uint steps = HoldSteps(note);
        if (steps == 0 && note.Duration < CurTick - note.JudgementStartTick) return LetGo(note, isHit: true);
        note.IsFirstLongJudgement = false;
        note.IsHitStart = true;
        return PlayJudgement(note, steps > 0 ? note.Judgement : ENUM_JUDGEMENT_NONE, steps, note.JudgementStartTick, isFinished: false);
    }

    /// <summary>The end, with the judgement of the start when it was right.</summary>
    bool LetGo(VLScoreEvent note, bool isHit)
    {
        note.IsFirstLongJudgement = false;
        if (isHit) note.IsHitEnd = note.IsLastLongJudgement = true;
        return PlayJudgement(note, isHit ? note.Judgement : ENUM_JUDGEMENT_BREAK, HoldSteps(note), note.JudgementStartTick, isFinished: true);
    }

    uint HoldSteps(VLScoreEvent note) => CalculateLongCombo(note.Tick, note.Duration, note.JudgementStartTick, note.JudgementLastTick);

    /// <summary>The steps of combo that have passed since the last judgement.</summary>
    uint CalculateLongCombo(uint tick, uint duration, uint start, uint last)
    {
        last = Math.Max(last, start);
        uint now = StepsUntil(CurTick), before = StepsUntil(last);
        return now >= before ? now - before : throw new InvalidOperationException(
            $"ERROR: BAD_LONG_EVENT_TIMING:EVENT_TICK:{tick}, DUR_TICK:{duration}, START_TICK:{start}, LAST_TICK:{last}, CUR_TICK:{CurTick}, CUR_CNT:{now}, PREV_CNT:{before}, CNT:{now - before}");

        uint StepsUntil(uint x) => (uint)(Math.Min(x - start, duration) / durJudgementOneTick) + 1;
    }
}
