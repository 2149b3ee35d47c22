/*
 * Shows the star room, its popups, an awakening and the result popups after a star has improved.
 * StarRoomPopupPage carries the shared work: its constructor hands PopupPage a factory,
 * CreatePopup, that fills the account with helper stars and opens a popup of type T, and Frame
 * then selects helpers in that popup's list, one per frame. The pages derived from it supply just
 * the mode, the star, the number of helpers and the text of a button. The factories read the
 * account through VL2Util.userDataManager, so it has to exist before they run.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

sealed class StarRoomPage() : ScenePage(GameDefine.ENUM_SCENE_STARROOM);

// The popups that the tiles of the star room open.
sealed class StarRoomListPage() : StarRoomPopupPage<StarRoomSceneStarListPage>(StarRoomMode.List);

sealed class StarRoomLessonsPage() : StarRoomPopupPage<StarRoomSceneStarListPage>(StarRoomMode.Schedule);

sealed class StarRoomAwakenListPage() : StarRoomPopupPage<StarRoomSceneStarListPage>(StarRoomMode.Awaken);

sealed class StarRoomWardrobePage() : StarRoomPopupPage<StarRoomSceneStarListPage>(StarRoomMode.Costume);

sealed class StarRoomDuetPage() : StarRoomPopupPage<StarRoomSceneStarCombinationPopup>(StarRoomMode.Combination);

/// <summary>The confirmation before the player parts with the selected stars.</summary>
sealed class StarRoomGoodbyePage()
    : StarRoomPopupPage<StarRoomSceneStarListPage>(StarRoomMode.List, helperCount: 3, buttonText: "Say goodbye");

// The pages on which a star improves.
sealed class PracticePage()
    : StarRoomPopupPage<StarRoomSceneStarUpgradePage>(StarRoomMode.Training, 107, helperCount: 5);

sealed class BoostPage() : StarRoomPopupPage<StarRoomSceneStarUpgradePage>(StarRoomMode.StatUp, 107, helperCount: 2);

sealed class SuperBoostPage()
    : StarRoomPopupPage<StarRoomSceneStarUpgradePage>(StarRoomMode.SuperStatUp, 5, helperCount: 1);

sealed class RaiseGradePage()
    : StarRoomPopupPage<StarRoomSceneStarUpgradePage>(StarRoomMode.ClassUp, 103, helperCount: 2);

sealed class AwakenPage() : StarRoomPopupPage<StarRoomSceneStarAwakenPage>(StarRoomMode.Awaken, 220);

/// <summary>The animation of an awakening.</summary>
sealed class AwakeningPage : Page
{
    /// <summary>
    /// Creates the star for the animation. The page owns it and disposes it in Destroyed.
    /// </summary>
    readonly SampleGame game = new();
    readonly AwakeningAnimation show = new();

    protected internal override double SecondsBeforeScreenshot => 3.2;

    protected override void Build() => Object.With(show);

    protected override void Started() => show.Play(game.CreateStar(1, 5, 50, awakened: true), static () => { });

    protected override void Destroyed() => game.Dispose();
}

sealed class StoneTradePage() : PopupPage(nameof(AwakeMaterialExchagePopup))
{
    protected override void Frame()
    {
        base.Frame();
        // The popup and its tiles are looked up again in each frame, so it doesn't matter when
        // they appear. Count > 1 guards the index 1 below, and the click waits until the popup
        // reports that it is open.
        if (
            SceneObject.Root.FindAllInChildren<StoneTile>() is { Count: > 1 } stones
            && SceneObject.Root.FindInChildren<AwakeMaterialExchagePopup>() is { IsOpen: true }
        )
            stones[1].Object.Get<Trigger>()!.Click();
    }
}

// The popups after a star has improved.
sealed class TrainedStarPage() : PopupPage(static () => StarTrainingResultPopup.Create(GetStar(107), 84))
{
    protected internal override double SecondsBeforeScreenshot => 3.5;
}

sealed class NewGradePage() : PopupPage(static () => StarClassUpResultPopup.Create(GetStar(220), 120))
{
    protected internal override double SecondsBeforeScreenshot => 3.5;
}

/// <summary>
/// The level is set before Create runs, so that the popup is built from a star who already has it.
/// </summary>
sealed class BoostedStarPage()
    : PopupPage(static () =>
    {
        ((UserCharacter)GetStar(5).UserCharacter).StatUpLevel = 3;
        return StarStatUpResultPopup.Create(GetStar(5), 40);
    })
{
    protected internal override double SecondsBeforeScreenshot => 3.5;
}

/// <summary>
/// Base class of pages that show a popup of the star room. Adds stars to the account that can be used up as helpers.
/// </summary>
/// <param name="mode">The kind of popup.</param>
/// <param name="star">Character ID of the star for whom the popup opens, or 0 for a list.</param>
/// <param name="helperCount">The number of other stars to select in the list.</param>
/// <param name="buttonText">Text of a button to click.</param>
abstract class StarRoomPopupPage<T>(StarRoomMode mode, int star = 0, int helperCount = 0, string buttonText = "")
    : PopupPage(() => CreatePopup(mode, star), buttonText)
    where T : DataPopup
{
    /// <summary>
    /// Helpers still to select. Frame lowers it by at most one per call, and at 0 it stops looking
    /// for the popup.
    /// </summary>
    int remaining = helperCount;

    protected internal override double SecondsBeforeScreenshot => 3;

    protected override void Frame()
    {
        base.Frame();
        // Pages without helpers leave at the first test. For the others, T must also be a
        // StarRoomScenePageBase. While the popup is missing or closed, nothing is counted and the
        // next frame tries again.
        if (remaining == 0 || SceneObject.Root.FindInChildren<T>() is not StarRoomScenePageBase { IsOpen: true } page)
            return;
        // The list is queried again in each frame because a selection changes it. Skipping checked
        // cells keeps a later frame from toggling the same star back, so a helperCount of 3 takes
        // three frames and three different cells.
        var selectable = page
            .Object.FindAllInChildren<ReuseCharacterSlot>()
            .Select(static slot => slot.GetData())
            .OfType<ReuseCharacterSlotData>()
            .Where(static data => data is { Check: false, BlackOut: false, Represent: false })
            .ToList();
        if (selectable.Count == 0)
            return;
        page.ToggleCheckData(selectable[0]);
        remaining--;
    }

    /// <summary>
    /// Prepares the account first and creates the popup last, so that Initialize finds the helpers,
    /// stones and levels in place.
    /// </summary>
    static T CreatePopup(StarRoomMode popupMode, int characterId)
    {
        var stars = VL2Util.userDataManager!.CharacterManager;
        // Character IDs repeat in the list below, so the inventory ID is what tells copies apart.
        // The three stars with ID 901 get 900, 901 and 902, and the ninth helper gets 908.
        int inventoryId = 900;
        foreach (int helper in (int[])[901, 901, 901, 904, 904, 906, 907, 103, 146])
        {
            stars.AddCharacter(helper, inventoryId, fromGacha: false);
            inventoryId++;
        }
        if (popupMode == StarRoomMode.Awaken)
            foreach (int vocalStone in (int[])[1001, 1002, 1003])
                VL2Util.userDataManager!.ItemManager.AddItem(vocalStone, 400); // Enough to awaken any singer.
        bool isSuperBoost = popupMode == StarRoomMode.SuperStatUp;
        // An ID of 0 means a list without a chosen star, so there are no levels to set. A super
        // boost starts from levels 5 and 1, the other modes from 2 and 0.
        if (characterId != 0 && GetStar(characterId).UserCharacter is UserCharacter character)
        {
            character.StatUpLevel = isSuperBoost ? 5 : 2;
            character.SuperStatUpLevel = isSuperBoost ? 1 : 0;
        }
        // The star is looked up here without a test for 0, so a page with this mode has to name
        // one, as SuperBoostPage does with 5.
        if (isSuperBoost)
            stars.UpdateSuperStatUpTryCount(
                GetStar(characterId).UserCharacter.CharacterInvenId,
                3,
                StarGrowth.MaxSuperBoostAttempts
            );
        var popup = Popup.CreatePopup<T>();
        // Whether a star is selected separates pages that share a mode: for Awaken, AwakenPage
        // passes 220, while StarRoomAwakenListPage passes 0 and gets null here.
        popup.Initialize(
            new StarRoomPageParam
            {
                SceneInitData = (StarRoomSceneInitData)new StarRoomSceneLoadingBlock().MakeSceneInitData([]),
                Mode = popupMode,
                SelectedCharacterData = characterId == 0 ? null : GetStar(characterId),
            }
        );
        return popup;
    }
}
