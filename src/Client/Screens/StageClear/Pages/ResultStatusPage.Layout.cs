using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class ResultStatusPage
{
    private protected const string ShowClip = "Result";
    const float SealSize = 364;
    const float HeaderLeft = 230;
    const float GaugeWidth = HeaderWidth - 22;
    const float HeaderWidth = ResultLayout.InnerWidth - HeaderLeft;
    const float ScoreSize = 104;

    JudgementRow PerfectPlus = null!;
    JudgementRow Perfect = null!;
    JudgementRow Good = null!;
    JudgementRow Miss = null!;
    JudgementRow MaxCombo = null!;

    readonly ScoreGuage ScoreRankGuage = new(GaugeWidth);
    readonly ClassLetter classLetter = new(SealSize * 0.78f);
    readonly Seal seal;
    readonly VL2NumberScrollDirection TotalScore = new Label
    {
        Size = ScoreSize,
        Color = Theme.TextColor,
        Pivot = Pivot.Left,
    }.Counting("{0:N0}");
    readonly IconLabel PerfectPlayMark = Chip("crown", "STAGECLEAR_PERFECT_PLAY".UiLocalize(), Theme.ProgressGradient);
    readonly IconLabel AllComboMark = Chip("star", "STAGECLEAR_ALL_COMBO".UiLocalize(), Theme.BadgeStyles.GoldGradient);
    readonly IconLabel NewRecordMark = Chip("up", "STAGECLEAR_NEW_RECORD".UiLocalize(), Theme.AlertColor);
    Widget card = null!;

    /// <summary>The player's rank in rank play, which replaces the grade.</summary>
    readonly OrdinalNumberComponent RankNumber = new()
    {
        Number = new Label
        {
            Size = 120,
            Color = Theme.Stars.BrownTextColor,
            Width = 270,
            Height = 130,
        },
        OrdinalText = new Label { Size = 44, Color = Theme.Stars.BrownTextColor },
    };

    protected VL2ButtonDirection NextButton { get; }

    public ResultStatusPage()
    {
        seal = new(SealSize, Stack(classLetter, Column(-10, RankNumber.Number!, RankNumber.OrdinalText!)));
        NextButton = ResultLayout.CreateNextButton("STAGECLEAR_NEXT", OnClickRightArrow);
    }

    private protected AnimationPlayer Clips => field ??= Object.GetOrAdd<AnimationPlayer>();
    private protected JudgementRow[] Rows => [PerfectPlus, Perfect, Good, Miss, MaxCombo];

    private protected JudgementRow[] MakeRows(float width, float height)
    {
        PerfectPlus = CreateRow("STAGECLEAR_PERFECT_PLUS", Theme.Judgements.PerfectPlus, Theme.TextColors.Orange);
        Perfect = CreateRow("STAGECLEAR_PERFECT", Theme.Judgements.Perfect, Theme.TextColors.Pink);
        Good = CreateRow("STAGECLEAR_GOOD", Theme.Judgements.Good, Theme.TextColors.Blue);
        Miss = CreateRow("STAGECLEAR_BREAK", Theme.Judgements.Miss, Theme.SecondaryTextColor);
        MaxCombo = CreateRow("STAGECLEAR_MAX_COMBO", Theme.TextColor, Theme.TextColor);
        return Rows;

        JudgementRow CreateRow(string key, SKColor color, SKColor textColor) =>
            new(key, color, textColor, width, height);
    }

    protected override void Build()
    {
        this.FillVirtualScreen();
        card = ResultLayout.PageCard(
            Column(10, MakeRows(ResultLayout.InnerWidth, 88)).At(0, -142),
            new Widget()
                .With(
                    SmallText("STAGECLEAR_SCORE".UiLocalize()).WithPivot(Pivot.Left).At(0, 100),
                    Row(10, PerfectPlayMark, AllComboMark, NewRecordMark).WithPivot(Pivot.Right).At(HeaderWidth, 100),
                    TotalScore.At(0, 26),
                    ScoreRankGuage.At(GaugeWidth / 2, -52)
                )
                .At(HeaderLeft - ResultLayout.InnerWidth / 2, 280)
        );
        Object.With(card, NextButton, seal.At(-114, 346));
        Clips.RequireEvent(EndEvent);
    }

    /// <summary>
    /// Shows the parts that the mode uses, and creates the animation, which only includes the marks that were earned.
    /// </summary>
    private protected virtual void CreateAnimation()
    {
        ScoreRankGuage.Object.Active = HasGauge;
        if (!HasGauge)
        {
            // The score also takes the space of the gauge.
            TotalScore.At(0, -10).Object.Scale = new(1.4f);
        }
        classLetter.Object.Active = HasGauge;
        RankNumber.Number!.Object.Active = IsRank;
        RankNumber.OrdinalText!.Object.Active = IsRank;

        (string EventName, IconLabel Mark, bool IsEarned)[] marks =
        [
            ("PlayNarrPerfectPlay", PerfectPlayMark, IsPerfectPlay),
            ("PlayNarrAllComboPlay", AllComboMark, IsAllComboPlay),
            ("PlayNarrNewRecordPlay", NewRecordMark, Data.Play.IsNewRecord),
        ];
        const double firstMarkTime = 3.2;
        const double markInterval = 0.35;
        const double pauseAtEnd = 0.4;
        double end = firstMarkTime + markInterval * marks.Count(static mark => mark.IsEarned) + pauseAtEnd;
        double time = firstMarkTime;
        var clip = new Clip(ShowClip, end, Repeat.Hold)
            .Slide(card, new(0, -60), default, Ease.OutCubic, (0, 0.4))
            .Fade(card, 0, 1, during: (0, 0.25))
            .At(0.4, "StartAniPerfectPlus")
            .At(0.52, "StartAniPerfect")
            .At(0.64, "StartAniGood")
            .At(0.76, "StartAniBreak")
            .At(0.88, "StartAniCombo")
            .At(1, "CanSkipNow")
            .At(1.4, "StartScoreRolling")
            .At(2.5, ShowSeal)
            .At(2.7, "PlayNarrStageClear");
        foreach (var (eventName, mark, isEarned) in marks)
        {
            mark.Object.Active = false;
            clip.At(time, eventName); // Has no effect for a mark that was not earned.
            if (!isEarned)
                continue;
            clip.Show(mark, time).Scale(mark, 1.8f, 1, Ease.OutBack, (time, time + 0.25));
            time += markInterval;
        }
        Clips.Add(clip.AtEnd(EndEvent));
    }
}
