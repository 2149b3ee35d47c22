using Orrik.Host;

namespace Velmora;

partial class SkillDetailInfoPopup
{
    const float ListHeight = 430;
    const float CurrentSkillPadding = 12;

    readonly NormalSkillFrame currentSkill = new(ContentWidth - 2 * CurrentSkillPadding);
    readonly LeaderSkillFrame currentLeaderSkill = new(ContentWidth - 2 * CurrentSkillPadding);
    readonly SpecialSkillFrame currentSpecialSkill = new(ContentWidth - 2 * CurrentSkillPadding);
    readonly Column levels = Column(Theme.ListGap);

    protected override void Build()
    {
        var view = new ScrollView { Size = new(ContentWidth, ListHeight), Axes = Axes.Y };
        var window = PopupCard(
            "wand",
            Column(8, currentSkill, currentLeaderSkill, currentSpecialSkill)
                .Padded(CurrentSkillPadding, CurrentSkillPadding)
                .WithBackground(new(0, 0, Theme.Controls.MenuSelectedColor, Theme.Cards.Radius)),
            new Widget().Sized(ContentWidth, ListHeight).With(view.With(levels))
        );
        CloseButton(window).OnClick(CloseWithSound);
        SetContent(window);
    }
}

/// <summary>A skill at one of its levels.</summary>
public sealed record SkillDetailInfoItemData(int SkillLevel, SkillData CurrentSkill);

/// <summary>Describes a skill at one of its levels.</summary>
public sealed class SkillDetailInfoItem : SceneHostDynamicSlot<SkillDetailInfoItemData, SkillDetailInfoItem>
{
    const float Width = Theme.Popups.Width - 2 * Theme.Popups.PaddingSide;

    readonly NormalSkillFrame normal = new(Width);
    readonly LeaderSkillFrame leader = new(Width);
    readonly SpecialSkillFrame special = new(Width);

    public SkillDetailInfoItem()
    {
        Object
            .Add<Column>()
            .With(normal, leader, special)
            .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.BoxRadius));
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
