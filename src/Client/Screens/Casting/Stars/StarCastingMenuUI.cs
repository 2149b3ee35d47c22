using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Button that leads to one kind of castings. It shows their image and the possible grades; a badge shows how many
/// castings the player can pay for.
/// </summary>
public sealed class StarCastingMenuUI : Widget
{
    readonly GachaGradeType menuType;
    readonly GradeRange grades = new(dashColor: SKColors.White);
    readonly IconLabel betterChancesChip = Chip("up", "CASTING_BETTER".UiLocalize(), Theme.SuccessColor);
    readonly ImageCard card;
    GachaProbUpEvent? gachaProbUpEventInfo;

    public StarCastingMenuUI(GachaGradeType menuType, float width, float height, string imageName)
    {
        this.menuType = menuType;
        SetSize(width, height);
        card = new(width, height, GetName(menuType), grades);
        VL2Util.SetStarCastingImage(card.ImageTarget, imageName);
        this.With(
            card.WithTickerBadge($"CASTING_{TableTexts<GachaGradeType>.Format(menuType)}_COUNT", counted: true)
                .With(betterChancesChip.AnchoredInParent(right: 30, bottom: 30))
        );
        betterChancesChip.Object.Active = false;
    }

    /// <summary>Adds a handler for clicks, and returns this button.</summary>
    public StarCastingMenuUI OnClick(Action clicked)
    {
        card.Clicked.Add(clicked);
        return this;
    }

    /// <summary>Shows the range of grades that the castings can bring.</summary>
    public void UpdateUI(IUserGachaMapper userGachaMapper)
    {
        var castings = userGachaMapper.CreateStarCastingList(menuType);
        grades.Object.Active = castings.Count > 0;
        if (castings.Count == 0)
            return;
        grades.Show(
            castings.Min(static casting => casting.GachaUI.LowGrade),
            castings.Max(static casting => casting.GachaUI.HighGrade)
        );
        gachaProbUpEventInfo = castings
            .Select(casting => userGachaMapper.GetGachaProbUpEvent(casting.GachaBase.Id))
            .FirstOrDefault(static probUpEvent => probUpEvent != null);
    }

    protected override void Frame() => betterChancesChip.Object.Active = gachaProbUpEventInfo is { IsOpen: true };

    static string GetName(GachaGradeType grade) =>
        grade switch
        {
            GachaGradeType.Legend => "CASTING_NAME_LEGEND".UiLocalize(),
            GachaGradeType.Super => "CASTING_NAME_SUPER".UiLocalize(),
            GachaGradeType.Normal => "CASTING_NAME_NORMAL".UiLocalize(),
            _ => "CASTING_NAME_TYPE".UiLocalize(),
        };
}
