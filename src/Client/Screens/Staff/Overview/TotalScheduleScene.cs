using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The screen that lists all stars who are taking lessons, with their progress.</summary>
[Scene(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE), LoadingBlockDefinition(typeof(TotalScheduleSceneLoadingBlock))]
public sealed class TotalScheduleScene : SceneVL2<TotalScheduleSceneConfig>;

public sealed class TotalScheduleSceneInitData : SceneInitData;

public sealed class TotalScheduleSceneLoadingBlock : SceneLoadingBlock<TotalScheduleSceneInitData>;

/// <summary>Lists the stars in the order in which their lessons end. A click on a star opens her lessons.</summary>
public sealed class TotalScheduleSceneConfig : SceneVL2Config
{
    const float CountTop = 134;
    const float ListTop = 210;

    readonly Column rows = new() { Gap = Theme.ListGap + 6, Pivot = Pivot.Top };
    readonly Label count = Text("", Theme.FontSizes.Body, SKColors.White);
    readonly Label emptyMessage = Text("STAFF_NOBODY_IN_CLASS".UiLocalize(), Theme.FontSizes.Body, SKColors.White);

    public override void OnStart()
    {
        base.OnStart();
        var player = SceneVL2!.InitData!.Player;
        var studying = player
            .CharacterManager.GetCharacterList()
            .Where(static star => star.IsScheduled())
            .Select(star => (Star: star, Lessons: new RunningLessons(star, player.StaffManager)))
            .OrderBy(static entry => entry.Lessons.End)
            .ToList();
        emptyMessage.Object.Active = studying.Count == 0;
        count.Text = "STAFF_COUNT_IN_CLASS".UiLocalize(studying.Count, player.CharacterManager.GetCharacterCount());
        foreach (var (star, lessons) in studying)
            rows.With(new TotalScheduleSlot(star, lessons).OnClick(() => Open(star)));
    }

    protected override void Build()
    {
        var list = new ScrollView { Size = new(Screen.Width, Screen.Height - ListTop) };
        Object.With(
            new NightSky(),
            new Mountains(),
            list.With(rows.Padded(Theme.Margin, Theme.Gap).At(0, (Screen.Height - ListTop) / 2)).At(0, -ListTop / 2),
            emptyMessage,
            count.AtTopLeft(Theme.Margin, CountTop),
            new TopFrameComponent("SCENE_TOTALSCHEDULE", TopBarItem.Gold, TopBarItem.Prism)
        );
    }

    void Open(CharacterData star) =>
        m_Scene!.OpenScene(
            GameDefine.ENUM_SCENE_STAFF_TRAINING,
            [new StaffSceneParam { SelectedUserCharacterId = star.UserCharacter.CharacterInvenId }]
        );
}
