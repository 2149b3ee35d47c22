using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The list from which the player selects a star.</summary>
sealed class StarListPage()
    : PopupPage(
        nameof(StarListPopup),
        static () =>
            new StarListPopupParam
            {
                TitleText = "Choose your main star",
                SelectedCharInvenId = GetStar(135).UserCharacter.CharacterInvenId,
            }
    );

/// <summary>
/// The list of stars for a tour. The effect of the selected star on the tour is shown above the button.
/// </summary>
sealed class TourStarListPage()
    : PopupPage(
        nameof(StarListPopup),
        static () =>
            new StarListPopupParam
            {
                OpenType = StarListPopup.OpenType.Tour,
                TitleText = "Who goes on tour?",
                SelectedCharInvenId = GetStar(107).UserCharacter.CharacterInvenId,
                CalculateTourPerformanceCallback = static id => id == 0 ? 0 : 45,
                BlackOutFunc = static star => star.GetLevel() < 20,
            }
    );

/// <summary>The details of one of the player's stars.</summary>
sealed class StarDetailPage()
    : PopupPage(nameof(StarDetailInfoPopup), static () => new StarDetailInfoPopupParam { CharacterData = GetStar(2) });

/// <summary>The details of a new star after a casting, with the price of another casting.</summary>
sealed class CastStarPage()
    : PopupPage(
        nameof(StarDetailInfoPopup),
        static () =>
            new StarDetailInfoPopupParam
            {
                Mode = StarDetailInfoPopup.Mode.CastingResult,
                CharacterId = 220,
                GachaCount = 1,
                CurrentGachaData = VL2Util.userDataManager!.GachaManager.CreateStarCastingList(GachaGradeType.Max)[0],
            }
    );

/// <summary>The details of a star in the collection.</summary>
sealed class CollectedStarPage()
    : PopupPage(
        nameof(StarDetailInfoPopup),
        static () => new StarDetailInfoPopupParam { Mode = StarDetailInfoPopup.Mode.Collection, CharacterId = 3 }
    );

/// <summary>The effect of a skill at each level.</summary>
sealed class SkillLevelsPage()
    : PopupPage(
        nameof(SkillDetailInfoPopup),
        static () => new SkillDetailInfoPopupParam { CharacterData = GetStar(2) }
    );

/// <summary>The number of players who like a star.</summary>
sealed class StarLikesPage()
    : PopupPage(nameof(StarSweetPopup), static () => new StarSweetPopupParam { SelectedCharacterData = GetStar(1) });

/// <summary>The letters that players have written to a star. One of them is open.</summary>
sealed class StarLettersPage() : StarTabPage(1)
{
    bool isOpen;

    protected override void Frame()
    {
        base.Frame();
        if (isOpen || SceneObject.Root.FindAllInChildren<SweetPenpalRenderer>() is not { Count: > 6 } letters)
            return;
        isOpen = true;
        letters[3].Object.FindInChildren<Trigger>()!.Click();
    }
}

/// <summary>The rating of a star.</summary>
sealed class StarGradesPage() : StarTabPage(2);

/// <summary>Base class of pages that show another tab of the popup with likes.</summary>
abstract class StarTabPage(int tab)
    : PopupPage(nameof(StarSweetPopup), static () => new StarSweetPopupParam { SelectedCharacterData = GetStar(1) })
{
    protected override void Frame()
    {
        base.Frame();
        if (SceneObject.Root.FindInChildren<TabBar>() is { } tabs && tabs.SelectedIndex != tab)
            tabs.SelectedIndex = tab;
    }
}

/// <summary>The popup in which the player buys space for more stars.</summary>
sealed class MoreStarsPage() : PopupPage(nameof(PopUpStarSlotExtend));
