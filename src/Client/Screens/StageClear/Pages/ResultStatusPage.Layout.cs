using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class ResultStatusPage
{
    private protected const string ShowClip = "Result";
    const float SealSize = 364;
    const float HeadLeft = 230;
    const float GaugeWidth = HeadWidth - 22;
    const float HeadWidth = ResultLook.InnerWidth - HeadLeft;
    const float ScoreSize = 104;

    JudgementRow PerfectPlus = null!;
    JudgementRow Perfect = null!;
    JudgementRow Good = null!;
    JudgementRow Miss = null!;
    JudgementRow MaxCombo = null!;

    readonly ScoreGuage ScoreRankGuage = new(GaugeWidth);
    readonly GradeLetter letter = new(SealSize * 0.78f);
    readonly Seal seal;
    readonly VL2NumberScrollDirection TotalScore = new Label
    {
        Size = ScoreSize,
        Color = Theme.Ink,
        Pivot = Pivot.Left,
    }.Counting("{0:N0}");
    readonly Mark PerfectPlayMark = Chip("crown", "STAGECLEAR_PERFECT_PLAY".UiLocalize(), Theme.Progress);
    readonly Mark AllComboMark = Chip("star", "STAGECLEAR_ALL_COMBO".UiLocalize(), Theme.Marks.Honour);
    readonly Mark NewRecordMark = Chip("up", "STAGECLEAR_NEW_RECORD".UiLocalize(), Theme.Alert);
    Widget card = null!;

    /// <summary>The place of a rank play stands where other plays have their grade.</summary>
    readonly OrdinalNumberComponent RankNumber = new()
    {
        Number = new Label
        {
            Size = 120,
            Color = Theme.Stars.BrownInk,
            Width = 270,
            Height = 130,
        },
        OrdinalText = new Label { Size = 44, Color = Theme.Stars.BrownInk },
    };

    protected VL2ButtonDirection NextButton { get; }

    public ResultStatusPage()
    {
        seal = new(SealSize, Stack(letter, Column(-10, RankNumber.Number!, RankNumber.OrdinalText!)));
        NextButton = ResultLook.Way("STAGECLEAR_NEXT", OnClickRightArrow);
    }

    private protected ClipPlayer clips => field ??= Object.Need<ClipPlayer>();
    private protected JudgementRow[] Rows => [PerfectPlus, Perfect, Good, Miss, MaxCombo];

    private protected JudgementRow[] MakeRows(float width, float height)
    {
        JudgementRow Row(string key, SKColor color) => new(key, color, width, height);
        (PerfectPlus, Perfect) = (
            Row("STAGECLEAR_PERFECT_PLUS", Theme.Judgements.PerfectPlus),
            Row("STAGECLEAR_PERFECT", Theme.Judgements.Perfect)
        );
        (Good, Miss, MaxCombo) = (
            Row("STAGECLEAR_GOOD", Theme.Judgements.Good),
            Row("STAGECLEAR_BREAK", Theme.Judgements.Miss),
            Row("STAGECLEAR_MAX_COMBO", Theme.Ink)
        );
        return Rows;
    }

    protected override void Build()
    {
        this.Field();
        card = ResultLook.PageCard(
            Column(10, MakeRows(ResultLook.InnerWidth, 88)).At(0, -142),
            new Widget()
                .With(
                    Small("STAGECLEAR_SCORE".UiLocalize()).Standing(Pivot.Left).At(0, 100),
                    Row(10, PerfectPlayMark, AllComboMark, NewRecordMark).Standing(Pivot.Right).At(HeadWidth, 100),
                    TotalScore.At(0, 26),
                    ScoreRankGuage.At(GaugeWidth / 2, -52)
                )
                .At(HeadLeft - ResultLook.InnerWidth / 2, 280)
        );
        Object.With(card, NextButton, seal.At(-114, 346));
        clips.Needs(End);
    }

    /// <summary>What the mode has to show, and the clip: marks that were not earned take no time.</summary>
    private protected virtual void Dress()
    {
        ScoreRankGuage.Object.Active = letter.Object.Active = HasGauge;
        RankNumber.Number!.Object.Active = RankNumber.OrdinalText!.Object.Active = IsRank;

        (string Narration, Mark Mark, bool IsEarned)[] marks =
        [
            ("PlayNarrPerfectPlay", PerfectPlayMark, IsPerfectPlay),
            ("PlayNarrAllComboPlay", AllComboMark, IsAllComboPlay),
            ("PlayNarrNewRecordPlay", NewRecordMark, Data.Play.IsNewRecord),
        ];
        const double firstMark = 3.2;
        const double nextMark = 0.35;
        const double rest = 0.4;
        double end = firstMark + nextMark * marks.Count(static mark => mark.IsEarned) + rest;
        double second = firstMark;
        var show = new Clip(ShowClip, end, Repeat.Hold)
            .Slide(card, new(0, -60), default, Ease.OutCubic, (0, 0.4))
            .Fade(card, 0, 1, during: (0, 0.25))
            .At(0.4, "StartAniPerfectPlus")
            .At(0.52, "StartAniPerfect")
            .At(0.64, "StartAniGood")
            .At(0.76, "StartAniBreak")
            .At(0.88, "StartAniCombo")
            .At(1, "CanSkipNow")
            .At(1.4, "StartScoreRolling")
            .At(2.5, LandSeal)
            .At(2.7, "PlayNarrStageClear");
        foreach (var (narration, mark, isEarned) in marks)
        {
            mark.Object.Active = false;
            show.At(second, narration);
            if (!isEarned)
                continue;
            show.Show(mark, second).Scale(mark, 1.8f, 1, Ease.OutBack, (second, second + 0.25));
            second += nextMark;
        }
        clips.Add(show.AtEnd(End));
    }
}
