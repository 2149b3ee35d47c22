using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The player's stars, of whom she chooses one.</summary>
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

/// <summary>The same for a tour: what the chosen star reaches there stands above the button.</summary>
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

/// <summary>One of the player's own stars in full.</summary>
sealed class StarDetailPage()
    : PopupPage(nameof(StarDetailInfoPopup), static () => new StarDetailInfoPopupParam { CharacterData = GetStar(2) });

/// <summary>A star who has just been cast, and what another one costs.</summary>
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

/// <summary>One of all that she has met.</summary>
sealed class CollectedStarPage()
    : PopupPage(
        nameof(StarDetailInfoPopup),
        static () => new StarDetailInfoPopupParam { Mode = StarDetailInfoPopup.Mode.Collection, CharacterId = 3 }
    );

/// <summary>What her skill does, level by level.</summary>
sealed class SkillLevelsPage()
    : PopupPage(
        nameof(SkillDetailInfoPopup),
        static () => new SkillDetailInfoPopupParam { CharacterData = GetStar(2) }
    );

/// <summary>How many like her.</summary>
sealed class StarLikesPage()
    : PopupPage(nameof(StarSweetPopup), static () => new StarSweetPopupParam { SelectedCharacterData = GetStar(1) });

/// <summary>What players write to her; one letter is open.</summary>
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

/// <summary>What her grade means.</summary>
sealed class StarGradesPage() : StarTabPage(2);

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

/// <summary>More room for stars.</summary>
sealed class MoreStarsPage() : PopupPage(nameof(PopUpStarSlotExtend));
