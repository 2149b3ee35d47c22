using Orrik.Host;

namespace Velmora;

partial class SkillDetailInfoPopup
{
    const float ListHeight = 430;
    const float NowPadding = 12;

    readonly NormalSkillFrame now = new(InnerWidth - 2 * NowPadding);
    readonly LeaderSkillFrame nowLeading = new(InnerWidth - 2 * NowPadding);
    readonly SpecialSkillFrame nowInMode = new(InnerWidth - 2 * NowPadding);
    readonly Column levels = Column(Theme.ListGap);

    protected override void Build()
    {
        var view = new ScrollView { Size = new(InnerWidth, ListHeight), Axes = Axes.Y };
        var window = PopupCard(
            "wand",
            Column(8, now, nowLeading, nowInMode)
                .Padded(NowPadding, NowPadding)
                .On(new(0, 0, Theme.Controls.MenuChosen, Theme.Cards.Radius)),
            new Widget().Sized(InnerWidth, ListHeight).With(view.With(levels))
        );
        CloseButton(window).Then(CloseWithSound);
        Dress(window);
    }
}

/// <summary>A skill at one of its levels.</summary>
public sealed record SkillDetailInfoItemData(int SkillLevel, SkillData CurrentSkill);

public sealed class SkillDetailInfoItem : SceneHostDynamicSlot<SkillDetailInfoItemData, SkillDetailInfoItem>
{
    const float Width = Theme.Popups.Width - 2 * Theme.Popups.PaddingSide;

    readonly NormalSkillFrame normal = new(Width);
    readonly LeaderSkillFrame leader = new(Width);
    readonly SpecialSkillFrame special = new(Width);

    public SkillDetailInfoItem()
    {
        Object.Add<Column>().With(normal, leader, special).On(new(0, 0, Theme.Box, Theme.Cards.BoxRadius));
        Object.Add<WidgetCenterOnClick>();
    }

    public static SkillDetailInfoItem CreateInstance() => new();

    public override void OnSetData(SkillDetailInfoItemData item)
    {
        Object.Name = $"{item.SkillLevel}";
        normal.UpdateUI(item.CurrentSkill, item.SkillLevel);
        leader.UpdateUI(item.CurrentSkill, item.SkillLevel);
        special.UpdateUI(item.CurrentSkill, item.SkillLevel);
    }
}
