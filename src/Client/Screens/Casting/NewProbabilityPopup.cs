using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows how likely a casting is to bring each grade. The chances can change, so they are loaded from the server each
/// time the popup opens.
/// </summary>
[LoadingBlockDefinition(typeof(NewProbabilityPopupLoadingBlock))]
public sealed class NewProbabilityPopup : DataPopup
{
    const float BarWidth = 360;
    const float PercentWidth = 130;
    const float GradeWidth = 200;
    const int MaxGrade = 5;

    readonly Column rows = Column(Theme.Gap);
    readonly List<(int Grade, Bar Bar, Label Percent)> grades = [];
    readonly Label gachaType = Title("");
    readonly Label gachaPickUpExtraLabel = Message("", ContentWidth);

    GachaData Casting => ((NewProbabilityPopupInitData)InitData!).Param.Casting;

    public static NewProbabilityPopup Create(GachaData casting) =>
        CreatePopup<NewProbabilityPopup>(new NewProbabilityPopupParam { Casting = casting });

    /// <summary>
    /// Returns the probability of a grade from 0 to 1, or null if the chances are unknown. If a grade is listed more
    /// than once, only its first entry counts.
    /// </summary>
    public static float? GetProbability(int grade, IReadOnlyList<GachaProb>? chances)
    {
        long[] weights =
        [
            .. Enumerable
                .Range(1, MaxGrade)
                .Select(listedGrade => chances?.FirstOrDefault(chance => chance.productGrade == listedGrade)?.Prob ?? 0)
                .Select(static weight => Math.Max(0L, weight)),
        ];
        long sum = weights.Sum();
        return sum == 0 ? null : (float)weights[grade - 1] / sum;
    }

    /// <summary>Formats a probability as a percentage, or as a dash if it is unknown.</summary>
    public static string FormatProbability(float? probability) => probability is { } known ? $"{known * 100:F1}%" : "–";

    public override void OnInitialize()
    {
        var entry = Casting.GachaUI;
        bool isStaff = entry.UIType == GachaUIType.STAFF_SCOUT;
        gachaType.Text = isStaff
            ? $"{TableTexts<GachaGradeType>.Format(entry.GachaGradeType)} {entry.Name.UiLocalize()}"
            : $"{entry.Name.UiLocalize()} {"COMMON_TEXT_CASTING".UiLocalize()}";
        int highGrade = Math.Clamp(entry.HighGrade, 1, MaxGrade);
        int lowGrade = Math.Max(1, entry.LowGrade);
        for (int grade = highGrade; grade >= lowGrade; grade--)
        {
            var gradeIcon = new GradeRange();
            gradeIcon.Show(grade, grade, isStaff);
            var bar = ProgressBar(BarWidth, 0);
            var percent = Text(FormatProbability(null));
            percent.Width = PercentWidth;
            percent.Align = TextAlign.Right;
            grades.Add((grade, bar, percent));
            rows.With(
                Row(
                    Theme.Gap,
                    new Row { MainAlign = Align.Start }
                        .Sized(GradeWidth, Theme.Stars.GradeSize * 1.5f)
                        .With(gradeIcon),
                    bar,
                    percent
                )
            );
        }
        gachaPickUpExtraLabel.Text =
            entry.GachaGradeType == GachaGradeType.PickUp ? "GACHA_PROB_INFO_PICKUP_EXTRA".UiLocalize() : "";
        gachaPickUpExtraLabel.Object.Active = gachaPickUpExtraLabel.Text != "";
    }

    protected override void Build() =>
        SetContent(
            PopupCard(
                "chart",
                gachaType,
                rows,
                gachaPickUpExtraLabel,
                new Widget { Height = 1 }, // Adds another gap above the button.
                Button(GetPositiveText(""), ButtonStyles.Primary, Theme.Popups.ButtonWidth).OnClick(Close)
            )
        );

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        new WebRequest2()
            .getGachaProbList(Casting.GachaBase.Id)
            .LoadingRequest(_ =>
            {
                if (IsAlive)
                    Show(InitData!.Player.GachaManager.GetGachaProb(Casting.GachaBase.Id));
            });
    }

    protected override void OnClose() { }

    /// <summary>
    /// Shows the chances from the server. If the casting can bring only one grade, its chance is always 100%.
    /// </summary>
    void Show(IReadOnlyList<GachaProb>? chances)
    {
        foreach (var (grade, bar, percent) in grades)
        {
            float? probability = grades.Count == 1 ? 1 : GetProbability(grade, chances);
            bar.Value = probability ?? 0;
            percent.Text = FormatProbability(probability);
        }
    }
}

public sealed class NewProbabilityPopupParam : PopupParam
{
    public required GachaData Casting { get; init; }
}

public sealed class NewProbabilityPopupInitData : PopupInitData<NewProbabilityPopupParam>;

public sealed class NewProbabilityPopupLoadingBlock
    : PopupLoadingBlock<NewProbabilityPopupParam, NewProbabilityPopupInitData>;
