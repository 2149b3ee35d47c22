namespace Velmora.Gallery;

/// <summary>The player's stars, of whom she chooses one.</summary>
sealed class StarListPage() : PopupPage(nameof(StarListPopup), static () => new StarListPopupParam
{
    TitleText = "Choose your main star", SelectedCharInvenId = Star(135).UserCharacter.CharacterInvenId,
});

/// <summary>The same for a tour: what the chosen star reaches there stands above the button.</summary>
sealed class TourStarListPage() : PopupPage(nameof(StarListPopup), static () => new StarListPopupParam
{
    OpenType = StarListPopup.OpenType.Tour, TitleText = "Who goes on tour?", SelectedCharInvenId = Star(107).UserCharacter.CharacterInvenId,
    CalculateTourPerformanceCallback = static id => id == 0 ? 0 : 45, BlackOutFunc = static star => star.GetLevel() < 20,
});

/// <summary>One of the player's own stars in full.</summary>
sealed class StarDetailPage() : PopupPage(nameof(StarDetailInfoPopup), static () => new StarDetailInfoPopupParam { CharacterData = Star(2) });

/// <summary>What her skill does, level by level.</summary>
sealed class SkillLevelsPage() : PopupPage(nameof(SkillDetailInfoPopup), static () => new SkillDetailInfoPopupParam { CharacterData = Star(2) });
