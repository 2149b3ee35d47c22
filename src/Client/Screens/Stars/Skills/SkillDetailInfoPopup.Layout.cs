using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class SkillDetailInfoPopup
{
    const float ListHeight = 328; // One level. The scroll bar shows that there are others.
    const float ScrollBarOffset = 22;

    /// <summary>
    /// Space around the skill at each level. It is the same everywhere, so that all icons are aligned.
    /// </summary>
    internal const float SkillPadding = 12;

    readonly NormalSkillFrame currentSkill = new(ContentWidth - 2 * SkillPadding);
    readonly LeaderSkillFrame currentLeaderSkill = new(ContentWidth - 2 * SkillPadding);
    readonly SpecialSkillFrame currentSpecialSkill = new(ContentWidth - 2 * SkillPadding);
    readonly Column levels = Column(Theme.ListGap);

    protected override void Build()
    {
        var view = new ScrollView
        {
            Size = new(ContentWidth, ListHeight),
            Axes = Axes.Y,
            Softness = new(0, Theme.ListGap),
        };
        var scrollBar = new ListScrollBar { Height = ListHeight - 2 * Theme.ListGap };
        view.VerticalBar = scrollBar;
        var window = PopupCard(
            "wand",
            Title("STAR_SKILL_LEVELS".UiLocalize()),
            Column(8, currentSkill, currentLeaderSkill, currentSpecialSkill)
                .Padded(SkillPadding, SkillPadding)
                .WithBackground(new(0, 0, Theme.Controls.MenuSelectedColor, Theme.Cards.Radius)),
            new Widget()
                .Sized(ContentWidth, ListHeight)
                .With(view.With(levels), scrollBar.At(ContentWidth / 2 + ScrollBarOffset, 0))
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
    const float Width = Theme.Popups.Width - 2 * Theme.Popups.PaddingSide - 2 * SkillDetailInfoPopup.SkillPadding;

    readonly NormalSkillFrame normal = new(Width);
    readonly LeaderSkillFrame leader = new(Width);
    readonly SpecialSkillFrame special = new(Width);

    public SkillDetailInfoItem()
    {
        Object
            .Add<Column>()
            .Padded(SkillDetailInfoPopup.SkillPadding, 0)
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
