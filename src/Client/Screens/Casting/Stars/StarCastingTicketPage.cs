using Velmora.Data;

namespace Velmora;

/// <summary>The page for one kind of star castings, such as the super castings.</summary>
public sealed class StarCastingTicketPage : CastingListPage
{
    readonly GachaGradeType grade;

    public StarCastingTicketPage(PageType type, GachaGradeType grade, string imageName)
        : base(imageName)
    {
        CurrentPageType = type;
        this.grade = grade;
    }

    protected override IEnumerable<GachaData> Castings =>
        initData!.UserGachaMapper.CreateStarCastingList(grade).Where(static casting => casting.GachaBase.IsAlways);

    protected override CastingSlot CreateSlot() => new(PerformGacha, ShowProbabilityPopup);
}
