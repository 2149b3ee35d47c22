using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Gallery;

sealed class CastingEntryPage() : CastingPage(CastingPageBase.PageType.Casting_Lobby);

sealed class CastingSuperPage() : CastingPage(CastingPageBase.PageType.Casting_Super);

sealed class CastingElementsPage() : CastingPage(CastingPageBase.PageType.Casting_Type);

sealed class CastingFeaturedPage() : CastingPage(CastingPageBase.PageType.Casting_PickUp);

sealed class ScoutPage() : CastingPage(CastingPageBase.PageType.Scout);

sealed class StaffCastingPage() : CastingPage(CastingPageBase.PageType.Staff);

abstract class CastingPage(CastingPageBase.PageType type)
    : ScenePage(GameDefine.ENUM_SCENE_STAR_CASTING, new CastingSceneParam { InitialCastingPageType = type });

/// <summary>The chances of all grades in a casting.</summary>
sealed class CastingChancesPage()
    : PopupPage(static () =>
        NewProbabilityPopup.Create(VL2Util.userDataManager!.GachaManager.CreateStarCastingList(GachaGradeType.Super)[0])
    );

/// <summary>The result of a casting with a single star, after the animation was skipped.</summary>
sealed class OneNewStarPage() : NewStarsPage(1, first: 3, skipsAnimation: true)
{
    protected internal override double SecondsBeforeScreenshot => 8;
}

/// <summary>A rare new star, who speaks before her card appears.</summary>
sealed class SpeakingNewStarPage() : NewStarsPage(1)
{
    protected internal override double SecondsBeforeScreenshot => 6;
}

/// <summary>The overview of ten new stars, after all animations were skipped.</summary>
sealed class TenNewStarsPage() : NewStarsPage(10)
{
    protected internal override double SecondsBeforeScreenshot => 16;
}

/// <summary>Base class of pages that show the result of a casting.</summary>
/// <param name="count">The number of new stars. The animations of several stars are always skipped.</param>
/// <param name="first">The index of the first star among those of the sample account.</param>
/// <param name="skipsAnimation">Whether the animation of a single star is skipped after four seconds.</param>
abstract class NewStarsPage(int count, int first = 0, bool skipsAnimation = false)
    : PopupPage(nameof(NewCastingResultPopup), () => CreateParam(count, first))
{
    protected override void Frame()
    {
        base.Frame();
        if (SceneObject.Root.FindInChildren<NewCastingResultPopup>() is not { IsOver: false } popup)
            return;
        if (count > 1)
            popup.OnClickAllSkip();
        else if (skipsAnimation && Clock.Time > 4)
            popup.OnClickSkip();
    }

    static NewCastingResultPopupParam CreateParam(int starCount, int firstIndex)
    {
        var player = VL2Util.userDataManager!;
        CharacterData[] stars = [.. player.CharacterManager.GetCharacterList().Skip(firstIndex).Take(starCount)];
        return new()
        {
            CharInvenIdList = stars,
            NewStars = stars.Where(static (_, i) => i % 3 == 0).ToHashSet(),
            IsCastingChain = true,
            CurrentGachaData = player.GachaManager.CreateStarCastingList(GachaGradeType.PickUp)[0],
        };
    }
}

/// <summary>The animation of a new teacher, shortly before its end.</summary>
sealed class NewTeacherPage : NewTeachersPageBase
{
    protected internal override double SecondsBeforeScreenshot => 6.5;
    protected override int Count => 1;
}

/// <summary>The overview of several new teachers.</summary>
sealed class NewTeachersPage : NewTeachersPageBase
{
    bool isSkipped;

    protected override int Count => 7;
    protected internal override double SecondsBeforeScreenshot => 3;

    protected override void Frame()
    {
        if (!isSkipped)
            Result.OnClickStaffSkip();
        isSkipped = true;
    }
}

abstract class NewTeachersPageBase : Page
{
    readonly SampleGame game = new();

    protected abstract int Count { get; }
    protected StarCastingResult Result { get; } = new();

    protected override void Build() => Object.With(Result);

    protected override void Started() =>
        Result.ShowStaffCastingResult([
            .. game
                .Tables.StaffManager.GetReadOnlyStaffList()
                .Reverse()
                .Take(Count)
                .Select(static row => new StaffData { StaffBase = row }),
        ]);

    protected override void Destroyed() => game.Dispose();
}

// Widgets in states that the casting screens do not show.

/// <summary>The animation that presents a single new star.</summary>
sealed class StarPresentationPage : CastingPartPage
{
    GetCharacter star = null!;

    protected override Component CreateContent() => star = new();

    protected override void Started() =>
        star.Show(Game.CreateStar(3, 6, 60, awakened: true), isCasting: true, showManagerDialog: true, null);
}

/// <summary>A single star in the overview that is made for several.</summary>
sealed class SingleCastingResultPage : CastingPartPage
{
    CastingResult result = null!;

    protected override Component CreateContent() => result = new();

    protected override void Started() => result.ShowResultForOne(Game.CreateStar(5, 4, 1), static () => { });
}

/// <summary>Entries of the scout list as small tiles.</summary>
sealed class ScoutTilesPage : CastingPartPage
{
    protected override Component CreateContent()
    {
        var castings = Game.Player.GachaManager;
        var tiles = Row(60).Padded(60, 60).WithBackground(new(0, 0, SKColors.White, Theme.Cards.Radius));
        IScoutData[] entries = [.. castings.CreateTicketPieceScoutList(), .. castings.CreateCharacterPieceScoutList()];
        foreach (var (i, entry) in entries.Index())
        {
            var tile = new ScoutSlot();
            tile.SetData(
                new()
                {
                    Data = entry,
                    Selected = i == 2,
                    IsNew = i == 3,
                }
            );
            tiles.With(new Widget().Sized(Theme.BadgeStyles.RewardSize, Theme.BadgeStyles.RewardSize).With(tile));
        }
        return tiles;
    }
}

/// <summary>The button that leads to the featured stars, with a banner from the server instead of a star.</summary>
sealed class CastingBannerPage : CastingPartPage
{
    protected override Component CreateContent()
    {
        var banner = new StarCastingPickUpButton(1200, 675);
        banner.UpdateUI(isOpen: true, eventId: 0, pickUpCount: 1);
        return banner;
    }
}

abstract class CastingPartPage : Page
{
    protected SampleGame Game { get; } = new();

    protected internal override double SecondsBeforeScreenshot => 2;
    protected abstract Component CreateContent();

    protected override void Build() => Object.With(CreateContent());

    protected override void Destroyed() => Game.Dispose();
}
