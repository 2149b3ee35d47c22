using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Shows the information about the star.
partial class StarDetailInfoPopup
{
    /// <summary>Number of sayings of a star. Some stars have none.</summary>
    const int LineCount = 4;

    void ApplyCharacterData(CharacterData star)
    {
        if (star.CharacterBase is not { } row)
            return;
        bool isBasic = row.Type == NewCharacterBase.CharacterType.Basic;
        ShowFigure(star, row);
        ShowGrowth(star, row);
        notes.UpdateUI(star);
        notes.UpdateNoteValueColor(star.GetCostumeNoteBonus() >= 1 ? CostumeBuffedColor : Theme.TextColor);
        elementBonus.UpdateUI(star);
        notes.Width = elementBonus.Object.Active ? PropertyBoxWidth : CardInnerWidth;
        normalSkill.UpdateUI(star);
        leaderSkill.UpdateUI(star);
        specialSkill.UpdateUI(star);
        costumeSkill.UpdateUI(star.CostumeBase);
        ShowTexts(row);
        ShowFriends(row);

        var mode = Param.Mode;
        roomButtons.Object.Active = mode == Mode.Normal;
        costumeButton.Object.Active = mode == Mode.Normal && isBasic;
        likesButton.Object.Active = isBasic;
        castingButtons.Object.Active = mode == Mode.CastingResult;
        awakenButton.Object.Active = mode == Mode.Collection;
        awakenButton.SetEnabled(isBasic);
        string awakenTextKey = star.UserCharacter.IsAwaken ? "COLLECTION_TOGGLE_NORMAL" : "COLLECTION_TOGGLE_AWAKE";
        awakenButton.Text = awakenTextKey.UiLocalize();
    }

    void ShowFigure(CharacterData star, NewCharacterBase row)
    {
        figure.Alpha = 0;
        CharacterDataExtension.ApplyFullImage(figure, star, () => fadeIn.PlayFromStart());
        light.Show(row.Element.GetColor());
        headline.Show(star);
        rarity.Text = CharacterBaseExtension.GetDisplayName(row.Rarity);
        rarity.Object.Active = rarity.Text != "";
    }

    void ShowGrowth(CharacterData star, NewCharacterBase row)
    {
        var growth = InitData!.Tables.CharacterManager;
        level.ApplyLevelOrMax(star, growth.GetMaxLevel(star.UserCharacter.Grade));
        expBar.ApplyExp(star, growth);
        bool canGrow = expBar.Object.Active;
        levelCaption.Object.Active = canGrow;
        expCaption.Object.Active = canGrow;
        exp.Object.Active = canGrow && !star.IsMaxLevel();
        exp.ApplyExpPerMaxExp(star, growth);
        statUp.Show(star);
    }

    /// <summary>Shows a random saying in the speech balloon, and fills in the story of the star.</summary>
    void ShowTexts(NewCharacterBase row)
    {
        var texts = InitData!.Tables.CharacterManager.GetCharacterScenario(row.Id);
        string[] sayings = texts?.DeckDescriptions ?? [];
        bool canTalk = sayings.Length == LineCount && Array.TrueForAll(sayings, static text => text != "");
        balloon.Object.Active = canTalk;
        if (canTalk)
            line.Text = sayings[GameRandom.NextInt(LineCount)].UnescapeNewLines();
        story.Object.Active = false;
        storyButton.Object.Active = texts != null;
        storyText.Text = texts?.Description.UnescapeNewLines() ?? "";
        storyTitle.Text = "CHARACTER_STORY_TITLE".UiLocalize(row.Name);
        age.Text = "CHARACTER_AGE_TXT".UiLocalize(row.Age < 1 ? "STORYBOOK_UNKNOWN_AGE_TXT".UiLocalize() : row.Age);
        bloodType.Text = "CHARACTER_BLOOD_TYPE_TXT".UiLocalize(row.BloodType);
    }

    void ShowFriends(NewCharacterBase row)
    {
        bool hasFriends = InitData!.Tables.CharacterManager.GetRelationMap(row.Id, out var friendIds);
        friends.Object.Active = hasFriends;
        for (int i = 0; i < friendSlots.Length; i++)
        {
            var friend = i < friendIds?.Count ? InitData.Tables.CharacterManager.GetCharacterBase(friendIds[i]) : null;
            friendSlots[i].Object.Active = friend?.IsUse == true;
            if (friend != null)
                friendSlots[i].SetData(friend);
        }
    }

    void ApplyCastingButton()
    {
        bool isOne = Param.CurrentGachaData == null || Param.GachaCount == 1;
        completeButton.Object.Active = isOne;
        nextButton.Object.Active = !isOne;
        skipButton.Object.Active = !isOne;
        againButton.Object.Active = false;
        cost.Object.Active = false;

        // Only the casting of a single star can be repeated here, and not if it costs bonus points.
        if (Param.CurrentGachaData is not { } casting || Param.GachaCount != 1 || ScenarioPlayer.Inst != null)
            return;
        if (
            casting.GachaBase.Cost.FirstOrDefault() is not { } price
            || price.Type is RewardType.RT_GACHA_ASSET_SUPER or RewardType.RT_GACHA_ASSET_NORMAL
        )
            return;

        againButton.Object.Active = true;
        cost.Object.Active = true;
        costAmount.Text = $"{price.Cost}";
        costAmount.Color = casting.IsEnoughAsset() ? Theme.TextColor : Theme.TextColors.Red;
        var tables = InitData!.Tables;
        var iconType = price.Type == RewardType.RT_ITEM ? IconType.Item : IconType.Asset;
        int iconId =
            price.Type == RewardType.RT_ITEM || price.Id > 0
                ? price.Id
                : tables.AssetLoader.GetAssetId(RewardTypeConverter.ToAssetType(price.Type));
        var icon = tables.IconPathLoader.GetIconPath(iconType, iconId, IconSizeType.Normal);
        costIcon.Object.Active = icon != null;
        if (icon != null)
            UIExtension.ApplySprite(costIcon, icon.AtlasName, icon.SpriteName);
    }

    /// <summary>
    /// Updates the buttons for the main star and the lock. They are hidden if the player doesn't own the star, as with
    /// a reward, and while a story is running, because its stars must not change.
    /// </summary>
    void SetRepresentAndLock()
    {
        bool canChange = IsOwned && ScenarioPlayer.Inst == null;
        mainButton.Object.Active = canChange;
        lockButton.Object.Active = canChange;
        if (!canChange || Param.Mode != Mode.Normal)
            return;
        bool isLocked = Star!.UserCharacter.IsLocked;
        mainButton.SetEnabled(!IsMain);
        lockButton.SetEnabled(!IsMain && !isLocked);
        lockButton.IconName = isLocked ? "unlock" : "lock";
        string lockTextKey = isLocked || IsMain ? "STARROOM_DETAIL_UNLOCK" : "STARROOM_DETAIL_LOCK";
        lockButton.Text = lockTextKey.UiLocalize();
    }
}
