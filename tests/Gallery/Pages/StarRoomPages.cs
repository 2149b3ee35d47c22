using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

sealed class StarRoomPage() : ScenePage(GameDefine.ENUM_SCENE_STARROOM);

// What its tiles open first.
sealed class StarRoomListPage() : StarRoomPopupPage<StarRoomSceneStarListPage>(StarRoomMode.List);

sealed class StarRoomLessonsPage() : StarRoomPopupPage<StarRoomSceneStarListPage>(StarRoomMode.Schedule);

sealed class StarRoomAwakenListPage() : StarRoomPopupPage<StarRoomSceneStarListPage>(StarRoomMode.Awaken);

sealed class StarRoomWardrobePage() : StarRoomPopupPage<StarRoomSceneStarListPage>(StarRoomMode.Costume);

sealed class StarRoomDuetPage() : StarRoomPopupPage<StarRoomSceneStarCombinationPopup>(StarRoomMode.Combination);

/// <summary>Some leave.</summary>
sealed class StarRoomGoodbyePage()
    : StarRoomPopupPage<StarRoomSceneStarListPage>(StarRoomMode.List, ticked: 3, pressed: "Say goodbye");

// And what a star does there.
sealed class PracticePage() : StarRoomPopupPage<StarRoomSceneStarUpgradePage>(StarRoomMode.Training, 107, ticked: 5);

sealed class BoostPage() : StarRoomPopupPage<StarRoomSceneStarUpgradePage>(StarRoomMode.StatUp, 107, ticked: 2);

sealed class SuperBoostPage() : StarRoomPopupPage<StarRoomSceneStarUpgradePage>(StarRoomMode.SuperStatUp, 5, ticked: 1);

sealed class RaiseGradePage() : StarRoomPopupPage<StarRoomSceneStarUpgradePage>(StarRoomMode.ClassUp, 103, ticked: 2);

sealed class AwakenPage() : StarRoomPopupPage<StarRoomSceneStarAwakenPage>(StarRoomMode.Awaken, 220);

/// <summary>The light in which a star awakens.</summary>
sealed class AwakeningPage : Page
{
    readonly SampleWorld world = new();
    readonly AwakeningShow show = new();

    protected internal override double Seconds => 3.2;

    protected override void Build() => Object.With(show);

    protected override void Started() => show.Play(world.Star(1, 5, 50, awakened: true), static () => { });

    protected override void Destroyed() => world.Dispose();
}

sealed class StoneTradePage() : PopupPage(nameof(AwakeMaterialExchagePopup))
{
    protected override void Frame()
    {
        base.Frame();
        if (
            SceneObject.Root.AllBelow<StoneTile>() is { Count: > 1 } stones
            && SceneObject.Root.Below<AwakeMaterialExchagePopup>() is { IsOpen: true }
        )
            stones[1].Object.Get<Trigger>()!.Click();
    }
}

// How growing is celebrated.
sealed class TrainedStarPage() : PopupPage(static () => StarTrainingResultPopup.Create(Star(107), 84))
{
    protected internal override double Seconds => 3.5;
}

sealed class RisenStarPage() : PopupPage(static () => StarClassUpResultPopup.Create(Star(220), 120))
{
    protected internal override double Seconds => 3.5;
}

sealed class BoostedStarPage()
    : PopupPage(static () =>
    {
        ((UserCharacter)Star(5).UserCharacter).StatUpLevel = 3;
        return StarStatUpResultPopup.Create(Star(5), 40);
    })
{
    protected internal override double Seconds => 3.5;
}

/// <summary>A page of the star room over its list, with helpers who came to see it.</summary>
abstract class StarRoomPopupPage<T>(StarRoomMode mode, int star = 0, int ticked = 0, string pressed = "")
    : PopupPage(() => Make(mode, star), pressed)
    where T : DataPopup
{
    int left = ticked;

    protected internal override double Seconds => 3;

    protected override void Frame()
    {
        base.Frame();
        if (left == 0 || SceneObject.Root.Below<T>() is not StarRoomScenePageBase { IsOpen: true } page)
            return;
        var free = page
            .Object.AllBelow<ReuseCharacterSlot>()
            .Select(static slot => slot.GetData())
            .OfType<ReuseCharacterSlotData>()
            .Where(static data => data is { Check: false, BlackOut: false, Represent: false })
            .ToList();
        if (free.Count == 0)
            return;
        page.ToggleCheckData(free[0]);
        left--;
    }

    static T Make(StarRoomMode mode, int star)
    {
        var stars = VL2Util.userDataManager!.CharacterManager;
        int number = 900;
        foreach (int helper in (int[])[901, 901, 901, 904, 904, 906, 907, 103, 146])
            stars.AddCharacter(helper, number++, fromGacha: false);
        if (star != 0 && Star(star).UserCharacter is UserCharacter grown)
            (grown.StatUpLevel, grown.SuperStatUpLevel) = mode == StarRoomMode.SuperStatUp ? (5, 1) : (2, 0);
        if (mode == StarRoomMode.SuperStatUp)
            stars.UpdateSuperStatUpTryCount(Star(star).UserCharacter.CharacterInvenId, 3, StarGrowth.SuperBoostTries);
        var popup = Popup.CreatePopup<T>();
        popup.Initialize(
            new StarRoomPageParam
            {
                SceneInitData = (StarRoomSceneInitData)new StarRoomSceneLoadingBlock().MakeSceneInitData([]),
                Mode = mode,
                SelectedCharacterData = star == 0 ? null : Star(star),
            }
        );
        return popup;
    }
}
